#pragma once

#include <string>
#include <string_view>

#include "engine/Core/Event.h"
#include "engine/Routines/Routine.h"
#include "engine/Tweens/Sequence.h"
#include "game/UI/Popup/BasePopup.h"

namespace Tovra {

class MapCountryInfo;
class MapCountryWidgetListController;
class MapGoldenChickenWidget;
class MapLandmarksCountryWidget;
class MapLocationWidget;
class MapLocationWidgetListController;
class MapPowerStationWidget;
class MapTravelAnimation;
class NextCountryWidget;

// The map of one country at a time, from which the player travels, opens towns and looks at other countries.
// While it is open the floor stands still, and what the current location earns waits there.
class SingleCountryMapPopup final : public BasePopup<SingleCountryMapPopup> {
 public:
  // While another is on its way, still the one before. Empty while the map is closed.
  const std::string& CurrentCountryId() const { return _currentCountryId; }
  bool IsChangingCountry() const { return _changing.IsRunning(); }
  Engine::Ref<NextCountryWidget> nextCountryWidget() const { return _nextCountryWidget; }
  Engine::Ref<MapLocationWidget> FindMapLocationWidget(std::string_view locationId) const;

  // Reads Key as the country, which is the player's when it is empty. The Source "unlocked" has the opening
  // of its first town played.
  void Open(const ScreenRequest& request) override;
  void ShowCountry(std::string_view countryId);
  // While it holds, nothing on the map leads away from its country.
  void ShowFromMarsTutorial(bool isShown);

  void OnBeforeShow() override;
  void OnHide() override;
  void StepWhileVisible() override;
  void Created() override;
  void Fields(Engine::FieldList& f);

  Engine::Event<const std::string&> OnStartChangeToCountry;
  Engine::Event<const std::string&> OnChangeToCountry;

 private:
  void ChangeToCountry(const std::string& countryId);
  Engine::Routine<> Change(std::string countryId);
  // False when that country's map cannot be had.
  Engine::Routine<bool> LoadMap(std::string countryId);
  bool IsOnTop() const;
  bool HasMapOf(std::string_view countryId) const;
  void SetupCountry(const std::string& countryId);

  void RefreshTowns();
  void RefreshCash();
  void RefreshIncome();
  void OnLocationTapped(MapLocationWidget& marker);
  void OnCountryTapped(const std::string& countryId);
  void TravelTo(const std::string& locationId);
  void PlayUnlockAnimation(MapLocationWidget& marker);

  std::string _currentCountryId;
  // The country that was bought just now.
  std::string _unlockedCountryId;
  Engine::RoutineHandle _changing;
  Engine::Sequence _unlocking;
  Engine::Ref<MapLandmarksCountryWidget> _currentLandmarksCountryWidget;

  Engine::Ref<Engine::SceneObject> _landmarksCountryWidgetRoot, _inputShield;
  std::vector<Engine::Ref<Engine::SceneObject>> _toHideInTutorial;
  Engine::Ref<MapLocationWidgetListController> _mapLocationWidgetListController;
  Engine::Ref<MapCountryWidgetListController> _mapCountryWidgetListController;
  Engine::Ref<MapCountryInfo> _countryInfo;
  Engine::Ref<NextCountryWidget> _nextCountryWidget;
  Engine::Ref<MapGoldenChickenWidget> _goldenChickenWidget;
  Engine::Ref<MapPowerStationWidget> _powerStationWidget;
  Engine::Ref<MapTravelAnimation> _mapTravelAnimation;
};

}  // namespace Tovra
