#pragma once

#include "game/Setting/Index/RecordIndex.h"

namespace Tovra {

// The VIP offers of one test group.
struct VipOffers {
  void Add(const Engine::Ptr<VIPSetting>& offer);

  std::vector<Engine::Ptr<VIPSetting>> All;
  Engine::Ptr<VIPSetting> Active;
  ByKey<VIPSetting> Keys;
  ByKey<VIPSetting> Products;
};

// The VIP offers by test group.
struct VipIndex {
  VipIndex() = default;
  explicit VipIndex(RecordSpan<VIPSetting> offers);

  // In the order of their first offers.
  std::vector<std::string_view> GroupIds;
  KeyTable<VipOffers, std::string_view> Groups;
  // For a player who is in none of the groups.
  VipOffers Default;
};

}  // namespace Tovra
