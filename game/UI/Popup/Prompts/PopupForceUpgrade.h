#pragma once

#include "game/UI/Popup/BasePopup.h"

namespace Tovra {

// Covers the game for as long as the configuration asks for a later version, if there is a way to get one.
class PopupForceUpgrade final : public BasePopup<PopupForceUpgrade> {
 public:
  // Leads to the page that the game was shipped with, and stays open.
  void OkClicked();
  // Without the server that asks for it.
  void OnAloneClicked();

  void Started() override;
  void OnBeforeShow() override;
  void Fields(Engine::FieldList& f);

 private:
  void Check();

  std::string _page;
  Engine::Ref<Engine::Label> _text;
  Engine::Ref<Engine::SceneObject> _update, _later, _alone;
};

}  // namespace Tovra
