#pragma once

#include <string>

#include "engine/Forward.h"

namespace Tovra {

// One level of a power station's generator; the order of the rows decides which.
struct PowerStationGeneratorGameSetting {
  void Fields(Engine::FieldList& f);

  std::string PowerStationId;
  std::string CountryId;
  std::string Level;
  double Cost = 0;
  int Cooldown = 0;
};

}  // namespace Tovra
