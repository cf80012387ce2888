#pragma once

#include <chrono>
#include <memory>
#include <mutex>

#include "engine/Storage/Resources.h"
#include "server/People/Profile.h"
#include "server/People/SavedProgress.h"

namespace Server {

// The places and cards of the configuration that the server hands out, whose file it follows. Any thread may
// ask.
class Catalogue {
 public:
  explicit Catalogue(const Engine::Resources& content) : _content(content) {}

  // All but who he is.
  Profile ProfileOf(const SavedProgress& game);

 private:
  struct World;

  std::shared_ptr<const World> Current();

  const Engine::Resources& _content;
  std::mutex _mutex;
  std::chrono::sys_seconds _modified{};
  std::shared_ptr<const World> _world;
};

}  // namespace Server
