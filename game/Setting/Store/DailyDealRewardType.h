#pragma once

namespace Tovra {

// What a daily deal gives.
enum class DailyDealRewardType { Card, Gems, Buds, Chest, Gears, Boost, ManagerCard };
constexpr auto EnumNames(DailyDealRewardType) { return "Card, Gems, Buds, Chest, Gears, Boost, ManagerCard"; }

}  // namespace Tovra
