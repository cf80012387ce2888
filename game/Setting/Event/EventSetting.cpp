/*
 * Answers questions about one event from its own fields, its balance file, the player's standing
 * and the trusted clock. BalanceKey picks the default or the alternative file, BalanceSettings
 * fetches it from EventBalanceStore, and the rewards, kind, fallback skin and icon, country and
 * location all build on that. Without a file they turn out empty, null or plain. The country and
 * the location are made on first request and kept in mutable members, which
 * DropCacheOfOtherBalance empties as soon as another file applies.
 */
#include "game/Setting/Event/EventSetting.h"

#include <algorithm>
#include <cmath>

#include "engine/Records/FieldList.h"
#include "game/Core/TrustedClock.h"
#include "game/Quelmar/Util/DevLog.h"
#include "game/Setting/CountrySetting.h"
#include "game/Setting/DefaultSettings.h"
#include "game/Setting/Event/EventBalanceSetting.h"
#include "game/Setting/Event/EventRewardSetting.h"
#include "game/Setting/EventBalanceStore.h"
#include "game/Setting/GameSettingsManager.h"
#include "game/Setting/LocationGameSettings.h"
#include "game/Setting/PlayerStanding.h"
#include "game/Setting/Rewards/EventRewardDrop.h"
#include "game/Setting/Rewards/RewardDropTypes.h"
#include "game/Util/SafeConvert.h"
#include "game/Util/Strings.h"

