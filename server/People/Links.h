#pragma once

#include <initializer_list>
#include <string>
#include <string_view>
#include <utility>

namespace Server {

// What the game carries out when it comes from its server: an action and what it needs, as the query of an
// address.
std::string Link(std::initializer_list<std::pair<std::string_view, std::string_view>> words);

}  // namespace Server
