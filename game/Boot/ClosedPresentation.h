#pragma once

#include "game/Core/Presentation.h"

namespace Tovra {

// Answers for a running game while it has no scene: whoever waits for the player waits on.
class ClosedPresentation final : public Presentation {
 public:
  ClosedPresentation() { BeforeScene = this; }
  ~ClosedPresentation() override { BeforeScene = nullptr; }

  bool IsTimePassing() const override { return false; }
  Leave MayGivePendingReward() const override { return Leave::Later; }
  Leave MayShowIdleIncome() const override { return Leave::Later; }
  bool IsScreenInTheWay(std::string_view) const override { return true; }
};

}  // namespace Tovra
