#pragma once

#include <string>

#include "game/Setting/Forward.h"

// What is bought once and works for good: more profit, or videos that boost twice as much.
namespace Tovra::PermanentOffers {

bool IsOwned(const PermanentOfferSetting& offer);
// In a sentence.
std::string EffectOf(const PermanentOfferSetting& offer);
// Makes it the player's, who has paid. The caller saves.
void Give(const PermanentOfferSetting& offer);

}  // namespace Tovra::PermanentOffers
