#pragma once

#include <stdexcept>
#include <string>

#include "server/Data/Database.h"

namespace Server {

// Codes that operators hand out, each for so many players, and for one time each. Any thread may use it.
class Coupons {
 public:
  // Why somebody gets nothing.
  struct Invalid : std::runtime_error {
    using runtime_error::runtime_error;
  };
  struct Unknown : Invalid {
    using Invalid::Invalid;
  };

  explicit Coupons(Database& database) : _database(database) {}

  // False when there is one with that code already.
  bool Add(const std::string& code, const std::string& rewards, double uses, double end);
  // The rewards as the game reads them. Throws an Invalid. A network gets a share of a coupon's uses; one
  // without a name has no limit.
  std::string Claim(const std::string& code, const std::string& player, std::string_view network, double now);

 private:
  bool HasHadItsShare(std::string_view network, const std::string& code);

  Database& _database;
};

}  // namespace Server
