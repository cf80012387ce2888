/*
 * Tracks one offer of an event from its start to its purchases and decides whether it is still
 * active. Limit and duration come from the offer's setting, the time from TrustedClock.
 */
#include "game/State/Event/EventOfferState.h"

#include <algorithm>

#include "engine/Records/FieldList.h"
#include "game/Core/TrustedClock.h"
#include "game/Setting/DefaultSettings.h"
#include "game/Setting/Event/EventOfferSetting.h"
#include "game/Setting/GameSettingsManager.h"
#include "game/State/Event/EventQueries.h"
#include "game/State/Event/EventState.h"

namespace Tovra {

EventOfferState::EventOfferState(std::string_view offerId)
    : OfferId(offerId), StartedTimestamp(TrustedClock::Time()) {}

Engine::Ptr<EventOfferSetting> EventOfferState::OfferSetting() const {
  return GameSettingsManager::FindEventOffer(OfferId);
}

bool EventOfferState::IsOverPurchaseLimit() const {
  const auto offer = OfferSetting();
  // An offer without a setting counts as used up, which keeps it inactive.
  return !offer || PurchaseCount >= offer->PurchaseLimit;
}

std::int64_t EventOfferState::OfferTimeRemaining() const {
  const auto offer = OfferSetting();
  const auto& event = EventQueries::CurrentLocationEventState();
  if (!offer || !event) return 0;
  const std::int64_t untilItEnds = StartedTimestamp + offer->Duration - TrustedClock::Time();
  const std::int64_t untilItHides = event->TimeRemaining() - defaultSettings().EventOfferHideTime;
  // The earlier end wins: 500 seconds left of the offer, but 1000 of the event with a hide time of
  // 700, leaves 300. Past ends give 0, not a negative time.
  return std::max<std::int64_t>(0, std::min(untilItEnds, untilItHides));
}

bool EventOfferState::IsActive() const {
  return StartedTimestamp >= 1 && OfferTimeRemaining() >= 1 && !IsOverPurchaseLimit();
}

void EventOfferState::Fields(Engine::FieldList& f) {
  f("id", OfferId);
  f("st", StartedTimestamp);
  f("pc", PurchaseCount);
  f("pt", PurchasedTimestamp);
}

}  // namespace Tovra
