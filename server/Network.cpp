#include "server/Network.h"

#include <arpa/inet.h>

#include <algorithm>

namespace Server {

std::string NetworkOf(const std::string& address) {
  in6_addr parts{};
  if (inet_pton(AF_INET6, address.c_str(), &parts) != 1 || IN6_IS_ADDR_V4MAPPED(&parts) ||
      IN6_IS_ADDR_LOOPBACK(&parts))
    return address;
  // The most that a provider hands to one customer.
  constexpr int Bytes = 6;
  std::fill(std::begin(parts.s6_addr) + Bytes, std::end(parts.s6_addr), 0);
  char text[INET6_ADDRSTRLEN] = "";
  inet_ntop(AF_INET6, &parts, text, sizeof text);
  return std::string(text) + "/48";
}

bool IsOfThisMachine(std::string_view address) { return address.starts_with("127.") || address == "::1"; }

}  // namespace Server
