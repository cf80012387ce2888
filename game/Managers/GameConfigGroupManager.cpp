/*
 * Reads and changes the configuration group that is stored in the game state, and tells listeners
 * of a change. The developer's override lies apart in the preferences, and assigning a group
 * neither reads nor alters it.
 */
#include "game/Managers/GameConfigGroupManager.h"

#include "engine/Storage/Preferences.h"
#include "game/Managers/GameStateManager.h"
#include "game/State/GameState.h"

namespace Tovra::GameConfigGroupManager {
namespace {

constexpr std::string_view OverrideKey = "dev-config-group-override";

}  // namespace

Engine::Event<const std::string&, const std::string&> OnConfigGroupChanged;

std::string AssignedConfigGroup() {
  const auto& state = GameStateManager::State();
  return state ? state->AssignedGameConfigGroup : "";
}

bool HasAssignedConfigGroup() { return !AssignedConfigGroup().empty(); }

void AssignConfigGroup(const std::string& newGroup, std::string_view reason) {
  if (const auto& state = GameStateManager::State()) {
    // Assigning the same group again raises no event. Otherwise the state changes first, so a
    // listener that asks for the assigned group gets the new one.
    if (state->AssignedGameConfigGroup == newGroup) return;
    state->AssignedGameConfigGroup = newGroup;
  }
  OnConfigGroupChanged.Raise(newGroup, std::string(reason));
}

std::string OverrideAssignedConfigGroup() { return Engine::Preferences::Current().GetString(OverrideKey); }

void SetOverrideAssignedConfigGroup(std::string_view group) {
  Engine::Preferences::Current().SetString(OverrideKey, std::string(group));
}

}  // namespace Tovra::GameConfigGroupManager
