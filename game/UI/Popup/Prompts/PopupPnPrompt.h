#pragma once

#include "game/UI/Popup/BasePopup.h"

namespace Tovra {

// Asks whether the game may send notifications.
class PopupPnPrompt final : public BasePopup<PopupPnPrompt> {
 public:
  void YesClicked();
  void NoClicked() { Hide(); }

  void Fields(Engine::FieldList& f);
};

}  // namespace Tovra
