#pragma once

#include <cstdint>
#include <string>

#include "game/Core/BaseNonComponent.h"
#include "game/Setting/TranslatedText.h"

namespace Tovra {

// A timed competition in clearing goals.
struct TournamentEventSetting : BaseNonComponent {
  void Fields(Engine::FieldList& f);

  bool IsLive(std::int64_t now) const { return StartTimestamp <= now && now <= EndTimestamp; }
  std::int64_t TimeRemaining(std::int64_t now) const { return IsLive(now) ? EndTimestamp - now : 0; }
  bool IsWithinJoinWindow(std::int64_t now) const;
  // By the trusted clock.
  bool IsLive() const;
  std::int64_t TimeRemaining() const;
  bool IsWithinJoinWindow() const;

  std::int64_t ConfiguredStart() const { return StartTimestamp; }
  // Above 0 for a tournament that comes round again.
  std::int64_t RepeatSeconds() const;
  void Postpone(std::int64_t seconds);

  std::string Key;
  TranslatedText Name;
  std::string GoalGroup;
  std::int64_t StartTimestamp = 0;
  std::int64_t EndTimestamp = 0;
  // From one start to the next; 0 for a tournament that comes once.
  double RepeatDays = 0;
  std::string GoalSlotFormat;
  int SlotCooldownTime = 0;
  std::string RewardGroup;
  std::string SkinId;
};

}  // namespace Tovra
