#pragma once

#include <string>
#include <vector>

#include "engine/Forward.h"
#include "engine/Records/OrderedMap.h"
#include "engine/Records/Ptr.h"
#include "game/Forward.h"

namespace Tovra {

// A purchase made in the web shop.
struct WebShopPurchaseData {
  void Fields(Engine::FieldList& f);

  std::string Sku;
};

// The last claim from one of the web shop's calendars.
struct WebShopDailyRewardState {
  void Fields(Engine::FieldList& f);

  double LastDailyRewardClaimTimestamp = 0;
  std::string LastDailyRewardClaimed;
  int LastDailyRewardDayNumber = 0;
};

// All that is saved of the web shop.
struct WebShopManagerState {
  void Fields(Engine::FieldList& f);

  std::vector<Engine::Ptr<LinkActionWebShopPendingRewardModel>> LinkActionWebShopPendingRewardModels;
  std::vector<Engine::Ptr<WebShopPurchaseData>> PurchasesData;
  Engine::OrderedMap<std::string, Engine::Ptr<WebShopDailyRewardState>> DailyRewards;
};

}  // namespace Tovra
