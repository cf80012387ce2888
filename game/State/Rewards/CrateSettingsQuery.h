#pragma once

#include <string>
#include <string_view>
#include <vector>

#include "game/Setting/Forward.h"
#include "game/Setting/Rewards/CrateNames.h"
#include "game/Setting/Rewards/CrateSkinType.h"

// The schedules of free crates.
namespace Tovra::CrateSettingsQuery {

using CrateNames::GetName;
using CrateNames::LootBoxIdByType;

std::vector<Engine::Ptr<CrateScheduleSetting>> RegularChestSchedule();
// The row that many places after the current one. The last row repeats; missing where there are no rows.
Engine::Ptr<CrateScheduleSetting> GetNextFreeCrateScheduleX(int ahead);
Engine::Ptr<CrateScheduleSetting> GetNextFreeEventCrateScheduleX(int ahead);
// Of the event while the player stands in a card event.
Engine::Ptr<CrateScheduleSetting> CurrentFreeCrateSchedule();
Engine::Ptr<CrateScheduleSetting> NextFreeCrateSchedule();
// What the next collection gives, and how its crate looks.
std::string CurrentFreeLootBoxId();
CrateSkinType NextFreeCrateType();
// Of the box that the row gives at that location.
CrateSkinType LookOf(const CrateScheduleSetting& row, std::string_view locationId);

}  // namespace Tovra::CrateSettingsQuery
