#pragma once

#include <condition_variable>
#include <mutex>
#include <optional>
#include <thread>

#include "engine/Storage/PreferenceFiles.h"

namespace Engine {

// The thread that saves the preferences, so that no frame waits for the disk.
class PreferenceWriter {
 public:
  explicit PreferenceWriter(PreferenceFiles& files);
  // Finishes what was handed over.
  ~PreferenceWriter();

  bool LastSaveFailed() const;

  // Takes the place of a table that is still waiting for its turn.
  void HandOver(PreferenceTable table);
  void WaitUntilIdle() const;

 private:
  void Run();

  PreferenceFiles& _files;
  mutable std::mutex _mutex;
  mutable std::condition_variable _changed;
  std::optional<PreferenceTable> _waiting;
  bool _isSaving = false;
  bool _lastSaveFailed = false;
  bool _isEnding = false;
  std::thread _thread;
};

}  // namespace Engine
