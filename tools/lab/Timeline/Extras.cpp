/*
 * Plays out what a scripted player gets from videos and play money at the start of a visit.
 * ComeBack sets the order: the day's video count, VIP status, the purse, then the gems and eggs to
 * collect, and videos last. Purchases come before the videos, so a VIP status bought in the same
 * visit already counts there. The day that ComeBack stores also sets how much the purse holds.
 */
#include "tools/lab/Timeline/Extras.h"

#include <ranges>
#include <utility>

#include "game/Economy/GameStateQuery.h"
#include "game/Economy/GlobalAdBoostManager.h"
#include "game/Managers/GameStateManager.h"
#include "game/Managers/Store/FeaturedDealManager.h"
#include "game/Managers/Store/GoldenChickenManager.h"
#include "game/Managers/Store/PermanentOffers.h"
#include "game/Managers/Store/PlayMoney.h"
#include "game/Managers/Store/ProductGoods.h"
#include "game/Managers/Store/VIPManager.h"
#include "game/Managers/Time/TimeManager.h"
#include "game/Setting/CountrySetting.h"
#include "game/Setting/GameSettings.h"
#include "game/Setting/GameSettingsManager.h"
#include "game/Setting/Store/GoldenChickenSetting.h"
#include "game/Setting/Store/PermanentOfferSetting.h"
#include "game/Setting/Store/StoreGemOfferSetting.h"
#include "game/Setting/Store/StorePackageSetting.h"
#include "game/Setting/Store/VIPSetting.h"
#include "game/State/GameState.h"
#include "game/State/Locations/CountryState.h"
#include "game/State/Locations/GrowLocationState.h"
#include "game/State/Root/SavedBusiness.h"
#include "game/UI/Popup/IdleIncome/IdleEarnings.h"
#include "tools/lab/SavedGame.h"

namespace Tools::Lab {
namespace {

using namespace Tovra;

// Goes through the settings from last to first, so the last unlocked country listed there counts
// as the newest.
Engine::Ptr<CountryState> NewestCountry() {
  for (const auto& country : GameSettingsManager::Settings().Countries | std::views::reverse) {
    const auto& state = State().FindCountryState(country->Id);
    if (state && state->IsUnlocked) return state;
  }
  return State().CurrentCountryState();
}

// Starts from the current location with a profit of 0, so where no town of the country earns
// anything the answer is the current location, even if that lies in another country.
std::string BestTownOf(const CountryState& country) {
  std::string best = State().CurrentLocationId;
  double most = 0;
  for (const auto& [id, town] : State().Business->AllGrowLocationsState) {
    if (!town->IsUnlocked || town->IsEventLocation() || town->CountryId() != country.CountryId) continue;
    const double profit = GameStateQuery::Instance()->LocationProfitPerSecond(*town);
    if (profit <= most) continue;
    most = profit;
    best = id;
  }
  return best;
}

// What he wants most of all that is on sale: first what lasts.
Engine::Ptr<const IAPInfoSetting> FindWish() {
  // The order of these checks is the order of his wishes. The first gem offer comes last and has
  // no condition, so there is a wish as long as the settings list one.
  if (VIPManager::AvailableToPurchase()) return VIPManager::GetActiveVIPSetting();
  const std::string& country = NewestCountry()->CountryId;
  if (GoldenChickenManager::CanPurchaseGoldenChicken(country))
    return GameSettingsManager::FindGoldenChickenOffer(country);
  if (const auto lasting = PermanentOffers::OnOffer(); !lasting.empty()) return lasting.front();
  if (const auto deal = FeaturedDealManager::FeaturedStorePackage(); deal && ProductGoods::CanDeliver(*deal))
    return deal;
  const auto& gems = GameSettingsManager::Settings().StoreGemOffers;
  return gems.empty() ? nullptr : Engine::Ptr<const IAPInfoSetting>(gems.front());
}

void CollectEggs() {
  for (const auto& country : GameSettingsManager::Settings().Countries) {
    if (GoldenChickenManager::IsGoldenChickenRewardReadyToClaim(country->Id))
      GoldenChickenManager::ClaimReward(country->Id);
  }
}

}  // namespace

Extras::Extras(Engine::Arguments& arguments)
    : _videosADay(static_cast<int>(arguments.TakeNumber("--videos").value_or(0))),
      _isVip(arguments.TakeFlag("--vip")),
      _spendsPurse(arguments.TakeFlag("--purse")) {}

void Extras::ComeBack(const Moment& now) {
  // The exchange stores the new day and compares the old one, so a second visit on the same day
  // keeps its count.
  if (std::exchange(_day, now.Day()) != now.Day()) _videosWatched = 0;
  // VIP from the flag is delivered again whenever it is for sale, and is not charged to
  // _dollarsSpent.
  if (_isVip && VIPManager::AvailableToPurchase())
    ProductGoods::Deliver(*VIPManager::GetActiveVIPSetting(), TimeManager::Time());
  if (_spendsPurse) SpendMoney();
  VIPManager::CollectGems();
  CollectEggs();
  WatchVideos();
}

// The screen that welcomes him doubles what his newest country has earned, then his best town gets a boost.
void Extras::WatchVideos() {
  const auto country = NewestCountry();
  const bool isHere = country == State().CurrentCountryState();
  const double credited = isHere ? GameStateManager::Instance()->CurrentTimeStep.Income : 0;
  if (VIPManager::AdsFree() || _videosWatched < _videosADay) {
    // Counts as a video even if he is free of ads, which lets him past the daily number here.
    _videosWatched++;
    IdleEarnings(country, credited).Pay(2);
  }
  if (VIPManager::IsVipUser() || _videosWatched >= _videosADay) return;
  const std::string town = BestTownOf(*country);
  const double seconds = GlobalAdBoostManager::GetTimeToExtendPerAdView(town);
  // Stops once the boost has at least one video's worth left: if a video gives 100 seconds and 30
  // remain, one more makes 130 and ends it.
  while (_videosWatched < _videosADay && GlobalAdBoostManager::LocationBoostTimeRemaining(town) < seconds) {
    _videosWatched++;
    GlobalAdBoostManager::ExtendLocationBoost(town, seconds);
  }
}

void Extras::SpendMoney() {
  // Grows by a dollar a day, so day 5 holds FirstDollars + 4. What was spent is a total over all
  // days, so unspent dollars carry over.
  const double purse = PlayMoney::FirstDollars + _day - 1;
  while (const auto wish = FindWish()) {
    // Saves up for the first wish rather than taking a cheaper one further down.
    if (_dollarsSpent + wish->PriceUSD() > purse) return;
    _dollarsSpent += wish->PriceUSD();
    ProductGoods::Deliver(*wish, TimeManager::Time());
  }
}

}  // namespace Tools::Lab
