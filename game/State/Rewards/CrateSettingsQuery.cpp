/*
 * Finds the row of a free crate schedule that applies to the player, and from it the loot box and
 * the look of the crate. RowAhead takes the card event's schedule while the player stands in one
 * and the main game's otherwise; the current crate is 0 rows ahead and the next one 1. The
 * position comes from saved counts of what was collected, which nothing here advances. One-time
 * rows are used before the regular ones, and each schedule has its own way to go on after its last
 * row.
 */
#include "game/State/Rewards/CrateSettingsQuery.h"

#include <algorithm>
#include <iterator>

#include "game/Setting/Event/EventBalanceSetting.h"
#include "game/Setting/Event/EventSetting.h"
#include "game/Setting/GameSettings.h"
#include "game/Setting/GameSettingsManager.h"
#include "game/Setting/Lookups/Sources.h"
#include "game/Setting/Rewards/CrateScheduleSetting.h"
#include "game/Setting/Rewards/LootBoxEntrySetting.h"
#include "game/State/Event/EventQueries.h"
#include "game/State/Event/EventState.h"
#include "game/State/GameState.h"
#include "game/State/Player/TestGroupQueries.h"
#include "game/State/Root/SavedBusiness.h"
#include "game/State/Root/SavedTotals.h"

namespace Tovra::CrateSettingsQuery {
namespace {

using Schedule = std::vector<Engine::Ptr<CrateScheduleSetting>>;

bool IsRegular(const CrateScheduleSetting& row) { return !row.IsOneTime; }

bool IsOneTimeOfGroup(const CrateScheduleSetting& row) {
  return row.IsOneTime && !row.RequiredABTestGroup.empty() &&
         TestGroupQueries::IsInGroup(row.RequiredABTestGroup);
}

bool IsOneTimeForAll(const CrateScheduleSetting& row) {
  return row.IsOneTime && row.RequiredABTestGroup.empty();
}

Schedule RegularRows(const Schedule& schedule) {
  Schedule rows;
  std::ranges::copy_if(schedule, std::back_inserter(rows), [](const auto& row) { return IsRegular(*row); });
  return rows;
}

// The last one of them when there are not so many. It is asked often, so it copies no list.
Engine::Ptr<CrateScheduleSetting> RowAt(const Schedule& schedule, std::int64_t position,
                                        bool (*holds)(const CrateScheduleSetting&)) {
  // The match is stored before the position is tested, so the last one remains when the rows run
  // out. With three matches, position 1 gives the second and position 5 the third; 0 or less gives
  // the first, and no match leaves it null.
  Engine::Ptr<CrateScheduleSetting> found;
  for (const auto& row : schedule) {
    if (!holds(*row)) continue;
    found = row;
    if (position-- <= 0) break;
  }
  return found;
}

Engine::Ptr<CrateScheduleSetting> RowAhead(int ahead) {
  return EventQueries::CurrentKind().IsCardBased ? GetNextFreeEventCrateScheduleX(ahead)
                                                 : GetNextFreeCrateScheduleX(ahead);
}

}  // namespace

std::vector<Engine::Ptr<CrateScheduleSetting>> RegularChestSchedule() {
  return RegularRows(GameSettingsManager::Settings().FreeChestSchedule);
}

Engine::Ptr<CrateScheduleSetting> GetNextFreeCrateScheduleX(int ahead) {
  const auto& state = BaseNonComponent::gameState();
  if (!state) return {};
  const Schedule& schedule = GameSettingsManager::Settings().FreeChestSchedule;
  // Those of the player's test groups, or else those for everybody.
  const auto isOneTime = RowAt(schedule, 0, IsOneTimeOfGroup) ? IsOneTimeOfGroup : IsOneTimeForAll;
  // No list is long enough to count this position down to 0, so the walk ends at the last one-time
  // row of the chosen kind.
  const auto lastWelcome = RowAt(schedule, INT64_MAX, isOneTime);
  // The one-time rows serve until the crate about to be collected reaches the Index of the last of
  // them. If that is 5, a player with 3 collected is at 4 and still gets them, while one with 4
  // collected is at 5 and gets regular rows.
  const bool isWelcome =
      lastWelcome && std::int64_t{state->Totals->TotalFreeChestsCollected} + 1 < lastWelcome->Index;
  return RowAt(schedule, std::int64_t{ahead} + state->Business->FreeChestIndex(),
               isWelcome ? isOneTime : IsRegular);
}

Engine::Ptr<CrateScheduleSetting> GetNextFreeEventCrateScheduleX(int ahead) {
  const auto& record = EventQueries::ActivePlayerEvent();
  if (!record || !record->IsCardEvent()) return {};
  const EventBalanceSetting& balance = *record->eventSetting()->BalanceSettings();
  const Schedule& oneTime = balance.OneTimeFreeEventChestSchedule();
  // Kept at 0 or more, since a negative sum would read before the start of the list.
  const std::int64_t position =
      std::max<std::int64_t>(std::int64_t{ahead} + record->TotalFreeEventChestsCollected, 0);
  if (position < std::ssize(oneTime)) return oneTime[position];
  const Schedule regular = RegularRows(balance.FreeEventChestSchedule);
  // Unlike the main game, the regular rows start over when they are used up. With 3 one-time rows
  // and 4 regular ones, position 8 gives (8 - 3) % 4 = 1, the second regular row. The test for an
  // empty list also prevents a division by zero.
  return regular.empty() ? nullptr : regular[(position - std::ssize(oneTime)) % std::ssize(regular)];
}

Engine::Ptr<CrateScheduleSetting> CurrentFreeCrateSchedule() { return RowAhead(0); }

Engine::Ptr<CrateScheduleSetting> NextFreeCrateSchedule() { return RowAhead(1); }

std::string CurrentFreeLootBoxId() {
  const auto row = CurrentFreeCrateSchedule();
  if (!row) return {};
  return row->LootBoxIdOverride.empty() ? LootBoxIdByType(row->CrateType) : row->LootBoxIdOverride;
}

// The crate to be collected next is the current row, not the one that NextFreeCrateSchedule
// returns. Without a row it looks like Crate1.
CrateSkinType NextFreeCrateType() {
  const auto row = CurrentFreeCrateSchedule();
  return row ? LookOf(*row, Sources::Player().CurrentLocationId()) : CrateSkinType::Crate1;
}

CrateSkinType LookOf(const CrateScheduleSetting& row, std::string_view locationId) {
  // A sign asks for it every two seconds, so no box is put together for it.
  const EventBalanceIndex* balance = Sources::CardBalanceOf(Sources::EventAt(locationId));
  // The first line of the box decides the look. A row whose override matches no box keeps the look
  // of its own crate type.
  const auto lines = (balance ? balance->LootBoxes : Sources::Main().LootBoxes).Find(row.LootBoxIdOverride);
  return lines.empty() ? row.CrateType : lines.front()->crateSkinType;
}

}  // namespace Tovra::CrateSettingsQuery
