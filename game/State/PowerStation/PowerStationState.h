#pragma once

#include <cstdint>
#include <string>

#include "engine/Records/OrderedMap.h"
#include "engine/Records/Ptr.h"
#include "game/Core/BaseNonComponent.h"
#include "game/Core/PastMoment.h"

namespace Tovra {

// One generator of a power station.
struct PowerStationGeneratorState {
  void Fields(Engine::FieldList& f);

  int Level = 1;
  PastMoment LastLevelUpTime;
};

// A country's power station, whose level follows from its generators.
struct PowerStationState : BaseNonComponent {
  void Fields(Engine::FieldList& f);

  Engine::OrderedMap<std::string, Engine::Ptr<PowerStationGeneratorState>> Generators;
};

}  // namespace Tovra
