#pragma once

#include <string>

#include "game/Setting/StrainLevelSettings.h"

namespace Tovra {

// The price of a strain level in a card event.
struct EventStrainLevelSettings : StrainLevelSettings {
  void Fields(Engine::FieldList& f);

  std::string BalanceKey;
};

}  // namespace Tovra
