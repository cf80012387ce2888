#pragma once

#include <string>
#include <string_view>

namespace Tovra {

// Why the server made no friend of a code's owner, in the player's language. The server says it in English.
std::string ClaimRefusalText(std::string_view message);

}  // namespace Tovra
