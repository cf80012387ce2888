#pragma once

#include "game/UI/Popup/BasePopup.h"

namespace Tovra {

class GameSaveInfoUI;

// Shows the game that goes on here beside the player's other one, and lets him choose.
class PopupOtherGame final : public BasePopup<PopupOtherGame> {
 public:
  void OnKeepClicked();
  void OnTakeClicked();

  void OnBeforeShow() override;
  void Fields(Engine::FieldList& f);

 private:
  Engine::Ref<GameSaveInfoUI> _presentInfo, _otherInfo;
};

}  // namespace Tovra
