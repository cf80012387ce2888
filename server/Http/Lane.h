#pragma once

#include <condition_variable>
#include <deque>
#include <functional>
#include <mutex>
#include <thread>

namespace Server {

// A thread that carries out one piece of work after the other, in the order of its coming.
class Lane {
 public:
  Lane() : _thread([this] { Run(); }) {}
  // Waits for what has begun; what has not is dropped.
  ~Lane();

  void HandOver(std::function<void()> work);

 private:
  void Run();

  std::mutex _mutex;
  std::condition_variable _hasChanged;
  std::deque<std::function<void()>> _waiting;
  bool _hasEnded = false;
  std::thread _thread;
};

}  // namespace Server
