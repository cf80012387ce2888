/*
 * Adapts configured loot and rewards to what this player can use at the moment. Lines for cards
 * that he can't win yet are left out of boxes, research points that he needs no more turn into
 * tokins, and strain tables out of his reach give way to the Common one. LootQueries tells what
 * can be won and SpareResearch what points are worth. Displayed type, rarity and table go through
 * the same substitutions, so that they agree with each other.
 */
#include "game/Core/PlayedGame.h"
#include "game/Setting/Features/DailyRewardSetting.h"
#include "game/Setting/Features/PinataSideGigTeamGoalsGameSettings.h"
#include "game/Setting/LocationIds.h"
#include "game/Setting/Rewards/BaseRewardDropSetting.h"
#include "game/Setting/Rewards/EventRewardDrop.h"
#include "game/Setting/Rewards/LootBoxEntrySetting.h"
#include "game/Setting/Rewards/LootBoxSetting.h"
#include "game/Setting/Rewards/LootTableEntrySetting.h"
#include "game/Setting/Rewards/RewardDropTypes.h"
#include "game/State/Cards/CurrentSkillTree.h"
#include "game/State/Rewards/LootQueries.h"
#include "game/State/Rewards/SpareResearch.h"
#include "game/Util/SafeConvert.h"
#include "game/Util/Strings.h"

