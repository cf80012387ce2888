#pragma once

#include <string>

#include "engine/Records/Ptr.h"
#include "game/Core/BaseNonComponent.h"
#include "game/Setting/Booster.h"

namespace Tovra {

// The boosts of one manager at one level.
struct ManagerUpgradeSettings : BaseNonComponent {
  void Fields(Engine::FieldList& f);

  std::string ManagerId;
  int Level = 0;
  int Cooldown = 0;
  int Duration = 0;
  Engine::Ptr<Booster> Boost;
  Engine::Ptr<Booster> Boost2;
};

}  // namespace Tovra
