#pragma once

#include <string_view>

#include "game/Core/BaseGameManager.h"

namespace Tovra {

// The side of each A/B test that the player is on.
class TestGroupManager final : public BaseGameManager<TestGroupManager> {
 public:
  // In group B, of whichever version of the test.
  static bool IsInGroup(std::string_view testId);
  // Puts the player into group B, or into A. A test that is not configured has no group B.
  static void SetGroupAssignment(std::string_view testId, bool isAssigned);
};

}  // namespace Tovra
