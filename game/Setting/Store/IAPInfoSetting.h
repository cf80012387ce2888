#pragma once

#include <string>

#include "game/Core/BaseNonComponent.h"

namespace Tovra {

// The base of all that real money buys.
struct IAPInfoSetting : BaseNonComponent {
  void Fields(Engine::FieldList& f);

  std::string Key;
};

}  // namespace Tovra
