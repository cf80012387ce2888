/*
 * Equal texts get the same copy while somebody still holds it; the map alone keeps none alive.
 */
#include "server/Http/SharedBytes.h"

namespace Server {

SharedBytes::Bytes SharedBytes::Share(std::string bytes) {
  const std::size_t hash = std::hash<std::string>()(bytes);
  const std::lock_guard lock(_mutex);
  std::erase_if(_known, [](const auto& pair) { return pair.second.expired(); });
  std::weak_ptr<const std::string>& known = _known[hash];
  // Two texts may share a hash; the later then takes the entry, and the earlier lives on with its
  // holders.
  if (Bytes same = known.lock(); same && *same == bytes) return same;
  const auto shared = std::make_shared<const std::string>(std::move(bytes));
  known = shared;
  return shared;
}

}  // namespace Server
