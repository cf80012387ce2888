#pragma once

#include <string_view>

#include "game/Core/BaseGameManager.h"

namespace Tovra {

// The side of each A/B test that the player is on.
class TestGroupManager final : public BaseGameManager<TestGroupManager> {
 public:
  // In group B, of whichever version of the test.
  static bool IsInGroup(std::string_view testId);
};

}  // namespace Tovra
