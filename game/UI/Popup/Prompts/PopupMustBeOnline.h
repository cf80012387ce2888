#pragma once

#include "game/UI/Popup/BasePopup.h"

namespace Tovra {

class TransformToggle;

// Covers the game from the loss of the connection until the server's time has been fetched again.
class PopupMustBeOnline final : public BasePopup<PopupMustBeOnline> {
 public:
  void RetryClicked();

  void Started() override;
  void OnShow() override;
  void Fields(Engine::FieldList& f);

 private:
  Engine::Ref<TransformToggle> _toggle;
};

}  // namespace Tovra
