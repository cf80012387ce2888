/*
 * Looks up strains by key: the state comes from the loaded game, the setting from the
 * configuration. The private card lookup, open to the base class as a friend, goes through the
 * public one, so that a missing state is logged on either path.
 */
#include "game/Managers/Strains/StrainManager.h"

#include "engine/Scene/Registration.h"
#include "game/Quelmar/Util/DevLog.h"
#include "game/Setting/GameSettingsManager.h"
#include "game/State/Cards/StrainState.h"
#include "game/State/GameState.h"

namespace Tovra {
namespace {

const Engine::ComponentRegistration<StrainManager> RegisteredStrainManager;

}  // namespace

void StrainManager::Fields(Engine::FieldList& f) { f("StrainVisualSO", strainVisualSO); }

Engine::Ptr<StrainState> StrainManager::FindOrCreateStrainState(std::string_view key,
                                                                std::string_view locationId) {
  // Null also while no game is loaded, so a caller has to check the result.
  auto card = gameState() ? gameState()->FindOrCreateStrainState(key, locationId) : nullptr;
  if (!card) Quelmar::Dev::LogError("Could not find StrainState for: " + std::string(key));
  return card;
}

const Engine::Ptr<StrainSetting>& StrainManager::FindStrainSetting(std::string_view key) {
  return GameSettingsManager::FindStrain(key);
}

Engine::Ptr<CardState> StrainManager::FindOrCreateCard(std::string_view key, std::string_view locationId) {
  return FindOrCreateStrainState(key, locationId);
}

}  // namespace Tovra
