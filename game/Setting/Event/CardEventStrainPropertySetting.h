#pragma once

#include <string>

#include "game/Setting/StrainPropertySetting.h"

namespace Tovra {

// What a strain yields at one level in a card event.
struct CardEventStrainPropertySetting : StrainPropertySetting {
  void Fields(Engine::FieldList& f);

  std::string BalanceKey;
};

}  // namespace Tovra
