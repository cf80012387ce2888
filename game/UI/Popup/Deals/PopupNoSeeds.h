#pragma once

#include "game/UI/Popup/BasePopup.h"

namespace Tovra {

// Tells a player who wants to plant and has no seeds left where there are more.
class PopupNoSeeds final : public BasePopup<PopupNoSeeds> {
 public:
  void Fields(Engine::FieldList& f);

 private:
  void CratesClicked();
  void StrainsClicked();
};

}  // namespace Tovra
