#pragma once

#include <mutex>
#include <string>
#include <unordered_map>

namespace Server {

// Lets each account or network use so much at once, and then so much more each second. For any thread.
class Allowance {
 public:
  Allowance(double atOnce, double eachSecond) : _atOnce(atOnce), _eachSecond(eachSecond) {}

  // False when the user has to wait, which uses up nothing. A negative amount gives back what was taken.
  bool Take(const std::string& user, double amount, double now);

 private:
  struct Account {
    double Left = 0;
    double CountedAt = 0;
  };

  double LeftOf(const Account& account, double now) const;

  const double _atOnce;
  const double _eachSecond;
  std::mutex _mutex;
  std::unordered_map<std::string, Account> _users;
};

}  // namespace Server
