#pragma once

#include "game/UI/Popup/BasePopup.h"

namespace Tovra {

// Asks before something is done that cannot be undone.
class PopupGenericConfirm final : public BasePopup<PopupGenericConfirm> {
 public:
  // Reads Title and Text. OnChosen hears the Key once when the player agrees, and nothing when they do not.
  void Open(const ScreenRequest& request) override;
  void ConfirmClicked();

  void OnHide() override { _request = {}; }
  void Fields(Engine::FieldList& f);

 private:
  ScreenRequest _request;
  Engine::Ref<Engine::Label> _title, _text;
};

}  // namespace Tovra
