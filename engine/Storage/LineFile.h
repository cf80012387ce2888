#pragma once

#include <condition_variable>
#include <filesystem>
#include <mutex>
#include <string>
#include <string_view>
#include <thread>

namespace Engine {

// A file of bounded size that grows by lines. A thread of its own writes them, so whoever adds one neither
// waits for the disk nor hears of its troubles. Only the file's owner may read it.
class LineFile {
 public:
  // At half the limit the file becomes "<path>.old", so that the two together stay within it.
  LineFile(std::filesystem::path path, std::size_t limitInBytes);
  // Writes what is left.
  ~LineFile();

  // From any thread. What a slow disk leaves waiting is bounded as the file is: further lines are dropped.
  void Add(std::string_view line);
  void WaitUntilWritten();

 private:
  void Run();
  void Append();

  std::filesystem::path _path;
  std::size_t _largestFile;

  std::mutex _mutex;
  std::condition_variable _changed;
  std::string _waiting;
  bool _isHurried = false;
  bool _isEnding = false;

  // The thread's own.
  std::string _batch;
  bool _mayBeCut = true;
  bool _hasFailed = false;
  std::thread _thread;
};

}  // namespace Engine
