#pragma once

#include <optional>
#include <string_view>

#include "game/Setting/SkillTreeSkills.h"

// The value of the skill of a type and target: none where there is no such skill, at level 0, and without a
// row for its level.
namespace Tovra::ActiveSkills {

// Where the player stands: the main tree outside events, the event's in a skill-tree event, else none.
std::optional<float> Value(std::string_view skillType, std::string_view skillTarget = {});
// These two hold wherever the player stands.
std::optional<float> MainValue(std::string_view skillType, std::string_view skillTarget = {});
std::optional<float> EventValue(std::string_view eventId, std::string_view skillType,
                                std::string_view skillTarget = {});

}  // namespace Tovra::ActiveSkills
