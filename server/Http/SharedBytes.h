#pragma once

#include <map>
#include <memory>
#include <mutex>
#include <string>

namespace Server {

// Keeps one copy of what many wait for, as long as anybody does. For any thread.
class SharedBytes {
 public:
  using Bytes = std::shared_ptr<const std::string>;

  Bytes Share(std::string bytes);

 private:
  std::mutex _mutex;
  // By their hash.
  std::map<std::size_t, std::weak_ptr<const std::string>> _known;
};

}  // namespace Server
