/*
 * Opens many crates and compares what they bring with what their loot tables promise. Opening
 * first adds up the expected amount and its variance for one round, by table and by entry; Run
 * then rolls the crates and counts the drops, and Print shows both and returns what lies too far
 * apart. The promises are worked out once, from the state before the first crate, so Crates makes
 * settings and game current before it builds an Opening. For the free crates it then measures the
 * longest wait for a legendary strain.
 */
#include <algorithm>
#include <array>
#include <cmath>
#include <cstdio>
#include <map>
#include <stdexcept>

#include "bench/figures/Figure.h"
#include "bench/samples/Sandbox.h"
#include "bench/samples/WideOpenGame.h"
#include "engine/Core/Arguments.h"
#include "engine/Core/Random.h"
#include "engine/Platform/HeadlessPlatform.h"
#include "engine/Records/EnumNames.h"
#include "engine/Storage/Files.h"
#include "game/Managers/GameStateManager.h"
#include "game/Managers/Rewards/LegendaryPromise.h"
#include "game/Managers/Rewards/LootDropController.h"
#include "game/Managers/Rewards/RewardManager.h"
#include "game/Saving/SavedGame.h"
#include "game/Setting/DefaultSettings.h"
#include "game/Setting/GameConfigData.h"
#include "game/Setting/GameSettingsManager.h"
#include "game/Setting/LocationIds.h"
#include "game/Setting/Rewards/CrateScheduleSetting.h"
#include "game/Setting/Rewards/LootBoxEntrySetting.h"
#include "game/Setting/Rewards/LootBoxSetting.h"
#include "game/Setting/Rewards/LootTableEntrySetting.h"
#include "game/Setting/Rewards/LootTableIds.h"
#include "game/State/GameState.h"
#include "game/State/Rewards/CrateSettingsQuery.h"
#include "game/State/Rewards/LootDropData.h"
#include "game/State/Root/SavedBusiness.h"
#include "game/State/Root/SavedTotals.h"
#include "tools/lab/ConfigText.h"
#include "tools/lab/Crates/DrawShares.h"
#include "tools/lab/TextTable.h"
#include "tools/lab/Verbs.h"

namespace Tools::Lab {
namespace {

using namespace Tovra;

// Chance goes further astray than that once in two million times.
constexpr double Deviations = 5;
// One at each visit of the two players that the world is made for.
constexpr int CasualCrates = 5 * 7;
// Twelve crates a day make 84 a week, against 35 for the casual player.
constexpr int KeenCrates = 12 * 7;

// Promised and Variance hold for one round and are multiplied by the rounds when compared, as the
// variances of independent rounds add up. Drawn is the sum over all rounds.
struct EntryCount {
  double Promised = 0;
  // Of the amount that one round brings.
  double Variance = 0;
  double Drawn = 0;
};

// What all lines with one loot table should bring in one round of crates, and what they did.
struct TableCount {
  double Promised = 0;
  double Variance = 0;
  std::map<std::string, EntryCount> Entries;
};

std::string Text(double number) {
  std::array<char, 32> text;
  std::snprintf(text.data(), text.size(), "%.2f", number);
  return text.data();
}

class Opening {
 public:
  explicit Opening(std::vector<std::string> boxIds) : _boxIds(std::move(boxIds)) {
    for (const std::string& id : _boxIds) {
      const auto box = GameSettingsManager::FindLootBox(id);
      if (box->BoxEntries.empty()) throw std::runtime_error("there is no loot box \"" + id + "\"");
      // An id that occurs twice in the list adds its promise twice and is opened twice a round, so
      // both sides stay in step.
      for (const auto& line : box->BoxEntries) Promise(*line);
      _boxes.push_back(box);
    }
  }

