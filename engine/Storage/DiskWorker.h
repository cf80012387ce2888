#pragma once

#include <condition_variable>
#include <functional>
#include <mutex>
#include <thread>

namespace Engine {

// A thread that writes ever newer versions of one thing, so that no frame waits for the disk.
class DiskWorker {
 public:
  // Answers whether it wrote everything. What it throws is reported, and counts as no.
  using Job = std::function<bool()>;

  DiskWorker();
  // Finishes what was handed over.
  ~DiskWorker();

  bool LastJobFailed() const;
  // Nothing waits or is under way.
  bool IsIdle() const;
  // Is idle, and the last job wrote everything.
  bool HasWritten() const;

  // Takes the place of a job that is still waiting for its turn.
  void HandOver(Job job);
  void WaitUntilIdle() const;

 private:
  void Run();

  mutable std::mutex _mutex;
  mutable std::condition_variable _changed;
  Job _waiting;
  bool _isWorking = false;
  bool _lastJobFailed = false;
  bool _isEnding = false;
  std::thread _thread;
};

}  // namespace Engine
