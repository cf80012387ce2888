#pragma once

#include <optional>
#include <string>
#include <string_view>

// What players call themselves. Two may have the same name.
namespace Server::Names {

// Why a player cannot choose that name: in the words that the game knows and translates, where it has any.
std::optional<std::string> RefusalOf(std::string_view name);

// The name that others see of a player who has sent this one. Without one that he could choose, it is drawn
// for him, and always the same.
std::string Shown(std::string_view sent, const std::string& player);

}  // namespace Server::Names
