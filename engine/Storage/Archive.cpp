/*
 * Turns named files into one gzip and back; the size ahead of each file's bytes lets them hold
 * line breaks, while a name must hold none.
 */
#include "engine/Storage/Archive.h"

#include <stdexcept>

#include "engine/Core/Codecs.h"
#include "engine/Core/ParseNumber.h"

namespace Engine::Archive {
namespace {

std::string_view TakeLine(std::string_view& rest) {
  const std::size_t end = rest.find('\n');
  if (end == rest.npos) throw std::runtime_error("the archive is cut short");
  const std::string_view line = rest.substr(0, end);
  rest.remove_prefix(end + 1);
  return line;
}

}  // namespace

std::string Pack(const Files& files) {
  std::string plain;
  for (const auto& [name, bytes] : files) plain += name + '\n' + std::to_string(bytes.size()) + '\n' + bytes;
  return Codecs::ToGzip(plain);
}

Files Unpack(std::string_view packed, std::size_t mostBytes) {
  const std::string plain = Codecs::FromGzip(packed, mostBytes);
  Files files;
  for (std::string_view rest = plain; !rest.empty();) {
    const std::string_view name = TakeLine(rest);
    // A size that is no number becomes the largest size_t, so the next test refuses it like any
    // size beyond the rest.
    const std::size_t size = ParseNumber<std::size_t>(TakeLine(rest)).value_or(rest.npos);
    if (size > rest.size()) throw std::runtime_error("a file of the archive has a wrong size");
    // Of a repeated name, the first file stays.
    files.emplace(name, rest.substr(0, size));
    rest.remove_prefix(size);
  }
  return files;
}

}  // namespace Engine::Archive
