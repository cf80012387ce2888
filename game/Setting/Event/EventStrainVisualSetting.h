#pragma once

#include <string>

#include "game/Setting/StrainSetting.h"

namespace Tovra {

// The look of a strain at the events with one visual key.
struct EventStrainVisualSetting : StrainSetting {
  void Fields(Engine::FieldList& f);

  std::string VisualKey;
};

}  // namespace Tovra
