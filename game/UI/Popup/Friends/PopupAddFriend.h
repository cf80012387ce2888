#pragma once

#include <string>

#include "game/UI/Popup/BasePopup.h"

namespace Engine {
class TextField;
}

namespace Tovra {

class PlayerFace;
struct InviteClaimResult;

// Takes the code of somebody who is to be a friend.
class PopupAddFriend final : public BasePopup<PopupAddFriend> {
 public:
  void ShowInvitePopup() { Show(); }
  void OnCodeSubmit();
  void ShowInviteFriendPopup();

  void OnBeforeShow() override;
  void Fields(Engine::FieldList& f);

 private:
  void UpdateProfitTexts();
  void OnClaimed(const InviteClaimResult& result);

  // The server has yet to answer, also while the screen is closed.
  bool _isClaiming = false;
  Engine::Ref<Engine::TextField> _codeInput;
  Engine::Ref<Engine::Label> _profit, _anticipatedProfit;
  Engine::Ref<PlayerFace> _ownFace;
  Engine::Ref<Engine::SceneObject> _loadingScreen;
};

}  // namespace Tovra
