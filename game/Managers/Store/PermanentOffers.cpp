/*
 * Decides which lasting offers a player can buy, and books them once bought. Ownership comes from
 * two saved flags, or from the count of purchases for other reward types; CanGive and IsOpen build
 * on it. Offers for videos are kept out of OnOffer and FirstOnOffer, and come up only through
 * Current4xDeal, which also needs its timer to be running. Update4xDeal must be called repeatedly
 * to start that timer, and Give sets the flag that ends the cycle.
 */
#include "game/Managers/Store/PermanentOffers.h"

#include <algorithm>

#include "engine/Core/NumberText.h"
#include "game/Core/CommonServices.h"
#include "game/Core/Events/StoreEvents.h"
#include "game/Core/RateMarks.h"
#include "game/Economy/ProfitBoostManager.h"
#include "game/Managers/LiveOps/TestGroupManager.h"
#include "game/Managers/Time/TimerManager.h"
#include "game/Setting/DefaultSettings.h"
#include "game/Setting/GameSettingsManager.h"
#include "game/Setting/Language.h"
#include "game/Setting/LocationIds.h"
#include "game/Setting/Lookups/ProductLookups.h"
#include "game/Setting/Store/PermanentOfferSetting.h"
#include "game/State/Locations/GrowLocationState.h"
#include "game/State/Root/SavedBusiness.h"
#include "game/State/Root/SavedCommerce.h"
#include "game/State/Store/PurchaseQuery.h"
#include "game/State/TheGame.h"
#include "game/Util/Strings.h"

