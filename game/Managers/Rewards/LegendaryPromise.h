#pragma once

#include <string_view>

#include "game/Setting/Forward.h"

namespace Tovra {

struct RewardsSource;

// However bad his luck, a player finds a legendary strain within a known number of the main game's free
// crates, which count from when one can drop at all. Legendary managers whom he lacks come by the days since
// his first, so that a few visits a day are enough to find them all.
namespace LegendaryPromise {

// The box of the next free crate, in which such a card is certain once it is due.
Engine::Ptr<LootBoxSetting> FindBox(std::string_view lootBoxId);
// To be told of every free crate that has been opened.
void Count(const RewardsSource& crate);

}  // namespace LegendaryPromise
}  // namespace Tovra
