#pragma once

#include <cstdint>

#include "game/Core/BaseGameManager.h"
#include "game/State/Player/TestGroupQueries.h"

namespace Tovra {

// Puts the player into a group of each A/B test, once, and forgets tests that are long over.
class TestGroupManager final : public BaseGameManager<TestGroupManager>, public TestGroupQueries {
 public:
  // What depends on a group from its first moment on waits for it.
  static bool HasCheckedForAssignments() { return Instance() && Instance()->_hasChecked; }

  // Group B, or else A. A test that is not configured has no group B.
  static void SetGroupAssignment(std::string_view testId, bool isAssigned);

  void Started() override;
  void OnConfigReloaded() override;
  void OnGamePaused() override { ExpireGroups(); }
  void OnGameResumed() override { ExpireGroups(); }

 private:
  static void CheckGroupAssignment();
  static void ExpireGroups();
  Engine::Routine<> CheckOnceReady();

  bool _hasChecked = false;
};

}  // namespace Tovra
