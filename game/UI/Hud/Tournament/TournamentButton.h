#pragma once

#include <string>

#include "game/UI/Components/Freshness.h"

namespace Tovra {

class DailyGoalProgressAlert;

// Leads to the tournament, and shows the player's place in it.
class TournamentButton final : public FreshComponent {
 public:
  // There is a tournament for the player to look at.
  static bool ShouldShow();

  void OnClicked();

  void Started() override;
  void Fields(Engine::FieldList& f);

 private:
  void Refresh();

  Engine::Ref<Engine::SceneObject> _buttonRoot, _badge;
  Engine::Ref<Engine::Image> _icon;
  Engine::Ref<Engine::Label> _placeLabel;
};

// Tells of points that the server has booked, together while they come from one goal.
class TournamentGoalProgressAlertManager final : public BaseComponent {
 public:
  void TriggerProgressAlert(const std::string& goalId, int points);

  void Started() override;
  void Step() override;
  void Fields(Engine::FieldList& f);

 private:
  Engine::Ref<DailyGoalProgressAlert> _alert;
  std::string _goalId;
  int _points = 0;
  bool _isNews = false;
};

}  // namespace Tovra
