#pragma once

#include <string>

#include "game/Setting/Features/GoalSetting.h"

namespace Tovra {

// A goal of the tournaments of one group.
struct TournamentGoalSetting : GoalSetting {
  void Fields(Engine::FieldList& f);

  std::string TournamentGroupId;
};

}  // namespace Tovra