  // So many rounds, each with one crate of every kind.
  void Run(int rounds) {
    _rounds = rounds;
    std::vector<RewardsSource> crates;
    for (int round = 0; round < rounds; round++) {
      for (const auto& box : _boxes) {
        RewardsSource& crate =
            crates.emplace_back(ERewardSourceType::FREE_CRATE, "lab", ERewardDisplayType::NONE);
        // Only the rolling is timed. Giving the rewards is left out of the crates a second.
        _rollSeconds += ::Bench::SecondsOf([&] { crate.OpenLootBox(box, true); });
        Count(*crate.Crates.at(0).Roll);
      }
      // Rewards are given in batches: seven kinds reach 1,000 crates after 143 rounds. The last
      // round gives what is left, however few.
      if (crates.size() < 1000 && round + 1 < rounds) continue;
      for (const RewardsSource& crate : crates) RewardManager::GiveRewards(crate);
      crates.clear();
    }
  }

  // Returns what chance cannot explain.
  std::vector<std::string> Print() const {
    std::vector<std::string> faults;
    const double crates = static_cast<double>(_boxes.size());
    TextTable table({"Loot table", ">Entries", ">Promised a crate", ">Drawn", ">Least of its weight", ">Most",
                     ">Casual week", ">Keen week"});
    for (const auto& [id, count] : _tables) {
      double total = 0;
      for (const auto& [entry, amount] : count.Entries) total += amount.Drawn;
      // Finds the entries that got the least and the most of their due. An entry promised 0.2 a
      // round with 2,100 drawn in 10,000 rounds shows 1.05.
      const auto [least, most] = std::ranges::minmax_element(
          count.Entries, {}, [](const auto& entry) { return entry.second.Drawn / entry.second.Promised; });
      const auto share = [&](const auto& entry) {
        return Text(entry->second.Drawn / entry->second.Promised / _rounds);
      };
      table.AddRow({id, std::to_string(count.Entries.size()), Text(count.Promised / crates),
                    Text(total / _rounds / crates), share(least), share(most),
                    Text(count.Promised / crates * CasualCrates),
                    Text(count.Promised / crates * KeenCrates)});
      // With 2 promised a round, a variance of 4 and 10,000 rounds, 20,000 are expected and the
      // deviation is 200, so the amount may be off by 1,000 + 5 + 0.02. The fixed part gives room
      // to rare entries and to those without variance, the last part to rounding.
      const auto isAstray = [&](double amount, const auto& promise) {
        const double expected = promise.Promised * _rounds;
        return std::abs(amount - expected) >
               Deviations * std::sqrt(promise.Variance * _rounds) + Deviations + 1e-6 * expected;
      };
      // Total and entries are tested apart, since a table can bring the right sum from the wrong
      // entries. An entry that was drawn without a promise has an expectation of zero, and is
      // reported once it exceeds the fixed five.
      if (isAstray(total, count)) faults.push_back(id);
      for (const auto& [entry, amount] : count.Entries)
        if (isAstray(amount.Drawn, amount)) faults.push_back(id + ": " + entry);
    }
    table.Print();
    std::printf("%.0f crates a second, rolled\n", _rounds * crates / _rollSeconds);
    return faults;
  }

