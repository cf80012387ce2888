/*
 * Turns a label key into the text that the player reads. Lookup gets the key's rows from
 * LabelStore, takes one of them, chooses its text by the given or the selected language and then
 * makes line breaks of the written ones. The selected language is the stored choice, else the one
 * held in memory, else the device's.
 */
#include "game/Setting/Language.h"

#include "engine/Platform/Device.h"
#include "engine/Platform/Platform.h"
#include "engine/Storage/Preferences.h"
#include "game/Core/DeviceChoices.h"
#include "game/Core/Events/AppEvents.h"
#include "game/Quelmar/QuelmarListExtensions.h"
#include "game/Setting/LabelSetting.h"
#include "game/Setting/LabelStore.h"
#include "game/Setting/LanguageCodes.h"
#include "game/Util/Strings.h"

namespace Tovra::Language {
namespace {

using Engine::Preferences;

// It holds until somebody has chosen in a game with preferences.
std::string ChoiceWithoutPreferences;

std::string_view DeviceLanguage() {
  if (!Engine::Platform::Exists()) return "English";
  const std::string& code = Engine::Platform::Current().device().Facts().Language;
  if (code.empty()) return "English";
  const auto* known = std::ranges::find(LanguageCodes, code, &LanguageCode::Code);
  // A code outside the table is passed on unchanged: "de" becomes "German", but "pl" stays "pl",
  // for which BodyForLanguage then gives the English text.
  return known == std::end(LanguageCodes) ? std::string_view(code) : known->Name;
}

// The view points into a label row or into the caller's default, so it must not outlive either;
// Lookup makes a string of it at once.
std::string_view TextOf(std::string_view key, std::string_view defaultTxt, std::string_view language) {
  const auto rows = LabelStore::FindLabels(key);
  if (rows.empty()) return defaultTxt;
  // Showing a plain text must not move the random numbers that the rules draw.
  const LabelSetting& row = rows.size() == 1 ? *rows.front() : *Quelmar::QuelmarListExtensions::Random(rows);
  // A row without an English text counts as no label, even if it has a translation.
  if (row.Body_En.empty()) return defaultTxt;
  const std::string& text =
      language.empty() ? row.BodyForLanguage(SelectedLanguage()) : row.BodyForLanguage(language);
  return text.empty() ? row.Body_En : text;
}

}  // namespace

std::string Lookup(std::string_view key, std::string_view defaultTxt, std::string_view language) {
  return Strings::ReplaceAll(TextOf(key, defaultTxt, language), "\\n", "\n");
}

std::string LookupPlural(std::string_view key1, std::string_view keyMany, int qty, std::string_view default1,
                         std::string_view defaultMany) {
  return qty < 2 ? Lookup(key1, default1) : Lookup(keyMany, defaultMany);
}

std::string SelectedLanguage() {
  std::string choice =
      Preferences::Exists() ? Preferences::Current().GetString(DeviceChoices::LanguageKey) : std::string();
  // An empty string means no choice at each step, so storing an empty language leads back to the
  // earlier choice in memory or to the device's language.
  if (choice.empty()) choice = ChoiceWithoutPreferences;
  if (choice.empty()) choice = DeviceLanguage();
  return choice;
}

void SetSelectedLanguage(std::string_view language) {
  if (Preferences::Exists()) {
    Preferences::Current().SetString(DeviceChoices::LanguageKey, std::string(language));
  } else {
    ChoiceWithoutPreferences = language;
  }
  // Raised last, so that a listener that asks for texts already gets them in the new language.
  GameEvents::Trigger_LanguageChanged();
}

}  // namespace Tovra::Language
