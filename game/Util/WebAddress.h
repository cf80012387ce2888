#pragma once

#include <string>
#include <string_view>

#include "game/Util/Strings.h"

namespace Tovra {

// Whatever else a stranger may name, from a file of this machine to a program, is no page of the web.
inline bool IsWebAddress(std::string_view address) {
  const std::string beginning = Strings::ToLower(address.substr(0, 8));
  return beginning.starts_with("http://") || beginning.starts_with("https://");
}

// As a part of an address, whose own signs it must not hold.
std::string EscapedForAddress(std::string_view text);

}  // namespace Tovra
