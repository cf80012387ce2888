#pragma once

#include <optional>
#include <string>
#include <string_view>

namespace Tools::Lab {

// What each of the game's systems is worth from the arrival on Mars on, and each skill from the first day on.
// False where somebody would not notice that he has gone without.
bool PrintLateWorth(int seeds, int processes, std::string_view only,
                    const std::optional<std::string>& config);

}  // namespace Tools::Lab
