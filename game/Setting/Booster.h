#pragma once

#include <string>

#include "engine/Forward.h"
#include "game/Setting/BoosterTypes.h"
#include "game/Setting/ManagerRoles.h"

namespace Tovra {

// One boost of a milestone or a manager.
struct Booster {
  void Fields(Engine::FieldList& f);

  // One line for the player, worded for the room that the boost works in.
  std::string ToReadable(ManagerRoles role = ManagerRoles::GrowRoom) const;

  BoosterTypes BoosterType = BoosterTypes::None;
  // A factor, a share or a count, depending on the type. That of a time is what remains of it, but for
  // managers of the grow room, who take that share off.
  float BoosterEffect = 0;
};

}  // namespace Tovra
