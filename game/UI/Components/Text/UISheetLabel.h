#pragma once

#include <string>
#include <string_view>

#include "engine/Scene/Component.h"
#include "game/Forward.h"

namespace Tovra {

// Keeps a fixed text in the player's language. What the layout wrote is the default.
class UISheetLabel : public Engine::Component {
 public:
  const std::string& FinalKey() const { return _finalKey; }
  // No language is the selected one.
  std::string GetTranslatedString(std::string_view language = {});

  void Refresh();
  void UpdateFinalKey();

  void Created() override;
  void Enabled() override { Refresh(); }
  void Started() override { Refresh(); }
  void Fields(Engine::FieldList& f);

  std::string LabelKey;
  // Without one, that of its own object, which is added where there is only a plain label.
  Engine::Ref<UILabel> TargetLabel;
  // The key then ends in "_" and the current country's id.
  bool IsCountrySpecific = false;

 private:
  virtual std::string Lookup(std::string_view fallback, std::string_view language) const;
  UILabel& Target();

  std::string _finalKey;
};

// The same for a text with placeholders that stand for other labels.
class UITokenSheetLabel final : public UISheetLabel {
 private:
  std::string Lookup(std::string_view fallback, std::string_view language) const override;
};

}  // namespace Tovra
