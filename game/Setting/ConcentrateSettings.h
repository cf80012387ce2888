#pragma once

#include <string>

#include "engine/Forward.h"
#include "game/Setting/PlantTypes.h"
#include "game/Setting/TranslatedText.h"

namespace Tovra {

// A concentrate of a concentrate event.
struct ConcentrateSettings {
  void Fields(Engine::FieldList& f);

  std::string ConcentrateKey;
  TranslatedText ConcentrateName;
  PlantTypes ConcentrateBonusStrain = PlantTypes::Indica;
  std::string StartingLevel;
  std::string ConcentrateRowIcon;
  std::string ConcentrateProductionIcon;
  std::string ConcentrateRarity;
  // The numbers of the bins that show it, separated by commas.
  std::string DispensaryBinsVisuals;
};

}  // namespace Tovra
