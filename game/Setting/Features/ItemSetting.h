#pragma once

#include <string>

#include "game/Core/BaseNonComponent.h"
#include "game/Setting/PlantTypes.h"

namespace Tovra {

// An item that loot tables name; the Source of a card is its strain or manager.
struct ItemSetting : BaseNonComponent {
  void Fields(Engine::FieldList& f);

  std::string Key;
  std::string Name;
  std::string IconKey;
  int MinLevel = 0;
  int Xp = 0;
  int ItemValue = 0;
  std::string Source;
  std::string ItemType;
  PlantTypes PlantType = PlantTypes::Indica;
  int ItemOrderDifficulty = 0;
  int MinOrderLevel = 0;
  int MaxOrderLevel = 0;
  int MinOrderQty = 0;
  int Difficulty1OrderMax = 0;
  int Difficulty2OrderMax = 0;
  int Difficulty3OrderMax = 0;
};

}  // namespace Tovra
