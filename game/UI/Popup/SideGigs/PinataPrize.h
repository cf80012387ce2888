#pragma once

#include <string>

#include "engine/Forward.h"
#include "game/Setting/Forward.h"

namespace Tovra {

// One thing among a team's reward, as a screen shows it: nothing is drawn from any table for that.
struct PinataPrize {
  // Missing beyond the last, and for one that cannot be read.
  static PinataPrize Of(const PinataSideGigTeamGoalsGameSettings& reward, std::size_t index);

  const Engine::Sprite* Icon = nullptr;
  int Amount = 0;
  std::string Name{};
};

}  // namespace Tovra
