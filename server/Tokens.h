#pragma once

#include <string>
#include <string_view>

namespace Server {

// What a player shows to listen to his inbox, without the search for his account. They end with the server,
// and after a day. Any thread may use them.
class Tokens {
 public:
  Tokens();

  std::string Make(const std::string& player, double now) const;
  // Throws a Refusal for any other.
  std::string PlayerOf(std::string_view token, double now) const;

 private:
  std::string SignatureOf(std::string_view text) const;

  const std::string _key;
};

}  // namespace Server
