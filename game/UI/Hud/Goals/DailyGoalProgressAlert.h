#pragma once

#include <string>
#include <string_view>

#include "game/Core/BaseComponent.h"

namespace Tovra {

// Tells of a goal that has been reached: it slides out of the HUD, stays a while and slides back.
class DailyGoalProgressAlert final : public BaseComponent {
 public:
  // With what there is to say of it.
  void Show(const GoalState& goal, std::string_view text);

  void ButtonOnClick();

  void Step() override;
  void Fields(Engine::FieldList& f);

  // In seconds, up to where it begins to hide.
  float DefaultShowTime = 2;
  // Without the text.
  float BaseAlertWidth = 135;
  float MaxAlertWidth = 205;
  // Where a tap leads.
  std::string Screen = "PopupGoalsTabbed";
  std::string Key = "DailyGoals";

 private:
  void Pose();

  Engine::Ref<Engine::Image> _iconImage;
  Engine::Ref<Engine::Label> _progressText;
  float _age = 0;
  float _width = 0;
};

// Shows one alert at a time for the goals that have been reached, each once in a run of the game, and only
// while nothing else wants the player's attention.
class DailyGoalProgressAlertManager final : public BaseComponent {
 public:
  void Step() override;
  void Fields(Engine::FieldList& f);

 private:
  bool MayAlert() const;

  Engine::Ref<DailyGoalProgressAlert> _alert;
  float _untilNextLook = 0;
};

}  // namespace Tovra
