/*
 * Percent-encodes a text byte by byte, so a letter outside ASCII becomes one escape for each of
 * its bytes.
 */
#include "game/Util/WebAddress.h"

namespace Tovra {

std::string EscapedForAddress(std::string_view text) {
  constexpr std::string_view Digits = "0123456789ABCDEF";
  std::string escaped;
  for (const unsigned char letter : text) {
    const bool isPlain = (letter >= '0' && letter <= '9') || (letter >= 'A' && letter <= 'Z') ||
                         (letter >= 'a' && letter <= 'z') || letter == '-' || letter == '.';
    // A slash is 47, which is 2 * 16 + 15, and so becomes %2F.
    isPlain ? escaped += static_cast<char>(letter)
            : escaped += {'%', Digits[letter / 16], Digits[letter % 16]};
  }
  return escaped;
}

}  // namespace Tovra
