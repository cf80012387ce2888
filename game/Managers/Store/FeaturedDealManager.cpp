/*
 * Chooses the pack that is featured for a while and tells which other packs can be bought. The
 * state is a key in the saved commerce data and one timer: key and running time together mean a
 * featured deal, while time without a key is a pause. Step calls ChooseNext when the timer has
 * finished, OnPurchase turns the deal into a pause, and MakeRoom drops the timer of a deal that no
 * longer fits. IsOnOffer is the common test behind the lists, the choice and MakeRoom.
 */
#include "game/Managers/Store/FeaturedDealManager.h"

#include <algorithm>

#include "engine/Scene/Registration.h"
#include "game/Core/Events/EconomyEvents.h"
#include "game/Core/Events/StoreEvents.h"
#include "game/Core/SaveRequests.h"
#include "game/Managers/Events/EventManager.h"
#include "game/Managers/LiveOps/TestGroupManager.h"
#include "game/Managers/Rewards/PurchaseRewards.h"
#include "game/Managers/Store/OfferRange.h"
#include "game/Managers/Store/PermanentOffers.h"
#include "game/Managers/Time/TimerManager.h"
#include "game/Quelmar/QuelmarListExtensions.h"
#include "game/Setting/DefaultSettings.h"
#include "game/Setting/Features/ConsumableBoostSetting.h"
#include "game/Setting/GameSettings.h"
#include "game/Setting/GameSettingsManager.h"
#include "game/Setting/Lookups/ProductLookups.h"
#include "game/Setting/Store/StoreLocationPackageSetting.h"
#include "game/Setting/Store/StorePackageSetting.h"
#include "game/Setting/StrainSetting.h"
#include "game/State/Cards/CurrentSkillTree.h"
#include "game/State/Cards/StrainState.h"
#include "game/State/GameState.h"
#include "game/State/Locations/GrowLocationState.h"
#include "game/State/Root/SavedCommerce.h"
#include "game/State/Store/PurchaseQuery.h"

