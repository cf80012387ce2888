#pragma once

#include <span>
#include <string_view>

namespace Tools::Lab {

// What a scripted player can leave out, so that one sees what it is worth.
enum class Habit {
  Renovations,
  GoldenTables,
  ManagerLevels,
  Shifts,
  Replanting,
  StrainLevels,
  Research,
  Crates,
  Goals,
  Gems,
  Boosts,
  Deals,
  Power,
  // He pays ten times as much for every cube.
  CubePrice,
};

namespace Habits {

std::span<const std::string_view> All();
// Names them with commas between: "renovations,golden-tables". Throws for an unknown one.
void LeaveOut(std::string_view names);
bool Has(Habit habit);

}  // namespace Habits
}  // namespace Tools::Lab
