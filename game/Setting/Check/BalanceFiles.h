#pragma once

#include <functional>
#include <optional>
#include <string>
#include <string_view>

namespace Tovra::Check {

// Answers the text of an event's balance file, where there is one.
using BalanceFiles = std::function<std::optional<std::string>(std::string_view balanceKey)>;

// Those that ship with the game.
std::optional<std::string> BuiltInBalanceFile(std::string_view balanceKey);

}  // namespace Tovra::Check
