#pragma once

#include "engine/Math/Color.h"
#include "game/UI/Widgets/UITabController.h"

namespace Tovra {

struct UITabStateSetting {
  void Fields(Engine::FieldList& f);

  Engine::Color LabelColor;
  const Engine::Sprite* TabSprite = nullptr;
};

// The looks that all tabs share, in the template "UIArtSettings".
class UIArtSettingsPrefab final : public Engine::Component {
 public:
  void Fields(Engine::FieldList& f);

  UITabStateSetting ActiveTabSetting;
  UITabStateSetting InactiveTabSetting;
};

namespace UITabArt {

const Engine::Sprite* TabImageForState(UITabButton::States state);
Engine::Color LabelColorForState(UITabButton::States state);

}  // namespace UITabArt
}  // namespace Tovra
