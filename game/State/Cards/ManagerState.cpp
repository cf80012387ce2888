/*
 * Answers what a manager's card gives at its present and next level, and carries out the upgrade.
 * Two kinds of rows are used: level settings hold the price and can differ by location, while
 * upgrade settings hold boosts, duration and cool-down. Where a row or setting is missing, the
 * methods return an empty or fallback value instead of failing. LevelUp leaves the payment to
 * CardState, and RecordAward books received cards in the totals and in analytics.
 */
#include "game/State/Cards/ManagerState.h"

#include <algorithm>

#include "engine/Records/FieldList.h"
#include "game/Core/Analytics.h"
#include "game/Core/Events/EconomyEvents.h"
#include "game/Quelmar/Util/DevLog.h"
#include "game/Setting/GameSettingsManager.h"
#include "game/Setting/Lookups/Sources.h"
#include "game/Setting/ManagerLevelSettings.h"
#include "game/Setting/ManagerSetting.h"
#include "game/Setting/ManagerUpgradeSettings.h"
#include "game/State/Cards/ActiveSkills.h"
#include "game/State/Event/EventQueries.h"
#include "game/State/Event/EventState.h"
#include "game/State/GameState.h"
#include "game/State/Locations/CountryState.h"
#include "game/State/Root/SavedTotals.h"
#include "game/Util/SafeConvert.h"

