#include "game/Util/Untagged.h"

#include "game/Util/Strings.h"

namespace Tovra {

// A space without a width parts the bracket from what it would open.
std::string Untagged(std::string_view text) { return Strings::ReplaceAll(text, "<", "<\u200B"); }

}  // namespace Tovra
