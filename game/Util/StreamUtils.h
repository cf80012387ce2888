#pragma once

#include <optional>
#include <string>
#include <string_view>

// Texts packed with gzip and written in Base64.
namespace Tovra::StreamUtils {

std::string CompressString(std::string_view text);
// None for the empty text. Throws when it is anything else than a packed one.
std::optional<std::string> DecompressString(std::string_view text);

}  // namespace Tovra::StreamUtils
