#pragma once

#include "game/Core/BaseComponent.h"
#include "game/Setting/Lookups/MilestoneLookups.h"
#include "game/State/GameState.h"
#include "game/State/Player/TestGroupData.h"
#include "game/State/Root/SavedAccount.h"
#include "game/State/Root/SavedBusiness.h"

namespace Tools::Lab {

// So many cards wait that tables have earned. Only the players of one test group earn them.
inline void EarnMilestoneCards(int count) {
  Tovra::GameState& state = *Tovra::BaseComponent::gameState();
  Tovra::TestGroupData& group =
      *state.Account->TestGroupDatas.emplace_back(Engine::MakePtr<Tovra::TestGroupData>());
  group.TestId = Tovra::MilestoneLookups::RewardGroup;
  group.IsAssigned = true;
  state.Business->PendingMilestoneLootTables.assign(count, "gems");
}

}  // namespace Tools::Lab
