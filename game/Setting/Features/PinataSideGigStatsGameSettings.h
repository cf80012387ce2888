#pragma once

#include <string>
#include <vector>

#include "engine/Forward.h"

namespace Tovra {

// One pinata: what it takes to bust and what falls out.
struct PinataSideGigStatsGameSettings {
  void Fields(Engine::FieldList& f);

  std::string Key;
  std::string ArtSkin;
  int HitPoints = 0;
  int CandyBust = 0;
  std::vector<std::string> BustRewardPool;
  int CollectSlots = 0;
  int CollectCap = 0;
  int AmountPerCollect = 0;
};

}  // namespace Tovra