namespace Tovra::PermanentOffers {
namespace {

constexpr std::string_view ProfitMultiplier = "ProfitMult";
constexpr std::string_view VideoMultiplier = "AdMult";

constexpr double OfferSeconds = 2 * 86'400;
constexpr double PauseSeconds = 5 * 86'400;
// The player has seen by then what a video's boost is worth.
constexpr int VideosBefore4xDeal = 3;

// Costs no memory: the HUD asks again and again.
int Renovations() {
  int count = 0;
  for (const auto& [id, location] : TheGame().Business->AllGrowLocationsState) {
    // Neither event locations nor the tutorial count. Two towns renovated 2 and 3 times make 5.
    const bool isTown = location->IsUnlocked && !location->IsEventLocation() && id != TutorialLocationId;
    count += isTown ? location->PrestigeCount : 0;
  }
  return count;
}

bool IsOpen(const PermanentOfferSetting& offer) {
  const auto offers = ProductLookups::GetAllPermanentOffers();
  const auto required = std::ranges::find_if(
      offers, [&](const auto& other) { return other->OfferId == offer.RequiredPurchase; });
  // An offer that requires a purchase stays closed when no offer has the required id, instead of
  // opening for everyone.
  return CanGive(offer) && Renovations() >= offer.RequiredRenovation &&
         (offer.RequiredPurchase.empty() || (required != offers.end() && IsOwned(**required)));
}

}  // namespace

bool IsOwned(const PermanentOfferSetting& offer) {
  if (offer.RewardType == ProfitMultiplier) return TheGame().Commerce->HasPurchasedPermanentProfitMult;
  if (IsForVideos(offer)) return TheGame().Commerce->HasPurchased4xDeal;
  // A limit of 0 is read as 1; otherwise an offer would count as owned before anybody bought it.
  return PurchaseQuery::ProductPurchaseCount(offer.InAppProductId()) >= std::max(1, offer.PurchaseLimit);
}

bool CanGive(const PermanentOfferSetting& offer) {
  return !IsOwned(offer) && (offer.RewardType == ProfitMultiplier || IsForVideos(offer));
}

bool IsForVideos(const PermanentOfferSetting& offer) { return offer.RewardType == VideoMultiplier; }

std::vector<Engine::Ptr<PermanentOfferSetting>> OnOffer() {
  std::vector<Engine::Ptr<PermanentOfferSetting>> open;
  if (!BaseNonComponent::gameState()) return open;
  for (const auto& offer : ProductLookups::GetAllPermanentOffers()) {
    if (!IsForVideos(*offer) && IsOpen(*offer)) open.push_back(offer);
  }
  // Offers of equal order keep the sequence of the settings, so the first one here is also the one
  // that FirstOnOffer picks.
  std::ranges::stable_sort(open, {}, [](const auto& offer) { return offer->Order; });
  return open;
}

std::string NameOf(const PermanentOfferSetting& offer) {
  return offer.RewardType == ProfitMultiplier ? Language::Lookup("deal-profit-title", "Golden register")
                                              : Language::Lookup("deal-4x-title", "Twice the boost");
}

std::string EffectOf(const PermanentOfferSetting& offer) {
  if (offer.RewardType != ProfitMultiplier)
    return Language::Lookup("permanent-video-effect",
                            "Boosts from videos are stronger, for good. Live events are not affected.");
  return Strings::Format(
      Language::Lookup("permanent-profit-effect",
                       "All your towns earn {0}x as much, for good. Live events are not affected."),
      {Engine::ShortestText(ProfitBoostManager::WorthOfPermanentOffer(FirstLocationId))});
}

// Gives the head of OnOffer without building and sorting a list. The strict comparison leaves the
// earlier of two equal offers in place.
Engine::Ptr<PermanentOfferSetting> FirstOnOffer() {
  Engine::Ptr<PermanentOfferSetting> first;
  if (!BaseNonComponent::gameState()) return first;
  for (const auto& offer : ProductLookups::GetAllPermanentOffers()) {
    if (!IsForVideos(*offer) && IsOpen(*offer) && (!first || offer->Order < first->Order)) first = offer;
  }
  return first;
}

// Every reward type other than the profit multiplier ends up in the branch for videos, so CanGive
// has to be asked first.
void Give(const PermanentOfferSetting& offer) {
  if (offer.RewardType == ProfitMultiplier) {
    TheGame().Commerce->HasPurchasedPermanentProfitMult = true;
    return RateMarks::ProfitMultipliersChanged();
  }
  // A repeated gift stops here, and the event is triggered only for the first.
  if (std::exchange(TheGame().Commerce->HasPurchased4xDeal, true)) return;
  RateMarks::ProfitMultipliersChanged();
  GameEvents::Trigger_4xDealPurchased();
}

Engine::Ptr<PermanentOfferSetting> Current4xDeal() {
  const auto& defaults = GameSettingsManager::Defaults();
  const bool isOpen = BaseNonComponent::gameState() && defaults.Show4xDealIAP && SecondsLeftOf4xDeal() > 0 &&
                      (defaults.Is4xAdBonusEnabled || TestGroupManager::IsInGroup("4x_ad_bonus"));
  if (!isOpen) return {};
  for (const auto& offer : ProductLookups::GetAllPermanentOffers()) {
    if (IsForVideos(*offer) && IsOpen(*offer)) return offer;
  }
  return {};
}

double SecondsLeftOf4xDeal() {
  const auto timers = TimerManager::Instance();
  // During the pause the timer is below 0, which callers see as 0 seconds left.
  return timers ? std::max(0.0, timers->GetTimeLeft(Timer4xDeal)) : 0;
}

void Update4xDeal() {
  const auto timers = TimerManager::Instance();
  GameState& game = TheGame();
  if (!timers || game.Commerce->HasPurchased4xDeal) return;
  // Once reached, eligibility is saved and not worked out again.
  if (!game.Commerce->IsEligibleFor4xDeal)
    game.Commerce->IsEligibleFor4xDeal = game.Commerce->TotalAdsViewed >= VideosBefore4xDeal;
  // A timer runs on below 0, which is the pause.
  if (game.Commerce->IsEligibleFor4xDeal && timers->GetTimeLeft(Timer4xDeal, -PauseSeconds) <= -PauseSeconds)
    timers->SetTimeLeft(Timer4xDeal, OfferSeconds);
}

}  // namespace Tovra::PermanentOffers
