#pragma once

#include <string>

#include "game/Core/BaseNonComponent.h"

namespace Tovra {

// A pack of tokins that is sold for gems.
struct StoreBudOfferSetting : BaseNonComponent {
  void Fields(Engine::FieldList& f);

  std::string Key;
  int GemCost = 0;
  int Buds = 0;
  std::string Icon;
  bool ShowNotExpanded = false;
};

}  // namespace Tovra
