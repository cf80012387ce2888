#pragma once

#include <string>
#include <string_view>
#include <vector>

#include "game/Setting/Forward.h"

// What is bought once and works for good: more profit, or videos that boost twice as much.
namespace Tovra::PermanentOffers {

// For which the boost of videos is on offer.
constexpr std::string_view Timer4xDeal = "permanent_4x_deal";

bool IsOwned(const PermanentOfferSetting& offer);
// What he has already, or what this game does not know, must not be paid for.
bool CanGive(const PermanentOfferSetting& offer);
bool IsForVideos(const PermanentOfferSetting& offer);
std::string NameOf(const PermanentOfferSetting& offer);
// In a sentence.
std::string EffectOf(const PermanentOfferSetting& offer);
// Those that the player may buy now, in their order.
std::vector<Engine::Ptr<PermanentOfferSetting>> OnOffer();
Engine::Ptr<PermanentOfferSetting> FirstOnOffer();

// Makes it the player's, who has paid. The caller saves.
void Give(const PermanentOfferSetting& offer);

// The offer that doubles the boost of videos. Missing while it is not for this player, and in its pauses: it
// comes for two days a week, once he knows those boosts.
Engine::Ptr<PermanentOfferSetting> Current4xDeal();
double SecondsLeftOf4xDeal();
void Update4xDeal();

}  // namespace Tovra::PermanentOffers
