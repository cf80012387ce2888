#pragma once

#include <cstdint>
#include <string>
#include <vector>

#include "game/Core/BaseNonComponent.h"
#include "game/Setting/Features/ESideGigType.h"

namespace Tovra {

// Schedules a goal tournament or a team pinata.
struct SideGigSetting : BaseNonComponent {
  void Fields(Engine::FieldList& f);

  // An unknown type is reported and counts as a tournament.
  ESideGigType Type() const;

  // All rows, and the rounds around this time of those that come again.
  static const std::vector<Engine::Ptr<SideGigSetting>>& Scheduled();

  std::int64_t ConfiguredStart() const { return StartTimestamp; }
  // Above 0 for one that comes round again.
  std::int64_t RepeatSeconds() const;
  // By whole rounds. A tournament's round has the same number.
  void Postpone(std::int64_t seconds);

  std::string Key;
  // The key of a tournament or of a pinata's balance.
  std::string SideGigBalanceId;
  std::string TypeRaw;
  std::int64_t StartTimestamp = 0;
  std::int64_t EndTimestamp = 0;
  // From one start to the next; 0 for one that comes once.
  double RepeatDays = 0;
};

}  // namespace Tovra
