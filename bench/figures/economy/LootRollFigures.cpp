/*
 * Measures the opening of crates that hold only cards, once against a bare weighted draw and once
 * with thousands of extra loot tables against none. Each measurement builds its own Crates, which
 * replaces the global configuration, starts a game in it and puts the former configuration back
 * when destroyed.
 */
#include <algorithm>
#include <stdexcept>
#include <vector>

#include "bench/figures/Figure.h"
#include "bench/samples/Reread.h"
#include "bench/samples/Sandbox.h"
#include "bench/samples/WideOpenGame.h"
#include "engine/Core/Random.h"
#include "engine/Platform/HeadlessPlatform.h"
#include "game/Managers/GameStateManager.h"
#include "game/Managers/Rewards/LootDropController.h"
#include "game/Setting/GameConfigData.h"
#include "game/Setting/GameSettingsManager.h"
#include "game/Setting/LocationIds.h"
#include "game/Setting/Rewards/LootBoxEntrySetting.h"
#include "game/Setting/Rewards/LootBoxSetting.h"
#include "game/Setting/Rewards/LootTableEntrySetting.h"
#include "game/State/GameState.h"
#include "game/State/Rewards/LootDropData.h"

namespace Bench {
namespace {

using namespace Tovra;

constexpr int CratesPerRound = 3000;
constexpr int OtherTables = 5000;

// A game in which everything can be won, and a crate that holds nothing but cards.
struct Crates {
  explicit Crates(int otherTables = 0) {
    const auto world = GameConfigData::ConfigDataFromBuild();
    for (int number = 0; number < otherTables; number++) {
      const auto entry = Engine::MakePtr<LootTableEntrySetting>(*world->Settings.LootTables.back());
      entry->EntryId += std::to_string(number);
      entry->TableId += std::to_string(number);
      world->Settings.LootTables.push_back(entry);
    }
    GameConfigData::Replace(Reread(world));
    StartWideOpenGame();
    Box = GameSettingsManager::FindMainGameLootBox("crate3");
    std::erase_if(Box->BoxEntries, [](const auto& line) { return !line->IsStrainCardEntry(); });
  }
  ~Crates() {
    GameStateManager::SetState(nullptr);
    GameConfigData::Replace(_worldBefore);
  }

  // An empty crate throws, because a roll that gives nothing would look fast for the wrong reason.
  void Open() const {
    for (int crate = 0; crate < CratesPerRound; crate++) {
      if (!LootDropController::ForLootBox(Box, FirstLocationId, false).HasDropAvailable())
        throw std::logic_error("The crate was empty");
    }
  }

  // Declared before the sandbox, which is constructed from it and must be destroyed first.
  Engine::HeadlessPlatform Platform;
  Sandbox Rules{Platform};
  Engine::Ptr<LootBoxSetting> Box;

 private:
  // Member initialisers run before the constructor's body, so this still gets the configuration
  // from before the replacement.
  Engine::Ptr<GameConfigData> _worldBefore = GameConfigData::CurrentData();
};

// The rows of one line with the running total of their weights, and how much was drawn of each.
struct PreparedLine {
  explicit PreparedLine(const LootBoxEntrySetting& line) : Draws(line.QuantityMin) {
    for (const auto& entry : GameSettingsManager::FindLootTable(line.TableId, FirstLocationId)) {
      Total += entry->Weight;
      Ends.push_back(Total);
    }
    Drawn.resize(Ends.size());
  }

  // Weights of 1, 3 and 6 give the ends 1, 4 and 10. A target of 4.5 passes the first two and
  // stops at the third row. The last row takes whatever remains, so the index stays within the
  // table even if the target reaches the total. The table needs at least one row.
  void Draw() {
    for (int draw = 0; draw < Draws; draw++) {
      const double target = Engine::Random::Value() * Total;
      std::size_t row = 0;
      while (row + 1 < Ends.size() && Ends[row] <= target) row++;
      Drawn[row]++;
    }
  }

  int Draws;
  double Total = 0;
  std::vector<double> Ends;
  std::vector<int> Drawn;
};

double MeasureRoll() {
  const Crates crates;
  std::vector<PreparedLine> lines;
  // The tables are looked up and summed here, ahead of the timing, so the rival pays only for its
  // draws.
  for (const auto& line : crates.Box->BoxEntries) lines.emplace_back(*line);
  return MedianRatio([&] { crates.Open(); },
                     [&] {
                       for (int crate = 0; crate < CratesPerRound; crate++) {
                         for (PreparedLine& line : lines) line.Draw();
                       }
                     });
}

double MeasureOtherTables() {
  const auto open = [](int otherTables) {
    const Crates crates(otherTables);
    crates.Open();
    std::vector<double> seconds(Rounds(15));
    std::ranges::generate(seconds, [&] { return SecondsOf([&] { crates.Open(); }); });
    // Interruptions can only add time, so the fastest round is the closest to the true cost.
    return std::ranges::min(seconds);
  };
  return open(OtherTables) / open(0);
}

const FigureRegistration Roll({"economy", "crate-roll", 3, MeasureRoll});
// With a limit of 1.2, the extra tables may make a crate at most a fifth slower.
const FigureRegistration WithOtherTables({"economy", "crate-roll-with-5000-other-tables", 1.2,
                                          MeasureOtherTables});

}  // namespace
}  // namespace Bench
