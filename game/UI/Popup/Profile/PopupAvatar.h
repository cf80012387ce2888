#pragma once

#include <string>
#include <string_view>

#include "game/UI/Popup/BasePopup.h"

namespace Tovra {

class ApiResponse;
class PlayerFace;
class PopupAvatarList;
class PopupAvatarManagerList;
class PopupLockedAvatarList;

// Where the player chooses his face, among the avatars that he has won and the managers who work for him.
class PopupAvatar final : public BasePopup<PopupAvatar> {
 public:
  // It is his at once, whatever becomes of telling the server.
  void Choose(std::string_view avatar);

  void OnBeforeShow() override;
  void Fields(Engine::FieldList& f);

 private:
  void Send();
  void OnReply(const ApiResponse& reply);
  void ShowInMirror();

  Engine::Ref<Engine::SceneObject> _selectedAvatarRoot;
  Engine::Ref<PlayerFace> _selectedAvatarIcon;
  Engine::Ref<Engine::ClipPlayer> _mirror;
  Engine::Ref<PopupAvatarList> _won;
  Engine::Ref<PopupAvatarManagerList> _managers;
  Engine::Ref<PopupLockedAvatarList> _locked;
  Engine::Ref<Engine::Label> _wonCount, _managerCount, _lockedCount;
  Engine::Ref<Engine::SceneObject> _nothingWon, _everybodyMet;
};

}  // namespace Tovra
