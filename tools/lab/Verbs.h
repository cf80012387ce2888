#pragma once

#include "engine/Forward.h"

// One function a verb, each in a file of its name. A verb throws when it fails.
namespace Tools::Lab {

// On which day players of all kinds have found every card.
void Album(Engine::Arguments& arguments);
void Away(Engine::Arguments& arguments);
void Bench(Engine::Arguments& arguments);
void Boot(Engine::Arguments& arguments);
void Cards(Engine::Arguments& arguments);
void Crates(Engine::Arguments& arguments);
void Check(Engine::Arguments& arguments);
// A live event from the invitation to the claim.
void Event(Engine::Arguments& arguments);
void Film(Engine::Arguments& arguments);
// Two games that meet on one server.
void Friends(Engine::Arguments& arguments);
void Fuzz(Engine::Arguments& arguments);
// Everything that can be sent to a player, whatever he is about.
void Gift(Engine::Arguments& arguments);
void Goals(Engine::Arguments& arguments);
// Taps twice wherever a screen may open under the finger.
void Haste(Engine::Arguments& arguments);
// Follows all that leads the player somewhere.
void Hints(Engine::Arguments& arguments);
// A game of another world, continued in this one.
void Inherit(Engine::Arguments& arguments);
void Line(Engine::Arguments& arguments);
// For what players are called back who leave at typical moments.
void Notifications(Engine::Arguments& arguments);
// When players of all kinds are where, held against when they should be.
void Pace(Engine::Arguments& arguments);
// A team of two at the server's pinatas, killed at each step.
void Pinata(Engine::Arguments& arguments);
// What the screens of a place say is held against what then comes.
void Promises(Engine::Arguments& arguments);
void Rates(Engine::Arguments& arguments);
// What the game tells outside services of a new player's first week.
void Report(Engine::Arguments& arguments);
void Shot(Engine::Arguments& arguments);
void Timeline(Engine::Arguments& arguments);
void Torture(Engine::Arguments& arguments);
// One subject of Torture.
void TortureServer(int runs, double seed, Engine::Arguments& arguments);
// Fifty players of one server, and then four of very different kinds.
void Tournament(Engine::Arguments& arguments);
// A part of it: a cheat, somebody who plays for ten minutes, one who comes each day and one who comes each
// hour.
void RankAnEvent();
void Touch(Engine::Arguments& arguments);
void Trace(Engine::Arguments& arguments);
// As somebody who has never played.
void Tutorial(Engine::Arguments& arguments);
// All that is offered for a video, with videos that go wrong and games that end during one.
void Videos(Engine::Arguments& arguments);
// A guest of hosts who mean it badly, who must lose nothing at home.
void VisitServers(Engine::Arguments& arguments);
// Players without a plan, who must never come to harm.
void Wander(Engine::Arguments& arguments);
// What each system of the game brings, in days.
void Worth(Engine::Arguments& arguments);
void World(Engine::Arguments& arguments);

}  // namespace Tools::Lab
