#include "engine/Storage/ErrorFile.h"

#include <algorithm>
#include <string>

#include "engine/Core/Log.h"
#include "engine/Storage/Files.h"

namespace Engine {
namespace {

constexpr std::size_t LongestMessage = 2000;
constexpr std::size_t MostKinds = 4096;
constexpr std::uint64_t FirstRoundCount = 10;

// Messages that differ only in their numbers are of one kind.
std::size_t KindOf(std::string_view message) {
  std::size_t hash = 0;
  for (const unsigned char character : message) {
    if (character < '0' || character > '9') hash = hash * 131 + character;
  }
  return hash;
}

// Each of the first ten, then the hundredth, the thousandth and so on.
bool IsWorthALine(std::uint64_t count) {
  if (count <= FirstRoundCount) return true;
  while (count % 10 == 0) count /= 10;
  return count == 1;
}

}  // namespace

ErrorFile::ErrorFile(std::filesystem::path path, std::size_t limitInBytes, std::function<Timestamp()> clock)
    : _path(std::move(path)), _largestFile(limitInBytes / 2), _clock(std::move(clock)) {
  Log::CopyErrorsTo([this](Log::Level, std::string_view message) { Record(message); });
}

ErrorFile::~ErrorFile() { Log::CopyErrorsTo({}); }

void ErrorFile::SetReader(std::function<void(std::string_view)> reader) {
  const std::lock_guard lock(_readerMutex);
  _reader = std::move(reader);
}

void ErrorFile::Record(std::string_view message) {
  message = message.substr(0, LongestMessage);
  if (_countByKind.size() > MostKinds) _countByKind.clear();
  const std::uint64_t count = ++_countByKind[KindOf(message)];
  if (!IsWorthALine(count)) return;
  {
    const std::lock_guard lock(_readerMutex);
    if (_reader) _reader(message);
  }

  std::string line = "[" + TimestampText(_clock()) + "] " + std::string(message);
  if (count >= FirstRoundCount) line += " (" + std::to_string(count) + " like this so far)";
  std::ranges::replace(line, '\n', ' ');
  line.resize(std::min(line.size(), _largestFile - 1));
  try {
    Files::AppendWithin(_largestFile, _path, line + '\n');
  } catch (const std::system_error&) {
    // This is where failures are reported to. The message itself still reaches the platform log.
  }
}

}  // namespace Engine