namespace Tovra {

void EventSetting::Fields(Engine::FieldList& f) {
  f("k", Key);
  f("n", Name.English);
  f("sts", _startTimestampFromConfig);
  f("ets", EndTimestampDeprecated);
  f("l", BalanceKeyDefault);
  f("bka", BalanceKeyAlt);
  f("lrg", LeaderboardRewardGroup);
  f("ls", _locationSkinId);
  f("svk", StrainVisualKey);
  f("asvk", AltStrainVisualKey);
  f("mvk", ManagerVisualKey);
  f("i", _iconName);
  f("cs", CashSkinName);
  f("dd", DurationDays);
  f("rep", RepeatDays);
  f("sr1", RewardStrain1Id);
  f("sr2", RewardStrain2Id);
  f("ar", AvatarReward);
  f("erl", EventRequiredLocationUnlocked);
  f("ert", _eventRequiredTableUnlocked);
  f("err", EventRequiredRenoUnlocked);
}

// The reference leads to a member that the next call writes again. A Key of "event5" gives
// "event5_alt".
const std::string& EventSetting::BalanceTestGroupKey() const {
  // Every look-up in an event may come by here, so the text keeps its memory.
  return _balanceTestGroupKey.assign(Key).append("_alt");
}

bool EventSetting::UsesAltBalanceKey() const {
  const PlayerStanding& player = PlayerStanding::Current();
  // A recorded answer wins even when it is false, so a player who enters the test group during the
  // event keeps the file he began with.
  if (const auto atStart = player.WasAssignedAltBalanceKey(Key)) return *atStart;
  return player.IsInGroup(BalanceTestGroupKey());
}

const std::string& EventSetting::BalanceKey() const {
  // The empty check comes first, so an event with a single file never asks for the player's group.
  return !BalanceKeyAlt.empty() && UsesAltBalanceKey() ? BalanceKeyAlt : BalanceKeyDefault;
}

const Engine::Ptr<EventBalanceSetting>& EventSetting::BalanceSettings() const {
  return EventBalanceStore::Find(BalanceKey());
}

const EventKind& EventSetting::Kind() const {
  const auto& balance = BalanceSettings();
  return balance ? EventKind::Of(balance->EventType) : EventKind::Plain;
}

bool EventSetting::IsStarterEvent() const { return Key == GameSettingsManager::Defaults().StarterEventId; }

// Half a day gives 43200 seconds. A result below 1 means that the event has no duration, and
// EndTimestamp then turns to the old end time.
int EventSetting::DurationSeconds() const { return SafeConvert::ToInt(std::floor(DurationDays * 86400.f)); }

std::int64_t EventSetting::RepeatSeconds() const { return SafeConvert::ToInt(RepeatDays * 86400); }

void EventSetting::Postpone(std::int64_t seconds) {
  _startTimestampFromConfig += seconds;
  // 0 means that there is no such end, and must stay 0 or EndTimestamp would take it for a real
  // one.
  if (EndTimestampDeprecated > 0) EndTimestampDeprecated += seconds;
  ClearCache();
}

// A start of 1000 and two days give 173800. Without a duration, an old end of 5000 is returned as
// it is; without either, the end equals the start.
std::int64_t EventSetting::EndTimestamp() const {
  const int duration = DurationSeconds();
  return duration < 1 && EndTimestampDeprecated > 0 ? EndTimestampDeprecated : StartTimestamp() + duration;
}

bool EventSetting::IsEventLive() const { return IsEventLive(TrustedClock::Time()); }

std::int64_t EventSetting::TimeRemaining() const { return TimeRemaining(TrustedClock::Time()); }

bool EventSetting::HasEventEnded() const { return HasEventEnded(TrustedClock::Time()); }

// An empty field takes the default quietly, while text that is no number logs an error first. If
// the default is no number either, the result is 0.
int EventSetting::RequiredTableUnlocked() const {
  const std::string& usual = GameSettingsManager::Defaults().DefaultRequiredTableUnlockedForEvent;
  const std::string& text = _eventRequiredTableUnlocked.empty() ? usual : _eventRequiredTableUnlocked;
  if (const auto tables = Strings::ToNumber<int>(text)) return *tables;
  Quelmar::Dev::LogError("EventSetting::RequiredTableUnlocked Failed to parse EventRequiredTableUnlocked: " +
                         _eventRequiredTableUnlocked);
  return Strings::ToNumber<int>(usual).value_or(0);
}

// The view points into the event's own string, so it holds only as long as that string is
// unchanged.
std::string_view EventSetting::RequiredLocationId() const {
  return EventRequiredLocationUnlocked.empty() ? std::string_view("2") : EventRequiredLocationUnlocked;
}

const std::string& EventSetting::LocationSkinId() const {
  const auto& balance = BalanceSettings();
  // The event's own skin goes first. With neither a skin nor a file this returns the empty member,
  // so callers must expect empty text. IconName works the same way.
  return _locationSkinId.empty() && balance ? balance->DefaultLocationSkin : _locationSkinId;
}

const std::string& EventSetting::IconName() const {
  const auto& balance = BalanceSettings();
  return _iconName.empty() && balance ? balance->DefaultIcon : _iconName;
}

// The drops belong to the balance file, not to the returned list. Another event on the same file
// that asks later writes its own strains into them, so ask again before relying on a drop's
// strain.
EventRewardSettings EventSetting::Rewards(std::string_view rewardTier) const {
  EventRewardSettings rows = RewardsOfTier(rewardTier);
  for (const auto& row : rows) {
    for (const auto& drop : row->Rewards()) BindStrain(*drop);
  }
  return rows;
}

EventRewardSettings EventSetting::PremiumRewards(std::string_view rewardTier) const {
  EventRewardSettings rows = RewardsOfTier(rewardTier);
  for (const auto& row : rows) {
    // Entry 1 is the premium drop where a step has one free drop before it. Steps with fewer than
    // two drops are returned too, but unbound.
    if (const auto drops = row->Rewards(); drops.size() > 1) BindStrain(*drops[1]);
  }
  return rows;
}

EventRewardSettings EventSetting::StrainRewards() const {
  const auto& balance = BalanceSettings();
  EventRewardSettings rows;
  if (!balance) return rows;
  for (const auto& row : balance->EventRewardSettings) {
    // Steps of every tier qualify, but only by their first drop. Once a step is in, all its drops
    // are bound.
    if (!row->AwardsStrain() && !row->AwardsStrain2()) continue;
    for (const auto& drop : row->Rewards()) BindStrain(*drop);
    rows.push_back(row);
  }
  return rows;
}

const Engine::Ptr<CountrySetting>& EventSetting::countrySetting() const {
  // This must come before the check of _country, or a country made from an earlier file would be
  // returned.
  const auto& balance = DropCacheOfOtherBalance();
  if (_country || !balance) return _country;
  _country = Engine::MakePtr<CountrySetting>();
  _country->Id = Key;
  _country->Name = Name;
  // The one location has the event's id, the same that LocationSetting gives to the location it
  // makes.
  _country->Locations = {Key};
  _country->PlotMilestones = balance->PlotMilestones;
  _country->DispensaryMilestones = balance->DispensaryMilestones;
  _country->ProcessingMilestones = balance->ProcessingMilestones;
  return _country;
}

const Engine::Ptr<LocationGameSettings>& EventSetting::LocationSetting() const {
  const auto& balance = DropCacheOfOtherBalance();
  if (_location || !balance) return _location;
  _location = Engine::MakePtr<LocationGameSettings>();
  _location->LocationId = _location->CountryId = Key;
  _location->Name = Name;
  _location->ManagerCostMultiplier = 1;
  _location->ProcessingTapMultiplier = balance->ProcessingTapMultiplier;
  _location->GrowRoomTapMulitplier = balance->GrowRoomTapMultiplier;
  // Taken once, so a name set later reaches the location only after ClearCache.
  _location->LandmarkIconName = IconName();
  for (const auto& original : balance->AllPlots) {
    PlotSetting& plot = *_location->AllPlots.emplace_back(Engine::MakePtr<PlotSetting>(*original));
    plot.LocationId = Key;
    // With the Key "event5", the plot of index 3 becomes "levent5p3" and the group of index 2
    // below "event5_P2". The event's id in them keeps events on one file apart.
    plot.Key = "l" + Key + "p" + std::to_string(plot.Index);
  }
  for (const auto& original : balance->AllPlotGroups) {
    PlotGroupSetting& group =
        *_location->AllPlotGroups.emplace_back(Engine::MakePtr<PlotGroupSetting>(*original));
    group.LocationId = Key;
    group.PlotGroupId = Key + "_P" + std::to_string(group.Index);
  }
  return _location;
}

// _cachedBalance stays, so the next request builds both anew from the same file.
void EventSetting::ClearCache() const {
  _country = nullptr;
  _location = nullptr;
}

EventRewardSettings EventSetting::RewardsOfTier(std::string_view rewardTier) const {
  const auto& balance = BalanceSettings();
  EventRewardSettings rows;
  if (!balance) return rows;
  for (const auto& row : balance->EventRewardSettings) {
    // The tier must match exactly. The rows keep the file's order and are shared with it.
    if (row->RewardTier == rewardTier) rows.push_back(row);
  }
  return rows;
}

// Drops of other types are left alone, so this may be called for any drop.
void EventSetting::BindStrain(EventRewardDrop& drop) const {
  if (drop.RewardType() == RewardDropTypes::StrainReward1) drop.mRewardStrain = RewardStrain1Id;
  if (drop.RewardType() == RewardDropTypes::StrainReward2) drop.mRewardStrain = RewardStrain2Id;
}

const Engine::Ptr<EventBalanceSetting>& EventSetting::DropCacheOfOtherBalance() const {
  // Losing the file counts as a change as well: the cache is emptied, and both getters return null
  // until a file is back.
  if (const auto& balance = BalanceSettings(); balance != _cachedBalance) {
    ClearCache();
    _cachedBalance = balance;
  }
  return _cachedBalance;
}

}  // namespace Tovra
