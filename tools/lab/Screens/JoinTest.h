#pragma once

#include "game/State/GameState.h"
#include "game/State/Player/TestGroupData.h"
#include "game/State/Root/SavedAccount.h"

namespace Tools::Lab {

// Puts the player into its group B, though no configuration may know it.
inline void JoinTest(std::string_view id) {
  Tovra::TestGroupData& group = *Tovra::BaseComponent::gameState()->Account->TestGroupDatas.emplace_back(
      Engine::MakePtr<Tovra::TestGroupData>());
  group.TestId = id;
  group.IsAssigned = true;
}

}  // namespace Tools::Lab