namespace Tovra {
namespace {

// Cards that the player cannot win yet, and what makes up for them once he can.
bool IsLineHeldBack(const LootBoxEntrySetting& line) {
  const auto canWin = [&](std::string_view table) {
    return LootQueries::CanWinFrom(table, line.TargetLocationId);
  };
  // The two tests are opposites. For the same table, the line that stands in goes once the table
  // can be won, and the line with a crate rarity goes as long as it can't, so one of such a pair
  // remains.
  if (!line.StandsInFor.empty()) return canWin(line.StandsInFor);
  return !line.CrateRarity.empty() && !line.TableId.empty() && !canWin(line.TableId);
}

// With tokins for research points that this player needs no more.
Engine::Ptr<LootBoxEntrySetting> LineForPlayer(const Engine::Ptr<LootBoxEntrySetting>& line,
                                               std::string_view locationId) {
  // The upper quantity decides: if it converts to less than 1 tokin, the line stays as it is.
  const int tokins = line->IsSkillPointEntry() ? SpareResearch::InTokins(line->QuantityMax, locationId) : 0;
  if (tokins < 1) return line;
  // A copy is changed, so that the configured line keeps its research points for later calls.
  const auto instead = Engine::MakePtr<LootBoxEntrySetting>(*line);
  instead->TableId = LootTableIds::Tokins;
  instead->QuantityMin = SpareResearch::InTokins(line->QuantityMin, locationId);
  instead->QuantityMax = tokins;
  return instead;
}

// With Common ones for a rarity of which the player can win none yet.
std::string_view StrainsForPlayer(std::string_view table, std::string_view locationId) {
  // Without a game there is no player to ask about, and the table stays as configured.
  const bool canWin = !PlayedGame::State() || LootQueries::CanWinFrom(table, locationId);
  return canWin ? table : LootTableIds::CommonStrains;
}

}  // namespace

LootTableEntries LootBoxEntrySetting::LootTable() const {
  if (IsAvatarEntry()) return _lootTable;
  const LootTableEntries eligible = LootQueries::FindPlayerLootTable(TableId, TargetLocationId);
  // Where nothing in the table is eligible for the player, the line falls back to its configured
  // table.
  return eligible.empty() ? _lootTable : eligible;
}

std::vector<Engine::Ptr<LootBoxEntrySetting>> LootBoxSetting::WinnableEntries() const {
  auto lines = BoxEntries;
  for (auto& line : lines) {
    // The location must be set first: the copy made for tokins takes it over, and IsLineHeldBack
    // asks with it what can be won.
    line->TargetLocationId = TargetLocationId;
    line = LineForPlayer(line, TargetLocationId);
  }
  std::erase_if(lines, [](const auto& line) { return IsLineHeldBack(*line); });
  return lines;
}

int BaseRewardDropSetting::TokinsInstead() const {
  if (mRewardType != RewardDropTypes::SkillPoints) return 0;
  // A value that is no number counts as 0 points.
  return SpareResearch::InTokins(Strings::ToNumber<double>(mRewardValue).value_or(0), GivenAt());
}

std::string_view BaseRewardDropSetting::RewardType() const {
  return TokinsInstead() > 0 ? RewardDropTypes::Tokins : std::string_view(mRewardType);
}

// Joins all tokin drops, configured or converted, into one at the place of the first. Tokins 10, a
// card and tokins 5 become tokins 15 and the card; other drops keep their order.
std::vector<Engine::Ptr<EventRewardDrop>> EventRewardDrop::ForPlayer(
    const std::vector<Engine::Ptr<EventRewardDrop>>& drops) {
  std::vector<Engine::Ptr<EventRewardDrop>> joined;
  Engine::Ptr<EventRewardDrop> tokins;
  for (const auto& drop : drops) {
    if (drop->RewardType() != RewardDropTypes::Tokins) {
      joined.push_back(drop);
    } else if (!tokins) {
      // Copied because later sums are written into it, which must not change the drop that was
      // passed in.
      tokins = joined.emplace_back(Engine::MakePtr<EventRewardDrop>(*drop));
    } else {
      const int sum = SafeConvert::SaturatingAdd(tokins->RewardValueInt(), drop->RewardValueInt());
      // A converted drop still has research points as its stored type. Without this line the sum,
      // which is in tokins already, would be taken for points and converted once more.
      tokins->mRewardType = RewardDropTypes::Tokins;
      tokins->mRewardValue = std::to_string(sum);
    }
  }
  return joined;
}

DailyRewardSetting DailyRewardSetting::ForPlayer() const {
  DailyRewardSetting gift = *this;
  if (RewardType != RewardDropTypes::SkillPoints || !CurrentSkillTree::IsHomeComplete()) return gift;
  const int tokins = SpareResearch::InTokins(Quantity, FirstLocationId);
  // Gems go before tokins: with 20 gems configured the gift is 20 gems, whatever the points are
  // worth. With neither, the research points stay.
  if (GemsOnceLearned < 1 && tokins < 1) return gift;
  gift.RewardType = GemsOnceLearned > 0 ? RewardDropTypes::Gems : RewardDropTypes::Tokins;
  gift.Quantity = GemsOnceLearned > 0 ? GemsOnceLearned : tokins;
  // The text form must follow the new quantity, or the two would disagree.
  gift.RewardValue = std::to_string(gift.Quantity);
  return gift;
}

std::vector<std::string> PinataSideGigTeamGoalsGameSettings::ValuesForPlayer() const {
  std::vector<std::string> values = RewardValues;
  const std::string_view strains = StrainsForPlayer(LootTableIds::RareStrains, FirstLocationId);
  // Replaced within the text, so a value may hold more than the table's name. If Rare strains can
  // be won, the name is replaced by itself and nothing changes.
  for (std::string& value : values) value = Strings::ReplaceAll(value, LootTableIds::RareStrains, strains);
  return values;
}

std::string_view BaseRewardDropSetting::CardLootTable() const {
  const std::string_view table = ConfiguredLootTable();
  const std::string_view type = RewardType();
  const bool givesStrains = type == RewardDropTypes::Cards || type == RewardDropTypes::Cards2;
  return givesStrains ? StrainsForPlayer(table, GivenAt()) : table;
}

RarityLevels BaseRewardDropSetting::CardRarity() const {
  // Asks the table after substitution, so a Rare one that gives way to Common strains shows the
  // rarity of those. The first eligible entry stands for the table.
  const auto entries = LootQueries::FindPlayerLootTable(CardLootTable(), GivenAt());
  return entries.empty() ? RarityLevels::Common : entries.front()->CardRarityForLocation(GivenAt());
}

}  // namespace Tovra
