/*
 * Draws a station's tank from _level and _cubes, which deliberately trail the manager until flying
 * cubes have landed. Show has to come first: it sets the station and takes over its state at once.
 * Refresh then compares the arrived cubes with the last count and, when they reach a new level,
 * has FormBattery start the clip. The clip reports back through LightUp and OnBatteryAnimationEnd,
 * and the two flags they set decide which milestone ShowMilestone presents and how.
 */
#include "game/UI/Popup/PowerStation/PowerStationWidget.h"

#include "engine/Clips/ClipPlayer.h"
#include "engine/Interface/Image.h"
#include "engine/Interface/Label.h"
#include "engine/Scene/Registration.h"
#include "engine/Tweens/Tweens.h"
#include "game/Core/Events/PowerStationEvents.h"
#include "game/Managers/Device/SoundManager.h"
#include "game/Managers/PowerStation/PowerStationManager.h"
#include "game/Setting/Features/PowerStationSettingsService.h"
#include "game/Setting/Language.h"
#include "game/Skins/AssetManager.h"
#include "game/UI/Popup/PowerStation/PowerStationTexts.h"
#include "game/UI/Popup/PowerStation/PowerStationWidgetCubeController.h"
#include "game/Util/Strings.h"

namespace Tovra {
namespace {

using namespace Engine;
using Language::Lookup;

const ComponentRegistration<PowerStationWidget> RegisteredPowerStationWidget;

constexpr float BarFillSeconds = 0.25f;
constexpr Color NextColor = Color::FromRgb(0x2f7fb4);
constexpr Color ReachedColor = Color::FromRgb(0x2f9349);
constexpr std::string_view Hum = "Mars-Battery-Produced-Loop";

}  // namespace

int PowerStationWidget::GetAmountOfCubes() const {
  // _cubes is the total since the station began, so the cubes spent on earlier batteries come off:
  // with 13 in total and 10 needed for the current level, 3 are in the tank.
  return Station() ? _cubes - Station()->CubesAt(_level) : 0;
}

int PowerStationWidget::CountArrivedCubes() const {
  // With 12 cubes in the manager and 2 flying, 10 have arrived. The floor of 0 covers more cubes
  // in flight than the manager counts.
  return std::max(0, PowerStationManager::GetGeneratorCubes(_stationId) - _cubeController->CountFlying());
}

void PowerStationWidget::Show(const std::string& stationId) {
  // Has to run before the cubes are counted: it takes flying ones out of the air, so that
  // CountArrivedCubes holds none back.
  FinishAnimations();
  _stationId = stationId;
  _level = PowerStationManager::GetLevel(_stationId);
  _cubes = CountArrivedCubes();
  _cubeController->SetFloating(GetAmountOfCubes());
  ShowProgress(false);
  ShowMilestone();
}

void PowerStationWidget::SpawnCube(Vector2 from, float delay) { _cubeController->Send(from, delay); }

void PowerStationWidget::Refresh() {
  if (!Station()) return;
  const int cubesBefore = std::exchange(_cubes, CountArrivedCubes());
  // Cubes that land between two refreshes share one sound.
  if (_cubes > cubesBefore) SoundManager::Play("Glass-Ping");
  // The level comes from the arrived cubes, not from the manager, so no battery forms while the
  // cube that completes it is still flying. A jump of two levels forms one battery.
  if (const int level = Station()->LevelWith(_cubes); level > _level) {
    _level = level;
    // Has to come before SetFloating, which would otherwise simply hide the spent cubes as
    // surplus. Once they are gathering they no longer count as floating, and SetFloating puts out
    // just the remainder for the new level.
    FormBattery();
  }
  _cubeController->SetFloating(GetAmountOfCubes());
  ShowProgress(true);
  ShowMilestone();
}

void PowerStationWidget::FinishAnimations() {
  _filling.Kill();
  _cubeController->FinishAnimations();
  _batteryAnimation->Object().SetActive(false);
  _isLit = false;
  // The hum is stopped only if a battery was forming. A battery cut short here does not trigger
  // the event that OnBatteryAnimationEnd sends.
  if (std::exchange(_isFormingBattery, false)) StopHum();
}

void PowerStationWidget::PlaySound(std::string_view sound) { SoundManager::Play(sound); }

void PowerStationWidget::StopHum() { SoundManager::Stop(Hum); }

void PowerStationWidget::LightUp() {
  // Set before ShowMilestone, which reads it to give a newly powered location its normal colour.
  _isLit = true;
  ShowMilestone();
  PunchScale(_milestonePicture, 0.3f, 0.6f, {.Vibrato = 4});
}

void PowerStationWidget::OnBatteryAnimationEnd() {
  // Both flags are reset before ShowMilestone, so that it moves on to the next battery, and the
  // event goes last, when the widget has settled.
  _isFormingBattery = false;
  _isLit = false;
  _batteryAnimation->Object().SetActive(false);
  ShowMilestone();
  GameEvents::TriggerPowerStationNewBatteryAnimationEnd(_stationId);
}

void PowerStationWidget::Fields(FieldList& f) {
  f("cubeController", _cubeController);
  f("batteryAnimation", _batteryAnimation);
  f("fillImage", _fillImage);
  f("levelLabel", _levelLabel);
  f("progressLabel", _progressLabel);
  f("milestonePicture", _milestonePicture);
  f("milestoneHeading", _milestoneHeading);
  f("milestoneLabel", _milestoneLabel);
  f("cubesLeft", _cubesLeft);
  f("cubesLeftLabel", _cubesLeftLabel);
  f("PlaySound", &PowerStationWidget::PlaySound);
  f("StopHum", &PowerStationWidget::StopHum);
  f("LightUp", &PowerStationWidget::LightUp);
  f("OnBatteryAnimationEnd", &PowerStationWidget::OnBatteryAnimationEnd);
}

const PowerStationSetting* PowerStationWidget::Station() const {
  return PowerStationSettingsService::GetPowerStationSetting(_stationId);
}

void PowerStationWidget::FormBattery() {
  _cubeController->MoveCurrentCubesToBattery();
  _isFormingBattery = true;
  _isLit = false;
  // A battery can form while the clip of the one before still runs, so that one's loop is ended
  // before a new one starts.
  StopHum();
  SoundManager::Play(Hum);
  _batteryAnimation->Object().SetActive(true);
  _batteryAnimation->Play();
}

void PowerStationWidget::ShowProgress(bool isAnimated) {
  if (!Station()) return;
  const bool isAtMaxLevel = _level >= std::ssize(Station()->LevelRequirements);
  // If level 2 takes 10 cubes in total and level 3 takes 16, then 13 cubes show as "3/6" and fill
  // half the bar. At the highest level this number goes unused and the bar is full.
  const int needed = Station()->CubesAt(_level + 1) - Station()->CubesAt(_level);
  const float share = isAtMaxLevel ? 1 : static_cast<float>(GetAmountOfCubes()) / static_cast<float>(needed);
  _levelLabel->SetText(std::to_string(_level));
  _progressLabel->SetText(isAtMaxLevel ? Lookup("maxed", "Maxed!")
                                       : Strings::Format("{0}/{1}", {std::to_string(GetAmountOfCubes()),
                                                                     std::to_string(needed)}));
  // Needed in both cases, as a tween still running would overwrite an amount set directly.
  _filling.Kill();
  if (isAnimated) {
    _filling = TweenFill(_fillImage, share, BarFillSeconds);
  } else {
    _fillImage->SetFillAmount(share);
  }
}

void PowerStationWidget::ShowMilestone() {
  if (!Station()) return;
  // While a battery forms, what it has brought.
  const int level = _isFormingBattery ? _level : _level + 1;
  std::string text;
  const Sprite* picture = nullptr;
  bool isDark = false;
  for (const PowerStationMilestone& milestone : Station()->Milestones) {
    if (milestone.Setting().Level != level) continue;
    // Several milestones may share a level: their texts are put on separate lines, but the first
    // landmark found is the one picture.
    if (!picture) picture = PowerStationTexts::LandmarkOf(milestone.Setting().LocationId);
    if (milestone.Unlock && milestone.Unlock->UnlockType == EPowerStationUnlockType::LOCATION)
      isDark = !_isLit;
    text += (text.empty() ? "" : "\n") + PowerStationTexts::DescribeWithPlace(milestone);
  }
  // Tests with > where ShowProgress has >=, because level is one ahead unless a battery forms.
  // With 10 levels, the tenth battery still shows its own milestones while it forms; afterwards
  // level is 11 and the station counts as full.
  const bool isAtMaxLevel = level > std::ssize(Station()->LevelRequirements);
  _milestoneHeading->SetText(_isFormingBattery ? Lookup("powerstation-charged", "New battery!")
                             : isAtMaxLevel    ? Lookup("powerstation-full", "Full power!")
                                               : Lookup("powerstation-next", "Next battery"));
  _milestoneHeading->SetColor(_isFormingBattery ? ReachedColor : NextColor);
  _milestoneLabel->SetText(isAtMaxLevel ? Lookup("powerstation-all-done", "Every battery is charged.")
                                        : text);
  _milestonePicture->SetColor(isDark ? PowerStationTexts::Unlit : Color());
  _milestonePicture->SetSprite(picture ? picture : AssetManager::FindSprite("Battery-Charge"));
  // With 16 cubes needed and 13 arrived, 3 are left. While a battery forms its cubes are already
  // in, so this is not above 0 and the counter hides.
  const int left = Station()->CubesAt(level) - _cubes;
  _cubesLeftLabel->SetText(
      Strings::Format(Language::LookupPlural("powerstation-cube-left", "powerstation-cubes-left", left,
                                             "{0} cube to go", "{0} cubes to go"),
                      {std::to_string(left)}));
  _cubesLeft->SetActive(left > 0 && !isAtMaxLevel);
}

}  // namespace Tovra
