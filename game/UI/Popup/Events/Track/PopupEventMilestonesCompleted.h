#pragma once

#include "game/UI/Popup/BasePopup.h"

namespace Tovra {

// Congratulates on all goals of an event, whose key is the request's.
class PopupEventMilestonesCompleted final : public BasePopup<PopupEventMilestonesCompleted> {
 public:
  void Open(const ScreenRequest& request) override;

  void OnUnlockButtonClicked();

  void OnBeforeShow() override;
  void Fields(Engine::FieldList& f);

 private:
  Engine::Ptr<EventState> _event;
  Engine::Ref<Engine::SceneObject> _locked;
};

// Explains the two vaults.
class PopupPremiumInfo final : public BasePopup<PopupPremiumInfo> {};

}  // namespace Tovra
