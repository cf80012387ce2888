#pragma once

#include <string>

#include "game/Setting/ManagerUpgradeSettings.h"

namespace Tovra {

// What a manager does at one level in a card event. No event has such rows yet.
struct CardEventManagerUpgradeSettings : ManagerUpgradeSettings {
  void Fields(Engine::FieldList& f);

  std::string BalanceKey;
};

}  // namespace Tovra