 private:
  void Promise(const LootBoxEntrySetting& line) {
    const auto entries = LootDropController::FindPlayerLootTable(line.TableId);
    // A line that stands in for another table promises nothing as long as the player can still win
    // from that table.
    const bool isSpare = !line.StandsInFor.empty() && LootDropController::CanWinFrom(line.StandsInFor);
    if (entries.empty() || isSpare) return;
    std::vector<double> weights;
    for (const auto& entry : entries) weights.push_back(entry->Weight);
    const auto shares = DrawShares(weights, line.UniqueLimit);
    // Only legendary lines depend on their DropChance, where 15 means 0.15. The others count as
    // certain.
    const double chance = line.CrateRarity == "legendary" ? std::clamp(line.DropChance, 0, 100) / 100.0 : 1;
    // QuantityMax itself is not reached: from 2 to 5 there are 2, 3 or 4 draws, so spread is 2,
    // the mean 3 and the mean square 9 + 8 / 12 = 9.67. A maximum at or below the minimum gives
    // exactly QuantityMin draws.
    const int spread = std::max(0, line.QuantityMax - line.QuantityMin - 1);
    const double draws = line.QuantityMin + spread / 2.0;
    const double drawsSquare = draws * draws + spread * (spread + 2) / 12.0;

    TableCount& table = _tables[line.TableId];
    double quantity = 0;
    for (std::size_t index = 0; index < entries.size(); index++) {
      const double least = entries[index]->QuantityMinInt(), most = entries[index]->QuantityMaxInt();
      const double each = (least + most) / 2;
      const auto& [share, shareSquare] = shares[index];
      const double times = chance * draws * share;
      // The mean square of how often the entry comes. For two certain draws with a share of 0.25
      // and a shareSquare of 0.0625 it is 0.375 + 0.25 = 0.625. Less the squared mean of 0.25 that
      // leaves 0.375, the variance of two independent draws.
      const double timesSquare = chance * (draws * (share - shareSquare) + drawsSquare * shareSquare);
      EntryCount& entry = table.Entries[entries[index]->EntryId];
      // Adds rather than assigns, because several lines can lead to the same table and entry.
      entry.Promised += times * each;
      // The last term covers the amount within one drop. The squared range is never below the true
      // variance of an amount between least and most, so it errs towards tolerance.
      entry.Variance += each * each * (timesSquare - times * times) + times * (most - least) * (most - least);
      quantity += share * each;
    }
    table.Promised += chance * draws * quantity;
    // Follows the number of draws: one draw with a chance of 0.15 gives 0.15 - 0.0225 = 0.1275,
    // times the square of the mean amount.
    table.Variance += quantity * quantity * (chance * drawsSquare - chance * chance * draws * draws);
  }

  // Adds amounts, not numbers of drops, under the same table and entry keys as Promise, so that
  // the two can be compared.
  void Count(const LootDropController& crate) {
    for (const auto& drop : crate.DropsAvailable)
      _tables[drop->LootEntry()->TableId].Entries[drop->LootTableEntryId].Drawn += drop->DroppedValue;
  }

