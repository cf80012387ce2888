#include "game/Core/CommonServices.h"

#include "game/Setting/GameSettingsManager.h"

namespace Tovra {

const DefaultSettings& CommonServices::defaultSettings() { return GameSettingsManager::Defaults(); }

}  // namespace Tovra
