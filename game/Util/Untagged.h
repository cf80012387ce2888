#pragma once

#include <string>
#include <string_view>

namespace Tovra {

// What somebody else has written, for a label that reads tags: drawn as it stands, even if it looks like one.
std::string Untagged(std::string_view text);

}  // namespace Tovra
