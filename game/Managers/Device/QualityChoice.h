#pragma once

#include "engine/Graphics/Quality.h"

// The quality of pictures on this device.
namespace Tovra::QualityChoice {

// What the player has chosen, or else what suits the device.
Engine::Quality Current();
void Choose(Engine::Quality quality);

}  // namespace Tovra::QualityChoice
