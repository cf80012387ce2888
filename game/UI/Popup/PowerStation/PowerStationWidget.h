#pragma once

#include <string>

#include "engine/Math/Vector2.h"
#include "engine/Tweens/Tween.h"
#include "game/Core/BaseComponent.h"

namespace Engine {
class ClipPlayer;
}

namespace Tovra {

class PowerStationWidgetCubeController;
struct PowerStationMilestone;
struct PowerStationSetting;

// A power station's tank, how far it is filled and what its next battery brings. It counts a cube when that
// has flown in. When those in the tank suffice, they form a battery.
class PowerStationWidget final : public BaseComponent {
 public:
  // As far as has been seen here.
  int GetLevelInt() const { return _level; }
  // Those since the last battery.
  int GetAmountOfCubes() const;
  int CountArrivedCubes() const;

  // Without any movement.
  void Show(const std::string& stationId);
  void SpawnCube(Engine::Vector2 from, float delay);
  // Catches up with the cubes that have arrived.
  void Refresh();
  void FinishAnimations();

  // Moments of the battery's clip.
  void PlaySound(std::string_view sound);
  void StopHum();
  void LightUp();
  void OnBatteryAnimationEnd();

  void Fields(Engine::FieldList& f);

 private:
  const PowerStationSetting* Station() const;
  void FormBattery();
  void ShowProgress(bool isAnimated);
  void ShowMilestone();

  Engine::Ref<PowerStationWidgetCubeController> _cubeController;
  Engine::Ref<Engine::ClipPlayer> _batteryAnimation;
  Engine::Ref<Engine::Image> _fillImage, _milestonePicture;
  Engine::Ref<Engine::Label> _levelLabel, _progressLabel, _milestoneHeading, _milestoneLabel, _cubesLeftLabel;
  Engine::Ref<Engine::SceneObject> _cubesLeft;
  std::string _stationId;
  int _level = 0;
  int _cubes = 0;
  bool _isFormingBattery = false;
  // The new battery has reached what it powers.
  bool _isLit = false;
  Engine::Tween _filling;
};

}  // namespace Tovra
