#pragma once

#include "game/UI/Popup/SideGigs/PinataScreen.h"

namespace Tovra {

// A screen with one way on: to the pinata.
class PinataPrompt : public PinataScreen {
 public:
  void OnGoClicked();

  void OnBeforeShow() override;
  void Fields(Engine::FieldList& f);

 private:
  // For analytics.
  virtual const char* Source() const = 0;

  Engine::Ref<Engine::Label> _timeLabel;
};

// Tells of a team pinata that the player has not joined.
class PopupPinataInvitation final : public BasePopup<PopupPinataInvitation, PinataPrompt> {
  const char* Source() const override { return "invitation_popup"; }
};

// Tells that no more bats can be won before some are used.
class PopupPinataFullBats final : public BasePopup<PopupPinataFullBats, PinataPrompt> {
  const char* Source() const override { return "bats_ready_popup"; }
};

}  // namespace Tovra
