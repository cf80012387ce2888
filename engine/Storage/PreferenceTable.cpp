#include "engine/Storage/PreferenceTable.h"

#include <stdexcept>

#include "engine/Core/Digests.h"
#include "engine/Core/ParseNumber.h"

namespace Engine {
namespace {

// After the heading comes a line for each value, such as "i6:volume2:80", and then the checksum of it all.
constexpr std::string_view Heading = "preferences 1\n";
constexpr std::size_t ChecksumSize = 8;

void AppendCounted(std::string& bytes, std::string_view part) {
  bytes.append(std::to_string(part.size())).append(":").append(part);
}

std::string_view Take(std::string_view& bytes, std::size_t count) {
  if (count > bytes.size()) throw std::runtime_error("it is cut short");
  const std::string_view part = bytes.substr(0, count);
  bytes.remove_prefix(count);
  return part;
}

std::string TakeCounted(std::string_view& bytes) {
  const auto count = ParseNumber<std::size_t>(Take(bytes, bytes.find(':')));
  if (!count) throw std::runtime_error("a length is not a number");
  Take(bytes, 1);
  return std::string(Take(bytes, *count));
}

}  // namespace

std::string EncodePreferences(const PreferenceTable& table) {
  std::string bytes(Heading);
  for (const auto& [key, value] : table) {
    bytes += static_cast<char>(value->Kind);
    AppendCounted(bytes, key);
    AppendCounted(bytes, value->Bytes);
    bytes += '\n';
  }
  bytes += Digests::Crc32(bytes);
  return bytes;
}

PreferenceTable DecodePreferences(std::string_view bytes) {
  // In a file shorter than a checksum the difference wraps round, and is refused like any count too large.
  std::string_view body = Take(bytes, bytes.size() - ChecksumSize);
  if (Digests::Crc32(body) != bytes) throw std::runtime_error("its checksum does not match");
  if (Take(body, Heading.size()) != Heading) throw std::runtime_error("its format is unknown");

  PreferenceTable table;
  while (!body.empty()) {
    const auto kind = static_cast<Preference::Type>(Take(body, 1).front());
    std::string key = TakeCounted(body);
    table[std::move(key)] = std::make_shared<const Preference>(Preference{kind, TakeCounted(body)});
    Take(body, 1);
  }
  return table;
}

}  // namespace Engine
