#pragma once

#include <string>

#include "game/UI/Popup/BasePopup.h"

namespace Tovra {

class PowerStationGeneratorWidgetListController;
class PowerStationWidget;

// The power station of a country, where older countries pay for its energy.
class PowerStationPopup final : public BasePopup<PowerStationPopup> {
 public:
  // Both as far as the player has seen: a cube counts when it has flown in.
  int PowerStationLevel() const;
  int PowerStationCubes() const;

  // Reads the station from Key, which may be empty for the current country's, and Source. Nothing opens for a
  // country without one.
  void Open(const ScreenRequest& request) override;
  // Says why, if the generator cannot give a cube now.
  void BuyLevel(const std::string& generatorId);

  void OnPowerStationInfoClicked();
  void ShowMilestones();

  void OnBeforeShow() override;
  void OnHide() override;
  void Fields(Engine::FieldList& f);

 private:
  void SendCube(const std::string& generatorId);

  Engine::Ref<PowerStationWidget> _powerStationWidget;
  Engine::Ref<PowerStationGeneratorWidgetListController> _generatorWidgetListController;
  Engine::Ref<Engine::SceneObject> _newMilestonesTag;
  std::string _powerStationId;
};

}  // namespace Tovra
