/*
 * Lists the rarities in rising order, on which ManagerSetting::RaritySortWeight relies.
 */
#pragma once

namespace Tovra {

enum class RarityLevels { Common, Rare, Epic, Legendary };
constexpr auto EnumNames(RarityLevels) { return "Common, Rare, Epic, Legendary"; }

}  // namespace Tovra
