#pragma once

#include <string>
#include <vector>

#include "engine/Math/Color.h"
#include "game/Forward.h"
#include "game/Setting/Booster.h"

// How the manager screens word roles, times and boosts.
namespace Tovra::ManagerTexts {

// Empty for no role.
std::string RoleTitle(ManagerRoles role);
std::string Time(double seconds);

// All three are empty for a boost that has no wording in that room.
std::string GetBoostLabel(const Booster& boost, ManagerRoles role);
std::string GetBoostTooltipLabel(const Booster& boost, ManagerRoles role);
std::string GetBoostValueLabel(const Booster& boost, ManagerRoles role);

// What the next level brings: names, each followed by its new value.
std::vector<std::string> GetUpdatedValues(const ManagerState& card, ManagerRoles role);

}  // namespace Tovra::ManagerTexts
