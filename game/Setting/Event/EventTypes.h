/*
 * Gives the types of event as text constants; EventSetting compares the type of its kind with Card
 * to recognise a card event.
 */
#pragma once

#include <string_view>

// The kinds of live event.
namespace Tovra::EventTypes {

inline constexpr std::string_view AssignedStrains = "AssignedStrains";
inline constexpr std::string_view SkillTree = "SkillTree";
inline constexpr std::string_view Card = "Card";
inline constexpr std::string_view StrainLock = "StrainLock";
inline constexpr std::string_view Concentrate = "Concentrate";

}  // namespace Tovra::EventTypes
