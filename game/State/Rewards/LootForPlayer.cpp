#include "game/Setting/Features/DailyRewardSetting.h"
#include "game/Setting/Rewards/BaseRewardDropSetting.h"
#include "game/Setting/Rewards/LootBoxEntrySetting.h"
#include "game/Setting/Rewards/LootBoxSetting.h"
#include "game/Setting/Rewards/LootTableEntrySetting.h"
#include "game/Setting/Rewards/RewardDropTypes.h"
#include "game/State/Cards/CurrentSkillTree.h"
#include "game/State/Rewards/LootQueries.h"

namespace Tovra {
namespace {

// Cards that the player cannot win yet, research points that he needs no more, and what makes up for either.
bool IsLineHeldBack(const LootBoxEntrySetting& line) {
  const auto canWin = [&](std::string_view table) {
    return LootQueries::CanWinFrom(table, line.TargetLocationId);
  };
  if (!line.StandsInFor.empty()) return canWin(line.StandsInFor);
  if (line.IsSkillPointEntry()) return line.LootTable().empty();
  return !line.CrateRarity.empty() && !line.TableId.empty() && !canWin(line.TableId);
}

}  // namespace

LootTableEntries LootBoxEntrySetting::LootTable() const {
  if (IsAvatarEntry()) return _lootTable;
  const LootTableEntries eligible = LootQueries::FindPlayerLootTable(TableId, TargetLocationId);
  return eligible.empty() ? _lootTable : eligible;
}

std::vector<Engine::Ptr<LootBoxEntrySetting>> LootBoxSetting::WinnableEntries() const {
  for (const auto& line : BoxEntries) line->TargetLocationId = TargetLocationId;
  auto lines = BoxEntries;
  std::erase_if(lines, [](const auto& line) { return IsLineHeldBack(*line); });
  return lines;
}

DailyRewardSetting DailyRewardSetting::ForPlayer() const {
  DailyRewardSetting gift = *this;
  if (GemsOnceLearned < 1 || !CurrentSkillTree::IsHomeComplete()) return gift;
  gift.RewardType = RewardDropTypes::Gems;
  gift.RewardValue = std::to_string(GemsOnceLearned);
  gift.Quantity = GemsOnceLearned;
  return gift;
}

RarityLevels BaseRewardDropSetting::CardRarity() const {
  const auto entries = LootQueries::FindPlayerLootTable(CardLootTable(), GivenAt());
  return entries.empty() ? RarityLevels::Common : entries.front()->CardRarityForLocation(GivenAt());
}

}  // namespace Tovra
