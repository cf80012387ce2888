#pragma once

#include <string>
#include <string_view>

#include "engine/Scene/Component.h"
#include "game/Forward.h"

namespace Tovra {

// Keeps a fixed text in the player's language. What the layout wrote is the default.
class UISheetLabel final : public Engine::Component {
 public:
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
  UILabel& Target();

  std::string _finalKey;
};

}  // namespace Tovra
