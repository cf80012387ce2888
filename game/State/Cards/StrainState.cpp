/*
 * Answers what a strain card is worth at its present level and the next, how many seeds it leaves
 * to plant, and books its upgrades and awards. Key and Level lead to rows in the settings, and a
 * missing row means a neutral value, no seeds or no further level. Seeds combine those rows with
 * the number already planted.
 */
#include "game/State/Cards/StrainState.h"

#include <algorithm>

#include "game/Core/Analytics.h"
#include "game/Core/Events/EconomyEvents.h"
#include "game/Setting/GameSettingsManager.h"
#include "game/Setting/Lookups/Sources.h"
#include "game/Setting/StrainLevelSettings.h"
#include "game/Setting/StrainPropertySetting.h"
#include "game/Setting/StrainSetting.h"
#include "game/State/Event/EventQueries.h"
#include "game/State/Event/EventState.h"
#include "game/State/GameState.h"
#include "game/State/Root/SavedTotals.h"
#include "game/Util/SafeConvert.h"

namespace Tovra {
namespace {

// A locked strain or a missing level gives 0, and so does a negative limit.
int SeedsOf(const StrainState& strain, const Engine::Ptr<StrainLevelSettings>& level) {
  return strain.IsUnlocked() && level ? std::max(0, level->PlacementLimit) : 0;
}

}  // namespace

const Engine::Ptr<StrainSetting>& StrainState::strainSetting() const {
  return GameSettingsManager::FindStrain(Key);
}

// During a live card event its own strains go by the bare key; otherwise a strain s1 goes by scs1.
// The answer can therefore change when the event does.
std::string StrainState::LootEntryKey() const {
  return EventQueries::IsLiveCardEventStrain(Key) ? Key : StrainCardItemKey();
}

const Engine::Ptr<StrainLevelSettings>& StrainState::CurrentLevelSettingsForLocation(
    std::string_view locationId) const {
  return GameSettingsManager::FindStrainLevel(Level, Key, locationId);
}

const Engine::Ptr<StrainLevelSettings>& StrainState::NextLevelSettingsForLocation(
    std::string_view locationId) const {
  // The addition stops at the largest int, so a Level at that bound cannot overflow.
  return GameSettingsManager::FindStrainLevel(SafeConvert::SaturatingAdd(Level, 1), Key, locationId);
}

const Engine::Ptr<StrainPropertySetting>& StrainState::CurrentPropertyLevelSettings() const {
  const auto& row = _properties.Get(
      Level, [this]() -> auto& { return Sources::Main().StrainProperties.Find(Key, Level); });
  // The main table is asked first, through the remembered row; the general lookup answers only
  // where that has none.
  return row ? row : GameSettingsManager::FindStrainPropertyLevel(Level, Key);
}

const Engine::Ptr<StrainPropertySetting>& StrainState::NextPropertyLevelSettings() const {
  return GameSettingsManager::FindStrainPropertyLevel(SafeConvert::SaturatingAdd(Level, 1), Key);
}

bool StrainState::AwaitsUnlocking() const {
  return !IsUnlocked() && strainSetting() && strainSetting()->RequiredUnlocked();
}

double StrainState::ProfitMultiplier() const {
  const auto& properties = CurrentPropertyLevelSettings();
  return properties ? properties->ProfitMultiplier : 1;
}

double StrainState::BaseProductionPPS() const {
  const auto& properties = CurrentPropertyLevelSettings();
  return properties ? properties->BaseBudValuePerSecond() : 0;
}

int StrainState::CurrentSeedsAvailable() const {
  // Should 4 be planted on a limit of 3, this gives 0 rather than -1.
  return std::max(0, MaxSeedsAvailable() - CurrentPlacementCount());
}

int StrainState::SeedsAvailableAtNextLevel() const {
  // This is the room left after the upgrade, not the gain: a next limit of 5 with 3 planted gives
  // 2. At the top level there is no next row, so it gives 0.
  return std::max(0, SeedsOf(*this, NextLevelSettings()) - CurrentPlacementCount());
}

int StrainState::MaxSeedsAvailable() const { return SeedsOf(*this, CurrentLevelSettings()); }

std::optional<RarityLevels> StrainState::Rarity() const {
  const auto& setting = strainSetting();
  return setting ? std::optional(setting->Rarity) : std::nullopt;
}

std::optional<CardState::LevelCost> StrainState::NextLevelCost(std::string_view locationId) const {
  const auto& next = NextLevelSettingsForLocation(locationId);
  if (!next) return {};
  return LevelCost{next->CardsRequired, static_cast<double>(next->TokinCost)};
}

bool StrainState::LevelUp() {
  const auto self = SharedAs<StrainState>();
  if (!BuyNextLevel("Strain-LevelUp-" + Key)) return false;
  GameEvents::Trigger_StrainUpgraded(self);
  return true;
}

void StrainState::RecordAward(int cardCount, std::string_view source, bool, EventState* event) const {
  GameState& game = *gameState();
  // The totals are told apart by position alone, so both lists must keep the order common, rare,
  // epic, legendary.
  AddToTotalOfRarity(cardCount,
                     {&game.Totals->TotalCommonCardsCollected, &game.Totals->TotalRareCardsCollected,
                      &game.Totals->TotalEpicCardsCollected, &game.Totals->TotalLegendaryCardsCollected});
  // An award within an event is booked twice, once for the whole game and once for the event.
  if (event) {
    AddToTotalOfRarity(cardCount,
                       {&event->EventTotalCommonCardsCollected, &event->EventTotalRareCardsCollected,
                        &event->EventTotalEpicCardsCollected, &event->EventTotalLegendaryCardsCollected});
  }
  Analytics::Send(
      "earn_strain_cards",
      {{"strain_id", Key}, {"cards", cardCount}, {"rarity", RarityName()}, {"source", std::string(source)}});
}

}  // namespace Tovra
