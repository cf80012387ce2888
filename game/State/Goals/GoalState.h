#pragma once

#include <string>
#include <string_view>

#include "engine/Math/Color.h"
#include "engine/Records/Ptr.h"
#include "game/Core/BaseNonComponent.h"
#include "game/Setting/ManagerRoles.h"

namespace Tovra {

struct Destination;
struct GoalKind;
struct GoalSetting;

// A goal in progress.
struct GoalState : BaseNonComponent {
  // Missing where the player cannot do now what the setting asks for.
  static Engine::Ptr<GoalState> CreateForSetting(const Engine::Ptr<GoalSetting>& setting);

  // Among the tournament's goals or the daily ones.
  Engine::Ptr<GoalSetting> goalSetting() const;
  // Null once the configuration has dropped the goal.
  const GoalKind* Kind() const;
  // As the setting has it.
  std::string_view Target() const;
  std::string_view TargetLocationId() const;
  ManagerRoles TargetRoom() const;

  double CurrentValue() const;
  // Neither end is a limit, but a goal that has been finished stays at 1.
  float Progress() const { return ProgressAt(CurrentValue()); }
  float ProgressAt(double value) const;
  double ProgressDeltaFromStart() const { return CurrentValue() - ValueAtStart; }
  double TargetValueDeltaFromStart() const { return TargetValue - ValueAtStart; }
  double GameTimeToComplete() const { return GameTimeWhenFinished - GameTimeWhenStarted; }

  std::string Description() const;
  // "3 / 5"
  std::string ProgressText() const;
  // The same into a text that is kept, which costs no memory.
  void WriteProgress(std::string& text) const;
  std::string FormatTargetValue(double value) const;
  const Engine::Sprite* IconSprite() const;
  Engine::Color CustomIconColor() const;
  // Nowhere for a goal that needs no way, or has none now.
  Destination FindWay() const;

  void Fields(Engine::FieldList& f);

  std::string GoalId;
  double Counter = 0;
  double ValueAtStart = 0;
  double TargetValue = 0;
  bool HasAlertedWhenFinished = false;
  bool HasHitTargetValue = false;
  int GoalPointDrop = 0;
  // What its kind has chosen: a location, with a room or without, or a strain.
  std::string Data;
  double GameTimeWhenStarted = 0;
  double GameTimeWhenFinished = 0;
  // Missing for a goal without a loot table.
  Engine::Ptr<LootDropData> LootDrop;
  bool IsTournamentGoal = false;
  double ValueLastProgressUpdate = 0;
};

}  // namespace Tovra
