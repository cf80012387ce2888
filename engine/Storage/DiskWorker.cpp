/*
 * Runs jobs one at a time on its own thread. HandOver fills a single slot and Run empties it, with
 * one mutex around the slot and the flags. One condition variable wakes both the thread and those
 * who wait for idleness.
 */
#include "engine/Storage/DiskWorker.h"

#include <utility>

#include "engine/Core/Guarded.h"

namespace Engine {

// The thread is the last member, so all that it uses exists before it starts.
DiskWorker::DiskWorker() : _thread([this] { Run(); }) {}

DiskWorker::~DiskWorker() {
  {
    const std::lock_guard lock(_mutex);
    _isEnding = true;
  }
  _changed.notify_all();
  _thread.join();
}

bool DiskWorker::LastJobFailed() const {
  const std::lock_guard lock(_mutex);
  return _lastJobFailed;
}

bool DiskWorker::IsIdle() const {
  const std::lock_guard lock(_mutex);
  return !_waiting && !_isWorking;
}

bool DiskWorker::HasWritten() const {
  const std::lock_guard lock(_mutex);
  return !_waiting && !_isWorking && !_lastJobFailed;
}

void DiskWorker::HandOver(Job job) {
  const std::lock_guard lock(_mutex);
  _waiting = std::move(job);
  _changed.notify_all();
}

void DiskWorker::WaitUntilIdle() const {
  std::unique_lock lock(_mutex);
  _changed.wait(lock, [this] { return !_waiting && !_isWorking; });
}

void DiskWorker::Run() {
  std::unique_lock lock(_mutex);
  while (true) {
    _changed.wait(lock, [this] { return _waiting || _isEnding; });
    // Only an empty slot ends the loop, so a job still waiting at the end runs first.
    if (!_waiting) return;
    const Job job = std::exchange(_waiting, nullptr);
    _isWorking = true;

    // Unlocked, so that a newer job can be handed over meanwhile.
    lock.unlock();
    bool wrote = false;
    Guarded("writing to the disk", [&] { wrote = job(); });
    lock.lock();

    _isWorking = false;
    _lastJobFailed = !wrote;
    _changed.notify_all();
  }
}

}  // namespace Engine
