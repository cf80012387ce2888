#include "game/Managers/Rewards/LootDropController.h"

#include <algorithm>

#include "engine/Core/Random.h"
#include "game/Managers/AnalyticsManager.h"
#include "game/Managers/Events/EventManager.h"
#include "game/Managers/GameSettingsManager.h"
#include "game/Managers/GameStateQuery.h"
#include "game/Quelmar/QuelmarListExtensions.h"
#include "game/Setting/Event/EventSetting.h"
#include "game/Setting/ManagerSetting.h"
#include "game/Setting/Rewards/LootBoxEntrySetting.h"
#include "game/Setting/Rewards/LootBoxSetting.h"
#include "game/Setting/Rewards/LootTableEntrySetting.h"
#include "game/Setting/StrainSetting.h"
#include "game/State/Cards/StrainState.h"
#include "game/State/FindRecord.h"
#include "game/State/GameState.h"
#include "game/State/Locations/CountryState.h"
#include "game/State/Locations/GrowLocationState.h"
#include "game/State/Player/AvatarState.h"
#include "game/State/Rewards/LootDropData.h"

namespace Tovra {
namespace {

GameState& Game() { return *BaseNonComponent::gameState(); }

Engine::Ptr<LootTableEntrySetting> DrawFrom(const LootTableEntries& entries) {
  return Quelmar::QuelmarListExtensions::WeightedRandom(entries,
                                                        [](const auto& entry) { return entry->Weight; });
}

bool MayReceive(const StrainSetting& strain, std::string_view tableId, std::string_view locationId) {
  if (!strain.IsEventStrain()) {
    const auto& home = Game().FindLocationState(strain.LocationId);
    return home && home->IsUnlocked;
  }
  const auto& card = Game().FindStrainState(strain.Key, locationId);
  if (card && card->IsUnlocked()) return true;
  // A strain that was an event's prize comes first from the table of its own name.
  if (!EventManager::IsLiveCardEventStrain(strain.Key)) return strain.Key == tableId;

  const EventSetting& event = *EventManager::LiveOrActiveEventSetting();
  const EventKind::LockedStrains rule = event.Kind().lockedStrains;
  if (rule == EventKind::LockedStrains::NeverDrop) return card && !strain.RequiredUnlocked();
  if (rule == EventKind::LockedStrains::Drop || !strain.RequiredUnlocked()) return true;
  const auto& location = Game().FindLocationState(event.Key);
  return strain.RequiredUnlockedAtTable >= 1 && EventManager::FindEventState(event.Key) && location &&
         GameStateQuery::LocationAssignedPlotCount(*location) >= strain.RequiredUnlockedAtTable;
}

bool MayReceive(const LootTableEntrySetting& entry, std::string_view locationId) {
  if (entry.IsStrainCard()) {
    const auto strain = entry.StrainSettingForLocation(locationId);
    return strain && MayReceive(*strain, entry.TableId, locationId);
  }
  if (!entry.IsManagerCard()) return true;
  const auto manager = entry.ManagerSettingForLocation(locationId);
  return manager && manager->countryState() && manager->countryState()->IsUnlocked;
}

bool IsLockedStrain(const Engine::Ptr<LootTableEntrySetting>& entry) {
  if (!entry->IsStrainCard()) return false;
  const auto& card = Game().FindStrainState(entry->ItemValue, {});
  return card && card->AwaitsUnlocking();
}

LootTableEntries DrawDistinct(LootTableEntries entries, int limit) {
  LootTableEntries drawn;
  while (std::ssize(drawn) < limit && !entries.empty()) {
    const auto entry = DrawFrom(entries);
    if (!entry) break;
    std::erase(entries, drawn.emplace_back(entry));
  }
  return drawn;
}

}  // namespace

LootDropController LootDropController::ForLootBox(Engine::Ptr<LootBoxSetting> box,
                                                  std::string_view locationId, bool updateStats) {
  LootDropController controller;
  controller.lootBoxSetting = box;
  controller.LocationIdContext = locationId;
  for (const auto& line : box->BoxEntries) controller.Roll(*line);
  if (updateStats) UpdateStats(*box);
  return controller;
}

LootTableEntries LootDropController::FindPlayerLootTable(std::string_view tableId,
                                                         std::string_view locationId) {
  LootTableEntries eligible;
  if (!gameState()) return eligible;
  for (const auto& entry : GameSettingsManager::FindLootTable(tableId, locationId)) {
    if (MayReceive(*entry, locationId)) eligible.push_back(entry);
  }
  return eligible;
}

Engine::Ptr<LootTableEntrySetting> LootDropController::RandomDropFromLootTable(std::string_view tableId,
                                                                               std::string_view locationId) {
  return DrawFrom(FindPlayerLootTable(tableId, locationId));
}

void LootDropController::UpdateStats(const LootBoxSetting& box) {
  if (box.Id.find("Goal") == std::string::npos) AnalyticsManager::Send("open_crate", {{"crate_id", box.Id}});
  GameState& game = Game();
  if (!EventManager::IsCurrentLocationEvent()) game.TotalCratesOpened++;
  if (box.crateSkinType() == CrateSkinType::Manager1 || box.crateSkinType() == CrateSkinType::Manager2) {
    game.TotalManagerCratesOpened++;
  } else if (game.TotalStrainCratesOpened <= 0) {
    // Old saved games did not count strain crates by themselves.
    game.TotalStrainCratesOpened = game.TotalCratesOpened;
  } else {
    game.TotalStrainCratesOpened++;
  }
}

void LootDropController::Roll(LootBoxEntrySetting& line) {
  const int draws = Engine::Random::Range(line.QuantityMin, line.QuantityMax);
  line.TargetLocationId = LocationIdContext;
  if (line.CrateRarity == "legendary" && line.DropChance < Engine::Random::Range(1, 101)) return;

  LootTableEntries pool = line.LootTable();
  std::erase_if(pool, IsLockedStrain);
  if (line.UniqueLimit >= 1 && pool.size() > 1) pool = DrawDistinct(std::move(pool), line.UniqueLimit);
  for (int draw = 0; draw < draws; draw++) {
    const auto entry = DrawFrom(pool);
    if (!entry) return;
    AddDrop(line, entry);
  }
}

void LootDropController::AddDrop(const LootBoxEntrySetting& line,
                                 const Engine::Ptr<LootTableEntrySetting>& entry) {
  const auto& earlier = FirstRecord(DropsAvailable, [&](const LootDropData& drop) {
    return drop.LootTableEntryId == entry->EntryId && drop.IsLeaderboardReward == line.IsLeaderboardReward;
  });
  if (earlier) return earlier->AssignDroppedValue();

  LootDropData& drop =
      *DropsAvailable.emplace_back(Engine::MakePtr<LootDropData>(line.BoxId, LocationIdContext));
  drop.IsLeaderboardReward = line.IsLeaderboardReward;
  drop.PackageLocation = line.PackageLocation;
  drop.Assign(entry, LocationIdContext, true);
  if (drop.DidUnlockAvatar) Game().FindAvatarState(entry->ItemValue)->HasSeen = true;
}

}  // namespace Tovra
