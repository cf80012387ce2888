#include "game/Setting/Check/LabelCheck.h"

#include "engine/Core/Placeholders.h"
#include "game/Setting/LabelSetting.h"
#include "game/Setting/LanguageCodes.h"

namespace Tovra::Check {

std::vector<Finding> CheckLabels(const LabelIndex& labels) {
  std::vector<Finding> findings;
  for (const auto& label : labels.All()) {
    const std::string wanted = Engine::PlaceholdersOf(label->Body_En);
    for (const auto& [name, code] : LanguageCodes) {
      const std::string& text = label->BodyForLanguage(name);
      const std::string found = Engine::PlaceholdersOf(text);
      const std::string language(name);
      if (text.empty())
        findings.push_back({label->Key, "there is no " + language + " text"});
      else if (found != wanted)
        findings.push_back(
            {label->Key, "the " + language + " text has the placeholders " + found + " for " + wanted});
    }
  }
  return findings;
}

}  // namespace Tovra::Check
