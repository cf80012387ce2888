#pragma once

#include <cstdint>
#include <functional>
#include <string>
#include <string_view>
#include <utility>
#include <vector>

#include "engine/Records/Ptr.h"
#include "game/Core/BaseNonComponent.h"
#include "game/Setting/Event/EventKind.h"
#include "game/Setting/Event/EventTypes.h"
#include "game/Setting/TranslatedText.h"

namespace Tovra {

class CurrencySkin;
struct CountrySetting;
struct EventBalanceSetting;
struct EventRewardDrop;
struct EventRewardSetting;
struct LocationGameSettings;

using EventRewardSettings = std::vector<Engine::Ptr<EventRewardSetting>>;

// A live event: when it runs, who may join and which balance file it plays with.
struct EventSetting : BaseNonComponent {
  void Fields(Engine::FieldList& f);

  const std::string& EventId() const { return Key; }
  const std::string& CountryId() const { return Key; }

  const std::string& BalanceTestGroupKey() const;
  // Membership of that test group counts only until the player has started the event.
  bool UsesAltBalanceKey() const;
  const std::string& BalanceKey() const;
  // Missing until the event's balance file is loaded.
  const Engine::Ptr<EventBalanceSetting>& BalanceSettings() const;

  const EventKind& Kind() const;
  // Empty without a balance file.
  std::string_view EventType() const { return Kind().Type; }
  bool IsCardEvent() const { return EventType() == EventTypes::Card; }
  bool IsCardBasedEvent() const { return Kind().IsCardBased; }
  bool IsTournamentEvent() const { return BalanceSettings() && !LeaderboardRewardGroup.empty(); }
  bool IsStarterEvent() const;

  // The starter event starts at a time of the player's own.
  std::int64_t StartTimestamp() const;
  void SetStartTimestamp(std::int64_t time) { _startTimestampFromConfig = time; }
  // As the document says, also for the starter event.
  std::int64_t ConfiguredStart() const { return _startTimestampFromConfig; }
  // Above 0 for an event that comes round again.
  std::int64_t RepeatSeconds() const;
  void Postpone(std::int64_t seconds);
  int DurationSeconds() const;
  std::int64_t EndTimestamp() const;
  // In its very last second an event is both live and ended.
  bool IsEventLive(std::int64_t now) const { return HasEventStarted(now) && now <= EndTimestamp(); }
  std::int64_t TimeRemaining(std::int64_t now) const { return IsEventLive(now) ? EndTimestamp() - now : 0; }
  bool HasEventStarted(std::int64_t now) const { return now >= StartTimestamp(); }
  bool HasEventEnded(std::int64_t now) const { return HasEventStarted(now) && TimeRemaining(now) < 1; }
  // By the trusted clock.
  bool IsEventLive() const;
  std::int64_t TimeRemaining() const;
  bool HasEventEnded() const;

  int RequiredTableUnlocked() const;
  // The second location where the event names none.
  std::string_view RequiredLocationId() const;
  bool MeetsJoinRequirements() const { return MeetsJoinRequirementsAt(EventRequiredLocationUnlocked); }
  bool MeetsJoinRequirementsAt(std::string_view locationId) const;
  // What the player must still do in order to join.
  std::string EventUnlockRequirementMessage() const;

  // Where the event names none, the skin and the icon come from its balance file.
  const std::string& LocationSkinId() const;
  void SetLocationSkinId(std::string id) { _locationSkinId = std::move(id); }
  const std::string& IconName() const;
  const std::string& OwnIconName() const { return _iconName; }
  void SetIconName(std::string name) { _iconName = std::move(name); }

  Engine::Ref<CurrencySkin> currencySkin() const;
  static const Engine::Sprite* DefaultIcon();
  // The named one, or without a name that of its location skin. Where the game has no such sprite it is the
  // default one until the server's has come.
  const Engine::Sprite* EventIcon() const;
  // The same once it is known.
  void GetEventIconAsync(const std::function<void(const Engine::Sprite*)>& callback) const;

  // These four write the event's reward strains into the drops of the balance file.
  EventRewardSettings Rewards(std::string_view rewardTier) const;
  EventRewardSettings PremiumRewards(std::string_view rewardTier) const;
  EventRewardSettings StrainRewards() const;
  void BindStrain(EventRewardDrop& drop) const;
  // Of the player's tier.
  EventRewardSettings Rewards() const;
  EventRewardSettings PremiumRewards() const;

  // Made once for each balance file, and missing without a balance file. The location has copies of the
  // file's tables and rows under the event's ids, because several events may play with one file.
  const Engine::Ptr<CountrySetting>& countrySetting() const;
  const Engine::Ptr<LocationGameSettings>& LocationSetting() const;
  void ClearCache() const;

  // Begins with "event", and is also the id of its location and its country.
  std::string Key;
  TranslatedText Name;
  // Counts only where there is no duration.
  std::int64_t EndTimestampDeprecated = 0;
  std::string BalanceKeyDefault;
  std::string BalanceKeyAlt;
  std::string LeaderboardRewardGroup;
  std::string StrainVisualKey;
  std::string AltStrainVisualKey;
  std::string ManagerVisualKey;
  std::string CashSkinName = "EventCash";
  float DurationDays = 0;
  // From one start to the next; 0 for an event that comes once.
  double RepeatDays = 0;
  std::string RewardStrain1Id;
  std::string RewardStrain2Id;
  std::string AvatarReward;
  std::string EventRequiredLocationUnlocked;
  // The number of renovations plus one.
  int EventRequiredRenoUnlocked = 0;

 private:
  EventRewardSettings RewardsOfTier(std::string_view rewardTier) const;
  const Engine::Ptr<EventBalanceSetting>& DropCacheOfOtherBalance() const;

  std::int64_t _startTimestampFromConfig = 0;
  std::string _locationSkinId;
  std::string _iconName;
  std::string _eventRequiredTableUnlocked;
  mutable std::string _balanceTestGroupKey;
  // The file from which the country and the location were made.
  mutable Engine::Ptr<EventBalanceSetting> _cachedBalance;
  mutable Engine::Ptr<CountrySetting> _country;
  mutable Engine::Ptr<LocationGameSettings> _location;
};

}  // namespace Tovra
