/*
 * Carries three choices between the preferences and a plain record, so a Read before the
 * preferences are emptied and a Write afterwards preserve them.
 */
#include "game/Core/DeviceChoices.h"

#include "engine/Storage/Preferences.h"

namespace Tovra {

DeviceChoices DeviceChoices::Read() {
  const Engine::Preferences& preferences = Engine::Preferences::Current();
  return {preferences.GetString(LanguageKey), preferences.GetInt(QualityKey, NoQuality),
          preferences.GetInt(RefusalKey)};
}

void DeviceChoices::Write() const {
  Engine::Preferences& preferences = Engine::Preferences::Current();
  preferences.SetString(LanguageKey, Language);
  // NoQuality is written too, as -1, and reads back as no choice.
  preferences.SetInt(QualityKey, Quality);
  preferences.SetInt(RefusalKey, Refusal);
}

}  // namespace Tovra