namespace Tovra {
namespace {

using Upgrade = Engine::Ptr<ManagerUpgradeSettings>;

// Taking the member as an argument lets one null check serve both boosts of the current and the
// next level.
Engine::Ptr<Booster> BoostOf(const Upgrade& upgrade, Engine::Ptr<Booster> ManagerUpgradeSettings::*which) {
  return upgrade ? *upgrade.*which : nullptr;
}

// Without an upgrade row the duration is 1 second, not 0.
int DurationOf(const Upgrade& upgrade) { return upgrade ? upgrade->Duration : 1; }

int CooldownOf(const Upgrade& upgrade, std::string_view locationId, std::string_view rarity) {
  if (!upgrade) return 0;
  // Resolved once, so that the skill lookups and the event check below speak of the same place.
  const std::string_view place = Sources::OrCurrentLocation(locationId);
  const auto share = [place](std::string_view target) {
    return ActiveSkills::At(place, SkillTreeSkills::ManagerCooldown, target).value_or(0);
  };
  const auto base = static_cast<float>(upgrade->Cooldown);
  // Only an event's tree has a skill for all rarities.
  const float ofAll = EventQueries::IsEventId(place) ? share("All") : 0;
  // Both shares are taken from the base and added, not applied one after the other: a base of 100
  // with shares of 0.2 and 0.1 gives 100 - (20 + 10) = 70, not 72. Shares that sum to more than 1
  // end at 0.
  return std::max(0, SafeConvert::ToInt(base - (share(rarity) * base + ofAll * base)));
}

}  // namespace

void ManagerState::Fields(Engine::FieldList& f) {
  CardState::Fields(f);
  f("ac", ActivatedCount);
}

const Engine::Ptr<ManagerSetting>& ManagerState::managerSetting() const {
  return GameSettingsManager::FindManager(Key);
}

// For a key "x" this is "x" while its card event is live, and "mc_x" otherwise.
std::string ManagerState::LootEntryKey() const {
  return EventQueries::IsLiveCardEventManager(Key) ? Key : ManagerCardInventoryKey();
}

bool ManagerState::IsCountryUnlocked() const {
  const auto& setting = managerSetting();
  if (!setting) return false;
  // Answered before the game state is asked, so it holds even when there is none.
  if (setting->IsEventManager()) return true;
  if (!gameState()) return false;
  const auto& country = gameState()->FindCountryState(setting->CountryId);
  return country && country->IsUnlocked;
}

const Engine::Ptr<ManagerLevelSettings>& ManagerState::CurrentLevelSettingsForLocation(
    std::string_view locationId) const {
  // A locked card at level 0 reads the row of level 1.
  return GameSettingsManager::FindManagerLevel(std::max(Level, 1), Key, locationId);
}

const Engine::Ptr<ManagerLevelSettings>& ManagerState::NextLevelSettingsForLocation(
    std::string_view locationId) const {
  // Counts from the real level, without the minimum used above: at level 0 both the current and
  // the next row are that of level 1. The addition stops at the largest int instead of wrapping
  // round.
  return GameSettingsManager::FindManagerLevel(SafeConvert::SaturatingAdd(Level, 1), Key, locationId);
}

const Upgrade& ManagerState::CurrentUpgradeLevelSettings() const {
  const int level = std::max(Level, 1);
  // The level goes to Get along with the lookup, because the row depends on it and not just on the
  // key. If the main table has no such row, the general lookup is asked.
  const Upgrade& upgrade = _upgrade.Get(
      level, [&]() -> auto& { return Sources::Main().ManagerUpgrades.Find(Key, level); });
  return upgrade ? upgrade : GameSettingsManager::FindManagerUpgradeLevel(level, Key);
}

const Upgrade& ManagerState::NextUpgradeLevelSettings() const {
  return GameSettingsManager::FindManagerUpgradeLevel(SafeConvert::SaturatingAdd(Level, 1), Key);
}

Engine::Ptr<Booster> ManagerState::Boost() const {
  return BoostOf(CurrentUpgradeLevelSettings(), &ManagerUpgradeSettings::Boost);
}

Engine::Ptr<Booster> ManagerState::Boost2() const {
  return BoostOf(CurrentUpgradeLevelSettings(), &ManagerUpgradeSettings::Boost2);
}

Engine::Ptr<Booster> ManagerState::NextBoost() const {
  return BoostOf(NextUpgradeLevelSettings(), &ManagerUpgradeSettings::Boost);
}

Engine::Ptr<Booster> ManagerState::NextBoost2() const {
  return BoostOf(NextUpgradeLevelSettings(), &ManagerUpgradeSettings::Boost2);
}

// Fetches the row once for both boosts, where Boost() and Boost2() would each look it up.
BoosterPair ManagerState::AllBoosts() const {
  const Upgrade& upgrade = CurrentUpgradeLevelSettings();
  return upgrade ? BoosterPair(upgrade->Boost.Get(), upgrade->Boost2.Get()) : BoosterPair();
}

// One matching boost is enough, and a missing boost matches no type.
bool ManagerState::HasBoostType(BoosterTypes boosterType) const {
  const auto hasType = [=](const Engine::Ptr<Booster>& boost) {
    return boost && boost->BoosterType == boosterType;
  };
  return hasType(Boost()) || hasType(Boost2());
}

int ManagerState::Duration() const { return DurationOf(CurrentUpgradeLevelSettings()); }

int ManagerState::NextDuration() const { return DurationOf(NextUpgradeLevelSettings()); }

int ManagerState::Cooldown(std::string_view locationId) const {
  return CooldownOf(CurrentUpgradeLevelSettings(), locationId, RarityName());
}

int ManagerState::NextCooldown(std::string_view locationId) const {
  return CooldownOf(NextUpgradeLevelSettings(), locationId, RarityName());
}

std::optional<RarityLevels> ManagerState::Rarity() const {
  const auto& setting = managerSetting();
  return setting ? std::optional(setting->Rarity) : std::nullopt;
}

// Empty when there is no further level at that location, which is not the same as a cost of zero.
std::optional<CardState::LevelCost> ManagerState::NextLevelCost(std::string_view locationId) const {
  const auto& next = NextLevelSettingsForLocation(locationId);
  return next ? std::optional(LevelCost{next->CardsRequired, next->TokinCost}) : std::nullopt;
}

bool ManagerState::CanAffordLevelUp() const {
  const auto cost = NextLevelCost();
  // Reports a suspicious price once for each level, though this may be asked again and again: the
  // exchange stores the level and differs only the first time. It runs last in the condition, so a
  // normal price leaves the memory untouched. The report does not affect the answer, which comes
  // from CardState.
  if (cost && (cost->Tokins <= 0 || cost->Cards < 1) && std::exchange(_levelReportedAsFree, Level) != Level)
    Quelmar::Dev::LogError("Manager Upgrade with 0 cost?  " + Key + ", Level: " + std::to_string(Level));
  return CardState::CanAffordLevelUp();
}

bool ManagerState::LevelUp() {
  // Keeps the card alive until the event below has been raised.
  const auto self = SharedAs<ManagerState>();
  // The order matters: BuyNextLevel makes the purchase, so it must come after the checks that can
  // still refuse. The first check asks the upgrade rows, so a level that has a price but no
  // upgrade row is not sold.
  if (IsMaxUpgradeLevel() || !HasCardsForLevelUp() || !BuyNextLevel("Manager-LevelUp-" + Key)) return false;
  GameEvents::Trigger_ManagerUpgraded(self);
  return true;
}

void ManagerState::RecordAward(int cardCount, std::string_view source, bool didUnlock,
                               EventState* event) const {
  GameState& game = *gameState();
  // The totals run from common to legendary. They are passed without names, so this list and the
  // event's must keep the same order.
  AddToTotalOfRarity(
      cardCount,
      {&game.Totals->TotalCommonManagerCardsCollected, &game.Totals->TotalRareManagerCardsCollected,
       &game.Totals->TotalEpicManagerCardsCollected, &game.Totals->TotalLegendaryManagerCardsCollected});
  // Cards won in an event count towards its totals as well as the game's.
  if (event) {
    AddToTotalOfRarity(
        cardCount,
        {&event->EventTotalCommonManagerCardsCollected, &event->EventTotalRareManagerCardsCollected,
         &event->EventTotalEpicManagerCardsCollected, &event->EventTotalLegendaryManagerCardsCollected});
  }
  // The unlock is reported before the cards, and in addition to them. A manager without a setting
  // is reported with an empty name.
  if (didUnlock) {
    const auto& setting = managerSetting();
    Analytics::Send(
        "unlock_manager",
        {{"manager", Key}, {"manager_name", setting ? setting->Name : ""}, {"source", std::string(source)}});
  }
  Analytics::Send(
      "earn_manager_cards",
      {{"manager_id", Key}, {"cards", cardCount}, {"rarity", RarityName()}, {"source", std::string(source)}});
}

}  // namespace Tovra
