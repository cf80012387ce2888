#pragma once

#include <span>
#include <string>
#include <string_view>

#include "engine/Forward.h"
#include "game/Setting/Forward.h"
#include "game/Setting/Language.h"

namespace Tovra {

struct Destination;
struct GoalState;

// What adds to the counters of goals while it happens. All other goals read a total that is kept elsewhere.
enum class GoalNews {
  None,
  ManagerActivated,
  ManagerUpgraded,
  StrainUpgraded,
  CashAdded,
  CashRemoved,
  CashSaved,
  BudTapped
};

// All that the game knows of one type of goal. A new one is a row in a table.
struct GoalKind {
  // By the name that the configuration has for it, exactly as written; null for all others.
  static const GoalKind* Find(std::string_view type);

  // Only what is the event's own counts for such a goal.
  bool IsOfEvent() const { return !Title.Key.empty(); }
  bool CanBeDone() const { return !IsPossible || IsPossible(); }
  bool IsFor(const GoalSetting& goal) const { return CanBeDone() && (!IsOffered || IsOffered(goal)); }

  std::string_view Type;
  // How far the player is. Asked often, so it allocates nothing.
  double (*Measure)(const GoalState& goal);
  GoalNews Hears = GoalNews::None;

  // What a new goal is about, beyond its setting; kept in its Data. Empty where there is nothing to ask for.
  std::string (*Choose)(const GoalSetting& goal) = nullptr;
  bool (*IsOffered)(const GoalSetting& goal) = nullptr;
  // A goal for which the player can no longer do anything makes way for another. Asked often, too.
  bool (*IsPossible)() = nullptr;
  // Where the goal starts, if that is not where the player is.
  double (*Start)(const GoalState& goal) = nullptr;
  // What each of the setting's count stands for; 1 if missing.
  double (*Unit)(const GoalState& goal) = nullptr;
  // All that is there already counts towards the goal.
  bool CountsFromZero = false;
  // The setting's SelectFrequency does not hold.
  bool NeverRests = false;
  // Progress is told of in such shares of the whole, or else at every step.
  float ShareToTell = 0;

  // Of the live event, while there is one. The setting's title stands for all others.
  Language::Text Title{};
  std::string (*NameOfTarget)(const GoalState& goal) = nullptr;
  const Engine::Sprite* (*Icon)(const GoalState& goal) = nullptr;
  // The icon takes the colour of the rarity that the goal asks for.
  bool HasRarityColor = false;
  std::string (*Format)(double value) = nullptr;
  // Where the player can do something for it now. Nowhere while he cannot.
  Destination (*FindWay)(const GoalState& goal) = nullptr;
};

// The two tables.
std::span<const GoalKind> MainGoalKinds();
std::span<const GoalKind> EventGoalKinds();

}  // namespace Tovra
