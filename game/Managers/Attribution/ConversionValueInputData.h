/*
 * Gathers one snapshot of a player's progress, ad views and purchases in a single record, on top
 * of what it inherits from ClientFacts. Fields takes an engine field list for the record. Numbers
 * start at zero and strings and lists empty, so a record nobody has filled shows no activity.
 */
#pragma once

#include <cstdint>
#include <string>
#include <vector>

#include "game/Managers/LiveOps/ClientFacts.h"
#include "game/State/Ads/ConversionValueStateData.h"

namespace Tovra {

// What a server needs to know to value an installation.
struct ConversionValueInputData : ClientFacts {
  void Fields(Engine::FieldList& f);

  std::string TriggerEvent;
  std::int64_t SecondsSinceInstall = 0;
  std::int64_t GameplayTimeSinceInstall = 0;
  int CurrentConversionValue = 0;
  std::int64_t TimestampLastSet = 0;
  int TotalAdViews = 0;
  std::string MediationCountry;
  std::vector<AdViewTimingData> AdViewTiming;
  int PurchaseCount = 0;
  double TotalPurchaseValue = 0;
  std::vector<PurchaseTimingData> PurchaseTiming;
  int TotalTablesPlanted = 0;
  int TotalLocationsUnlocked = 0;
  int TotalGemsSpent = 0;
  int TotalTokinsSpent = 0;
  int StrainsUpgraded = 0;
  int ManagersUpgraded = 0;
  int CratesOpened = 0;
  std::string AttributionNetwork;
  std::string AttributionCampaign;
  std::string AttributionAdGroup;
};

}  // namespace Tovra
