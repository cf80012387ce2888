#pragma once

#include <optional>
#include <string>
#include <string_view>

namespace Tools::Lab {

// What each of the game's systems and skills is worth up to day 100. Plays as many games as it takes to tell,
// but no more than that. False where somebody would not notice that he has gone without.
bool PrintLateWorth(int mostGames, int processes, std::string_view only,
                    const std::optional<std::string>& config);

}  // namespace Tools::Lab
