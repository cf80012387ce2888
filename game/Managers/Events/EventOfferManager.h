#pragma once

#include <cstdint>
#include <optional>
#include <string_view>
#include <vector>

#include "engine/Core/Event.h"
#include "game/Core/BaseGameManager.h"
#include "game/Managers/Time/TimeManager.h"
#include "game/Setting/Features/ConsumableBoostType.h"
#include "game/Setting/Forward.h"

namespace Tovra {

// Offers what a live event sells: each once, for its own time, as the player's business there grows. Several
// may run at a time, and each of the two slots shows one of its own.
class EventOfferManager final : public BaseGameManager<EventOfferManager> {
 public:
  using Offers = std::vector<Engine::Ptr<EventOfferState>>;

  static constexpr int SlotCount = 2;

  static inline Engine::Event<const Engine::Ptr<EventOfferState>&> OnOfferAssigned;
  static inline Engine::Event<const EventOfferSetting&> OnOfferPurchased;

  // What the slots show, in the event's own order, or else the first slot's offer first; empty away from the
  // event. An offer that runs out leaves its slot empty until the business grows.
  static const Offers& GetActiveOffersForCurrentEvent();
  static Engine::Ptr<EventOfferState> GetActiveOfferForSlot(const EventState& event, int slot);
  static bool AnyActiveOfferWithConsumableBoost(ConsumableBoostType type);
  // Before that an offer would only be in the way.
  static bool HasBusinessForOffers();
  // Asked again at the press: it has time left, may be bought once more, and all that is in it exists.
  static bool IsOnOffer(const EventOfferState& offer);
  // Unasked: one that costs money has to wait for its time.
  static bool MayShow(const EventOfferState& offer);

  // Assigns what has become available.
  void RefreshOffers(EventState& event);
  // Delivers and counts one that is paid for. The caller saves.
  static void PurchaseOffer(EventState& event, const EventOfferSetting& offer, std::string_view source,
                            std::int64_t paidAt = TimeManager::Time(), bool givesAdditionalRewards = false);
  // False, with nothing changed, for one that is not on offer for gems, or when they are short.
  static bool BuyForGems(const EventOfferState& offer, std::string_view source);
  // The player has come to look at the offers by himself.
  void CancelPromotion() { _promoted = {}; }

  void Started() override;
  void OnBootupCompleted() override;
  void OnConfigReloaded() override { _current.reset(); }
  void Step() override;

 private:
  void RefreshHere();
  // The answer brings the offers that are for his segment.
  void AskForSegment();
  void UpdateCurrentOffers(const EventState& event);

  // Missing until somebody asks.
  std::optional<Offers> _current;
  // New, and shown to the player once he has left his tables alone for a while.
  Engine::Ptr<EventOfferState> _promoted;
  float _quietSeconds = 0;
  bool _hidesNextPromotion = false;
  // A new one takes the place of the last.
  std::optional<Engine::Lifetime> _segmentQuery;
};

}  // namespace Tovra
