#pragma once

#include <cstdint>
#include <string>

#include "game/Core/BaseNonComponent.h"

namespace Tovra {

// Schedules a goal tournament or a team pinata.
struct SideGigSetting : BaseNonComponent {
  void Fields(Engine::FieldList& f);

  std::string Key;
  std::string SideGigBalanceId;
  std::string TypeRaw;
  std::int64_t StartTimestamp = 0;
  std::int64_t EndTimestamp = 0;
};

}  // namespace Tovra
