/*
 * Names an event's trophies as text and declares how to get a name, a rank and a crate skin from
 * them.
 */
#pragma once

#include <string>
#include <string_view>

#include "game/Setting/Rewards/CrateSkinType.h"

// The trophies that an event awards.
namespace Tovra::EventTrophyType {

inline constexpr std::string_view None = "None";
inline constexpr std::string_view Trophy1 = "Trophy1";
inline constexpr std::string_view Trophy2 = "Trophy2";
inline constexpr std::string_view Trophy3 = "Trophy3";
inline constexpr std::string_view Trophy4 = "Trophy4";
// The metals are second names for the same text, so a comparison with Gold also matches Trophy3.
inline constexpr std::string_view Bronze = Trophy1;
inline constexpr std::string_view Silver = Trophy2;
inline constexpr std::string_view Gold = Trophy3;
inline constexpr std::string_view Diamond = Trophy4;

std::string GetName(std::string_view trophy);
// 0 for None, then 1 to 4; 100 for an unknown one.
int GetOrder(std::string_view trophy);
CrateSkinType GetCrateType(std::string_view trophy);
constexpr bool IsTrophyCrate(CrateSkinType type) {
  // Relies on CrateSkinType listing Trophy1 to Trophy4 in a row; a value put between them would
  // count as a trophy.
  return type >= CrateSkinType::Trophy1 && type <= CrateSkinType::Trophy4;
}

}  // namespace Tovra::EventTrophyType
