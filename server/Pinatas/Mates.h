#pragma once

#include "server/Pinatas/Team.h"

namespace Server {

// The people whom the server makes up, so that nobody is alone in a team. They follow the best person there,
// so that they neither carry nor drag, and save some of their strength for the last evening.
namespace Mates {

// Of somebody who plays in that seat (from 1 on) of a team of that size, when the best person has so much.
double CandyOf(int seat, int teamSize, double secondsPlayed, double duration, double best);

void Invent(Database& leaderboards, double team, int count, double start);
std::vector<TeamMember> Of(Database& leaderboards, double team);
// The one in the middle of those who are left makes room for somebody.
void SendOneHome(Database& leaderboards, double team, int teamSize);

struct Gain {
  double Candy = 0;
  // When the next of them plays.
  double NextTurn = 0;
};
// Makes up, in their order, the turns that have come since somebody last looked.
Gain TakeTurns(Team& team, double best);

}  // namespace Mates
}  // namespace Server
