#pragma once

#include <string>
#include <string_view>
#include <vector>

namespace Tovra {

// A line over everything else, where there is a screen to show it. The text is in the player's language.
void Say(std::string_view text);
// The label of that key, or else the text, with the arguments filled in.
void Say(std::string_view key, std::string_view text, const std::vector<std::string>& arguments = {});

}  // namespace Tovra
