/*
 * Builds the list of action processors at boot and decides whether an action concerns a given set
 * of parameters.
 */
#include "game/Managers/LiveOps/LiveOpsActionManager.h"

#include <algorithm>

#include "engine/Scene/Registration.h"
#include "game/Core/Presentation.h"

namespace Tovra {
namespace {

const Engine::ComponentRegistration<LiveOpsActionManager> RegisteredLiveOpsActionManager;

}  // namespace

bool BaseLiveOpsAction::ShouldProcess(const Engine::StringMap<int>& params) const {
  // Only the key counts, not its number. An action without ids never matches.
  return std::ranges::any_of(ActionIds(), [&](std::string_view id) { return params.contains(id); });
}

// The scene counts the time.
bool AssignSegment::ReadyToProcess() const { return gameState() && Presentation::Current().IsTimePassing(); }

void LiveOpsActionManager::OnBootupStarted() {
  // Emptied first, so that another boot does not list the action twice.
  _actionProcessors.clear();
  _actionProcessors.push_back(std::make_unique<AssignSegment>());
}

}  // namespace Tovra
