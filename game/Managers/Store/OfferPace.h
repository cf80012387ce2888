#pragma once

// In his first days a player is asked for money, or for a video, only just after something was given to him.
namespace Tovra::OfferPace {

bool MayOffer();
bool AreFirstDays();

}  // namespace Tovra::OfferPace
