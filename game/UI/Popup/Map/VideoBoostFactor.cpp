/*
 * Writes the boost factor from the default settings, with an "x" before it, into a label when its
 * object is enabled.
 */
#include "game/UI/Popup/Map/VideoBoostFactor.h"

#include "engine/Core/NumberText.h"
#include "engine/Interface/Label.h"
#include "engine/Scene/Registration.h"
#include "engine/Scene/Search.h"
#include "game/Setting/DefaultSettings.h"
#include "game/Setting/GameSettingsManager.h"

namespace Tovra {

const Engine::ComponentRegistration<VideoBoostFactor> RegisteredVideoBoostFactor;

void VideoBoostFactor::Enabled() {
  const float factor = GameSettingsManager::Defaults().AdViewMultiplierBoost(false);
  // The label must sit on this same object.
  Engine::FindOn<Engine::Label>(Object())->SetText("x" + Engine::FloatText(factor));
}

}  // namespace Tovra
