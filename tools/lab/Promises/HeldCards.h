#pragma once

#include <map>
#include <string>

namespace Tools::Lab {

// The player's cards at the place where he stands, by the screens' words: "Common strain cards" and the like.
std::map<std::string, int> HeldCards();

}  // namespace Tools::Lab
