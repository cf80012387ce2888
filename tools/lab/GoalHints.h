#pragma once

#include <functional>
#include <string>

namespace Tools::Lab {

class Session;

using Judge = std::function<void(const std::string& hint, bool isKept)>;

// Gives the player each of the daily goals by itself, where he stands. Each that has a way is followed, and
// at its end he does what is asked for, which must bring the goal forward. He ends where he began, but what
// he has done stays.
void FollowGoals(Session& session, const Judge& judge);
// For whichever daily goal he can do something in one of his towns, there must still be a way from here once
// he has left it, whatever that has earned in an hour.
void LookForMissingWays(Session& session, const Judge& judge);

}  // namespace Tools::Lab
