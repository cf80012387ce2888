/*
 * Turns the offers of an event's balance file into records on the event, picks one for each slot
 * and sells them. RefreshOffers is the centre: bootup, a change of location, an assigned plot, a
 * purchase and the answer about the segment all lead to it, and it rebuilds the cached list that
 * GetActiveOffersForCurrentEvent hands out. The first offer that a refresh adds may become the
 * promoted one, which Step shows after a quiet time. Cache, promotion and quiet time belong to the
 * manager, while what was assigned and bought is kept in EventState.
 */
#include "game/Managers/Events/EventOfferManager.h"

#include <algorithm>
#include <limits>

#include "engine/Core/Clock.h"
#include "engine/Core/Guarded.h"
#include "engine/Scene/Registration.h"
#include "game/Ads/Consent/Consent.h"
#include "game/Core/Events/LocationEvents.h"
#include "game/Core/Events/StoreEvents.h"
#include "game/Core/Presentation.h"
#include "game/Core/RateMarks.h"
#include "game/Core/TutorialGates.h"
#include "game/Managers/AnalyticsManager.h"
#include "game/Managers/Events/EventManager.h"
#include "game/Managers/LiveOps/LiveOpsClientController.h"
#include "game/Managers/LiveOps/TestGroupManager.h"
#include "game/Managers/Rewards/PurchaseRewards.h"
#include "game/Managers/Rewards/RewardManager.h"
#include "game/Managers/Store/OfferPace.h"
#include "game/Setting/DefaultSettings.h"
#include "game/Setting/Event/EventBalanceSetting.h"
#include "game/Setting/Event/EventOfferRewardSetting.h"
#include "game/Setting/Event/EventOfferSetting.h"
#include "game/Setting/Event/EventSegmentValueSetting.h"
#include "game/Setting/Event/EventSetting.h"
#include "game/Setting/Event/HUDOfferPrioritySetting.h"
#include "game/Setting/Features/ConsumableBoostSetting.h"
#include "game/Setting/GameSettingsManager.h"
#include "game/State/Event/EventOfferState.h"
#include "game/State/Event/EventState.h"
#include "game/State/Event/SegmentationValue.h"
#include "game/State/FindRecord.h"
#include "game/State/GameState.h"
#include "game/State/Locations/GrowLocationState.h"
#include "game/State/Store/GemSale.h"
#include "game/Util/SafeConvert.h"

