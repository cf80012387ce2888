#pragma once

#include "bench/samples/Sandbox.h"
#include "engine/Platform/HeadlessPlatform.h"

namespace Bench {

// The HUD over an empty world, for a player with a small business at the first location.
class HudStage {
 public:
  explicit HudStage(Engine::HeadlessPlatform& platform);
  ~HudStage();

  Engine::Ptr<Tovra::GameState> State;
  Sandbox Rules;
};

}  // namespace Bench
