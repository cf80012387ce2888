#pragma once

#include <string_view>

#include "game/Forward.h"
#include "game/Setting/Forward.h"

// The skill tree that the player researches where he stands: the event's own in a skill-tree event, and else
// the main one. Whoever pays, credits or shows research points asks here, so that none go astray between the
// two.
namespace Tovra::CurrentSkillTree {

bool IsOfEvent();
RecordSpan<SkillTreeSetting> Skills();
// An event's records are those of the event that the player has joined.
const Engine::Ptr<SkillState>& FindSkillState(std::string_view key);

int Points();
int PointsSpent();
void AddPoints(int amount, std::string_view source);
// False, and nothing is taken, when they are too few.
bool SpendPoints(int amount, std::string_view spentOn);

// Both in gems.
int PricePerPoint();
int ResetPrice();
// Refunds every point and charges nothing.
void Reset();

// Nothing is left at home to spend a point on, wherever the player stands.
bool IsHomeComplete();
// How many skills have a new level that the player could pay for and has not looked at.
int CountAlerts();

}  // namespace Tovra::CurrentSkillTree
