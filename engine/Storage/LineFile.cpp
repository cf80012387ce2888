#include "engine/Storage/LineFile.h"

#include <chrono>
#include <fstream>

#include "engine/Core/Log.h"
#include "engine/Storage/Files.h"

namespace Engine {
namespace {

// A line wakes the thread, which then waits for those that follow.
constexpr std::chrono::milliseconds Patience{250};

// A full disk or a sudden end leaves half a line, which must not spoil the next one.
bool EndsInsideALine(const std::filesystem::path& path) {
  std::ifstream file(path, std::ios::binary);
  file.seekg(-1, std::ios::end);
  const int last = file.get();
  return file && last != '\n';
}

}  // namespace

LineFile::LineFile(std::filesystem::path path, std::size_t limitInBytes)
    : _path(std::move(path)), _largestFile(limitInBytes / 2), _thread([this] { Run(); }) {}

LineFile::~LineFile() {
  {
    const std::lock_guard lock(_mutex);
    _isEnding = true;
  }
  _changed.notify_all();
  _thread.join();
}

void LineFile::Add(std::string_view line) {
  const std::lock_guard lock(_mutex);
  if (_waiting.size() + line.size() + 2 > _largestFile) return;
  if (_waiting.empty()) _changed.notify_all();
  _waiting.append(line).push_back('\n');
}

void LineFile::WaitUntilWritten() {
  std::unique_lock lock(_mutex);
  _isHurried = true;
  _changed.notify_all();
  _changed.wait(lock, [this] { return !_isHurried; });
}

void LineFile::Run() {
  std::unique_lock lock(_mutex);
  while (true) {
    const auto isUrgent = [this] { return _isHurried || _isEnding; };
    _changed.wait(lock, [&] { return !_waiting.empty() || isUrgent(); });
    _changed.wait_for(lock, Patience, isUrgent);
    const bool isLast = _isEnding;
    const bool isHurried = _isHurried;
    _batch.clear();
    _batch.swap(_waiting);

    lock.unlock();
    if (!_batch.empty()) Append();
    lock.lock();

    if (isLast) return;
    if (!isHurried) continue;
    _isHurried = false;
    _changed.notify_all();
  }
}

void LineFile::Append() {
  try {
    if (_mayBeCut && EndsInsideALine(_path)) _batch.insert(0, 1, '\n');
    _mayBeCut = true;
    Files::AppendWithin(_largestFile, _path, _batch);
    _mayBeCut = false;
  } catch (const std::exception& failure) {
    // Once is enough: what is written here may be the errors themselves.
    if (!_hasFailed) Log::Write(Log::Level::Warning, failure.what());
    _hasFailed = true;
  }
}

}  // namespace Engine
