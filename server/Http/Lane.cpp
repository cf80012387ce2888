/*
 * Callers queue work under the lock; the one thread takes a piece under the same lock but runs it
 * after letting go, so that a long one holds up nobody who hands over more.
 */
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

void Lane::HandOver(const Asker& asker, std::function<void()> work) {
  {
    const std::lock_guard lock(_mutex);
    _networks.All[asker.Network].All[asker.Player].push_back(std::move(work));
  }
  _hasChanged.notify_one();
}

void Lane::Run() {
  while (true) {
    std::function<void()> work;
    {
      std::unique_lock lock(_mutex);
      _hasChanged.wait(lock, [this] { return _hasEnded || !_networks.All.empty(); });
      if (_hasEnded) return;
      work = TakeNext();
    }
    work();
  }
}

std::function<void()> Lane::TakeNext() {
  const auto network = _networks.Next();
  const auto player = network->second.Next();
  std::function<void()> work = std::move(player->second.front());
  player->second.pop_front();
  // Empty queues must go: Run takes any entry for waiting work, and the front above is read
  // unchecked.
  if (player->second.empty()) network->second.All.erase(player);
  if (network->second.All.empty()) _networks.All.erase(network);
  return work;
}

}  // namespace Server
