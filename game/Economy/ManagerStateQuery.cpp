/*
 * Answers questions about manager cards by taking a list of records, narrowing it with Where, and
 * reducing it with Count, Sum, Highest or First. The lists start from ManagerRecords, from
 * MainRecords, which asks the saved game for its non-event records, or from the managers of the
 * current event. InPlay adds the conditions shared by the Unlocked queries, and the queries by
 * rarity build on those in turn. Nothing is cached here, so each call walks the configuration
 * again.
 */
#include "game/Economy/ManagerStateQuery.h"

#include "engine/Scene/Registration.h"
#include "game/Setting/GameSettings.h"
#include "game/Setting/GameSettingsManager.h"
#include "game/Setting/ManagerSetting.h"
#include "game/State/Cards/CardLists.h"
#include "game/State/Event/EventQueries.h"
#include "game/State/GameState.h"
#include "game/Util/SafeConvert.h"

namespace Tovra {
namespace {

using namespace CardLists;
using Managers = ManagerStateQuery::Managers;

const Engine::ComponentRegistration<ManagerStateQuery> RegisteredManagerStateQuery;

Managers ManagerRecords() { return RecordsOf(ManagerStateQuery::AllManagerSettings()); }

// Looks up each configured manager by key and skips those without a record, so the list can be
// shorter than the configuration but keeps its order. Without a game it is empty, and counts made
// from it are 0.
Managers MainRecords() {
  Managers records;
  const auto& game = BaseComponent::gameState();
  if (!game) return records;
  for (const auto& setting : ManagerStateQuery::AllManagerSettings()) {
    if (const auto& card = game->FindNonEventManagerState(setting->Key)) records.push_back(card);
  }
  return records;
}

bool IsOfMainGame(const ManagerState& card) { return !card.managerSetting()->IsEventManager(); }

bool HasNextUpgrade(const ManagerState& card) { return !card.IsMaxUpgradeLevel(); }

// Keeps main game managers that are unlocked and whose country is unlocked too. The list is taken
// by value so that it can be moved on to the filter.
Managers InPlay(Managers cards) {
  return Where(std::move(cards), IsOfMainGame, &ManagerState::IsUnlocked, &ManagerState::IsCountryUnlocked);
}

}  // namespace

RecordSpan<ManagerSetting> ManagerStateQuery::AllManagerSettings() {
  return GameSettingsManager::Settings().Managers;
}

RecordSpan<ManagerSetting> ManagerStateQuery::ManagerSettingsByRarity(RarityLevels rarity) {
  return GameSettingsManager::FindManagersByRarity(rarity);
}

int ManagerStateQuery::TotalManagerCount() {
  // Counts the configuration, not the records, so the figure is the same whatever the player owns.
  return static_cast<int>(std::ranges::count_if(
      AllManagerSettings(), [](const auto& manager) { return !manager->IsEventManager(); }));
}

Managers ManagerStateQuery::UnlockedManagers() { return InPlay(ManagerRecords()); }

Managers ManagerStateQuery::UnlockedNonEventManagers() { return InPlay(MainRecords()); }

Managers ManagerStateQuery::UnlockedManagersByRarity(RarityLevels rarity) {
  return Where(UnlockedManagers(), HasRarity(rarity));
}

// Event managers need no filter here, since InPlay has already dropped them.
int ManagerStateQuery::UnlockedNonEventManagerCountByRarity(RarityLevels rarity) {
  return Count(UnlockedManagersByRarity(rarity));
}

int ManagerStateQuery::GetHighestLevelByRarity(RarityLevels rarity) {
  return Highest(UnlockedManagersByRarity(rarity), &ManagerState::Level);
}

int ManagerStateQuery::TotalManagerLevelUps() {
  return SafeConvert::ToInt(Sum(UnlockedManagers(), LevelUps));
}

// A card that still lacks copies for its next level adds nothing to the sum.
double ManagerStateQuery::GetManagerUpgradeTokenCostByRarity(RarityLevels rarity) {
  return Sum(Where(UnlockedManagersByRarity(rarity), HasCards), NextTokinCost);
}

// Unlike UnlockedManagers this does not filter out event managers.
Engine::Ptr<ManagerState> ManagerStateQuery::ManagersAvailableToUpgrade() {
  return First(Where(ManagerRecords(), HasNextUpgrade, &ManagerState::IsUnlocked,
                     &ManagerState::IsCountryUnlocked, &ManagerState::CanAffordLevelUp));
}

Managers ManagerStateQuery::LockedNonEventManagers() {
  return Where(MainRecords(), std::not_fn(&ManagerState::IsUnlocked), IsOfMainGame);
}

// Counts more than UnlockedManagers does: event managers and those of locked countries are not
// filtered out.
int ManagerStateQuery::TotalManagersUnlocked() {
  return Count(Where(ManagerRecords(), &ManagerState::IsUnlocked));
}

int ManagerStateQuery::ManagersReadyToUpgradeByRarity(RarityLevels rarity) {
  return Count(Where(RecordsOf(ManagerSettingsByRarity(rarity)), &ManagerState::IsUnlocked,
                     &ManagerState::CanAffordLevelUp));
}

// Neither this nor the count below asks whether the manager is unlocked.
Engine::Ptr<ManagerState> ManagerStateQuery::ManagersWithRequiredCards() {
  return First(Where(ManagerRecords(), HasNextUpgrade, HasCards));
}

int ManagerStateQuery::GetEligibleCardUpgradeCount() {
  return Count(Where(ManagerRecords(), HasNextUpgrade, HasCards));
}

int ManagerStateQuery::CountManagersWithRequiredCards() { return Count(Where(ManagerRecords(), HasCards)); }

int ManagerStateQuery::CountEventManagersWithRequiredCards() {
  return Count(Where(ManagersOf(EventQueries::CurrentLocationEventState()), HasCards));
}

// In a card based event the event's own managers are counted, otherwise the usual records. Both
// lists then pass the same filters before CountPayable.
int ManagerStateQuery::CountManagersToRaise() {
  const Managers managers = EventQueries::CurrentKind().IsCardBased
                                ? ManagersOf(EventQueries::CurrentLocationEventState())
                                : ManagerRecords();
  return CountPayable(Where(managers, HasNextUpgrade, &ManagerState::IsCountryUnlocked));
}

}  // namespace Tovra
