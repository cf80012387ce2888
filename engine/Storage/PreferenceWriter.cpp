/*
 * Saves tables on a thread of its own, keeping at most one waiting. HandOver fills that single
 * slot, and Run empties it and saves with the mutex released. One condition variable tells the
 * thread of work and WaitUntilIdle of its end.
 */
#include "engine/Storage/PreferenceWriter.h"

#include <utility>

#include "engine/Core/Guarded.h"

namespace Engine {

PreferenceWriter::PreferenceWriter(PreferenceFiles& files) : _files(files), _thread([this] { Run(); }) {}

PreferenceWriter::~PreferenceWriter() {
  {
    const std::lock_guard lock(_mutex);
    _isEnding = true;
  }
  _changed.notify_all();
  _thread.join();
}

bool PreferenceWriter::LastSaveFailed() const {
  const std::lock_guard lock(_mutex);
  return _lastSaveFailed;
}

void PreferenceWriter::HandOver(PreferenceTable table) {
  const std::lock_guard lock(_mutex);
  _waiting = std::move(table);
  _changed.notify_all();
}

void PreferenceWriter::WaitUntilIdle() const {
  std::unique_lock lock(_mutex);
  _changed.wait(lock, [this] { return !_waiting && !_isSaving; });
}

void PreferenceWriter::Run() {
  std::unique_lock lock(_mutex);
  while (true) {
    _changed.wait(lock, [this] { return _waiting || _isEnding; });
    // Reached with an empty slot only when ending, so a table handed over before destruction is
    // still taken first.
    if (!_waiting) return;
    const PreferenceTable table = *std::exchange(_waiting, std::nullopt);
    // Set under the same lock that emptied the slot, or WaitUntilIdle could see neither flag in
    // between.
    _isSaving = true;

    lock.unlock();
    bool saved = false;
    Guarded("the writer of the preferences", [&] { saved = _files.Save(table); });
    lock.lock();

    _isSaving = false;
    _lastSaveFailed = !saved;
    _changed.notify_all();
  }
}

}  // namespace Engine
