#pragma once

#include <string_view>

#include "game/Managers/Rewards/RewardsSource.h"

namespace Bench {

// Three rewards out of a crate of that loot box. A legendary one has the rarest cards.
Tovra::RewardsSource SampleCrate(std::string_view lootBoxId, bool isLegendary);
// So many cards and currencies in turns, without a crate.
Tovra::RewardsSource SampleRewards(int count);

}  // namespace Bench
