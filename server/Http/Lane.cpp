#include "server/Http/Lane.h"

namespace Server {

Lane::~Lane() {
  {
    const std::lock_guard lock(_mutex);
    _hasEnded = true;
  }
  _hasChanged.notify_one();
  _thread.join();
}

void Lane::HandOver(std::function<void()> work) {
  {
    const std::lock_guard lock(_mutex);
    _waiting.push_back(std::move(work));
  }
  _hasChanged.notify_one();
}

void Lane::Run() {
  while (true) {
    std::function<void()> work;
    {
      std::unique_lock lock(_mutex);
      _hasChanged.wait(lock, [this] { return _hasEnded || !_waiting.empty(); });
      if (_hasEnded) return;
      work = std::move(_waiting.front());
      _waiting.pop_front();
    }
    work();
  }
}

}  // namespace Server
