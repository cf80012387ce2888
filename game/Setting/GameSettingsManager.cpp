/*
 * Gives access to the current document's settings and registers the manager's component.
 */
#include "game/Setting/GameSettingsManager.h"

#include "engine/Scene/Registration.h"
#include "game/Setting/GameConfigData.h"

namespace Tovra {
namespace {

// Registers the type when static objects are constructed.
const Engine::ComponentRegistration<GameSettingsManager> RegisteredGameSettingsManager;

}  // namespace

// Fetched anew at each call, so it follows a Replace; a kept reference stays on the old document.
const GameSettings& GameSettingsManager::Settings() { return GameConfigData::CurrentData()->Settings; }

const DefaultSettings& GameSettingsManager::Defaults() { return *Settings().Defaults; }

const DefaultSettings& CommonServices::defaultSettings() { return GameSettingsManager::Defaults(); }

}  // namespace Tovra
