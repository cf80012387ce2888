#pragma once

#include <cstdint>
#include <string>

#include "game/Core/BaseNonComponent.h"
#include "game/Setting/Features/ESideGigType.h"

namespace Tovra {

// Schedules a goal tournament or a team pinata.
struct SideGigSetting : BaseNonComponent {
  void Fields(Engine::FieldList& f);

  // An unknown type is reported and counts as a tournament.
  ESideGigType Type() const;

  std::string Key;
  // The key of a tournament or of a pinata's balance.
  std::string SideGigBalanceId;
  std::string TypeRaw;
  std::int64_t StartTimestamp = 0;
  std::int64_t EndTimestamp = 0;
};

}  // namespace Tovra
