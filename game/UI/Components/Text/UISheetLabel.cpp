/*
 * Looks up a text by key and puts it on a label when the component is enabled, when it starts and
 * when the language changes. Each refresh builds the final key anew and then calls the virtual
 * Lookup, which the token variant overrides to use another table reader.
 */
#include "game/UI/Components/Text/UISheetLabel.h"

#include "engine/Scene/Registration.h"
#include "engine/Scene/Search.h"
#include "game/Core/Events/AppEvents.h"
#include "game/Setting/Language.h"
#include "game/Setting/LanguageToken.h"
#include "game/State/GameState.h"
#include "game/UI/Components/Text/UILabel.h"

using namespace Engine;

namespace Tovra {

const ComponentRegistration<UISheetLabel> RegisteredUISheetLabel;
const ComponentRegistration<UITokenSheetLabel> RegisteredUITokenSheetLabel;

std::string UISheetLabel::GetTranslatedString(std::string_view language) {
  UpdateFinalKey();
  // The key must be updated first, since Lookup reads _finalKey. The fallback is whatever the
  // label shows at this moment.
  return Lookup(Target().Text(), language);
}

void UISheetLabel::Refresh() {
  if (LabelKey.empty()) return;
  // An empty result leaves the label as it is.
  if (const std::string text = GetTranslatedString(); !text.empty()) Target().SetText(text);
}

void UISheetLabel::UpdateFinalKey() {
  _finalKey = LabelKey;
  // Without a game state the plain key is used. With one, key "title" in country "abc" becomes
  // "title_abc".
  if (const auto& game = BaseComponent::gameState(); IsCountrySpecific && game) {
    _finalKey.append("_").append(game->CurrentCountryId());
  }
}

void UISheetLabel::Created() { GameEvents::OnLanguageChanged.Subscribe(*this, &UISheetLabel::Refresh); }

void UISheetLabel::Fields(FieldList& f) {
  f("labelKey", LabelKey);
  f("targetLabel", TargetLabel, FieldOption::MayBeAbsent);
  f("isCountrySpecific", IsCountrySpecific);
}

std::string UISheetLabel::Lookup(std::string_view fallback, std::string_view language) const {
  return Language::Lookup(_finalKey, fallback, language);
}

UILabel& UISheetLabel::Target() {
  // Found on first use and then kept, so a label set by the layout wins over the object's own.
  if (!TargetLabel) TargetLabel = FindOrAdd<UILabel>(Object());
  return *TargetLabel;
}

std::string UITokenSheetLabel::Lookup(std::string_view fallback, std::string_view language) const {
  return LanguageToken::Lookup(FinalKey(), fallback, language);
}

}  // namespace Tovra
