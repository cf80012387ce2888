#pragma once

#include "game/UI/Popup/BasePopup.h"

namespace Tovra {

// Explains how older countries power a new one.
class PopupPowerStationInfo final : public BasePopup<PopupPowerStationInfo> {
 public:
  void Open(const ScreenRequest&) override {
    if (!ShouldBlock) Show();
  }

  // A tutorial keeps it shut.
  bool ShouldBlock = false;
};

}  // namespace Tovra
