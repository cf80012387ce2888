/*
 * Holds the values of one concentrate at one level, naming the concentrate by its key; numbers
 * start at zero and strings empty.
 */
#pragma once

#include <string>

#include "engine/Forward.h"

namespace Tovra {

// One level of a concentrate.
struct ConcentratesLevel {
  void Fields(Engine::FieldList& f);

  std::string ConcentrateKey;
  int ConcentrateLevel = 0;
  int GearsRequired = 0;
  float ConcentrateProcessingDuration = 0;
  double ConcentrateBonus = 0;
  double StrainBonus = 0;
  std::string ConcentrateRarity;
  float ConcentrateRestTime = 0;
};

}  // namespace Tovra
