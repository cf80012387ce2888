#pragma once

#include <condition_variable>
#include <deque>
#include <functional>
#include <map>
#include <mutex>
#include <thread>

namespace Server {

// A thread that carries out one piece of work after the other. Networks take turns, and so do those who ask
// from the same one, so that nobody waits for all that another has asked for.
class Lane {
 public:
  struct Asker {
    std::size_t Network = 0;
    std::size_t Player = 0;
  };

  Lane() : _thread([this] { Run(); }) {}
  // Waits for what has begun; what has not is dropped.
  ~Lane();

  void HandOver(const Asker& asker, std::function<void()> work);

 private:
  using Works = std::deque<std::function<void()>>;
  template <class Waiting>
  struct Turns {
    // Who comes after the last one.
    auto Next() {
      auto next = All.upper_bound(Last);
      if (next == All.end()) next = All.begin();
      Last = next->first;
      return next;
    }

    std::map<std::size_t, Waiting> All;
    std::size_t Last = 0;
  };

  void Run();
  std::function<void()> TakeNext();

  std::mutex _mutex;
  std::condition_variable _hasChanged;
  Turns<Turns<Works>> _networks;
  bool _hasEnded = false;
  std::thread _thread;
};

}  // namespace Server
