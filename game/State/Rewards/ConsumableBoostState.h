#pragma once

#include <string>
#include <string_view>

#include "game/Core/BaseNonComponent.h"
#include "game/Setting/Forward.h"

namespace Tovra {

// A timed boost that is running.
struct ConsumableBoostState : BaseNonComponent {
  ConsumableBoostState() = default;
  // Its id holds the present time, so that each start has a timer of its own.
  explicit ConsumableBoostState(std::string_view boostKey);

  const Engine::Ptr<ConsumableBoostSetting>& Setting() const;
  const std::string& TimerKey() const { return Id; }
  // Never below 0.
  double TimeLeft() const;
  bool HasTimeLeft() const { return TimeLeft() > 0; }

  void ExtendTimer(double seconds);

  void Fields(Engine::FieldList& f);

  std::string Id;
  std::string BoostKey;
};

}  // namespace Tovra
