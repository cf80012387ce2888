#pragma once

#include <string_view>

#include "game/Core/Singleton.h"

namespace Tovra {

// The counts of what the player owns but has not used. Each live event has an inventory of its own, which is
// the current one while the player stands there. No count becomes negative.
class InventoryManager final : public Singleton<InventoryManager> {
 public:
  static bool HasItem(std::string_view key, int amount) { return CountItem(key) >= amount; }
  static int CountItem(std::string_view key);
  static int CountItemAtLocation(std::string_view key, std::string_view locationId);

  static void AddItem(std::string_view key, int amount, std::string_view source);
  static void AddMainGameItem(std::string_view key, int amount, std::string_view source);
  // False, after a logged error, for an event of which the player has no record.
  static bool AddItemAtLocation(std::string_view key, int amount, std::string_view locationId,
                                std::string_view source);
  static bool DeductItem(std::string_view key, int amount);
  // These two tell nobody.
  static bool DeductItemQuietly(std::string_view key, int amount);
  static void RemoveItem(std::string_view key);
};

}  // namespace Tovra
