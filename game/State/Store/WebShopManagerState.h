#pragma once

#include <string>
#include <vector>

#include "engine/Forward.h"
#include "engine/Records/OrderedMap.h"
#include "engine/Records/Ptr.h"
#include "game/Forward.h"

namespace Tovra {

// What the web shop has sent.
struct WebShopPurchaseData {
  void Fields(Engine::FieldList& f);

  std::string Sku;
  // It is never taken again.
  std::string Fingerprint;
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

  // False for what has come before.
  bool Take(const Engine::Ptr<LinkActionWebShopPendingRewardModel>& reward);
  // For a game that takes the other's place: what was paid for there, and waits.
  void TakeOver(const WebShopManagerState& other);

  std::vector<Engine::Ptr<LinkActionWebShopPendingRewardModel>> LinkActionWebShopPendingRewardModels;
  std::vector<Engine::Ptr<WebShopPurchaseData>> PurchasesData;
  Engine::OrderedMap<std::string, Engine::Ptr<WebShopDailyRewardState>> DailyRewards;
};

}  // namespace Tovra
