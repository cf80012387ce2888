#pragma once

#include "game/UI/Popup/BasePopup.h"

namespace Tovra {

// Covers the game for as long as the configuration asks for a later version.
class PopupForceUpgrade final : public BasePopup<PopupForceUpgrade> {
 public:
  // Leads to the store, and stays open.
  void OkClicked();

  void Started() override;
  void Fields(Engine::FieldList& f);

 private:
  void Check();
};

}  // namespace Tovra
