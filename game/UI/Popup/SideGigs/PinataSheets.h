#pragma once

#include "game/UI/Popup/SideGigs/PinataScreen.h"

namespace Tovra {

class PinataLogList;
class PinataMateList;
class PinataRewardList;
class UITabController;

// The whole team, and what it has done lately.
class PopupPinataParticipants final : public BasePopup<PopupPinataParticipants, PinataScreen> {
 public:
  void OnBeforeShow() override;
  void OnShow() override;
  void OnHide() override;
  void Fields(Engine::FieldList& f);

 protected:
  void OnGigEnded() override;

 private:
  Engine::Ref<UITabController> _tabs;
  Engine::Ref<PinataMateList> _mates;
  Engine::Ref<PinataLogList> _log;
  Engine::Ref<Engine::SceneObject> _emptyLog;
};

// All that the team's candy opens.
class PopupPinataRewards final : public BasePopup<PopupPinataRewards, PinataScreen> {
 public:
  void OnClaimClicked();

  void OnBeforeShow() override;
  void OnHide() override;
  void Fields(Engine::FieldList& f);

 private:
  void Refresh();

  Engine::Ref<PinataRewardList> _rewards;
  Engine::Ref<Engine::Label> _candyLabel, _hintLabel;
  Engine::Ref<Engine::SceneObject> _claimButton;
};

// How it works.
class PopupPinataInfo final : public BasePopup<PopupPinataInfo, PinataScreen> {
 public:
  void OnBeforeShow() override;
  void Fields(Engine::FieldList& f);

 private:
  Engine::Ref<Engine::Label> _teamLabel;
};

// What the team has brought together. Whichever way it closes, the player gets what he has earned.
class PopupPinataEnd final : public BasePopup<PopupPinataEnd, PinataScreen> {
 public:
  void OnBeforeShow() override;
  void OnHide() override;
  void StepWhileVisible() override { Pinatas().FollowTeam(GigId()); }
  void Fields(Engine::FieldList& f);

 private:
  void Refresh();

  Engine::Ref<Engine::SceneObject> _applause;
  Engine::Ref<PinataRewardList> _rewards;
  Engine::Ref<Engine::Label> _newsLabel, _ownLabel, _hintLabel, _doneLabel;
};

}  // namespace Tovra
