#pragma once

#include <optional>
#include <vector>

#include "game/Setting/ManagerRoles.h"
#include "game/UI/Popup/BasePopup.h"

namespace Tovra {

class TransformToggle;

// What one room gets done, and whether the others wait for it.
class RoomRateWidget final : public BaseComponent {
 public:
  ManagerRoles Room() const { return _room; }
  void Show(double rate, bool isSlowest);
  void GoThereClicked();

  void Fields(Engine::FieldList& f);

 private:
  ManagerRoles _room = ManagerRoles::None;
  Engine::Ref<Engine::SceneObject> _goButton, _redNotification;
  Engine::Ref<Engine::Image> _background, _icon;
  Engine::Ref<Engine::Label> _nameLabel, _rateLabel;
};

// Where the profit of the current location comes from: the rates of its rooms, and what multiplies them. An
// adviser names the room that holds the others back.
class PopupIdleDetails final : public BasePopup<PopupIdleDetails> {
 public:
  void AdBoostDetailsClicked() { Screens::Show("PopupAdBoost"); }
  void BoostDetailsClicked();
  void FertilizerDetailsClicked();
  void RenoBoostDetailsClicked();
  // To the room that holds the others back, however little.
  void GoThereClicked();

  // Explains itself to whoever has just renovated for the first time, in steps from 1 to 3, until the reset.
  void ShowFromRenovationTutorial(int innerTutorialStep);
  void ResetAfterRenovationTutorial() { ShowExplanation(false); }

  void Open(const ScreenRequest& request) override;
  void OnBeforeShow() override;
  void Fields(Engine::FieldList& f);

 private:
  // None while the rooms are balanced.
  ManagerRoles Bottleneck() const;
  void ShowRates();
  void ShowAdvice();
  void ShowExplanation(bool isShown);

  std::vector<Engine::Ref<RoomRateWidget>> _rooms;
  Engine::Ref<Engine::Label> _currentProfitLabel, _totalMultiplierLabel, _finalProfitLabel;
  Engine::Ref<Engine::Label> _adviceLabel, _eventFertilizerMultiplier;
  Engine::Ref<Engine::SceneObject> _eventFertilizerRoot, _renovationButton;
  Engine::Ref<Engine::SceneObject> _hideOnTutorial, _showOnTutorial;
  Engine::Ref<TransformToggle> _tutorialOverlayToggle, _speechToggle;
  Engine::Ref<Engine::Label> _tutorialStep1Label;
};

}  // namespace Tovra
