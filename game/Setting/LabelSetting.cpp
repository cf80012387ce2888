/*
 * Binds a label row to its document fields and picks the text for a language.
 */
#include "game/Setting/LabelSetting.h"

#include "engine/Records/FieldList.h"

namespace Tovra {

// The match is exact, so "de" or "german" reads English. An empty translation is returned as it
// is.
const std::string& LabelSetting::BodyForLanguage(std::string_view language) const {
  if (language == "French") return Body_Fr;
  if (language == "Italian") return Body_It;
  if (language == "German") return Body_De;
  if (language == "Spanish") return Body_Es;
  if (language == "Portuguese") return Body_Pt;
  return Body_En;
}

void LabelSetting::Fields(Engine::FieldList& f) {
  f("k", Key);
  f("en", Body_En);
  f("fr", Body_Fr);
  f("it", Body_It);
  f("de", Body_De);
  f("es", Body_Es);
  f("pt", Body_Pt);
}

}  // namespace Tovra
