/*
 * Declares the look-ups for managers, which share no state and are all static. Those that return a
 * reference give an empty pointer when nothing is found, so test it before use. An id left out
 * stands for where the player is now, or for the live event.
 */
#pragma once

#include <string_view>

#include "game/Setting/Forward.h"
#include "game/Setting/ManagerRoles.h"
#include "game/Setting/RarityLevels.h"

namespace Tovra {

// Manager cards, their levels and their upgrades.
struct ManagerLookups {
  // The location only matters for a key that neither the main game nor the live card event knows.
  static const Engine::Ptr<ManagerSetting>& FindManager(std::string_view key,
                                                        std::string_view locationIdContext = {});
  // In the event's looks. An empty id means the live event.
  static const Engine::Ptr<ManagerSetting>& FindCardEventManager(std::string_view managerKey,
                                                                 std::string_view eventId = {});
  // Empty for an empty visualKey.
  static const Engine::Ptr<EventManagerVisualSetting>& FindCardEventManagerVisual(std::string_view managerKey,
                                                                                  std::string_view visualKey);

  // Main game managers only, also while the player is in an event.
  static RecordSpan<ManagerSetting> FindManagersByRarity(RarityLevels rarity);
  // None for a country that is not enabled.
  static RecordSpan<ManagerSetting> FindManagersForCountry(std::string_view countryId = {});
  // As above, but only the managers with this role.
  static RecordSpan<ManagerSetting> FindManagersForCountry(ManagerRoles room,
                                                           std::string_view countryId = {});

  // Empty if the manager is unknown; otherwise its rarity leads to the overload below.
  static const Engine::Ptr<ManagerLevelSettings>& FindManagerLevel(int level, std::string_view managerId,
                                                                   std::string_view locationIdContext = {});
  static const Engine::Ptr<ManagerLevelSettings>& FindManagerLevel(int level, RarityLevels rarityType,
                                                                   std::string_view locationIdContext = {});
  // A main game row goes before one of the live event.
  static const Engine::Ptr<ManagerUpgradeSettings>& FindManagerUpgradeLevel(int level,
                                                                            std::string_view managerId);
};

}  // namespace Tovra
