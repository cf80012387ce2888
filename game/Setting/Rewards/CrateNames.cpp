/*
 * Finds the loot box and the display name for a type of crate. Both searches first ask whether a
 * card-based event runs at the location. If so, that event's balance settings alone decide;
 * otherwise box ids come from a location's settings and names from the fixed table. What cannot be
 * resolved is logged as a warning, and the caller gets an empty id or a substitute name.
 */
#include "game/Setting/Rewards/CrateNames.h"

#include <algorithm>
#include <iterator>
#include <optional>

#include "engine/Records/EnumNames.h"
#include "game/Quelmar/Util/DevLog.h"
#include "game/Setting/Event/EventBalanceSetting.h"
#include "game/Setting/Event/EventSetting.h"
#include "game/Setting/GameSettingsManager.h"
#include "game/Setting/Language.h"
#include "game/Setting/LocationGameSettings.h"
#include "game/Setting/Lookups/Sources.h"
#include "game/Setting/Rewards/EventStoreChestSetting.h"

namespace Tovra::CrateNames {
namespace {

using Language::Text;
using enum CrateSkinType;

struct CrateName {
  CrateSkinType Type;
  Text Name;
};

// The first entry must stay the basic crate, because GetName falls back on its name for a type
// that is not listed. The event crates are not listed, as their names come from the event's
// chests.
constexpr CrateName Names[] = {{Crate1, Text{"Crate1_Name", "Basic Crate"}},
                               {Crate2, Text{"Crate2_Name", "Studded Crate"}},
                               {Crate3, Text{"Crate3_Name", "Steel Crate"}},
                               {Crate4, Text{"Crate4_Name", "Gold Crate"}},
                               {Crate5, Text{"Crate5_Name", "Platinum Crate"}},
                               {Crate6, Text{"Crate6_Name", "Diamond Crate"}},
                               {Manager1, Text{"Manager1_Crate_Name", "Manager Bag"}},
                               {Manager2, Text{"Manager2_Crate_Name", "Manager Briefcase"}},
                               {GoalCrate1, Text{"Crate-DailyGoal1", "Daily Goal"}},
                               {GoalCrate2, Text{"Crate-DailyGoal2", "Daily Goal"}},
                               {GoalCrate3, Text{"Crate-DailyGoal3", "Daily Goal"}},
                               {GoalCrate4, Text{"Crate-DailyGoal4", "Daily Goal"}},
                               {GoalCrate5, Text{"Crate-DailyGoal5", "Daily Goal"}},
                               {GoalCrate6, Text{"Crate-WeeklyGoal1", "Daily Goal"}},
                               {GoalCrate7, Text{"Crate-WeeklyGoal2", "Daily Goal"}},
                               {Trophy1, Text{"trophy-Trophy1"}},
                               {Trophy2, Text{"trophy-Trophy2"}},
                               {Trophy3, Text{"trophy-Trophy3"}},
                               {FreeVaultCrate, Text{"vault", "vault"}},
                               {PremiumVaultCrate, Text{"premium-vault-title", "Golden Vault"}}};

// An event that is not card-based counts as none, so its crates are treated like those of an
// ordinary location. The shared empty record lets the function return a reference in either case.
const Engine::Ptr<EventSetting>& CardEventAt(std::string_view locationId) {
  const auto& event = Sources::EventAt(Sources::OrCurrentLocation(locationId));
  return event && event->Kind().IsCardBased ? event : NoRecord<EventSetting>;
}

// Nullopt means that the type has no box here at all, while an empty string means that the type is
// known but no id was configured. LootBoxIdByType words its warnings by this difference. Within an
// event, the plain and the event crate of the same number share one box.
std::optional<std::string> BoxIdOf(CrateSkinType type, const EventBalanceSetting& balance) {
  if (type == Crate1 || type == EventCrate1) return balance.Crate1Id;
  if (type == Crate2 || type == EventCrate2) return balance.Crate2Id;
  if (type == Crate3 || type == EventCrate3) return balance.Crate3Id;
  if (type == Crate4 || type == EventCrate4) return balance.Crate4Id;
  if (type == Crate5 || type == EventCrate5) return balance.Crate5Id;
  return {};
}

std::optional<std::string> BoxIdOf(CrateSkinType type, const Engine::Ptr<LocationGameSettings>& location) {
  // A missing location is no fault of the type, so the result is an empty id rather than nullopt.
  if (!location) return "";
  if (type == Crate1) return location->Crate1Id;
  if (type == Crate2) return location->Crate2Id;
  if (type == Crate3) return location->Crate3Id;
  if (type == Crate4) return location->Crate4Id;
  if (type == Crate5) return location->Crate5Id;
  if (type == Crate6) return location->Crate6Id;
  if (type == Manager1) return location->Manager1CrateId;
  if (type == Manager2) return location->Manager2CrateId;
  return {};
}

}  // namespace

std::string LootBoxIdByType(CrateSkinType type, std::string_view locationId) {
  // The location id serves only to find the event. Without one, the box comes from the highest
  // unlocked location, whatever id was passed.
  const auto& event = CardEventAt(locationId);
  // A new player has nothing but the tutorial's location.
  const auto& highest = GameSettingsManager::FindLocation(Sources::Player().HighestUnlockedLocation());
  // There is no fall-through from event to location: Crate6 during a card-based event gives
  // nullopt, although a location has a box for it.
  const std::optional<std::string> id =
      event ? BoxIdOf(type, *event->BalanceSettings())
            : BoxIdOf(type, highest ? highest : GameSettingsManager::CurrentLocationSettings());
  if (id && !id->empty()) return *id;
  const std::string name(Engine::EnumName(type));
  // An unknown type logs both warnings, a known type without an id just the second.
  if (!id) Quelmar::Dev::LogWarning("CrateSettings::CrateIdByType -- Unknown crate type: " + name);
  Quelmar::Dev::LogWarning("CrateSettings::LootBoxIdByType -- Failed to find LootBox for Crate-Type: " +
                           name);
  return {};
}

std::string GetName(CrateSkinType type, std::string_view locationId) {
  const std::string name(Engine::EnumName(type));
  const std::string unsure = "CrateSettings::GetName Unsure how to name crate of type: " + name;
  if (const auto& event = CardEventAt(locationId)) {
    for (const auto& chest : event->BalanceSettings()->StoreEventChests) {
      // The first chest of this type wins. The type's enum name is the translation key, and the
      // chest's own name is passed along with it.
      if (chest->CrateType == type) return Language::Lookup(name, std::string(chest->Name));
    }
    Quelmar::Dev::LogWarning(unsure + " for event: " + event->Key);
    // With no matching chest, the event's name stands in, and the table of names is not consulted.
    return event->Name;
  }
  if (const auto* known = std::ranges::find(Names, type, &CrateName::Type); known != std::end(Names))
    return Language::Lookup(known->Name);
  Quelmar::Dev::LogWarning(unsure);
  // An unlisted type is still looked up under its enum name, with the translated name of the first
  // table entry as the substitute.
  return Language::Lookup(name, Language::Lookup(Names[0].Name));
}

}  // namespace Tovra::CrateNames
