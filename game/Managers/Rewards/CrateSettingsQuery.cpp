/*
 * Answers which schedule row a free crate follows, which loot box a crate type opens and what a
 * crate is called. Each question has two sources, the balance of a card event and the settings of
 * the main game, and CardEventAt chooses between them for boxes and names. Schedules are filtered
 * into welcome rows and regular rows, and RowAt then picks by position. Nothing here changes the
 * state: the counters that decide the position are moved by whoever claims a crate.
 */
#include "game/Managers/Rewards/CrateSettingsQuery.h"

#include <algorithm>
#include <iterator>

#include "engine/Records/EnumNames.h"
#include "game/Managers/Events/EventManager.h"
#include "game/Managers/GameSettingsManager.h"
#include "game/Managers/Lookups/Sources.h"
#include "game/Managers/TestGroupManager.h"
#include "game/Quelmar/Util/DevLog.h"
#include "game/Setting/Event/EventBalanceSetting.h"
#include "game/Setting/Event/EventSetting.h"
#include "game/Setting/Language.h"
#include "game/Setting/LocationGameSettings.h"
#include "game/Setting/Rewards/CrateScheduleSetting.h"
#include "game/Setting/Rewards/EventStoreChestSetting.h"
#include "game/State/Event/EventState.h"
#include "game/State/FindRecord.h"
#include "game/State/GameState.h"

