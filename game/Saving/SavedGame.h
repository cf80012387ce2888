#pragma once

#include <string_view>

#include "engine/Records/Ptr.h"
#include "game/Forward.h"

namespace Tovra::SavedGame {

// A game that the rules can play: no record that they count on is missing. Throws a Json::Error for a text
// that is none.
Engine::Ptr<GameState> Parse(std::string_view text);

}  // namespace Tovra::SavedGame
