/*
 * Works out how many free crates have piled up, when the next one comes, and opens one. No count
 * of waiting crates is stored: it is derived from a time stamp and the cooldowns of the coming
 * schedule rows. A Queue bundles these for either the main game or a card event, and CountReady
 * and NextOf work on it without knowing which it is. ClaimFreeCrate moves the counters on first
 * and then sets a new stamp from which the same sum yields one crate less.
 */
#include "game/Managers/Rewards/ChestUtils.h"

#include <algorithm>

#include "engine/Core/Guarded.h"
#include "game/Core/Events/StoreEvents.h"
#include "game/Core/SaveRequests.h"
#include "game/Managers/Events/EventManager.h"
#include "game/Managers/Rewards/LegendaryPromise.h"
#include "game/Managers/Rewards/RewardManager.h"
#include "game/Managers/Time/TimeManager.h"
#include "game/Setting/DefaultSettings.h"
#include "game/Setting/Event/EventBalanceSetting.h"
#include "game/Setting/Event/EventSetting.h"
#include "game/Setting/GameSettingsManager.h"
#include "game/Setting/LocationIds.h"
#include "game/Setting/Rewards/CrateScheduleSetting.h"
#include "game/State/Event/EventState.h"
#include "game/State/GameState.h"
#include "game/State/Rewards/CrateSettingsQuery.h"
#include "game/State/Root/SavedBusiness.h"
#include "game/State/Root/SavedTotals.h"

