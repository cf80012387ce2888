#pragma once

#include <string_view>
#include <vector>

#include "game/Setting/Forward.h"
#include "game/UI/Popup/BasePopup.h"

namespace Tovra {

class StrainCardRow;

// Presents one location of the map, and can sell it or lead to its renovation.
class PopupMapDetails final : public BasePopup<PopupMapDetails> {
 public:
  void ShowFor(std::string_view locationId, bool showUnlockButton);
  // Key is the location's id; a Number other than 0 shows the button.
  void Open(const ScreenRequest& request) override { ShowFor(request.Key, request.Number != 0); }

  void PopupPurchase();

  void OnBeforeShow() override;
  void Fields(Engine::FieldList& f);

 private:
  // Once the location has been bought.
  void Enter();
  void Refresh();
  // In place of a price, which would buy nothing yet.
  void ShowPowerNeeded();

  Engine::Ptr<LocationGameSettings> _location;
  Engine::Ptr<GrowLocationState> _tileLocationState;
  // 0 for a location that waits for none.
  int _powerNeeded = 0;

  Engine::Ref<Engine::Label> _locationTitle, _multiplierLabel, _profitLabel, _balanceLabel;
  // On the button, and on the plate that takes its place.
  std::vector<Engine::Ref<Engine::Label>> _locationCostLabels, _actionLabels;
  std::vector<Engine::Ref<Engine::Image>> _cashIcons;
  Engine::Ref<Engine::Image> _locationIconImage, _balanceIcon;
  Engine::Ref<Engine::SceneObject> _lockedIcon, _unlockButton, _pricePlate;
  Engine::Ref<StrainCardRow> _strainsRow1, _strainsRow2;
};

}  // namespace Tovra
