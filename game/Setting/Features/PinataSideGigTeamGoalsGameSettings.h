#pragma once

#include <string>
#include <vector>

#include "engine/Forward.h"

namespace Tovra {

// One reward on a pinata team's track of candy.
struct PinataSideGigTeamGoalsGameSettings {
  void Fields(Engine::FieldList& f);

  // Its values, with Common strains for whoever can win no Rare ones yet.
  std::vector<std::string> ValuesForPlayer() const;

  std::string Key;
  std::string GoalTrack;
  int CandyThreshold = 0;
  std::vector<std::string> RewardTypes;
  std::vector<std::string> RewardValues;
  bool Highlight = false;
};

}  // namespace Tovra
