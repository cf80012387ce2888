#pragma once

#include "engine/Forward.h"

namespace Tovra {

// A golden chicken and its next egg.
struct GoldenChickenState {
  void Fields(Engine::FieldList& f);

  bool IsUnlocked = false;
  double CashGenerated = 0;
  bool FirstBonusAvailable = true;
  float EggCooldown = 0;
  double EggReward = 0;
};

}  // namespace Tovra
