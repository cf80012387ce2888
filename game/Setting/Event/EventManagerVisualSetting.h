#pragma once

#include <string>

#include "game/Setting/ManagerSetting.h"

namespace Tovra {

// The look of a manager at the events with one visual key.
struct EventManagerVisualSetting : ManagerSetting {
  void Fields(Engine::FieldList& f);

  std::string VisualKey;
};

}  // namespace Tovra
