#include "game/Managers/Device/QualityChoice.h"

#include "engine/Platform/Device.h"
#include "engine/Platform/Platform.h"
#include "engine/Storage/Preferences.h"
#include "game/Core/CommonServices.h"
#include "game/Setting/DefaultSettings.h"

namespace Tovra::QualityChoice {
namespace {

constexpr std::string_view Key = "QualityOverride";
constexpr int High = 0;
constexpr int Standard = 1;
constexpr int None = -1;

}  // namespace

Engine::Quality Current() {
  const int chosen = Engine::Preferences::Current().GetInt(Key, None);
  // A device that does not tell its memory is not taken for a weak one.
  const int megabytes = Engine::Platform::Current().device().Facts().GraphicsMegabytes;
  const bool isWeak = megabytes > 0 && megabytes <= CommonServices::defaultSettings().MinRamDefaultQuality;
  const bool isHigh = chosen == None ? !isWeak : chosen == High;
  return isHigh ? Engine::Quality::High : Engine::Quality::Standard;
}

void Choose(Engine::Quality quality) {
  Engine::Preferences::Current().SetInt(Key, quality == Engine::Quality::High ? High : Standard);
}

}  // namespace Tovra::QualityChoice
