#pragma once

#include <cstdint>
#include <string>
#include <vector>

#include "engine/Records/OrderedMap.h"
#include "engine/Records/Ptr.h"
#include "game/Core/BaseNonComponent.h"
#include "game/State/Root/SavedAccount.h"
#include "game/State/Root/SavedBusiness.h"
#include "game/State/Root/SavedChallenges.h"
#include "game/State/Root/SavedCommerce.h"
#include "game/State/Root/SavedGuidance.h"
#include "game/State/Root/SavedTotals.h"

namespace Tovra {

// The root of all that the game remembers of a player. Its members stand in its bases, by topic.
struct GameState : BaseNonComponent,
                   SavedAccount,
                   SavedBusiness,
                   SavedChallenges,
                   SavedCommerce,
                   SavedGuidance,
                   SavedTotals {
  GameState();
  // A copy would share its children with the original.
  GameState(const GameState&) = delete;
  GameState& operator=(const GameState&) = delete;
  GameState(GameState&&) = default;
  GameState& operator=(GameState&&) = default;

  std::int64_t LastFreeCrateCollectedStamp() const { return mLastFreeCrateCollectedStamp; }
  void SetLastFreeCrateCollectedStamp(std::int64_t stamp) { mLastFreeCrateCollectedStamp = stamp; }
  int FreeChestIndex() const { return mFreeChestIndex; }
  void SetFreeChestIndex(int index) { mFreeChestIndex = index; }
  std::vector<double>& LastAdsRevenue() { return LastAdsRevenueHolder; }
  Engine::OrderedMap<std::string, std::int64_t>& GoalsLastTimeSelected() {
    return GoalsLastTimeSelectedState;
  }
  double TotalVerifiedMoneySpent() const { return TotalMoneySpent; }
  // These two create their record where it is missing.
  const Engine::Ptr<VIPState>& vipState();
  const Engine::Ptr<DiscordState>& discordState();

  void Fields(Engine::FieldList& f);

  // Not saved.
  bool IsNewInstall = false;
  std::string SlotProductStoreID;
};

}  // namespace Tovra
