#pragma once

#include "game/Forward.h"

// What a scripted player does with crates, cards and skills. Each does one thing, and says whether it did.
namespace Tools::Lab::Collection {

// A machine, else the strain that a table or row waits for, else the best one, a manager or the cheapest
// skill.
bool BuyLevel();
// Takes the free deal and uses every boost that is held.
void UseGifts();
// The best strain with a seed to spare; null without any.
const Tovra::StrainState* FindBestSeed();
// Puts the strain on the table where it adds most, if that is worth the trouble.
bool Replant(Tovra::GrowLocationState& location, const Tovra::StrainState& strain);

// Whether a rare seed that stands there would earn much more in the other place.
bool HoldsSeedFor(const Tovra::GrowLocationState& other, const Tovra::GrowLocationState& location);
// Puts a Common in the place of a rare plant, whose seed is then free.
bool FreeSeedFor(const Tovra::GrowLocationState& other, Tovra::GrowLocationState& location);

// Gives the best tables the best of the strains that stand there, as the game's own button does.
bool Sort(Tovra::GrowLocationState& location);

}  // namespace Tools::Lab::Collection
