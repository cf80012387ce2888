#pragma once

#include <string>

#include "engine/Math/Color.h"
#include "game/Forward.h"
#include "game/Setting/Features/PowerStationMilestones.h"

// What the screens of the power station say of its milestones.
namespace Tovra::PowerStationTexts {

// "Room 5 can be built"
std::string Describe(const PowerStationMilestone& milestone);
// The same with the place, where the description does not name it.
std::string DescribeWithPlace(const PowerStationMilestone& milestone);

std::string NameOf(BoosterTypes type);
std::string NameOf(EPowerStationUnlockType type);
// "-10%"
std::string Percentage(float share);

// How a landmark looks that has no power yet.
inline constexpr Engine::Color Unlit{0.42f, 0.42f, 0.5f, 1};
// Null for a location that is not configured.
const Engine::Sprite* LandmarkOf(std::string_view locationId);

}  // namespace Tovra::PowerStationTexts
