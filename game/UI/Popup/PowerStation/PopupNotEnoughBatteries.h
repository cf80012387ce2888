#pragma once

#include <string>

#include "game/UI/Popup/BasePopup.h"

namespace Tovra {

// Says that a location, a room or a renovation needs another battery, and leads to the station that makes it.
class PopupNotEnoughBatteries final : public BasePopup<PopupNotEnoughBatteries> {
 public:
  // Reads the station from Key, and Source.
  void Open(const ScreenRequest& request) override;

  void OnGoToPower();

  void Fields(Engine::FieldList& f);

 private:
  std::string _powerStationId;
};

}  // namespace Tovra
