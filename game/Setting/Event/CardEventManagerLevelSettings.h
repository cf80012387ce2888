#pragma once

#include <string>

#include "game/Setting/ManagerLevelSettings.h"

namespace Tovra {

// The price of a manager level in a card event.
struct CardEventManagerLevelSettings : ManagerLevelSettings {
  void Fields(Engine::FieldList& f);

  std::string BalanceKey;
};

}  // namespace Tovra
