#pragma once

#include "engine/Routines/Routine.h"
#include "game/UI/Popup/BasePopup.h"

namespace Tovra {

// Tells players of an early version, once, that there are managers now, and gives them a first crate.
class PopupManagersIntro final : public BasePopup<PopupManagersIntro> {
 public:
  void ClaimFreeCrate();

  void Created() override;
  void Fields(Engine::FieldList& f);

 private:
  Engine::Routine<> CheckToShowInterstitial();
};

}  // namespace Tovra
