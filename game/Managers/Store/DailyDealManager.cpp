/*
 * Decides which deals stand in the slots and when they are replaced. Step waits for the timer,
 * sets it to the next boundary and has FillSlots replace everything; a change of location or a
 * reloaded configuration only fills slots whose deal can no longer be given. FillSlots narrows the
 * deals to those for this day and progress, and Draw then picks one for each empty slot by weight
 * until one fits. The helpers ask EventBalance anew each time, so the same path serves the main
 * game and an event, each with its own slots, deals and timer.
 */
#include "game/Managers/Store/DailyDealManager.h"

#include <algorithm>
#include <cmath>

#include "engine/Core/Random.h"
#include "engine/Records/EnumNames.h"
#include "engine/Scene/Registration.h"
#include "game/Core/Events/EconomyEvents.h"
#include "game/Core/Events/LocationEvents.h"
#include "game/Managers/Events/EventManager.h"
#include "game/Managers/Rewards/RewardKind.h"
#include "game/Managers/Rewards/RewardUtils.h"
#include "game/Managers/Store/DailyDeal.h"
#include "game/Managers/Store/OfferRange.h"
#include "game/Managers/Time/TimeManager.h"
#include "game/Managers/Time/TimerManager.h"
#include "game/Quelmar/QuelmarListExtensions.h"
#include "game/Setting/DefaultSettings.h"
#include "game/Setting/Event/EventBalanceSetting.h"
#include "game/Setting/Features/ConsumableBoostSetting.h"
#include "game/Setting/Features/ItemSetting.h"
#include "game/Setting/Features/TutorialTriggerSettings.h"
#include "game/Setting/GameSettings.h"
#include "game/Setting/GameSettingsManager.h"
#include "game/Setting/Rewards/LootTableEntrySetting.h"
#include "game/Setting/Store/StoreDailyDealSetting.h"
#include "game/Setting/Store/StoreDailyDealSlotSetting.h"
#include "game/State/Cards/ActiveSkills.h"
#include "game/State/Cards/CardState.h"
#include "game/State/GameState.h"
#include "game/State/Locations/GrowLocationState.h"
#include "game/State/Rewards/Keeper.h"
#include "game/State/Rewards/LootPool.h"
#include "game/State/Rewards/LootQueries.h"
#include "game/State/Root/SavedAccount.h"
#include "game/State/Root/SavedCommerce.h"
#include "game/State/Store/DailyDealSlotState.h"

