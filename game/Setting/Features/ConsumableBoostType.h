#pragma once

namespace Tovra {

// What a consumable boost does.
enum class ConsumableBoostType { ProfitMultiplier, GrowthMultiplier, InstantIncome };
constexpr auto EnumNames(ConsumableBoostType) { return "ProfitMultiplier, GrowthMultiplier, InstantIncome"; }

}  // namespace Tovra
