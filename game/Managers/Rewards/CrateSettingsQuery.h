#pragma once

#include <string>
#include <string_view>
#include <vector>

#include "game/Setting/Forward.h"
#include "game/Setting/Rewards/CrateSkinType.h"

// The schedules of free crates, and what a kind of crate is called and holds. An empty location is the
// current one.
namespace Tovra::CrateSettingsQuery {

std::vector<Engine::Ptr<CrateScheduleSetting>> RegularChestSchedule();
// The row that many places after the current one. The last row repeats; missing where there are no rows.
Engine::Ptr<CrateScheduleSetting> GetNextFreeCrateScheduleX(int ahead);
Engine::Ptr<CrateScheduleSetting> GetNextFreeEventCrateScheduleX(int ahead);
// Of the event while the player stands in a card event.
Engine::Ptr<CrateScheduleSetting> CurrentFreeCrateSchedule();
// What the next collection gives.
std::string CurrentFreeLootBoxId();
CrateSkinType NextFreeCrateType();

// Empty for a kind that has no box there.
std::string LootBoxIdByType(CrateSkinType type, std::string_view locationId = {});
std::string GetName(CrateSkinType type, std::string_view locationId = {});

}  // namespace Tovra::CrateSettingsQuery
