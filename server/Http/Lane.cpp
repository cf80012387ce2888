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

void Lane::HandOver(std::size_t asker, std::function<void()> work) {
  {
    const std::lock_guard lock(_mutex);
    _waiting[asker].push_back(std::move(work));
  }
  _hasChanged.notify_one();
}

void Lane::Run() {
  std::size_t lastAsker = 0;
  while (true) {
    std::function<void()> work;
    {
      std::unique_lock lock(_mutex);
      _hasChanged.wait(lock, [this] { return _hasEnded || !_waiting.empty(); });
      if (_hasEnded) return;
      auto next = _waiting.upper_bound(lastAsker);
      if (next == _waiting.end()) next = _waiting.begin();
      lastAsker = next->first;
      work = std::move(next->second.front());
      next->second.pop_front();
      if (next->second.empty()) _waiting.erase(next);
    }
    work();
  }
}

}  // namespace Server
