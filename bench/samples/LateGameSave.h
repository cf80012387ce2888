#pragma once

#include "engine/Records/Ptr.h"
#include "game/Forward.h"

namespace Bench {

// How much a made-up saved game holds.
struct SaveSize {
  int Locations = 40;
  // In all locations together.
  int Tables = 2000;
  int Strains = 200;
  int Managers = 150;
  int Timers = 300;
};

// The saved game of a long-time player, with every kind of record in it; the same for the same size. The ids
// of countries, locations, tables and cards fit each other; all other values are arbitrary.
Engine::Ptr<Tovra::GameState> MakeLateGameSave(const SaveSize& size = {});

}  // namespace Bench
