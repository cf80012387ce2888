#pragma once

#include <cstdint>
#include <string>
#include <string_view>

#include "game/Core/BaseNonComponent.h"
#include "game/Core/PastMoment.h"
#include "game/Setting/Forward.h"

namespace Tovra {

// An offer that a live event has shown.
struct EventOfferState : BaseNonComponent {
  EventOfferState() = default;
  // It starts now.
  explicit EventOfferState(std::string_view offerId);

  Engine::Ptr<EventOfferSetting> OfferSetting() const;
  bool DidPurchase() const { return PurchasedTimestamp > 0; }
  bool IsOverPurchaseLimit() const;
  // Offers vanish a while before their event ends, and wherever the player is not in it.
  std::int64_t OfferTimeRemaining() const;
  bool IsActive() const;

  void Fields(Engine::FieldList& f);

  std::string OfferId;
  PastMoment StartedTimestamp;
  int PurchaseCount = 0;
  // 0 while it was never bought.
  std::int64_t PurchasedTimestamp = 0;
};

}  // namespace Tovra
