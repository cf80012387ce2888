#pragma once

#include <functional>
#include <string>

namespace Tools::Lab {

class Session;

// Gives the player each of the daily goals by itself, where he stands. Each that has a way is followed, and
// at its end he does what is asked for, which must bring the goal forward. He ends where he began, but what
// he has done stays.
void FollowGoals(Session& session, const std::function<void(const std::string& hint, bool isKept)>& judge);

}  // namespace Tools::Lab
