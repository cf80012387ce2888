#pragma once

#include "game/Core/BaseNonComponent.h"
#include "game/Setting/RarityLevels.h"

namespace Tovra {

// What a level of a strain of one rarity costs, and on how many tables it may grow.
struct StrainLevelSettings : BaseNonComponent {
  void Fields(Engine::FieldList& f);

  RarityLevels Rarity = RarityLevels::Common;
  int Level = 0;
  int CardsRequired = 0;
  int TokinCost = 0;
  int PlacementLimit = 0;
};

}  // namespace Tovra
