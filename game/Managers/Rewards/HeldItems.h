#pragma once

#include <string_view>
#include <vector>

#include "game/Setting/Forward.h"

// What the player has not used yet and can use where he stands. Whatever is refused changes nothing; else the
// item is spent, what it gives is booked, and both are saved together.
namespace Tovra::HeldItems {

// The weakest of each type first.
std::vector<Engine::Ptr<ConsumableBoostSetting>> Boosts();
// Missing when there is none of that key.
Engine::Ptr<ConsumableBoostSetting> FindBoost(std::string_view key);
std::vector<Engine::Ptr<StoreChestSetting>> Chests();
// Cards that tables have earned with their milestones. They wait to be opened all at once.
int PendingMilestoneDrops();
// All of these.
int Count();

// Events grow faster, and the main game earns more.
bool IsUsableHere(const ConsumableBoostSetting& boost);
// Starts or extends the boost, or pays its income.
bool UseBoost(const ConsumableBoostSetting& boost);
bool OpenChest(const StoreChestSetting& chest);
bool OpenMilestoneDrops();

}  // namespace Tovra::HeldItems
