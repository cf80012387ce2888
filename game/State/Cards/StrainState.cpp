#include "game/State/Cards/StrainState.h"

#include <algorithm>

#include "game/Core/Events/EconomyEvents.h"
#include "game/Managers/AnalyticsManager.h"
#include "game/Managers/Events/EventManager.h"
#include "game/Managers/GameStateQuery.h"
#include "game/Setting/GameSettingsManager.h"
#include "game/Setting/Lookups/Sources.h"
#include "game/Setting/StrainLevelSettings.h"
#include "game/Setting/StrainPropertySetting.h"
#include "game/Setting/StrainSetting.h"
#include "game/State/Event/EventState.h"
#include "game/State/GameState.h"
#include "game/State/Locations/GrowLocationState.h"
#include "game/State/Locations/PlotState.h"
#include "game/Util/SafeConvert.h"

namespace Tovra {
namespace {

using Plots = EconomyQueries::Plots;

Plots PlantedWhereSeedsCount() {
  return EventManager::CurrentKind().IsCardBased ? EconomyQueries::AssignedPlotsInCurrentEvent()
                                                 : EconomyQueries::AssignedPlotsNonEventLocations();
}

Plots PlantedAt(std::string_view locationId) {
  const auto& game = BaseNonComponent::gameState();
  if (!game) return {};
  const auto& location = game->FindLocationState(locationId);
  return location ? location->AssignedPlots() : Plots();
}

Plots InCountry(Plots plots, std::string_view countryId) {
  std::erase_if(plots, [=](const auto& plot) { return plot->locationState()->CountryId() != countryId; });
  return plots;
}

int CountOf(std::string_view strainKey, const Plots& plots) {
  return static_cast<int>(
      std::ranges::count_if(plots, [=](const auto& plot) { return plot->StrainKey == strainKey; }));
}

double ProductionOf(std::string_view strainKey, const Plots& plots) {
  double sum = 0;
  if (!GameStateQuery::Instance()) return sum;
  for (const auto& plot : plots) {
    if (plot->StrainKey == strainKey)
      sum += GameStateQuery::Instance()->GetPlotProductionStats(*plot).ProfitPerSecond();
  }
  return sum;
}

int SeedsOf(const StrainState& strain, const Engine::Ptr<StrainLevelSettings>& level) {
  return strain.IsUnlocked() && level ? std::max(0, level->PlacementLimit) : 0;
}

}  // namespace

const Engine::Ptr<StrainSetting>& StrainState::strainSetting() const {
  return GameSettingsManager::FindStrain(Key);
}

std::string StrainState::LootEntryKey() const {
  return EventManager::IsLiveCardEventStrain(Key) ? Key : StrainCardItemKey();
}

const Engine::Ptr<StrainLevelSettings>& StrainState::CurrentLevelSettingsForLocation(
    std::string_view locationId) const {
  return GameSettingsManager::FindStrainLevel(Level, Key, locationId);
}

const Engine::Ptr<StrainLevelSettings>& StrainState::NextLevelSettingsForLocation(
    std::string_view locationId) const {
  return GameSettingsManager::FindStrainLevel(SafeConvert::SaturatingAdd(Level, 1), Key, locationId);
}

const Engine::Ptr<StrainPropertySetting>& StrainState::CurrentPropertyLevelSettings() const {
  const auto& row = _properties.Get(
      Level, [this]() -> auto& { return Sources::Main().StrainProperties.Find(Key, Level); });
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
  return std::max(0, MaxSeedsAvailable() - CurrentPlacementCount());
}

int StrainState::SeedsAvailableAtNextLevel() const {
  return std::max(0, SeedsOf(*this, NextLevelSettings()) - CurrentPlacementCount());
}

int StrainState::MaxSeedsAvailable() const { return SeedsOf(*this, CurrentLevelSettings()); }

int StrainState::CurrentPlacementCount() const { return CountOf(Key, PlantedWhereSeedsCount()); }

int StrainState::CurrentPlacementCountByCountry(std::string_view countryId) const {
  return CountOf(Key, InCountry(PlantedWhereSeedsCount(), countryId));
}

int StrainState::CurrentPlacementCountByLocation(std::string_view locationId) const {
  return CountOf(Key, PlantedAt(locationId));
}

double StrainState::CurrentProductionByCountry(std::string_view countryId) const {
  return ProductionOf(Key, InCountry(EconomyQueries::AssignedPlotsNonEventLocations(), countryId));
}

double StrainState::CurrentProductionByLocation(std::string_view locationId) const {
  return ProductionOf(Key, PlantedAt(locationId));
}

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
  AddToTotalOfRarity(cardCount, {&game.TotalCommonCardsCollected, &game.TotalRareCardsCollected,
                                 &game.TotalEpicCardsCollected, &game.TotalLegendaryCardsCollected});
  if (event) {
    AddToTotalOfRarity(cardCount,
                       {&event->EventTotalCommonCardsCollected, &event->EventTotalRareCardsCollected,
                        &event->EventTotalEpicCardsCollected, &event->EventTotalLegendaryCardsCollected});
  }
  AnalyticsManager::Send(
      "earn_strain_cards",
      {{"strain_id", Key}, {"cards", cardCount}, {"rarity", RarityName()}, {"source", std::string(source)}});
}

}  // namespace Tovra
