/*
 * Lets an address through to a device's Open() only in escaped form and with a known beginning.
 * OpenWebAddress() escapes first and checks the result, so the text that is checked is the very
 * text that is opened or logged.
 */
#include "engine/Platform/Device.h"

#include <algorithm>

#include "engine/Core/Log.h"

namespace Engine {
namespace {

constexpr std::string_view AllowedBeginnings[] = {"http://", "https://", "mailto:", "market://"};

char ToLower(char letter) {
  return letter >= 'A' && letter <= 'Z' ? static_cast<char>(letter | 0x20) : letter;
}

bool IsAllowed(std::string_view address) {
  return std::ranges::any_of(AllowedBeginnings, [&](std::string_view beginning) {
    // Only the address is lowered, so the list must stay in lower case. An address shorter than
    // the beginning does not match.
    return std::ranges::equal(address.substr(0, beginning.size()), beginning, {}, ToLower);
  });
}

// With spaces, quotes and line ends escaped, whoever gets the address cannot read it as several words.
std::string Escape(std::string_view address) {
  constexpr std::string_view Unsafe = "\"'<>\\^`{|}";
  constexpr std::string_view Digits = "0123456789ABCDEF";
  std::string escaped;
  for (const char letter : address) {
    const auto byte = static_cast<unsigned char>(letter);
    // A percent sign passes unchanged, so an escaped address is not escaped twice.
    if (byte > ' ' && byte <= '~' && Unsafe.find(letter) == std::string_view::npos) {
      escaped += letter;
    } else {
      // A space, which is 32, becomes %20.
      escaped += {'%', Digits[byte / 16], Digits[byte % 16]};
    }
  }
  return escaped;
}

}  // namespace

bool Device::OpenWebAddress(std::string_view address) {
  const std::string escaped = Escape(address);
  if (IsAllowed(escaped)) return Open(escaped);
  Log::Write(Log::Level::Warning, "refused to open " + escaped + ": it is no web address");
  return false;
}

}  // namespace Engine
