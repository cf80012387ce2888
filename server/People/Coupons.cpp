/*
 * Keeps coupons and hands out their rewards. Claim makes its checks and its two writes in one
 * Together block, because the writes rest on what the checks have read.
 */
#include "server/People/Coupons.h"

namespace Server {
namespace {

// Of a coupon's uses, for each network: a tenth, and what a family needs.
constexpr double ShareOfNetwork = 0.1;
constexpr double LeastOfNetwork = 10;

}  // namespace

bool Coupons::Add(const std::string& code, const std::string& rewards, double uses, double end) {
  // An insert that is ignored returns no row, so an empty result means that nothing was added.
  return !_database
              .Run("INSERT OR IGNORE INTO coupons VALUES (?, ?, ?, ?) RETURNING 1",
                   {code, rewards, uses, end})
              .empty();
}

std::string Coupons::Claim(const std::string& code, const std::string& player, std::string_view network,
                           double now) {
  std::string rewards;
  _database.Together([&] {
    const auto found =
        _database.Read("SELECT rewards, uses > 0, ends > ? FROM coupons WHERE code = ?", {now, code});
    if (found.empty()) throw Unknown("There is no such coupon");
    // Comes before the checks of time and uses, so that somebody who has used it hears just that,
    // even when it is over.
    if (!_database.Read("SELECT 1 FROM couponClaims WHERE code = ? AND player = ?", {code, player}).empty())
      throw Invalid("You have used this coupon already");
    if (found[0].at(2) != "1") throw Invalid("The time of this coupon is over");
    if (found[0].at(1) != "1") throw Invalid("This coupon is used up");
    if (!network.empty() && HasHadItsShare(network, code))
      throw Invalid("Too many around you have used this coupon");
    _database.Run("UPDATE coupons SET uses = uses - 1 WHERE code = ?", {code});
    _database.Run("INSERT INTO couponClaims VALUES (NULL, ?, ?, ?)", {code, player, network});
    rewards = found[0].at(0);
  });
  return rewards;
}

// Claims made and uses left add up to the uses at the start. Of 300 a network gets 30, of 50 the
// least, 10. Without claims the sum is NULL, which is not "1".
bool Coupons::HasHadItsShare(std::string_view network, const std::string& code) {
  const auto claims = _database.Read(
      "SELECT sum(network = ?2) >= max(?3, ?4 * (count(*) + (SELECT uses FROM coupons WHERE code = ?1))) "
      "FROM couponClaims WHERE code = ?1",
      {code, network, LeastOfNetwork, ShareOfNetwork});
  return claims[0].at(0) == "1";
}

}  // namespace Server
