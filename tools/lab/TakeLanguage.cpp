/*
 * Turns the language option into the game's selected language, and refuses with an exception a
 * name that the game's list of languages lacks.
 */
#include "tools/lab/TakeLanguage.h"

#include <algorithm>
#include <stdexcept>

#include "engine/Core/Arguments.h"
#include "game/Setting/Language.h"
#include "game/Setting/LanguageCodes.h"

namespace Tools::Lab {

bool TakeLanguage(Engine::Arguments& arguments) {
  const auto language = arguments.TakeText("--language");
  if (!language) return false;
  // Checked before the selection is touched, so a refused name changes nothing.
  if (std::ranges::count(Tovra::LanguageCodes, *language, &Tovra::LanguageCode::Name) == 0)
    throw std::invalid_argument("the game does not speak " + *language);
  Tovra::Language::SetSelectedLanguage(*language);
  return true;
}

}  // namespace Tools::Lab
