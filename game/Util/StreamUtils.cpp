/*
 * Packs a text with gzip first and Base64 second, so unpacking undoes Base64 before gzip.
 */
#include "game/Util/StreamUtils.h"

#include "engine/Core/Codecs.h"

namespace Tovra::StreamUtils {

using namespace Engine::Codecs;

std::string CompressString(std::string_view text) { return ToBase64(ToGzip(text)); }

std::optional<std::string> DecompressString(std::string_view text) {
  if (text.empty()) return std::nullopt;
  return FromGzip(FromBase64(text));
}

}  // namespace Tovra::StreamUtils
