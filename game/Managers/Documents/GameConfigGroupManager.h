#pragma once

#include <string>
#include <string_view>

#include "engine/Core/Event.h"
#include "game/Core/BaseGameManager.h"

namespace Tovra {

// Watches the group whose variant of the configuration the player gets, and drops one that the server has no
// document for. The empty group has the common document.
class GameConfigGroupManager final : public BaseGameManager<GameConfigGroupManager> {
 public:
  struct AssignmentReasons {
    static constexpr std::string_view VersionNotFound = "VersionNotFound";
    static constexpr std::string_view QA = "QA";
  };

  static std::string AssignedConfigGroup();
  static bool HasAssignedConfigGroup() { return !AssignedConfigGroup().empty(); }
  // Without a saved game the event is raised all the same.
  static void AssignConfigGroup(const std::string& newGroup, std::string_view reason);

  // A developer's group, kept in the preferences.
  static std::string OverrideAssignedConfigGroup();
  static void SetOverrideAssignedConfigGroup(std::string_view group);

  void Started() override;

  // The new group and the reason.
  static inline Engine::Event<const std::string&, const std::string&> OnConfigGroupChanged;

 private:
  Engine::Routine<> WatchGroup();
  void ReloadConfigOnGroupAssigned(const std::string& newGroup, const std::string& reason);
};

}  // namespace Tovra
