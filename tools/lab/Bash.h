#pragma once

#include <string>

namespace Bench {
class PlayedGame;
}

namespace Tools::Lab {

// Has the player in a team at the team pinata, with more than a day left, and yields its id. If none goes on,
// time passes until the next one does.
std::string JoinBash(Bench::PlayedGame& played);

}  // namespace Tools::Lab