namespace Tovra::CrateSettingsQuery {
namespace {

using Schedule = std::vector<Engine::Ptr<CrateScheduleSetting>>;
using enum CrateSkinType;

// Label is the key that is looked up in the language, and Text is the wording handed over along
// with it.
struct CrateName {
  CrateSkinType Type;
  std::string_view Label;
  std::string_view Text;
};

// The first entry must stay the basic crate, since GetName falls back on it for types that are not
// listed.
constexpr CrateName Names[] = {{Crate1, "Crate1_Name", "Basic Crate"},
                               {Crate2, "Crate2_Name", "Studded Crate"},
                               {Crate3, "Crate3_Name", "Steel Crate"},
                               {Crate4, "Crate4_Name", "Gold Crate"},
                               {Crate5, "Crate5_Name", "Platinum Crate"},
                               {Crate6, "Crate6_Name", "Diamond Crate"},
                               {Manager1, "Manager1_Crate_Name", "Manager Bag"},
                               {Manager2, "Manager2_Crate_Name", "Manager Briefcase"},
                               {GoalCrate1, "Crate-DailyGoal1", "Daily Goal"},
                               {GoalCrate2, "Crate-DailyGoal2", "Daily Goal"},
                               {GoalCrate3, "Crate-DailyGoal3", "Daily Goal"},
                               {GoalCrate4, "Crate-DailyGoal4", "Daily Goal"},
                               {GoalCrate5, "Crate-DailyGoal5", "Daily Goal"},
                               {GoalCrate6, "Crate-WeeklyGoal1", "Daily Goal"},
                               {GoalCrate7, "Crate-WeeklyGoal2", "Daily Goal"},
                               {FreeVaultCrate, "vault", "vault"},
                               {PremiumVaultCrate, "premium-vault-title", "Golden Vault"}};

template <class Condition>
Schedule RowsOf(const Schedule& schedule, Condition condition) {
  Schedule rows;
  // Keeps the order of the schedule, on which the positions given to RowAt depend. The rows
  // themselves are shared and not copied.
  std::ranges::copy_if(schedule, std::back_inserter(rows), condition);
  return rows;
}

Schedule RegularRows(const Schedule& schedule) {
  return RowsOf(schedule, [](const auto& row) { return !row->IsOneTime; });
}

// Those of the player's test groups, or else those for everybody.
Schedule OneTimeRows(const Schedule& schedule) {
  const Schedule ofGroup = RowsOf(schedule, [](const auto& row) {
    return row->IsOneTime && !row->RequiredABTestGroup.empty() &&
           TestGroupManager::IsInGroup(row->RequiredABTestGroup);
  });
  // Rows for a test group replace those for everybody and are never mixed with them.
  if (!ofGroup.empty()) return ofGroup;
  return RowsOf(schedule, [](const auto& row) { return row->IsOneTime && row->RequiredABTestGroup.empty(); });
}

Engine::Ptr<CrateScheduleSetting> RowAt(const Schedule& rows, std::int64_t position) {
  // Needed before the clamp, whose upper bound would otherwise be -1 and lie below its lower one.
  if (rows.empty()) return {};
  // A position beyond the end repeats the last row: with 4 rows, position 6 gives the one at index
  // 3.
  return rows[static_cast<std::size_t>(std::clamp<std::int64_t>(position, 0, std::ssize(rows) - 1))];
}

const Engine::Ptr<EventSetting>& CardEventAt(std::string_view locationId) {
  const auto& event = Sources::EventAt(Sources::OrCurrentLocation(locationId));
  // An event that is not based on cards counts as none, so callers go on with the main game's
  // settings.
  return event && event->Kind().IsCardBased ? event : NoRecord<EventSetting>;
}

std::optional<std::string> BoxIdOf(CrateSkinType type, const EventBalanceSetting& balance) {
  // The plain and the event type of one number share a box, so Crate3 and EventCrate3 both give
  // Crate3Id. A missing result means that the type is unknown here, while an empty one means that
  // no box is set for it.
  if (type == Crate1 || type == EventCrate1) return balance.Crate1Id;
  if (type == Crate2 || type == EventCrate2) return balance.Crate2Id;
  if (type == Crate3 || type == EventCrate3) return balance.Crate3Id;
  if (type == Crate4 || type == EventCrate4) return balance.Crate4Id;
  if (type == Crate5 || type == EventCrate5) return balance.Crate5Id;
  return {};
}

std::optional<std::string> BoxIdOf(CrateSkinType type, const Engine::Ptr<LocationGameSettings>& location) {
  // Empty and not missing, so that LootBoxIdByType does not blame the crate type for a location
  // that was not found.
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

Engine::Ptr<CrateScheduleSetting> GetNextFreeCrateScheduleX(int ahead) {
  const auto& state = BaseNonComponent::gameState();
  if (!state) return {};
  const Schedule& schedule = GameSettingsManager::Settings().FreeChestSchedule;
  const Schedule oneTime = OneTimeRows(schedule);
  // The last welcome row sets the end through its Index: if that is 5, a total of 3 still gets
  // welcome rows, as 4 is below 5, and a total of 4 does not. Just the total decides it and not
  // ahead, so looking past the last welcome row repeats that row.
  const bool isWelcome =
      !oneTime.empty() && std::int64_t{state->TotalFreeChestsCollected} + 1 < oneTime.back()->Index;
  // Added in 64 bits, so that a large index cannot overflow before RowAt clamps it.
  return RowAt(isWelcome ? oneTime : RegularRows(schedule), std::int64_t{ahead} + state->FreeChestIndex());
}

Engine::Ptr<CrateScheduleSetting> GetNextFreeEventCrateScheduleX(int ahead) {
  const auto& record = EventManager::ActivePlayerEvent();
  if (!record || !record->IsCardEvent()) return {};
  const EventBalanceSetting& balance = *record->eventSetting()->BalanceSettings();
  const Schedule& oneTime = balance.OneTimeFreeEventChestSchedule();
  const std::int64_t position = std::int64_t{ahead} + record->FreeEventChestIndex();
  const int collected = record->TotalFreeEventChestsCollected;
  // Welcome rows last by the number of crates collected: with 3 of them, totals of 0, 1 and 2 use
  // these rows and 3 turns to the regular ones.
  if (collected < std::ssize(oneTime)) return RowAt(oneTime, collected + position);
  return RowAt(RegularRows(balance.FreeEventChestSchedule), position);
}

Engine::Ptr<CrateScheduleSetting> CurrentFreeCrateSchedule() {
  return EventManager::CurrentKind().IsCardBased ? GetNextFreeEventCrateScheduleX(0)
                                                 : GetNextFreeCrateScheduleX(0);
}

std::string LootBoxIdByType(CrateSkinType type, std::string_view locationId) {
  // The location given serves just to find a card event. Outside one, the box is that of the
  // highest location unlocked, wherever the player stands.
  const auto& event = CardEventAt(locationId);
  const std::optional<std::string> id =
      event ? BoxIdOf(type, *event->BalanceSettings())
            : BoxIdOf(type, GameSettingsManager::FindLocation(Sources::Player().HighestUnlockedLocation()));
  if (id && !id->empty()) return *id;
  const std::string name(Engine::EnumName(type));
  // A missing id gets this warning and the next one, an empty id the next one alone. The caller
  // receives an empty string in both cases.
  if (!id) Quelmar::Dev::LogWarning("CrateSettings::CrateIdByType -- Unknown crate type: " + name);
  Quelmar::Dev::LogWarning("CrateSettings::LootBoxIdByType -- Failed to find LootBox for Crate-Type: " +
                           name);
  return {};
}

std::string GetName(CrateSkinType type, std::string_view locationId) {
  const std::string name(Engine::EnumName(type));
  const std::string unsure = "CrateSettings::GetName Unsure how to name crate of type: " + name;
  if (const auto& event = CardEventAt(locationId)) {
    const auto& chest =
        FirstRecord(event->BalanceSettings()->StoreEventChests,
                    [type](const EventStoreChestSetting& sold) { return sold.CrateType == type; });
    if (chest) return Language::Lookup(name, chest->Name);
    Quelmar::Dev::LogWarning(unsure + " for event: " + event->Key);
    return event->Name;
  }
  if (const auto* known = std::ranges::find(Names, type, &CrateName::Type); known != std::end(Names))
    return Language::Lookup(known->Label, known->Text);
  Quelmar::Dev::LogWarning(unsure);
  // Tries the type's own name as a key first, with the basic crate's name as the wording to fall
  // back on, so that the player still sees something sensible.
  return Language::Lookup(name, Language::Lookup(Names[0].Label, Names[0].Text));
}

}  // namespace Tovra::CrateSettingsQuery
