/*
 * Names the fields under which a player's facts are written for the conversion value server, after
 * those of ClientFacts. Some keys differ from their members, such as "TotalIAPValueUSD" for
 * TotalPurchaseValue, so a member can be renamed freely, while changing a key changes what the
 * server receives.
 */
#include "game/Managers/Attribution/ConversionValueInputData.h"

#include "engine/Records/FieldList.h"

namespace Tovra {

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
