#pragma once

#include <string>
#include <string_view>

namespace Server {

// Of what names a thing, such as an avatar.
constexpr std::size_t MostKeyCharacters = 60;

// A name as others may see it: whole characters, without any that are invisible or change the order of what
// follows, and at most so many.
std::string PlainText(std::string_view text, std::size_t mostCharacters);

}  // namespace Server
