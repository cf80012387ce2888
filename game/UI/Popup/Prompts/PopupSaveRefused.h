#pragma once

#include "game/UI/Popup/BasePopup.h"

namespace Tovra {

// Says why the server does not keep the player's game, and what he can do.
class PopupSaveRefused final : public BasePopup<PopupSaveRefused> {
 public:
  // The key is "conflict", for a game there from which this one does not go on, "shut-out", or "other".
  void Open(const ScreenRequest& request) override;

  void OnCompareClicked();
  void OnAloneClicked();

  void Fields(Engine::FieldList& f);

 private:
  Engine::Ref<Engine::Label> _text;
  Engine::Ref<Engine::SceneObject> _compare, _alone;
};

}  // namespace Tovra
