#pragma once

#include <string>
#include <string_view>

#include "engine/Core/Event.h"

// The group whose variant of the configuration the player gets. The empty group has the common document.
namespace Tovra::GameConfigGroupManager {

namespace AssignmentReasons {
inline constexpr std::string_view VersionNotFound = "VersionNotFound";
inline constexpr std::string_view QA = "QA";
}  // namespace AssignmentReasons

// The new group and the reason.
extern Engine::Event<const std::string&, const std::string&> OnConfigGroupChanged;

std::string AssignedConfigGroup();
bool HasAssignedConfigGroup();
// Without a saved game the event is raised all the same.
void AssignConfigGroup(const std::string& newGroup, std::string_view reason);

// A developer's group, kept in the preferences.
std::string OverrideAssignedConfigGroup();
void SetOverrideAssignedConfigGroup(std::string_view group);

}  // namespace Tovra::GameConfigGroupManager
