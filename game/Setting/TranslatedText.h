#pragma once

#include <string>

#include "game/Setting/Language.h"

namespace Tovra {

// A name or title that a record of the configuration states in English. Whoever reads it as a text gets it in
// the player's language, from the label whose key is the English text.
struct TranslatedText {
  bool empty() const { return English.empty(); }
  operator std::string() const { return empty() ? std::string() : Language::Lookup(English, English); }

  std::string English;
};

}  // namespace Tovra
