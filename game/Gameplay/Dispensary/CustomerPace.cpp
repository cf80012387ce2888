#include "game/Gameplay/Dispensary/CustomerPace.h"

#include <algorithm>

#include "game/State/Locations/DispensaryState.h"

namespace Tovra {
namespace {

constexpr float LeastSecondsBetweenFigures = 0.4f;
// Handing the counter over costs up to a frame, for which the idle share of its time leaves room.
constexpr float LeastFramesBetweenFigures = 8;
constexpr float BusiestShare = 0.8f;

}  // namespace

CustomerPace::CustomerPace(const DispensaryState& shop, float spacing, float frameSeconds)
    : Rate(shop.CustomerRate()),
      LeastGap(std::max(LeastSecondsBetweenFigures, LeastFramesBetweenFigures * frameSeconds)),
      WalkSpeed(std::max(1.0f, shop.WalkSpeed())) {
  const float secondsAtCounter = shop.TransactionTime() + spacing / WalkSpeed;
  Hurry = std::max(1.0f, std::min(Rate, 1 / LeastGap) * secondsAtCounter / BusiestShare);
}

}  // namespace Tovra
