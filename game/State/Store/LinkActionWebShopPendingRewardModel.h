#pragma once

#include <cstdint>
#include <string>
#include <vector>

#include "engine/Forward.h"
#include "engine/Records/Ptr.h"

namespace Tovra {

// One item of a reward from the web shop.
struct LinkActionWebShopPendingItemModel {
  void Fields(Engine::FieldList& f);

  std::string Id;
  int Quantity = 0;
  std::string Source;
  bool IsBonus = false;
};

// The order that paid for a reward.
struct LinkActionWebShopOrderInfo {
  void Fields(Engine::FieldList& f);

  std::string Id;
  std::string Currency;
  double Price = 0;
};

// The day of the web shop's calendar that gave a reward.
struct LinkActionWebShopDailyRewardInfo {
  void Fields(Engine::FieldList& f);

  std::string Key;
  int DayNumber = 0;
};

// A reward from the web shop that waits to be claimed, as the server sends it and as it is saved.
struct LinkActionWebShopPendingRewardModel {
  void Fields(Engine::FieldList& f);

  // The same for what is sent twice. Empty where nothing tells it from another.
  std::string Fingerprint() const;

  std::vector<Engine::Ptr<LinkActionWebShopPendingItemModel>> Items;
  std::string Source;
  std::string SourceId;
  bool RequiresEvent = false;
  std::string RequiredEventLocation;
  bool RequiresMainGame = false;
  std::string RequiredMainGameLocation;
  std::string LocalizationKey;
  std::string Sku;
  std::int64_t Timestamp = 0;
  Engine::Ptr<LinkActionWebShopOrderInfo> OrderInfo;
  bool IsOrder = false;
  bool IsDailyReward = false;
  Engine::Ptr<LinkActionWebShopDailyRewardInfo> DailyRewardInfo;
  bool IsFreeReward = false;
};

}  // namespace Tovra
