#include "game/Managers/Attribution/ConversionValueInputData.h"

#include <algorithm>

#include "engine/Records/FieldList.h"
#include "game/Core/BaseNonComponent.h"
#include "game/Economy/EconomyQueries.h"
#include "game/Managers/Time/TimeManager.h"
#include "game/State/Ads/AttributionInfoState.h"
#include "game/State/Cards/ManagerState.h"
#include "game/State/Cards/StrainState.h"
#include "game/State/GameState.h"
#include "game/State/Root/SavedAccount.h"
#include "game/State/Root/SavedBusiness.h"
#include "game/State/Root/SavedCommerce.h"
#include "game/State/Root/SavedTotals.h"

namespace Tovra {
namespace {

template <class Cards>
int CountUpgraded(const Cards& cards) {
  return static_cast<int>(
      std::ranges::count_if(cards, [](const auto& card) { return card.second && card.second->Level > 1; }));
}

}  // namespace

ConversionValueInputData ConversionValueInputData::OfPlayer(const ConversionValueStateData& recorded,
                                                            std::string_view triggerEvent) {
  const GameState& game = *BaseNonComponent::gameState();
  ConversionValueInputData data{ClientFacts::OfPlayer()};
  data.TriggerEvent = triggerEvent;
  data.SecondsSinceInstall = TimeManager::TimeSince(game.Account->InstallTimestamp);
  data.GameplayTimeSinceInstall = static_cast<std::int64_t>(game.Totals->TimeSpentInGame);
  data.CurrentConversionValue = recorded.CurrentConversionValue;
  data.TimestampLastSet = recorded.ConversionValueLastUpdatedStamp;
  data.MediationCountry = recorded.MediationCountry;
  data.TotalAdViews = static_cast<int>(recorded.AdViewTiming.size());
  data.AdViewTiming = recorded.AdViewTiming;
  data.PurchaseCount = static_cast<int>(recorded.PurchaseTiming.size());
  data.PurchaseTiming = recorded.PurchaseTiming;
  for (const PurchaseTimingData& purchase : recorded.PurchaseTiming)
    data.TotalPurchaseValue += purchase.PriceUSD;
  data.TotalTablesPlanted = game.Totals->TotalTablesPurchased;
  data.TotalLocationsUnlocked = EconomyQueries::LocationUnlockedCount();
  data.TotalGemsSpent = game.Totals->TotalGemsSpent;
  data.TotalTokinsSpent = game.Totals->mTotalTokinsSpent;
  data.StrainsUpgraded = CountUpgraded(game.Business->AllStrains);
  data.ManagersUpgraded = CountUpgraded(game.Business->AllManagers);
  data.CratesOpened = game.Totals->TotalCratesOpened;
  if (const auto& attribution = game.Commerce->AttributionInfo) {
    data.AttributionNetwork = attribution->Network;
    data.AttributionCampaign = attribution->Campaign;
    data.AttributionAdGroup = attribution->Adgroup;
  }
  return data;
}

void ConversionValueInputData::Fields(Engine::FieldList& f) {
  ClientFacts::Fields(f);
  f("TriggerEvent", TriggerEvent);
  f("SecondsSinceInstall", SecondsSinceInstall);
  f("GameplayTimeSinceInstall", GameplayTimeSinceInstall);
  f("CurrentConversionValue", CurrentConversionValue);
  f("TimestampLastSet", TimestampLastSet);
  f("TotalAdViews", TotalAdViews);
  f("IronSourceCountry", MediationCountry);
  f("AdViewTiming", AdViewTiming);
  f("PurchaseCount", PurchaseCount);
  f("TotalIAPValueUSD", TotalPurchaseValue);
  f("PurchaseTiming", PurchaseTiming);
  f("TotalTablesPlanted", TotalTablesPlanted);
  f("TotalLocationsUnlocked", TotalLocationsUnlocked);
  f("TotalGemsSpent", TotalGemsSpent);
  f("TotalTokinsSpent", TotalTokinsSpent);
  f("StrainsUpgraded", StrainsUpgraded);
  f("ManagersUpgraded", ManagersUpgraded);
  f("CratesOpened", CratesOpened);
  f("AdjustAttributionNetwork", AttributionNetwork);
  f("AdjustAttributionCampaign", AttributionCampaign);
  f("AdjustAttributionAdGroup", AttributionAdGroup);
}

}  // namespace Tovra
