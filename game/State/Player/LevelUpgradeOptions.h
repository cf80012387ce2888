#pragma once

namespace Tovra {

// How many levels an upgrade button buys.
enum class LevelUpgradeOptions { x1, Max };
constexpr auto EnumNames(LevelUpgradeOptions) { return "x1, Max"; }

}  // namespace Tovra
