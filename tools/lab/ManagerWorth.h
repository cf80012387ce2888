#pragma once

#include <optional>
#include <string>

namespace Tools::Lab {

// What the first shift of each Legendary manager brings on the day on which a player finds him, beside that
// of the country's Common for the same room. False where it is no event.
bool PrintManagerWorth(int seeds, int processes, int days, const std::optional<std::string>& config);

}  // namespace Tools::Lab
