#include "server/Allowance.h"

#include <arpa/inet.h>

#include <algorithm>

namespace Server {
namespace {

constexpr std::size_t MostCallers = 50'000;

// The half of an IPv6 address that a network gets from its provider.
std::string NetworkOf(const std::string& address) {
  in6_addr parts{};
  if (inet_pton(AF_INET6, address.c_str(), &parts) != 1 || IN6_IS_ADDR_V4MAPPED(&parts)) return address;
  return {reinterpret_cast<const char*>(&parts), sizeof parts / 2};
}

}  // namespace

bool Allowance::Take(const std::string& address, double now) {
  const std::lock_guard lock(_mutex);
  if (_callers.size() > MostCallers) _callers.clear();
  Account& caller = _callers.try_emplace(NetworkOf(address), Account{_atOnce, now}).first->second;
  caller.Left = std::min(_atOnce, caller.Left + std::max(0.0, now - caller.CountedAt) / _secondsEach);
  caller.CountedAt = now;
  if (caller.Left < 1) return false;
  caller.Left--;
  return true;
}

}  // namespace Server
