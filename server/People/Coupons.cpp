#include "server/People/Coupons.h"

namespace Server {

bool Coupons::Add(const std::string& code, const std::string& rewards, double uses, double end) {
  return !_database
              .Run("INSERT OR IGNORE INTO coupons VALUES (?, ?, ?, ?) RETURNING 1",
                   {code, rewards, uses, end})
              .empty();
}

std::string Coupons::Claim(const std::string& code, const std::string& player, double now) {
  std::string rewards;
  _database.Together([&] {
    const auto found =
        _database.Read("SELECT rewards, uses > 0, ends > ? FROM coupons WHERE code = ?", {now, code});
    if (found.empty()) throw Invalid("There is no such coupon");
    if (!_database.Read("SELECT 1 FROM couponClaims WHERE code = ? AND player = ?", {code, player}).empty())
      throw Invalid("You have used this coupon already");
    if (found[0].at(2) != "1") throw Invalid("The time of this coupon is over");
    if (found[0].at(1) != "1") throw Invalid("This coupon is used up");
    _database.Run("UPDATE coupons SET uses = uses - 1 WHERE code = ?", {code});
    _database.Run("INSERT INTO couponClaims VALUES (NULL, ?, ?)", {code, player});
    rewards = found[0].at(0);
  });
  return rewards;
}

}  // namespace Server