namespace Tovra::ChestUtils {
namespace {

using Row = Engine::Ptr<CrateScheduleSetting>;

// The crates that wait, and since when.
struct Queue {
  std::int64_t Stamp = 0;
  // How many may pile up: none where there is no schedule.
  int Most = 0;
  // Gives the schedule row so many places after the next one, and may give null. It is itself null
  // in an empty queue, where Most is 0 and keeps it from being called.
  Row (*RowAhead)(int) = nullptr;
  // A view of FirstLocationId or of the event's key, so a queue must not outlive its event.
  std::string_view LocationId;
};

int CountReady(const Queue& queue) {
  double left = static_cast<double>(TimeManager::TimeSince(queue.Stamp));
  int ready = 0;
  // Each crate uses up its own cooldown, and something must be left over for it to count. With
  // cooldowns of 100 and 250 seconds gone, 150 and then 50 are left, which makes 2 crates; the
  // third would need more than 300.
  while (ready < queue.Most && left > 0) {
    const Row row = queue.RowAhead(ready);
    if (!row) break;
    left -= row->CooldownTime;
    if (left > 0) ready++;
  }
  return ready;
}

Queue MainQueue() {
  const auto& game = BaseNonComponent::gameState();
  if (!game) return {};
  return {game->Business->LastFreeCrateCollectedStamp(),
          GameSettingsManager::Defaults().MaxFreeCratesStacking,
          CrateSettingsQuery::GetNextFreeCrateScheduleX, FirstLocationId};
}

Queue EventQueue(const Engine::Ptr<EventState>& event) {
  if (!event || !event->IsCardEvent()) return {};
  const auto& welcome = event->eventSetting()->BalanceSettings()->OneTimeFreeEventChestSchedule();
  // While welcome crates are left, no more than those can pile up: with 3 rows and 1 collected
  // that is 2. Afterwards the general limit holds, but at least 1.
  const int welcomeLeft = static_cast<int>(std::ssize(welcome)) - event->TotalFreeEventChestsCollected;
  const int most =
      welcomeLeft > 0 ? welcomeLeft : std::max(1, GameSettingsManager::Defaults().MaxFreeEventCrates);
  return {event->LastFreeEventCrateCollectedStamp(), most, CrateSettingsQuery::GetNextFreeEventCrateScheduleX,
          event->Key};
}

Queue QueueHere() {
  return EventManager::CurrentKind().IsCardBased ? EventQueue(EventManager::CurrentLocationEventState())
                                                 : MainQueue();
}

// Its seconds are 0 when no more can pile up.
ComingCrate NextOf(const Queue& queue) {
  const int ready = CountReady(queue);
  // Covers the empty queue as well, since there both numbers are 0.
  if (ready >= queue.Most) return {};
  // A crate is ready once more than its wait has passed.
  double wait = 1 - static_cast<double>(TimeManager::TimeSince(queue.Stamp));
  Row row;
  // Adds the cooldowns of the ready crates and of the one after them. With cooldowns of 100 and
  // 250 seconds gone, 2 are ready and the wait is 1 - 250 + 300 = 51. The last row read is that of
  // the coming crate, whose look is returned.
  for (int ahead = 0; ahead <= ready; ahead++) {
    row = queue.RowAhead(ahead);
    if (!row) return {};
    wait += row->CooldownTime;
  }
  return {wait, CrateSettingsQuery::LookOf(*row, queue.LocationId)};
}

// With that stamp so many crates are ready still.
std::int64_t StampFor(int left, Row (*rowAhead)(int)) {
  std::int64_t stamp = TimeManager::Time();
  for (int ahead = 0; ahead < left; ahead++) {
    if (const Row row = rowAhead(ahead)) stamp -= static_cast<std::int64_t>(row->CooldownTime);
  }
  // The extra second makes up for the strict comparison in CountReady. For 2 crates of 100 seconds
  // the stamp lies 201 back; at 200 the second would not count. Time already gone towards a crate
  // that was not yet ready is not carried over.
  return left > 0 ? stamp - 1 : stamp;
}

// Missing once newcomers have had theirs and there are none for everybody.
bool IsWelcomeCrate(const Row& row) { return row && row->IsOneTime; }

void MoveOn(GameState& game) {
  // Must be asked before the total goes up, because the lookup decides by that total whether
  // welcome rows still apply.
  const bool wasWelcome = IsWelcomeCrate(CrateSettingsQuery::GetNextFreeCrateScheduleX(0));
  const int next = game.Business->FreeChestIndex() + 1;
  game.Totals->TotalFreeChestsCollected++;
  const bool isWelcome = IsWelcomeCrate(CrateSettingsQuery::GetNextFreeCrateScheduleX(0));
  const int regularRows = static_cast<int>(CrateSettingsQuery::RegularChestSchedule().size());
  // The rows for everybody begin with their first, and then repeat.
  const bool startsAnew = wasWelcome != isWelcome || (!isWelcome && next >= regularRows);
  // Starts at 0 when the welcome rows give way to the regular ones, and after the last regular
  // row: with 4 of them, index 3 is followed by 0.
  game.Business->SetFreeChestIndex(startsAnew ? 0 : next);
}

}  // namespace

int GetCrateCountReadyToCollect() { return CountReady(MainQueue()); }

int CountReadyHere() { return CountReady(QueueHere()); }

double SecondsToNextCrate() { return NextOf(QueueHere()).Seconds; }

ComingCrate NextMainCrate() { return NextOf(MainQueue()); }

ComingCrate NextEventCrate() { return NextOf(EventQueue(EventManager::ActivePlayerEvent())); }

bool ClaimFreeCrate() {
  const bool isForEvent = EventManager::CurrentKind().IsCardBased;
  const int ready = CountReadyHere();
  if (ready < 1) return false;

  RewardsSource crate(isForEvent ? ERewardSourceType::CRATE : ERewardSourceType::FREE_CRATE,
                      isForEvent ? "free_event_crate" : "FreeCrate", ERewardDisplayType::POPUP,
                      isForEvent ? std::string_view() : FirstLocationId);
  // Taken before the counters below move on to the next row.
  const std::string boxId = CrateSettingsQuery::CurrentFreeLootBoxId();
  isForEvent ? crate.OpenLootBox(boxId) : crate.OpenLootBox(LegendaryPromise::FindBox(boxId), true);
  // Nothing has been counted or stamped so far, so a crate that turns out empty is not spent.
  if (crate.HoldsNothing()) return false;
  if (isForEvent) {
    EventState& event = *EventManager::CurrentLocationEventState();
    // Raised before StampFor, which reads the rows that follow the claimed crate.
    event.TotalFreeEventChestsCollected++;
    event.SetLastFreeEventCrateCollectedStamp(
        StampFor(ready - 1, CrateSettingsQuery::GetNextFreeEventCrateScheduleX));
  } else {
    GameState& game = *BaseNonComponent::gameState();
    // Comes before StampFor for the same reason: the rows ahead depend on the index and the total
    // that it changes.
    MoveOn(game);
    LegendaryPromise::Count(crate);
    game.Business->SetLastFreeCrateCollectedStamp(
        StampFor(ready - 1, CrateSettingsQuery::GetNextFreeCrateScheduleX));
  }
  // The crate is spent, so nothing may keep the player from what it holds.
  if (!isForEvent) Engine::Guarded("Free crate", [] { GameEvents::Trigger_FreeCrateClaimed(); });
  RewardManager::GiveRewards(crate);
  // Comes last, so that the spent crate and what it held are saved together.
  SaveRequests::SaveEverywhere();
  return true;
}

}  // namespace Tovra::ChestUtils
