/*
 * Settles the picture quality from a number stored in the preferences, or from the device's
 * graphics memory while none is stored. Nothing is cached here, so a new choice counts from the
 * next call of Current.
 */
#include "game/Managers/Device/QualityChoice.h"

#include "engine/Platform/Device.h"
#include "engine/Platform/Platform.h"
#include "engine/Storage/Preferences.h"
#include "game/Core/CommonServices.h"
#include "game/Core/DeviceChoices.h"
#include "game/Setting/DefaultSettings.h"

namespace Tovra::QualityChoice {
namespace {

// These numbers stay in the preferences of devices, so swapping them would turn stored choices
// round.
constexpr int High = 0;
constexpr int Standard = 1;

}  // namespace

Engine::Quality Current() {
  const int chosen =
      Engine::Preferences::Current().GetInt(DeviceChoices::QualityKey, DeviceChoices::NoQuality);
  // A device that does not tell its memory is not taken for a weak one.
  const int megabytes = Engine::Platform::Current().device().Facts().GraphicsMegabytes;
  // The limit itself still counts as weak. With no choice stored and a limit of 1000, 1000
  // megabytes give Standard, 1001 give High, and so does an untold 0.
  const bool isWeak = megabytes > 0 && megabytes <= CommonServices::defaultSettings().MinRamDefaultQuality;
  const bool isHigh = chosen == DeviceChoices::NoQuality ? !isWeak : chosen == High;
  return isHigh ? Engine::Quality::High : Engine::Quality::Standard;
}

void Choose(Engine::Quality quality) {
  Engine::Preferences::Current().SetInt(DeviceChoices::QualityKey,
                                        quality == Engine::Quality::High ? High : Standard);
}

}  // namespace Tovra::QualityChoice
