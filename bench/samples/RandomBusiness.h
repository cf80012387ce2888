#pragma once

#include "engine/Core/RandomGenerator.h"
#include "engine/Records/Ptr.h"
#include "game/Setting/GameConfigData.h"

namespace Bench {

// The shipped world, with copies of its last location until there are that many besides the tutorial.
Engine::Ptr<Tovra::GameConfigData> MakeWorldOf(int locations);

struct BusinessSize {
  // The first of the current document, the tutorial among them.
  int Locations = 0;
  // The chance of each row being built, each table planted, each room managed, and each boost running.
  double Fullness = 1;
};

// Makes a game of arbitrary levels, cards, skills and boosts the live one. It needs the managers of the
// rules.
void StartRandomBusiness(const BusinessSize& size, Engine::RandomGenerator& random);

}  // namespace Bench
