#pragma once

#include <string_view>
#include <vector>

#include "game/Setting/Forward.h"

namespace Tovra {

class ApiResponse;
struct CouponClaimState;

// The server spends a coupon as soon as it hears of it. So each claim is kept with the saved game from before
// that until its rewards are booked.
namespace CouponClaims {

using Claim = Engine::Ptr<CouponClaimState>;

// The claim of that code, which may have been begun earlier. Saves.
Claim Begin(std::string_view code);
// Keeps the rewards that the server has told of, and saves. False where it has none, which is final once it
// has said so.
bool TakeReply(const Claim& claim, const ApiResponse& reply);
// Whether the server may still have something for it: it has not answered, or not been reached.
bool IsOpen(const Claim& claim);
// Without those that the game does not know.
std::vector<Engine::Ptr<EventRewardDrop>> RewardsOf(const Claim& claim);
// Opens them as a crate, and saves. A second call finds nothing.
void Collect(const Claim& claim);

}  // namespace CouponClaims
}  // namespace Tovra
