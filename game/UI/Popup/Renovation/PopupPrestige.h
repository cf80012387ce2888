#pragma once

#include <string>
#include <string_view>

#include "game/UI/Popup/BasePopup.h"

namespace Tovra {

class ChangeRow;
class RenovationStars;
class TransformToggle;

// What a location's next renovation brings, costs and begins anew.
class PopupPrestige final : public BasePopup<PopupPrestige> {
 public:
  void ShowPrestigePopup(std::string_view locationId);
  // Key is the location's id.
  void Open(const ScreenRequest& request) override { ShowPrestigePopup(request.Key); }

  // A VIP is first asked whether the layout is to stay.
  void OnPrestigeButtonClicked();
  void DoLocationPrestige();
  void TravelToLocation();
  void LinkToPowerStation();
  void OnInfoButtonClicked();
  void ShowVIPOffer();

  void OnBeforeShow() override;
  void Fields(Engine::FieldList& f);

 private:
  void ShowLocation();
  void ShowImprovements();
  void ShowAction();
  // The child of the action area.
  std::string_view ActionName() const;
  std::string RequiredPowerStationLevel() const;
  bool IsTutorial() const;
  // Where the player goes on after the renovation.
  const GrowLocationState& Destination() const;

  Engine::Ptr<GrowLocationState> _targetLocationState;

  Engine::Ref<Engine::Label> _titleLabel, _increasePrestigeLabel, _tapInfoLabel, _keptLabel;
  std::vector<Engine::Ref<Engine::Image>> _locationIcon;
  std::vector<Engine::Ref<Engine::Image>> _prestigeCurrencyIcon;
  std::vector<Engine::Ref<Engine::Label>> _prestigeCurrencyAmount;
  Engine::Ref<ChangeRow> _profitRow, _roomRow;
  std::vector<Engine::Ref<RenovationStars>> _stars;
  Engine::Ref<Engine::Label> _powerStationLevelRequiredValueLabel, _savedLabel;
  Engine::Ref<Engine::Image> _savedFill;
  Engine::Ref<TransformToggle> _prestigeButtonTransformToggle;
  Engine::Ref<Engine::SceneObject> _renovation, _advice;
  // In place of a renovation, after the last one.
  Engine::Ref<Engine::SceneObject> _finished;
  Engine::Ref<Engine::Label> _finishedProfitLabel, _finishedRoomsLabel;
};

}  // namespace Tovra
