#pragma once

#include "game/Core/BaseComponent.h"

namespace Tovra {

// Two arrows at the edges of the screen, of which one leads to the floor's action marker while that is out of
// view.
class ActionMarkerHUD final : public BaseComponent {
 public:
  void OnArrowClicked();

  void Started() override;
  void Step() override;
  void Fields(Engine::FieldList& f);

  Engine::Ref<Engine::SceneObject> LeftMarkerRoot;
  Engine::Ref<Engine::SceneObject> RightMarkerRoot;
  // How far in the left one stands at an event, whose HUD has a second column of buttons.
  float LeftAtEvent = 0;

 private:
  static void Show(Engine::SceneObject& arrow, bool isWanted, bool& isShown);

  float _left = 0;
  bool _showsLeft = false;
  bool _showsRight = false;
};

}  // namespace Tovra
