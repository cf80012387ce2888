#pragma once

#include <string>
#include <string_view>
#include <vector>

#include "engine/Core/Mortal.h"
#include "tools/panels/Panel.h"

namespace Tools::Panels {

// Puts the player into the groups of A/B tests, and on request does so again in each new game.
class EditTestGroupsCheatPanel final : public Panel {
 public:
  EditTestGroupsCheatPanel();

  static bool KeepTestGroupAssignmentsOnRestart();
  static std::vector<std::string> TestGroupAssignmentsToKeepOnRestart();
  // Those that this version of the game knows.
  static std::vector<std::string> AvailableTestGroups();
  // Of the live event, and of all groups that the saved game remembers.
  static std::string CurrentEventData();

  void KeepOnRestartToggleChanged(bool isKept);
  void AddTestGroup(std::string_view testId);
  void RemoveTestGroup(std::string_view testId);

  const char* Title() const override { return "Tests"; }
  void Draw() override;
  void Step() override;

 private:
  void Store() const;

  Engine::Lifetime _lifetime;
  // The preferences may be wiped with the player's data, which these outlast.
  bool _keeps;
  std::vector<std::string> _kept;
};

}  // namespace Tools::Panels
