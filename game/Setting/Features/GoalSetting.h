/*
 * Holds a goal as the document describes it and derives its range of counts from that. The
 * overloads that take a number of locations depend on the record alone; those without one answer
 * for the player.
 */
#pragma once

#include <cstdint>
#include <string>

#include "game/Core/BaseNonComponent.h"

namespace Tovra {

// A daily or weekly goal.
struct GoalSetting : BaseNonComponent {
  void Fields(Engine::FieldList& f);

  float GoalCountLocationMultiplier(int unlockedLocations) const;
  int GoalCountMin(int unlockedLocations) const;
  int GoalCountMax(int unlockedLocations) const;
  // For the player.
  int GoalCountMin() const;
  int GoalCountMax() const;
  std::string Title() const;
  std::string Subtitle() const;
  const Engine::Sprite* IconSprite() const;

  std::string GoalId;
  std::string Category;
  std::string Country;
  std::string GoalType;
  std::string GoalTarget;
  std::string GoalTarget2;
  // Counts before scaling; GoalCountMin and GoalCountMax give the scaled ones.
  int GoalCountMinBase = 0;
  int GoalCountMaxBase = 0;
  int GoalPointMin = 0;
  int GoalPointMax = 0;
  // Multiplied by the number of unlocked locations, but only when above 1.
  float LocationMultiplierBase = 0;
  int MinLocationCount = 0;
  int MaxLocationCount = 0;
  bool IsTournamentGoal = false;
  // Keys for Language::Lookup, not texts to show.
  std::string TitleKey;
  std::string SubTitleKey;
  std::string IconName;
  float Weight = 0;
  std::string LootTableId;
  std::int64_t SelectFrequency = 0;
};

}  // namespace Tovra
