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
  return static_cast<int>(std::ranges::count_if(
      AllManagerSettings(), [](const auto& manager) { return !manager->IsEventManager(); }));
}

Managers ManagerStateQuery::UnlockedManagers() { return InPlay(ManagerRecords()); }

Managers ManagerStateQuery::UnlockedNonEventManagers() { return InPlay(MainRecords()); }

int ManagerStateQuery::UnlockedNonEventManagerCountByRarity(RarityLevels rarity) {
  return Count(Where(UnlockedManagers(), HasRarity(rarity)));
}

int ManagerStateQuery::TotalManagerLevelUps() {
  return SafeConvert::ToInt(Sum(UnlockedManagers(), LevelUps));
}

Engine::Ptr<ManagerState> ManagerStateQuery::ManagersAvailableToUpgrade() {
  return First(Where(ManagerRecords(), HasNextUpgrade, &ManagerState::IsUnlocked,
                     &ManagerState::IsCountryUnlocked, &ManagerState::CanAffordLevelUp));
}

int ManagerStateQuery::CountManagersWithRequiredCards() { return Count(Where(ManagerRecords(), HasCards)); }

int ManagerStateQuery::CountEventManagersWithRequiredCards() {
  return Count(Where(ManagersOf(EventQueries::CurrentLocationEventState()), HasCards));
}

int ManagerStateQuery::CountManagersToRaise() {
  const Managers managers = EventQueries::CurrentKind().IsCardBased
                                ? ManagersOf(EventQueries::CurrentLocationEventState())
                                : ManagerRecords();
  return CountPayable(Where(managers, HasNextUpgrade, &ManagerState::IsCountryUnlocked));
}

}  // namespace Tovra
