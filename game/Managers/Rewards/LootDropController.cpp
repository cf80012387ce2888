/*
 * Rolls a loot box into a list of drops. ForLootBox passes the lines one after another to Roll,
 * which fills the pool with the entries that may drop, draws from it and hands each drawn entry
 * with its number of draws to AddDrop. Since all lines add to the same list, an entry drawn by two
 * of them becomes one larger drop. Statistics come last, because they depend on whether anything
 * dropped.
 */
#include "game/Managers/Rewards/LootDropController.h"

#include <algorithm>

#include "engine/Core/Random.h"
#include "game/Managers/AnalyticsManager.h"
#include "game/Managers/Events/EventManager.h"
#include "game/Setting/GameSettingsManager.h"
#include "game/Setting/Rewards/LootBoxEntrySetting.h"
#include "game/Setting/Rewards/LootBoxSetting.h"
#include "game/Setting/Rewards/LootTableEntrySetting.h"
#include "game/State/FindRecord.h"
#include "game/State/Player/AvatarState.h"
#include "game/State/Rewards/LootDropData.h"
#include "game/State/Rewards/LootPool.h"
#include "game/State/Root/SavedAccount.h"
#include "game/State/Root/SavedTotals.h"
#include "game/State/TheGame.h"
#include "game/Util/Strings.h"

namespace Tovra {

LootDropController LootDropController::ForLootBox(Engine::Ptr<LootBoxSetting> box,
                                                  std::string_view locationId, bool updateStats) {
  LootDropController controller;
  controller.lootBoxSetting = box;
  controller.LocationIdContext = locationId;
  LootPool pool;
  for (const auto& line : box->BoxEntries) controller.Roll(*line, pool);
  // One that holds nothing is given back.
  if (updateStats && controller.HasDropAvailable()) UpdateStats(*box);
  return controller;
}

void LootDropController::UpdateStats(const LootBoxSetting& box) {
  if (Strings::ToLower(box.Id).find("goal") == std::string::npos)
    AnalyticsManager::Send("open_crate", {{"crate_id", box.Id}});
  GameState& game = TheGame();
  if (!EventManager::IsCurrentLocationEvent()) game.Totals->TotalCratesOpened++;
  // A saved game with 12 crates and no strain count goes to 13 in the main game, and the strain
  // count starts at that 13 rather than at 1. From then on it rises by itself.
  if (box.crateSkinType() == CrateSkinType::Manager1 || box.crateSkinType() == CrateSkinType::Manager2) {
    game.Totals->TotalManagerCratesOpened++;
  } else if (game.Totals->TotalStrainCratesOpened <= 0) {
    // Old saved games did not count strain crates by themselves.
    game.Totals->TotalStrainCratesOpened = game.Totals->TotalCratesOpened;
  } else {
    game.Totals->TotalStrainCratesOpened++;
  }
}

void LootDropController::Roll(LootBoxEntrySetting& line, LootPool& pool) {
  const int draws = Engine::Random::Range(line.QuantityMin, line.QuantityMax);
  line.TargetLocationId = LocationIdContext;
  // Only legendary lines depend on DropChance. The number drawn is at least 1, so a chance of 0
  // never passes.
  if (line.CrateRarity == "legendary" && line.DropChance < Engine::Random::Range(1, 101)) return;

  const std::string_view location = LocationIdContext;
  if (!line.StandsInFor.empty() && CanWinFrom(line.StandsInFor, location)) return;
  const auto table = line.IsAvatarEntry() ? RecordSpan<LootTableEntrySetting>()
                                          : GameSettingsManager::FindLootTable(line.TableId, location);
  pool.Fill(table, [location](const auto& entry) { return MayDrop(entry, location); });
  // When the filter leaves nothing of the table, the line's preset table serves, and its entries
  // are taken unfiltered.
  if (pool.IsEmpty()) pool.Fill(line.PresetTable(), [](const auto&) { return true; });
  // The limit is on different entries, not on draws: with 20 in the pool, a limit of 3 and 10
  // draws, at most 3 different ones drop. Below 1 there is no limit.
  if (line.UniqueLimit >= 1 && line.UniqueLimit < pool.Count()) pool.Narrow(line.UniqueLimit);
  if (pool.IsEmpty() || draws < 1) return;
  // The number may come from the server, and be any.
  if (pool.Count() == 1) return AddDrop(line, pool.EntryAt(0), draws);

  // In the order in which each was first drawn.
  std::vector<std::pair<int, int>> timesDrawn;
  // There cannot be more different entries than rows, so a million draws from 4 rows reserve only
  // 4 places.
  timesDrawn.reserve(std::min(draws, pool.Count()));
  for (int draw = 0; draw < draws; draw++) {
    const int position = pool.Draw();
    const auto known = std::ranges::find(timesDrawn, position, &std::pair<int, int>::first);
    if (known == timesDrawn.end()) {
      timesDrawn.emplace_back(position, 1);
    } else {
      known->second++;
    }
  }
  for (const auto& [position, times] : timesDrawn) AddDrop(line, pool.EntryAt(position), times);
}

void LootDropController::AddDrop(const LootBoxEntrySetting& line,
                                 const Engine::Ptr<LootTableEntrySetting>& entry, int times) {
  // Leaderboard rewards stay apart from other drops of the same entry.
  const auto& earlier = FirstRecord(DropsAvailable, [&](const LootDropData& drop) {
    return drop.LootTableEntryId == entry->EntryId && drop.IsLeaderboardReward == line.IsLeaderboardReward;
  });
  if (earlier) return earlier->AssignDroppedValue(times);

  LootDropData& drop =
      *DropsAvailable.emplace_back(Engine::MakePtr<LootDropData>(line.BoxId, LocationIdContext));
  drop.IsLeaderboardReward = line.IsLeaderboardReward;
  drop.PackageLocation = line.PackageLocation;
  drop.Assign(entry, LocationIdContext, true);
  // Assign has already counted the first draw, so 5 draws leave 4 to add.
  if (times > 1) drop.AssignDroppedValue(times - 1);
  if (drop.DidUnlockAvatar) TheGame().Account->FindAvatarState(entry->ItemValue)->HasSeen = true;
}

}  // namespace Tovra
