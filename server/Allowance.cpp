/*
 * Gives each user a store that fills up again with time, worked out only when he asks, so that no
 * timer is needed.
 */
#include "server/Allowance.h"

#include <algorithm>

namespace Server {
namespace {

constexpr std::size_t MostUsers = 50'000;

}  // namespace

double Allowance::LeftOf(const Account& account, double now) const {
  return std::min(_atOnce, account.Left + std::max(0.0, now - account.CountedAt) * _eachSecond);
}

bool Allowance::Take(const std::string& user, double amount, double now) {
  const std::lock_guard lock(_mutex);
  if (_users.size() >= MostUsers) {
    // Whoever has his whole allowance back is the same as a newcomer, so forgetting him changes
    // nothing.
    std::erase_if(_users, [&](const auto& pair) { return LeftOf(pair.second, now) >= _atOnce; });
    if (_users.size() >= MostUsers) _users.clear();
  }
  Account& account = _users.try_emplace(user, Account{_atOnce, now}).first->second;
  account = {LeftOf(account, now), now};
  if (account.Left < amount) return false;
  account.Left -= amount;
  return true;
}

}  // namespace Server
