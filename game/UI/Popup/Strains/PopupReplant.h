#pragma once

#include "game/UI/Popup/BasePopup.h"

namespace Tovra {

class PlotComponent;

// Gives a planted table another strain, for free. It has no picture of its own: it asks through the picker,
// and closes the table's details when it is done. Its request has the PlotIndex.
class PopupReplant final : public BasePopup<PopupReplant> {
 public:
  void Open(const ScreenRequest& request) override;
  static void ShowForPlot(PlotComponent& plot);
};

}  // namespace Tovra