namespace Tovra {
namespace {

const Engine::ComponentRegistration<EventOfferManager> RegisteredEventOfferManager;

// Empty for a player of whom nothing is known, who is offered what is for everybody.
std::string_view SegmentOf(const EventState& event, const EventBalanceSetting& balance) {
  if (!event.SegValue) return {};
  // R, F and M must all match the same row. A combination that is not listed gives the empty name,
  // just as for an unknown player.
  const auto& row = FirstRecord(balance.EventSegmentValues, [&](const EventSegmentValueSetting& each) {
    return each.R == event.SegValue->R && each.F == event.SegValue->F && each.M == event.SegValue->M;
  });
  return row ? std::string_view(row->SegmentName) : std::string_view();
}

bool HasSegments(const EventBalanceSetting& balance) {
  return balance.IsSegmentationEnabled && BaseNonComponent::defaultSettings().IsSegmentedOfferEnabled;
}

// A segment holds an offer back only while segmentation is on in both the balance file and the
// default settings. Then an offer for "A" is refused to a player whose segment is "B" or empty;
// with either switch off he gets it.
bool IsForPlayer(const EventOfferSetting& offer, const EventState& event,
                 const EventBalanceSetting& balance) {
  const bool isForSome = HasSegments(balance) && !offer.Segment.empty();
  return !isForSome || offer.Segment == SegmentOf(event, balance);
}

bool HasPurchasedOffer(const EventState& event, std::string_view offerId) {
  const auto& offer = event.FindOffer(offerId);
  return offer && offer->PurchaseCount > 0;
}

// All conditions must hold together. A RequiredPlotIndex below 1 asks for no plot, while 3 asks
// for at least three assigned ones. The event must have its location state by now, since it is
// read without a check.
bool IsAvailable(const EventOfferSetting& offer, const EventState& event) {
  const GrowLocationState& location = *event.locationState();
  return (offer.RequiredPurchase.empty() || HasPurchasedOffer(event, offer.RequiredPurchase)) &&
         location.DisplayPrestigeLevel() >= offer.RequiredRenovation &&
         (offer.RequiredPlotIndex < 1 || location.AssignedPlotCount() >= offer.RequiredPlotIndex) &&
         PurchaseRewards::CanDeliver(offer, event.Key);
}

// For the slot that both are for.
bool ComesBefore(const EventOfferState& offer, const EventOfferState& other) {
  // An override wins, then the higher plot, then the later start. Plots are compared only when
  // both offers name one: plot 5 beats plot 3, but plot 5 against an offer without a plot is
  // settled by the start time.
  const EventOfferSetting& one = *offer.OfferSetting();
  const EventOfferSetting& two = *other.OfferSetting();
  if (one.OverrideOffer() != two.OverrideOffer()) return one.OverrideOffer();
  const bool areForTables = one.RequiredPlotIndex >= 1 && two.RequiredPlotIndex >= 1;
  if (areForTables && one.RequiredPlotIndex != two.RequiredPlotIndex)
    return one.RequiredPlotIndex > two.RequiredPlotIndex;
  return offer.StartedTimestamp > other.StartedTimestamp;
}

// On the HUD. A row may be for those in a test alone; what has none comes last.
int RankOf(const EventOfferState& offer, const EventBalanceSetting& balance) {
  const auto& row = FirstRecord(balance.HUDOfferPrioritySettings, [&](const HUDOfferPrioritySetting& each) {
    return each.Id == offer.OfferId &&
           (each.TestGroupId.empty() || TestGroupManager::IsInGroup(each.TestGroupId));
  });
  return row ? row->Priority : std::numeric_limits<int>::max();
}

}  // namespace

// Builds the list when it is missing and otherwise only drops what is no longer active. With A and
// B cached and A run out, the caller gets B alone, even if another offer for A's slot is active.
// The reference leads into the manager's own cache, which a refresh replaces, so don't hold on to
// it.
const EventOfferManager::Offers& EventOfferManager::GetActiveOffersForCurrentEvent() {
  static const Offers none;
  const auto& event = EventManager::CurrentLocationEventState();
  if (!Instance() || !event) return none;
  std::optional<Offers>& current = Instance()->_current;
  if (!current) Instance()->UpdateCurrentOffers(*event);
  std::erase_if(*current, [](const auto& offer) { return !offer->IsActive(); });
  return *current;
}

Engine::Ptr<EventOfferState> EventOfferManager::GetActiveOfferForSlot(const EventState& event, int slot) {
  Engine::Ptr<EventOfferState> first;
  for (const auto& offer : event.EventOffers) {
    if (!offer || !offer->IsActive()) continue;
    // A slot of 0 or less counts as slot 1. UpdateCurrentOffers asks for slots 1 to SlotCount, so
    // an offer with a higher number gets no place in the list.
    const bool isForSlot = std::max(offer->OfferSetting()->OfferSlot, 1) == slot;
    if (isForSlot && (!first || ComesBefore(*offer, *first))) first = offer;
  }
  return first;
}

// Looks at what the slots show, not at all active offers: a boost that has lost its slot to
// another offer does not count.
bool EventOfferManager::AnyActiveOfferWithConsumableBoost(ConsumableBoostType type) {
  return std::ranges::any_of(GetActiveOffersForCurrentEvent(), [type](const auto& offer) {
    return std::ranges::any_of(offer->OfferSetting()->Rewards, [type](const auto& reward) {
      const auto& boost = GameSettingsManager::FindConsumableBoost(reward->Value);
      return reward->Type == EventOfferRewardTypes::Boost && boost && boost->BoostType == type;
    });
  });
}

bool EventOfferManager::HasBusinessForOffers() {
  if (!EventManager::IsCurrentLocationEvent()) return false;
  const auto& location = gameState()->CurrentLocationState();
  // Either condition is enough: above prestige level 1 the number of plots no longer matters.
  return location && (location->DisplayPrestigeLevel() > 1 ||
                      location->AssignedPlotCount() >= defaultSettings().EventOfferMinRowCount);
}

// The goods are tested against the place where the player is now, whereas IsAvailable tests them
// against the event's own key.
bool EventOfferManager::IsOnOffer(const EventOfferState& offer) {
  return offer.IsActive() &&
         PurchaseRewards::CanDeliver(*offer.OfferSetting(), gameState()->CurrentLocationId);
}

bool EventOfferManager::MayShow(const EventOfferState& offer) {
  const auto setting = offer.OfferSetting();
  return setting && (!setting->IsIAPOffer() || OfferPace::MayOffer());
}

// Adds a record for each offer that has none yet and suits the player as he is now. The record
// itself keeps an offer from being assigned a second time, so don't remove it when its time is
// over.
void EventOfferManager::RefreshOffers(EventState& event) {
  const auto& setting = event.eventSetting();
  const auto balance = setting ? setting->BalanceSettings() : Engine::Ptr<EventBalanceSetting>();
  if (!balance) return;
  std::vector<Engine::Ptr<EventOfferSetting>> available;
  std::ranges::copy_if(balance->EventOffers, std::back_inserter(available), [&](const auto& offer) {
    return !event.FindOffer(offer->Key) && IsForPlayer(*offer, event, *balance) && IsAvailable(*offer, event);
  });
  Offers assigned;
  for (const auto& offer : available)
    assigned.push_back(event.EventOffers.emplace_back(Engine::MakePtr<EventOfferState>(offer->Key)));
  // Done even when nothing new was assigned, because an offer may have run out or been bought and
  // left its slot to another. It also comes before OnOfferAssigned, so that listeners find the new
  // list.
  UpdateCurrentOffers(event);
  if (assigned.empty()) return;
  // Only a refresh that has assigned something gets here and uses up the flag. The first new offer
  // takes the place of one that still waits to be promoted; the others are announced through
  // OnOfferAssigned alone.
  if (!std::exchange(_hidesNextPromotion, false) && TutorialGates::HasCompleted(event.HasSeenTutorial))
    _promoted = assigned.front();
  for (const auto& offer : assigned) OnOfferAssigned.Raise(offer);
}

void EventOfferManager::PurchaseOffer(EventState& event, const EventOfferSetting& offer,
                                      std::string_view source, std::int64_t paidAt,
                                      bool givesAdditionalRewards) {
  RewardsSource goods = PurchaseRewards::OfEventOffer(offer, event.Key);
  if (givesAdditionalRewards) PurchaseRewards::AddAdditional(goods, offer);
  // An offer that was bought without having been assigned gets its record here. The count below
  // needs it, and RefreshOffers will then not assign the offer anew.
  if (!event.FindOffer(offer.Key)) event.EventOffers.push_back(Engine::MakePtr<EventOfferState>(offer.Key));
  const auto& bought = event.FindOffer(offer.Key);
  // Saturating, so that the count stays at its highest value instead of wrapping to a negative
  // one, which HasPurchasedOffer would take for no purchase.
  bought->PurchaseCount = SafeConvert::SaturatingAdd(bought->PurchaseCount, 1);
  bought->PurchasedTimestamp = paidAt;
  RateMarks::ProfitMultipliersChanged();
  RewardManager::GiveRewards(goods);
  // What is delivered stays delivered, whoever fails to hear of it.
  Engine::Guarded("The news of an event offer", [&] {
    AnalyticsManager::Send("event_offer_purchased",
                           {{"offer_id", offer.Key},
                            {"source", std::string(source)},
                            {"event_time_remain", event.TimeRemaining()},
                            {"event_balance_version", event.eventSetting()->BalanceSettings()->VersionId}});
    if (Instance()) {
      // The purchase may fulfil the RequiredPurchase of another offer, which the refresh then
      // assigns at once. The flag keeps that one from being promoted on the heels of the purchase.
      Instance()->_hidesNextPromotion = true;
      Instance()->RefreshOffers(event);
    }
    // Raised after the refresh, so that whoever listens already finds the follow-up offers on the
    // event.
    OnOfferPurchased.Raise(offer);
  });
}

bool EventOfferManager::BuyForGems(const EventOfferState& offer, std::string_view source) {
  if (!IsOnOffer(offer)) return false;
  const auto setting = offer.OfferSetting();
  // An offer for money stops at the first test and never reaches the gem sale. The delivery is
  // handed to the sale instead of following it, so that it depends on the sale's outcome.
  return !setting->IsIAPOffer() && GemSale::Sell(setting->GemCost, setting->Key, "EventOffer", [&] {
    PurchaseOffer(*EventManager::CurrentLocationEventState(), *setting, source);
  });
}

void EventOfferManager::Started() {
  BaseGameManager::Started();
  // The offers are refreshed at once with the segment known so far, and once more when the answer
  // to the new question arrives.
  GameEvents::OnLocationChanged.Subscribe(*this, [this](const auto&...) {
    RefreshHere();
    AskForSegment();
  });
  GameEvents::OnPurchase.Subscribe(*this, &EventOfferManager::AskForSegment);
  Consent::OnChanged.Subscribe(*this, &EventOfferManager::AskForSegment);
  // A new plot may fulfil a RequiredPlotIndex, so it refreshes the offers besides starting the
  // quiet time anew. An upgrade below does only the latter.
  GameEvents::OnPlotAssigned.Subscribe(*this, [this](int) {
    _quietSeconds = 0;
    RefreshHere();
  });
  GameEvents::OnPlotUpgraded.Subscribe(*this, [this](const auto&) { _quietSeconds = 0; });
}

// What has come with a new balance file is offered without a word: the start has announcements enough.
void EventOfferManager::OnBootupCompleted() {
  _hidesNextPromotion = true;
  RefreshHere();
  // Taken back by hand, because a refresh that assigns nothing leaves the flag set, and it would
  // then swallow the promotion of the next new offer. Offers that the segment's answer brings
  // later may be promoted as usual.
  _hidesNextPromotion = false;
  AskForSegment();
}

// Time counts only while an offer waits. With a delay of 10 seconds, a plot assigned after 8 sends
// the count back to 0, and the full 10 have to pass again.
void EventOfferManager::Step() {
  if (!_promoted) return;
  _quietSeconds += Engine::Clock::Current().FrameSeconds();
  if (_quietSeconds < defaultSettings().EventPromoDelay || !EventManager::MayOfferAgain() ||
      !Presentation::Current().MayOpenUnasked())
    return;
  // Asked before the offer is taken out, so that one that must wait for its pace stays promoted
  // and is tried again in later frames.
  if (!MayShow(*_promoted)) return;
  // Taken out before the last test, so that an offer that has meanwhile run out is dropped for
  // good and not asked about in every frame.
  const auto offer = std::exchange(_promoted, {});
  if (IsOnOffer(*offer))
    Presentation::Current().ShowScreen("PopupEventOffer", offer->OfferId, "assigned_interstitial");
}

void EventOfferManager::RefreshHere() {
  const auto& event = EventManager::ActivePlayerEvent();
  // Both are needed: the player may have joined an event and yet stand elsewhere, and then its new
  // offers wait until he goes there.
  if (EventManager::IsCurrentLocationEvent() && event) RefreshOffers(*event);
}

void EventOfferManager::AskForSegment() {
  const auto& here = EventManager::CurrentLocationEventSetting();
  const auto balance = here ? here->BalanceSettings() : nullptr;
  if (!balance || !HasSegments(*balance) || balance->EventOffers.empty()) return;
  LiveOpsClientController::QueryForSegmentationValue(
      _segmentQuery.emplace(), [this](const SegmentationValue& value) {
        // Looked up again rather than captured, because by the time the answer comes the player
        // may have no active event.
        const auto& event = EventManager::ActivePlayerEvent();
        if (event) event->SegValue = Engine::MakePtr<SegmentationValue>(value);
        RefreshHere();
      });
}

void EventOfferManager::UpdateCurrentOffers(const EventState& event) {
  // Starts from an empty list, so that nothing of the former one survives. Without a balance file
  // the offers simply stay in the order of their slots.
  _current.emplace();
  for (int slot = 1; slot <= SlotCount; slot++) {
    if (const auto offer = GetActiveOfferForSlot(event, slot)) _current->push_back(offer);
  }
  const auto& setting = event.eventSetting();
  const auto balance = setting ? setting->BalanceSettings() : nullptr;
  if (!balance) return;
  // Lower numbers come first. The sort is stable, so offers of equal rank, such as two without a
  // row, keep slot 1 before slot 2.
  std::ranges::stable_sort(*_current, {}, [&](const auto& offer) { return RankOf(*offer, *balance); });
}

}  // namespace Tovra
