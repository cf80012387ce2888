#pragma once

#include <condition_variable>
#include <deque>
#include <functional>
#include <map>
#include <mutex>
#include <thread>

namespace Server {

// A thread that carries out one piece of work after the other. Those who ask for it take turns, so that
// nobody waits for all that another has asked for.
class Lane {
 public:
  Lane() : _thread([this] { Run(); }) {}
  // Waits for what has begun; what has not is dropped.
  ~Lane();

  void HandOver(std::size_t asker, std::function<void()> work);

 private:
  void Run();

  std::mutex _mutex;
  std::condition_variable _hasChanged;
  // By asker, each in the order of its coming.
  std::map<std::size_t, std::deque<std::function<void()>>> _waiting;
  bool _hasEnded = false;
  std::thread _thread;
};

}  // namespace Server
