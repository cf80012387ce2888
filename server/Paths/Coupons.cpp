#include "server/People/Coupons.h"

#include "server/Call.h"

namespace Server {
namespace {

using Engine::JsonValue;

// A game that names its call by a "requestId" hears the rewards again where the first reply was lost.
Data ClaimCoupon(const Call& call) {
  const std::string code = call.Key("code");
  call.usage.TryCode(call.Asker(), call.Now);
  try {
    std::string rewards = Coupons(call.database).Claim(code, call.Sender, call.PublicNetwork(), call.Now);
    call.usage.KnewCode(call.Asker(), call.Now);
    return {{"rewards", {JsonValue::Kind::Array, std::move(rewards)}}, {"code", Text(code)}};
  } catch (const Coupons::Unknown& reason) {
    return {{"error", Text(reason.what())}};
  } catch (const Coupons::Invalid& reason) {
    call.usage.KnewCode(call.Asker(), call.Now);
    return {{"error", Text(reason.what())}};
  }
}

const PathRegistration CouponPath("players/coupon/claim", ClaimCoupon);

}  // namespace
}  // namespace Server