namespace Tovra {
namespace {

const Engine::ComponentRegistration<DailyDealManager> RegisteredDailyDealManager;

using Deals = std::vector<Engine::Ptr<StoreDailyDealSetting>>;

constexpr double DaySeconds = 86'400;

// Null where the main game's deals are on offer.
const EventBalanceSetting* EventBalance() { return GameSettingsManager::DealsOfEventHere(); }

const std::vector<Engine::Ptr<StoreDailyDealSlotSetting>>& SlotSettings() {
  const EventBalanceSetting* balance = EventBalance();
  return balance ? balance->EventDailyDealSlots : GameSettingsManager::Settings().DailyDealSlots;
}

// Two timers, so that a visit to an event does not disturb the wait for the main game's deals.
std::string_view TimerId() { return EventBalance() ? "event_daily_deals" : "daily_deals"; }

double Interval() {
  const EventBalanceSetting* balance = EventBalance();
  const double seconds = balance && balance->DailyDealRefreshInterval > 0
                             ? balance->DailyDealRefreshInterval
                             : GameSettingsManager::Defaults().DailyDealRefreshInterval;
  // The skill shortens only the main game's wait. With 86,400 seconds and a skill value of 0.25,
  // new deals come every 64,800 seconds.
  const double sooner = balance ? 0 : ActiveSkills::MainValue(SkillTreeSkills::DailyDealCooldown).value_or(0);
  const double interval = seconds * (1 - sooner);
  // Falls back to a day for anything under a second, which also keeps SecondsToNextInterval from
  // dividing by zero.
  return interval >= 1 ? interval : DaySeconds;
}

double SecondsToNextInterval() {
  const double interval = Interval();
  // Counts to the next multiple of the interval, not a full interval from now. At 90,000 seconds
  // with an interval of 86,400 the remainder is 3,600, so 82,800 are left.
  return interval - std::fmod(TimeManager::TimeFractional(), interval);
}

// Renovations stand for the locations that an event does not have.
int Reached() {
  if (!EventBalance()) return OfferRange::HighestLocation();
  // The 1 makes a location without renovations count as the first one.
  return BaseNonComponent::gameState()->CurrentLocationState()->PrestigeCount + 1;
}

// Both must hold: no further than the first location, and installed less than the given number of
// days ago. With 3 days the limit is 259,200 seconds. Nobody is a newcomer at an event.
bool IsNewcomer() {
  const GameState& game = *BaseNonComponent::gameState();
  const int days = GameSettingsManager::Defaults().DailyDealStarterDays;
  return !EventBalance() && OfferRange::HighestLocation() <= 1 &&
         static_cast<double>(TimeManager::TimeSince(game.Account->InstallTimestamp)) < days * DaySeconds;
}

bool IsForToday(const StoreDailyDealSetting& deal) {
  // The order matters, since c_encoding gives 0 for Sunday and 6 for Saturday.
  static constexpr std::string_view Names[] = {"Sunday",   "Monday", "Tuesday", "Wednesday",
                                               "Thursday", "Friday", "Saturday"};
  const std::chrono::weekday today(std::chrono::floor<std::chrono::days>(TimeManager::NowDateTime()));
  // The day's name is searched for within the text, so one text can list several days, and an
  // empty one allows each day.
  return deal.ExclusiveDayNames.empty() ||
         deal.ExclusiveDayNames.find(Names[today.c_encoding()]) != std::string::npos;
}

int RollQuantity(const StoreDailyDealSetting& deal) {
  // A maximum below the minimum is raised to it, so the range cannot turn around.
  const int rolled =
      Engine::Random::Range(deal.MinQuantity, std::max(deal.MinQuantity, deal.MaxQuantity) + 1);
  const int step = std::max(1, deal.RoundToNearest);
  // Rounds to the nearest multiple of the step, but never down to zero. With a step of 5, a roll
  // of 13 becomes 15 and a roll of 2 becomes 5. Rounding up can thus pass the configured maximum.
  return std::max(step, static_cast<int>(std::round(static_cast<double>(rolled) / step)) * step);
}

// The strain or manager whose cards the deal sells: one that they bring further. The table may hold cards of
// the other kind as well.
std::string DrawCard(const StoreDailyDealSetting& deal) {
  const Keeper keeper = Keeper::OfDealsHere();
  const std::string location(keeper.LocationId());
  const RewardKind& kind = *RewardKind::Find(Engine::EnumName(deal.RewardType));
  // A card that the player has no state for is not at its top, so new strains and managers can be
  // drawn.
  const auto isAtTop = [&](const std::string& key) {
    const auto card = kind.Card(key, location);
    return card && card->IsAtTop(location);
  };
  const auto cardIn = [&](const LootTableEntrySetting& entry) {
    const auto item = GameSettingsManager::FindItem(entry.ItemValue, location);
    return item ? item->Source : "";
  };
  LootPool pool;
  // An entry stays in the pool if it is of the deal's kind, may drop here and its card still has a
  // level to gain.
  pool.Fill(GameSettingsManager::FindLootTable(deal.RewardValue, location), [&](const auto& entry) {
    return (kind.IsStrainCard() ? entry.IsStrainCard() : entry.IsManagerCard()) &&
           LootQueries::MayDrop(entry, location) && !isAtTop(cardIn(entry));
  });
  if (!pool.IsEmpty()) return cardIn(*pool.EntryAt(pool.Draw()));
  // A commoner table may stand in.
  const RewardModels cards = RewardUtils::CreateCardRewards("1:" + deal.RewardValue, 1, location);
  return cards.empty() || isAtTop(cards.front()->Id) ? "" : cards.front()->Id;
}

// False when there is nothing of it for this player.
bool Assign(DailyDealSlotState& slot, const StoreDailyDealSetting& deal) {
  // Writes to the slot before knowing whether the deal fits, because CanGive judges a filled slot.
  // After a refusal the caller has to overwrite or reset it.
  slot.AssignedOffer = deal.Key;
  slot.AssignedOfferDropCount = RollQuantity(deal);
  // Otherwise the card of a deal tried before would cling to one that has none.
  slot.AssignedOfferValue.clear();
  if (deal.RewardType == DailyDealRewardType::Card || deal.RewardType == DailyDealRewardType::ManagerCard)
    slot.AssignedOfferValue = DrawCard(deal);
  return DailyDeal::CanGive(slot);
}

// A slot for which deals are reserved takes no others.
Deals CandidatesFor(const DailyDealSlotState& slot, const Deals& deals) {
  Deals reserved, others;
  for (const auto& deal : deals) {
    if (deal->ForcedSlot == slot.Index) reserved.push_back(deal);
    if (deal->ForcedSlot < 1) others.push_back(deal);
  }
  return reserved.empty() ? others : reserved;
}

// Newcomers get deals of their own, as far as there are any.
void Draw(DailyDealSlotState& slot, const Deals& deals, bool isNewcomer) {
  // Each deal has two weights, one for newcomers and one for everybody else. A weight below 1
  // keeps it out of that draw.
  const auto weight = isNewcomer ? &StoreDailyDealSetting::Weight2 : &StoreDailyDealSetting::Weight1;
  Deals candidates = CandidatesFor(slot, deals);
  std::erase_if(candidates, [weight](const auto& deal) { return (*deal).*weight < 1; });
  while (!candidates.empty()) {
    const auto deal = Quelmar::QuelmarListExtensions::WeightedRandom(
        candidates, [weight](const auto& candidate) { return (*candidate).*weight; });
    // A deal can name an earlier one that goes in its place as long as that one is among the deals
    // passed in, which are already filtered by day, progress and number of slots. The earlier
    // deal's own weight and forced slot are not asked.
    const auto early = std::ranges::find(deals, deal->EarlyKey, &StoreDailyDealSetting::Key);
    if (Assign(slot, early == deals.end() ? *deal : **early)) return;
    // Each refused candidate leaves the list, so the loop ends.
    std::erase(candidates, deal);
  }
  // Clears what the last refused deal left behind, and keeps the index, by which the slot is
  // found.
  slot = DailyDealSlotState(slot.Index);
  // Goes round at most once more, since the second call is not for a newcomer.
  if (isNewcomer) Draw(slot, deals, false);
}

}  // namespace

std::vector<Engine::Ptr<DailyDealSlotState>> DailyDealManager::GetSlotStateList() {
  std::vector<Engine::Ptr<DailyDealSlotState>> slots;
  if (!gameState()) return slots;
  const bool isOfEvent = EventBalance();
  for (const auto& setting : SlotSettings()) {
    // These are the states of the game itself, not copies: FillSlots writes to them through this
    // list.
    slots.push_back(isOfEvent ? gameState()->FindEventDailyDealSlot(setting->Slot)
                              : gameState()->FindDailyDealSlot(setting->Slot));
  }
  return slots;
}

// DailyDeal::In gives nothing for a slot that is locked or already taken, so such a boost does not
// count.
bool DailyDealManager::HasBoostOfType(ConsumableBoostType type) {
  return std::ranges::any_of(GetSlotStateList(), [type](const auto& slot) {
    const auto deal = DailyDeal::In(slot);
    if (!deal || deal->Setting().RewardType != DailyDealRewardType::Boost) return false;
    // Needs no check for null, because CanGive has already found this boost on the way through
    // DailyDeal::In.
    return GameSettingsManager::FindConsumableBoost(deal->Setting().RewardValue)->BoostType == type;
  });
}

bool DailyDealManager::HasGift() {
  const auto slots = GetSlotStateList();
  const auto deal = slots.empty() ? std::nullopt : DailyDeal::In(slots.front());
  return deal && (deal->Setting().IsFree() || deal->Setting().RequiresAdView());
}

bool DailyDealManager::HasFreeDeal() {
  // Reads the main game's slots directly, as an event is ruled out on the next line.
  const auto& slots = gameState()->Commerce->DailyDealSlots;
  if (EventManager::IsCurrentLocationEvent() || slots.empty() || slots.front()->HasPurchased) return false;
  const auto trigger = TutorialTriggerSettings::ById("DailyDeal");
  // A trigger that is not configured holds nothing back; one that is must have its conditions met.
  if (trigger && !trigger->AreConditionsMet()) return false;
  const auto& deal = slots.front()->AssignedOfferSetting();
  return deal && deal->IsFree();
}

double DailyDealManager::SecondsToNewDeals() {
  return TimerManager::Instance() ? std::max(0.0, TimerManager::Instance()->GetTimeLeft(TimerId())) : 0;
}

void DailyDealManager::Started() {
  BaseGameManager::Started();
  GameEvents::OnLocationChanged.Subscribe(*this, [this] { FillSlots(false); });
  // Who learns to wait less need not wait for the next deals to feel it.
  GameEvents::OnSkillLevelUp.Subscribe(*this, [](const auto&) {
    const double seconds = SecondsToNextInterval();
    // Only ever shortens the wait. With 10,000 seconds left and the new boundary 4,000 away, it
    // becomes 4,000; a later boundary changes nothing.
    if (SecondsToNewDeals() > seconds) TimerManager::Instance()->SetTimeLeft(TimerId(), seconds);
  });
}

void DailyDealManager::Step() {
  if (!gameState() || !TimerManager::Instance() || SlotSettings().empty()) return;
  if (!TimerManager::Instance()->HasFinished(TimerId(), true) || Reached() < 1) return;
  TimerManager::Instance()->SetTimeLeft(TimerId(), SecondsToNextInterval());
  FillSlots(true);
}

void DailyDealManager::FillSlots(bool replacesAll) {
  const auto slots = GetSlotStateList();
  // Before the player has a place of his own, there is nothing to give him.
  if (slots.empty() || Reached() < 1) return;
  // Goes up even if each slot keeps its deal.
  _revision++;
  const EventBalanceSetting* balance = EventBalance();
  const int reached = Reached();
  Deals deals = balance ? balance->EventDailyDeals : GameSettingsManager::Settings().DailyDeals;
  std::erase_if(deals, [reached](const auto& deal) {
    return !IsForToday(*deal) || !OfferRange::Includes(reached, deal->MinimumLocation, deal->MaximumLocation);
  });
  // A deal that was taken is kept as well, since CanGive does not ask about that. A reload or a
  // change of location therefore gives no second deal in a slot already used.
  const auto keeps = [&](const auto& slot) { return !replacesAll && DailyDeal::CanGive(*slot); };
  const auto countOf = [&](const std::string& key) {
    return std::ranges::count(slots, key, [](const auto& slot) { return slot->AssignedOffer; });
  };
  // The slots to be replaced are emptied before any is drawn, so that old deals do not count
  // towards MaxSlots. Each is overwritten in place, which keeps the pointers to it valid.
  for (const auto& slot : slots) {
    if (!keeps(slot)) *slot = DailyDealSlotState(slot->Index);
  }
  const bool isNewcomer = IsNewcomer();
  for (const auto& slot : slots) {
    if (slot->IsAssigned()) continue;
    // Worked out anew for each slot, since the draw before it may have used up a deal. One with a
    // MaxSlots of 1 that went into the first slot is missing for the second; 0 sets no limit.
    Deals left = deals;
    std::erase_if(
        left, [&](const auto& deal) { return deal->MaxSlots > 0 && countOf(deal->Key) >= deal->MaxSlots; });
    Draw(*slot, left, isNewcomer);
  }
}

}  // namespace Tovra