namespace Tovra {
namespace {

const Engine::ComponentRegistration<FeaturedDealManager> RegisteredFeaturedDealManager;

using Packages = std::vector<Engine::Ptr<StorePackageSetting>>;

constexpr std::string_view DealTimerId = "featured_deal";
// A day, for a pack that names no duration of its own.
constexpr double UsualDealSeconds = 86'400;
// Until the next look for a deal where there was none.
constexpr double RetrySeconds = 60;

bool IsInTestOf(const BasePackageSetting& package) {
  return package.TestGroup.empty() || TestGroupManager::IsInGroup(package.TestGroup);
}

// What the player was promised stays, also once he has grown out of it.
bool IsFeatured(const StorePackageSetting& package) {
  // The key stays after the time is up, as ChooseNext reads it to avoid a repeat, so the timer has
  // to be asked too.
  return package.Key == BaseNonComponent::gameState()->Commerce->CurrentFeaturedDeal &&
         FeaturedDealManager::SecondsLeft() > 0;
}

bool IsOfUse(const StorePackageSetting& package) {
  // Only packs with skill points can lose their use, once the main game's tree is complete.
  return package.SkillPoints < 1 || !CurrentSkillTree::IsHomeComplete();
}

// Its crate holds what grows in its town, where some strain must still have a level to reach.
bool IsOfUse(const StoreLocationPackageSetting& package) {
  const auto local = GameSettingsManager::FindStrainsByLocation(package.Location);
  // The check for an empty list is needed because all_of is true for one, which would hide the
  // pack of a town without strains. A strain that the player has no state for still counts as one
  // to raise.
  return local.empty() || !std::ranges::all_of(local, [&](const auto& strain) {
           const auto& card = BaseNonComponent::gameState()->FindNonEventStrainState(strain->Key);
           return card && card->IsAtTop(package.Location);
         });
}

template <class Condition>
Packages OnOfferWhere(Condition condition) {
  Packages packages;
  for (const auto& package : GameSettingsManager::Settings().StorePackages1) {
    if (condition(*package) && FeaturedDealManager::IsOnOffer(*package)) packages.push_back(package);
  }
  return packages;
}

}  // namespace

Engine::Ptr<StorePackageSetting> FeaturedDealManager::FeaturedStorePackage() {
  if (!gameState() || gameState()->Commerce->CurrentFeaturedDeal.empty() || SecondsLeft() <= 0) return {};
  const auto& package = ProductLookups::FindStorePackage1(gameState()->Commerce->CurrentFeaturedDeal);
  // The limit is asked again here, so a pack bought for the last allowed time is gone even while
  // its timer runs.
  return package && !package->IsOverPurchaseLimit() ? package : nullptr;
}

double FeaturedDealManager::SecondsLeft() {
  return TimerManager::Instance() ? std::max(0.0, TimerManager::Instance()->GetTimeLeft(DealTimerId)) : 0;
}

bool FeaturedDealManager::HasCurrentDealBoostOfType(ConsumableBoostType type) {
  const auto deal = FeaturedStorePackage();
  const auto boost = deal ? deal->BoostSetting() : nullptr;
  return boost && boost->BoostType == type;
}

Packages FeaturedDealManager::StandingPackages() {
  // Leaves out the packs that ChooseNext hands out, by rotation or as a fallback.
  Packages packages = OnOfferWhere([](const StorePackageSetting& package) {
    return !package.AssignFromFeaturedDealRotation && !package.IsDefaultFallbackDeal();
  });
  // Packs with the same SortOrder keep the order of the configuration.
  std::ranges::stable_sort(packages, {}, [](const auto& package) { return package->SortOrder; });
  return packages;
}

Engine::Ptr<StoreLocationPackageSetting> FeaturedDealManager::LocationPackage() {
  Engine::Ptr<StoreLocationPackageSetting> next;
  if (!gameState() || EventManager::IsCurrentLocationEvent() || !defaultSettings().EnableSlot2Offers)
    return next;
  for (const auto& package : GameSettingsManager::Settings().StorePackages2) {
    const bool isHere = package->Location == gameState()->CurrentLocationId;
    // Finds the lowest PurchaseOrder that is still on offer. Of the orders 1, 2 and 3, with the
    // first at its limit, 2 is returned.
    if (isHere && (!next || package->PurchaseOrder < next->PurchaseOrder) && IsOnOffer(*package))
      next = package;
  }
  return next;
}

bool FeaturedDealManager::IsOnOffer(const StorePackageSetting& package) {
  return IsInTestOf(package) && !package.IsOverPurchaseLimit() &&
         (IsFeatured(package) || OfferRange::IncludesPlayer(package.MinLocation, package.MaxLocation)) &&
         (!package.PayingPlayersOnly() || PurchaseQuery::LastPurchaseTimestamp() > 0) &&
         PurchaseRewards::CanDeliver(package) && IsOfUse(package);
}

bool FeaturedDealManager::IsOnOffer(const StoreLocationPackageSetting& package) {
  const auto& location = gameState()->FindLocationState(package.Location);
  return IsInTestOf(package) && !package.IsOverPurchaseLimit() && location && location->IsUnlocked &&
         PurchaseRewards::CanDeliver(package) && IsOfUse(package);
}

void FeaturedDealManager::Started() {
  BaseGameManager::Started();
  GameEvents::OnPurchase.Subscribe(*this, [](const GameEvents::PurchaseOutcome& purchase) {
    // A purchase that failed leaves the deal as it is.
    if (purchase.isSuccess) OnPurchase(purchase.productId);
  });
  // It may have been the last that could be researched.
  GameEvents::OnSkillLevelUp.Subscribe(*this, [](const auto&) { MakeRoom(); });
}

void FeaturedDealManager::Step() {
  if (!gameState() || !TimerManager::Instance()) return;
  // Chosen before the player has a place of his own, it would not be a pack for starters.
  const bool isDue = !GameSettingsManager::Settings().StorePackages1.empty() &&
                     TimerManager::Instance()->HasFinished(DealTimerId, true);
  if (isDue && OfferRange::HighestLocation() > 0) ChooseNext();
  // Runs on each step that gets past the first check, whether or not a new deal is due.
  PermanentOffers::Update4xDeal();
}

void FeaturedDealManager::MakeRoom() {
  // Without a key the timer measures the pause after a purchase or the wait after a fruitless
  // search, and neither may be cut short here.
  if (!gameState() || !TimerManager::Instance() || gameState()->Commerce->CurrentFeaturedDeal.empty()) return;
  const auto deal = FeaturedStorePackage();
  // Only removes the timer; the choice of another deal is left to Step.
  if (!deal || !IsOnOffer(*deal)) TimerManager::Instance()->RemoveTimer(DealTimerId);
}

void FeaturedDealManager::ChooseNext() {
  // A copy, because the saved key is overwritten below.
  const std::string last = gameState()->Commerce->CurrentFeaturedDeal;
  Packages packages =
      OnOfferWhere([](const auto& package) { return package.AssignFromFeaturedDealRotation; });
  if (packages.empty())
    packages = OnOfferWhere([](const auto& package) { return package.IsDefaultFallbackDeal(); });
  // The last deal may return only if it is the sole candidate.
  if (packages.size() > 1) std::erase_if(packages, [&](const auto& package) { return package->Key == last; });
  // A pack for starters goes before the random draw, and the first in the list wins.
  const auto starter = std::ranges::find_if(
      packages, &StorePackageSetting::IsStarterPackOffer,
      [](const auto& package) -> auto& { return *package; });
  const auto next = starter != packages.end() ? *starter : Quelmar::QuelmarListExtensions::Random(packages);
  gameState()->Commerce->CurrentFeaturedDeal = next ? next->Key : "";
  const double seconds = next && next->Duration > 0 ? next->Duration : UsualDealSeconds;
  // If nothing was found, the key is empty and the search is repeated after 60 seconds.
  TimerManager::Instance()->SetTimeLeft(DealTimerId, next ? seconds : RetrySeconds);
}

void FeaturedDealManager::OnPurchase(std::string_view productId) {
  const auto& deal = ProductLookups::FindStorePackage1(gameState()->Commerce->CurrentFeaturedDeal);
  // Other products are bought through the same event and must not end the featured deal.
  if (!deal || deal->InAppProductId() != productId) return;
  // Without this, the pause set below would look like more time for the same deal.
  gameState()->Commerce->CurrentFeaturedDeal.clear();
  TimerManager::Instance()->SetTimeLeft(DealTimerId, defaultSettings().DealHUDPurchaseCooldown);
  // The purchase itself was saved before anyone heard of it.
  SaveRequests::SaveLocally();
}

}  // namespace Tovra
