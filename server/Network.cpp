/*
 * Judges addresses and ports by their numbers and by what the system tells about its interfaces
 * and listening sockets. Nothing is kept between calls, so each answer holds for the moment of
 * asking. When the system gives no readable answer, the checks for own addresses and for ports say
 * no.
 */
#include "server/Network.h"

#include <arpa/inet.h>
#include <ifaddrs.h>
#include <netdb.h>
#include <unistd.h>

#include <algorithm>
#include <cstdio>
#include <fstream>
#include <memory>

namespace Server {
namespace {

bool IsOfClosedNetwork(std::string_view address) {
  in_addr number{};
  // What does not parse as IPv4 is judged by its first letters.
  if (inet_pton(AF_INET, std::string(address).c_str(), &number) != 1)
    return IsOfThisMachine(address) || address.starts_with("fe80:") || address.starts_with("fc") ||
           address.starts_with("fd");
  const std::uint32_t bits = ntohl(number.s_addr);
  const auto isIn = [bits](std::uint32_t network, int length) { return bits >> (32 - length) == network; };
  // Only the leading bits count: 172.16 to 172.31 all begin with the same 12 bits, 172 * 16 + 1 =
  // 2753.
  return isIn(10, 8) || isIn(127, 8) || isIn((172 << 4) + 1, 12) || isIn((192 << 8) + 168, 16) ||
         isIn((169 << 8) + 254, 16) || isIn((100 << 2) + 1, 10);
}

}  // namespace

std::string NetworkOf(const std::string& address) {
  in6_addr parts{};
  // Cut to 48 bits, the loopback and all mapped IPv4 addresses would become the same ::/48, so
  // they stay whole.
  if (inet_pton(AF_INET6, address.c_str(), &parts) != 1 || IN6_IS_ADDR_V4MAPPED(&parts) ||
      IN6_IS_ADDR_LOOPBACK(&parts))
    return address;
  // The most that a provider hands to one customer.
  constexpr int Bytes = 6;
  // 2001:db8:1:2::5 becomes 2001:db8:1::/48.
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
    // An interface may have no address at all.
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

bool MeansThisMachineTo(std::string_view caller, std::string_view ownAddress) {
  if (IsOfThisMachine(ownAddress)) return IsOfThisMachine(caller);
  // An open address means the same machine to everybody; a closed one counts only for callers who
  // are in a closed network themselves.
  return !IsOfClosedNetwork(ownAddress) || IsOfClosedNetwork(caller);
}

bool IsPortOfFriends(int port) {
  constexpr unsigned Listening = 10;
  constexpr uid_t FirstPerson = 1000;
  bool isUsed = false;
  for (const char* table : {"/proc/net/tcp", "/proc/net/tcp6"}) {
    std::ifstream lines(table);
    std::string line;
    std::getline(lines, line);
    while (std::getline(lines, line)) {
      unsigned its = 0;
      unsigned state = 0;
      uid_t user = 0;
      constexpr int Fields = 3;
      constexpr const char* Format = "%*s %*[^:]:%x %*s %x %*s %*s %*s %u";
      // Only the port, the state and the user are stored, and sscanf counts no skipped fields. The
      // port is in hexadecimal, so 8080 stands there as 1F90.
      if (std::sscanf(line.c_str(), Format, &its, &state, &user) != Fields) return false;
      // Those come first, before the thousands who are connected.
      if (state != Listening) break;
      if (its != static_cast<unsigned>(port)) continue;
      // A single stranger is enough for a no, even where a friend listens on the same port at
      // another address.
      if (user >= FirstPerson && user != geteuid()) return false;
      isUsed = true;
    }
  }
  return isUsed;
}

}  // namespace Server
