#pragma once

#include <string>

#include "engine/Routines/RunningRoutine.h"
#include "game/Managers/Friends/ServerMove.h"
#include "game/UI/Popup/BasePopup.h"

namespace Engine {
class TextField;
}

namespace Tovra {

// Where the player names the server on which he wants to meet others. Wherever that name comes from, he is
// asked before his business goes there, and told what stays behind.
class PopupServer final : public BasePopup<PopupServer> {
 public:
  // The key is the address of an invitation, and the source his friend's code: then it only asks.
  void Open(const ScreenRequest& request) override;

  void OnAddressSubmit();
  void OnHomeClicked();
  void OnOtherGameClicked();

  void OnBeforeShow() override;
  void OnShow() override;
  void Fields(Engine::FieldList& f);

 private:
  void Ask(const std::string& question, const ServerMove::Aim& aim);
  void Move(const ServerMove::Aim& aim);

  Engine::Ref<Engine::TextField> _addressInput;
  Engine::Ref<Engine::Button> _homeButton, _otherGameButton;
  Engine::RoutineHandle _move;
};

}  // namespace Tovra
