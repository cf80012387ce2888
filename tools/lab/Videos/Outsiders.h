#pragma once

#include <cstddef>
#include <functional>

namespace Bench {
class PlayedGame;
}

namespace Tools::Lab {

// An operator names everybody whom the local config may name. From the next start on they answer, and each
// call is noted with whom it reaches.
void MeetOutsiders(Bench::PlayedGame& played, std::function<void(std::size_t outsider)> note);

// An operator has named everybody whom the local config may name. Prints how often each of them is called for
// players who consent, refuse and change their minds. False when anybody hears of a player who has refused,
// or of none at all.
bool HearOnlyOfWhoeverConsents();

}  // namespace Tools::Lab
