#pragma once

namespace Tovra {

// Which offer opens by itself when a reward tier is reached.
enum class EEventRewardAutoOpenBehaviour { NONE, PREMIUM_PASS, PURCHASE, BOTH };
constexpr auto EnumNames(EEventRewardAutoOpenBehaviour) { return "NONE, PREMIUM_PASS, PURCHASE, BOTH"; }

}  // namespace Tovra