  std::vector<std::string> _boxIds;
  std::vector<Engine::Ptr<LootBoxSetting>> _boxes;
  std::map<std::string, TableCount> _tables;
  int _rounds = 0;
  double _rollSeconds = 0;
};

void AddBalances(TextTable& table, const std::string& when, const GameState& game) {
  // Joins the counts with spaces, from common to legendary, as in "120 40 9 1".
  const auto cards = [](std::initializer_list<int> counts) {
    std::string text;
    for (const int count : counts) text += (text.empty() ? "" : " ") + std::to_string(count);
    return text;
  };
  table.AddRow(
      {when, std::to_string(game.Totals->TotalCratesOpened), std::to_string(game.Gems()),
       std::to_string(game.Tokins()), std::to_string(game.Business->SkillPoints),
       cards({game.Totals->TotalCommonCardsCollected, game.Totals->TotalRareCardsCollected,
              game.Totals->TotalEpicCardsCollected, game.Totals->TotalLegendaryCardsCollected}),
       cards({game.Totals->TotalCommonManagerCardsCollected, game.Totals->TotalRareManagerCardsCollected,
              game.Totals->TotalEpicManagerCardsCollected,
              game.Totals->TotalLegendaryManagerCardsCollected})});
}

// Free crates in turn, until chance and promise have shown how long a player waits for a legendary strain.
void PrintWaitForLegendary(const GameState& game, const std::vector<std::string>& boxIds, int crates) {
  if (!LootDropController::CanWinFrom(LootTableIds::LegendaryStrains)) return;
  const int promised = GameSettingsManager::Defaults().LegendaryWithinFreeCrates;
  int found = 0, wait = 0, longest = 0;
  for (int opened = 0; opened < crates; opened++) {
    // A find shows only as a rise of this total, so it is read before the crate's rewards are
    // given and compared after.
    const int before = game.Totals->TotalLegendaryCardsCollected;
    RewardsSource crate(ERewardSourceType::FREE_CRATE, "lab", ERewardDisplayType::NONE, FirstLocationId);
    // The box is asked for anew each time and the opened crate is counted afterwards, which lets
    // the promise follow the run of crates. The ids take turns in the order of the schedule.
    crate.OpenLootBox(LegendaryPromise::FindBox(boxIds[opened % boxIds.size()]), false);
    LegendaryPromise::Count(crate);
    RewardManager::GiveRewards(crate);
    // Counts this crate before looking for a find, so a strain in the third crate gives a wait of
    // 3. A last stretch without a find counts towards the longest too.
    longest = std::max(longest, ++wait);
    if (game.Totals->TotalLegendaryCardsCollected == before) continue;
    found++;
    wait = 0;
  }
  std::printf(
      "A legendary strain in one of %d free crates, and never later than in the %dth (promised: %d)\n",
      crates / std::max(1, found), longest, promised);
  // A promise of zero sets no limit.
  if (promised > 0 && longest > promised) throw std::runtime_error("a legendary strain came too late");
}

// The free crates, or those of one kind.
std::vector<std::string> BoxIds(const std::optional<std::string>& crate) {
  if (crate) {
    // The text may name a crate type or be the id of a loot box. What does not parse is taken as
    // an id, and Opening refuses it if that box has no entries.
    const auto type = Engine::ParseEnum<CrateSkinType>(*crate);
    return {type ? CrateSettingsQuery::LootBoxIdByType(*type) : *crate};
  }
  std::vector<std::string> ids;
  for (const auto& row : CrateSettingsQuery::RegularChestSchedule())
    ids.push_back(row->LootBoxIdOverride.empty() ? CrateSettingsQuery::LootBoxIdByType(row->CrateType)
                                                 : row->LootBoxIdOverride);
  return ids;
}

}  // namespace

void Crates(Engine::Arguments& arguments) {
  const std::string document = TakeConfigText(arguments);
  const double crates = arguments.TakeNumber("--open").value_or(100000);
  const auto crate = arguments.TakeText("--crate");
  const auto saveFile = arguments.TakeText("--save");
  const auto seed = static_cast<std::uint64_t>(arguments.TakeNumber("--seed").value_or(1));
  arguments.ExpectEnd();

  Engine::HeadlessPlatform platform;
  const ::Bench::Sandbox rules(platform);
  // The settings are in force before the save is parsed, and the state is current before Opening
  // asks what the player can win.
  GameConfigData::Replace(GameConfigData::Parse(document));
  const auto game =
      saveFile ? SavedGame::Parse(Engine::Files::Read(*saveFile)) : ::Bench::StartWideOpenGame();
  GameStateManager::SetState(game);
  // Seeded after the game has been set up, so that random draws made there don't shift the rolls
  // that follow.
  Engine::Random::Seed(seed);

  const std::vector<std::string> ids = BoxIds(crate);
  if (ids.empty()) throw std::runtime_error("no crate comes free");
  TextTable balances({"", ">Crates", ">Gems", ">Tokins", ">Skill points", ">Strain cards", ">Manager cards"});
  AddBalances(balances, "Before", *game);
  Opening opening(ids);
  // --open counts crates and Run counts rounds: 100,000 crates of seven kinds make 14,285 rounds.
  // At least one is run.
  opening.Run(std::max(1, static_cast<int>(crates / static_cast<double>(ids.size()))));
  AddBalances(balances, "After", *game);
  balances.Print();
  const auto faults = opening.Print();
  // Opens as many crates again, after the balances have been printed, so they don't appear there.
  // A single chosen kind is left out, as the promise is about the free crates.
  if (!crate) PrintWaitForLegendary(*game, ids, static_cast<int>(crates));
  for (const std::string& fault : faults) std::printf("astray: %s\n", fault.c_str());
  if (!faults.empty()) throw std::runtime_error("the crates do not hold what their tables promise");
}

}  // namespace Tools::Lab
