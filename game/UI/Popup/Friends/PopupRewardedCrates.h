#pragma once

#include "game/UI/Popup/BasePopup.h"

namespace Tovra {

class ReferralCrateList;

// The crates for whoever brings new players to the game.
class PopupRewardedCrates final : public BasePopup<PopupRewardedCrates> {
 public:
  void ShowRewards() { Show(); }
  void InviteClicked();
  void CopyClicked();

  void Created() override;
  void OnBeforeShow() override;
  void OnShow() override;
  void Fields(Engine::FieldList& f);

 private:
  void RefreshCrates();
  void ShowRules();
  void UpdateRequiredCount();

  Engine::Ref<ReferralCrateList> _crateList;
  Engine::Ref<Engine::Label> _nextRequiredReferralCount, _rulesLabel;
  Engine::Ref<Engine::SceneObject> _invitation, _copy;
  // Whoever has come since then wakes a pot.
  int _shownCount = 0;
};

}  // namespace Tovra
