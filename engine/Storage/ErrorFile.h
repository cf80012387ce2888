#pragma once

#include <cstdint>
#include <filesystem>
#include <functional>
#include <mutex>
#include <string_view>
#include <unordered_map>

#include "engine/Core/Sole.h"
#include "engine/Platform/LogTime.h"

namespace Engine {

// While it exists, keeps the errors that any thread writes to the log in a file, each with its time.
class ErrorFile : public Sole<ErrorFile> {
 public:
  static constexpr std::size_t UsualLimit = 512 * 1024;

  // At half the limit the file becomes "<path>.old", so that the two together stay within it.
  explicit ErrorFile(std::filesystem::path path, std::size_t limitInBytes = UsualLimit,
                     std::function<Timestamp()> clock = LogTime);
  ~ErrorFile();

  // Also gives it each message that is kept, on the thread that reports it. A reader must not log.
  void SetReader(std::function<void(std::string_view)> reader);

 private:
  void Record(std::string_view message);

  std::filesystem::path _path;
  std::size_t _largestFile;
  std::function<Timestamp()> _clock;
  std::unordered_map<std::size_t, std::uint64_t> _countByKind;
  std::mutex _readerMutex;
  std::function<void(std::string_view)> _reader;
};

}  // namespace Engine
