#pragma once

#include "bench/samples/Sandbox.h"
#include "game/Core/BaseComponent.h"
#include "tests/support/SettingsTest.h"

// The same with the managers of the rules, reached by their names. They start with the first frame. Without
// Configure the shipped world holds.
class EconomyTest : public SettingsTest, protected Tovra::CommonServices {
 protected:
  void RunFrames(int count = 1) { sandbox.RunFrames(count); }
  // Of the trusted clock. No time is paid for.
  void SetNow(std::int64_t time);

  Bench::Sandbox sandbox{platform};
};
