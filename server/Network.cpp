#include "server/Network.h"

#include <arpa/inet.h>
#include <ifaddrs.h>
#include <netdb.h>

#include <algorithm>
#include <memory>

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

bool IsOwnAddress(std::string_view address) {
  ifaddrs* all = nullptr;
  if (getifaddrs(&all) != 0) return false;
  const std::unique_ptr<ifaddrs, decltype(&freeifaddrs)> owner(all, freeifaddrs);
  for (const ifaddrs* each = all; each; each = each->ifa_next) {
    const int family = each->ifa_addr ? each->ifa_addr->sa_family : AF_UNSPEC;
    if (family != AF_INET && family != AF_INET6) continue;
    const socklen_t size = family == AF_INET ? sizeof(sockaddr_in) : sizeof(sockaddr_in6);
    char text[NI_MAXHOST] = "";
    if (getnameinfo(each->ifa_addr, size, text, sizeof text, nullptr, 0, NI_NUMERICHOST) == 0 &&
        address == text)
      return true;
  }
  return false;
}

bool IsOfThisMachine(std::string_view address) { return address.starts_with("127.") || address == "::1"; }

}  // namespace Server
