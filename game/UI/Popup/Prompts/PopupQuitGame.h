#pragma once

#include "game/UI/Popup/BasePopup.h"

namespace Tovra {

// Asks whether to quit.
class PopupQuitGame final : public BasePopup<PopupQuitGame> {
 public:
  void ConfirmQuit();

  void OnBeforeShow() override;
  void Fields(Engine::FieldList& f);

 private:
  Engine::Ref<Engine::Label> _text;
};

}  // namespace Tovra
