#pragma once

#include <string>

#include "game/Economy/Purchases/ManagerHiring.h"
#include "game/UI/Popup/BasePopup.h"

namespace Engine {
class ScrollView;
}

namespace Tovra {

class PopupManagersList;
class TooltipComponent;

// Lets the player put a manager to work in one room.
class PopupManagers final : public BasePopup<PopupManagers> {
 public:
  ManagerHiring::Post Post() const;
  Engine::Ptr<ManagerLocationState> AssignedManager() const;
  // What a card asks of the player lapses with the showing.
  using Popup::Showing;

  // Reads the role from Number and a grow room's row from Key. Says so where there is nobody to hire.
  void Open(const ScreenRequest& request) override;
  void ShowForRole(ManagerRoles role, std::string plotGroupId,
                   const Engine::Ptr<ManagerLocationState>& targetManager = {});
  void ScrollToManager(int managerPosition, float scrollTime);

  // Asks whether to cut a running shift short, then for the gems of a reuse, and only then hires.
  void Choose(Engine::Ptr<ManagerLocationState> manager);
  void ConfirmHire(Engine::Ptr<ManagerLocationState> manager);
  // Asks nothing, and takes the cash for one who is not bought yet. Refuses one who rests or works here
  // already.
  void HireManager(Engine::Ptr<ManagerLocationState> manager, bool hidePopup);

  void OnHireConfirmed();
  void OnConfirmHireCancel();
  void GoToStoreCrates();
  void ShowTooltip();

  void OnBeforeShow() override;
  void StepWhileVisible() override;
  void Fields(Engine::FieldList& f);

  ManagerRoles Role = ManagerRoles::GrowRoom;
  std::string PlotGroupId;
  Engine::Ptr<ManagerLocationState> ManagerPendingConfirm;

 private:
  bool CanHire(const Engine::Ptr<ManagerLocationState>& manager) const;
  void WarnOfIdleRoom(const Engine::Ptr<ManagerLocationState>& manager);
  void ChargeAndHire(const Engine::Ptr<ManagerLocationState>& manager);
  // In whole seconds, and only while a replacement waits for its confirmation.
  double ShiftToCut() const;
  void ShowShiftToCut();

  Engine::Ref<Engine::Label> _titleLabel, _confirmHireLabel;
  Engine::Ref<PopupManagersList> _managersList;
  Engine::Ref<Engine::ScrollView> _scrollView;
  Engine::Ref<Engine::SceneObject> _confirmHireRoot;
  Engine::Ref<TooltipComponent> _growRoomInfoTooltip, _bottlingInfoTooltip, _dispensaryInfoTooltip;
};

}  // namespace Tovra
