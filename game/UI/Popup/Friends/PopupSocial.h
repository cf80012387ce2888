#pragma once

#include <cstdint>
#include <string_view>

#include "game/UI/Popup/BasePopup.h"

namespace Tovra {

class FriendList;
class PlayerFace;
class RemoveFriendConfirmationPopup;
class TransformToggle;
struct FriendRemoval;

// The player's friends, and what they bring him. A game that knows no server for others tells how to get one.
class PopupSocial final : public BasePopup<PopupSocial> {
 public:
  static void ShowSocialPopup();

  void RefreshFromServer();
  void RefreshFromLocalFriendData();
  void RefreshFriendListItems();
  // The player has chosen another.
  void RefreshAvatarImage();
  void RefreshAndAddPlatformFriends();

  void AddFriendClicked();
  void ShowInviteFriendPopup();
  void PlayerProfileClicked();
  void PlatformFriendsConnectClicked();
  void RemoveFriendClicked(const FriendRemoval& removal);
  void CopyClicked();
  void ServerClicked();

  // The key "add" leads on to entering a code, and "invite" to the crates for new players.
  void Open(const ScreenRequest& request) override;
  void Created() override;
  void OnBeforeShow() override;
  void OnShow() override;
  void OnHide() override;
  void Fields(Engine::FieldList& f);

 private:
  void QueryFriends();
  void ShowList(std::string_view view);
  void ShowBonus();
  void ShowCode();
  void ShowNextCrate();
  void ShowPlatforms();

  Engine::Ref<TransformToggle> _friendListToggle;
  Engine::Ref<FriendList> _friendList;
  Engine::Ref<RemoveFriendConfirmationPopup> _confirmation;
  Engine::Ref<Engine::SceneObject> _gcConnectRoot, _pgConnectRoot, _refreshPlatformFriendsButton;
  Engine::Ref<Engine::SceneObject> _friendBoostInfo, _bonusHint, _profileButtonBadge, _ticket, _meetingRoot;
  Engine::Ref<Engine::Label> _pgDescriptionLabel, _gcDescriptionLabel;
  Engine::Ref<Engine::Label> _perFriendBonusLabel, _friendCountLabel, _friendBonusLabel, _bonusHintLabel;
  Engine::Ref<Engine::Label> _totalFriends, _totalProfit, _playerNameLabel, _friendCodeLabel;
  Engine::Ref<Engine::Label> _greetingLabel, _nextCrateLabel;
  Engine::Ref<PlayerFace> _playerProfilePicture;
  Engine::Ref<Engine::Image> _nextCrateIcon;
  // As it was last shown; the first time it does not count up.
  std::int64_t _shownBonus = -1;
};

}  // namespace Tovra
