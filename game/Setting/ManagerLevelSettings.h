#pragma once

#include "game/Core/BaseNonComponent.h"
#include "game/Setting/RarityLevels.h"

namespace Tovra {

// What a level of a manager of one rarity costs.
struct ManagerLevelSettings : BaseNonComponent {
  void Fields(Engine::FieldList& f);

  RarityLevels Rarity = RarityLevels::Common;
  int Level = 0;
  int CardsRequired = 0;
  double TokinCost = 0;
};

}  // namespace Tovra
