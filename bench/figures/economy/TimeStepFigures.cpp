/*
 * Measures by wall clock what a time step costs in a large late game. Three figures give a frame
 * step as a percentage of a plain calculation, after no change, after an upgrade and with
 * everything marked as changed; the fourth gives a step of a whole week in frame steps. Each
 * builds its own LateGame, which holds the global state and configuration while it lives, and
 * collects times in Samples, whose medians it divides.
 */
#include <algorithm>
#include <chrono>
#include <cstdio>

#include "bench/figures/Figure.h"
#include "bench/rivals/PlainEconomy.h"
#include "bench/samples/Allocations.h"
#include "bench/samples/RandomBusiness.h"
#include "bench/samples/Sandbox.h"
#include "engine/Platform/HeadlessPlatform.h"
#include "game/Core/RateMarks.h"
#include "game/Managers/GameStateManager.h"
#include "game/Managers/Time/TimerManager.h"
#include "game/Setting/DefaultSettings.h"
#include "game/Setting/GameConfigData.h"
#include "game/Setting/GameSettingsManager.h"
#include "game/State/GameState.h"
#include "game/State/Locations/GrowLocationState.h"
#include "game/State/Locations/PlotState.h"
#include "game/State/Root/SavedBusiness.h"

namespace Bench {
namespace {

using namespace Tovra;

constexpr double FrameSeconds = 1.0 / 60;
constexpr double WeekSeconds = 7 * 86'400;

// The times of one kind of work, in microseconds.
class Samples {
 public:
  // Subtracting the count before and adding the one after leaves the difference: 500 and then 507
  // add 7. The second count is read before the time is stored, so growth of the vector is not
  // charged to the work.
  void Take(const auto& work) {
    _allocations -= AllocationCount();
    const auto start = std::chrono::steady_clock::now();
    work();
    const std::chrono::duration<double, std::micro> time = std::chrono::steady_clock::now() - start;
    _allocations += AllocationCount();
    _times.push_back(time.count());
  }

  // Gives the median.
  double Print(const char* name) {
    // Needs at least one sample. For 2,020 samples the median is at index 1010 and the 99th
    // percentile at 1999; for 31 the latter is index 30, the slowest.
    std::ranges::sort(_times);
    const double median = _times[_times.size() / 2];
    std::printf("  %-22s median %9.2f us, 99th percentile %9.2f us, %7.1f allocations\n", name, median,
                _times[_times.size() * 99 / 100], static_cast<double>(_allocations) / _times.size());
    return median;
  }

 private:
  std::vector<double> _times;
  std::int64_t _allocations = 0;
};

// 32 full locations and the tutorial: 1,027 tables and 323 placed managers, all of whose boosts run.
struct LateGame {
  LateGame() {
    const auto world = MakeWorldOf(32);
    // Or most of a long absence would not be paid at all.
    world->Settings.Defaults->MaxSecondsIdleIncome = WeekSeconds;
    GameConfigData::Replace(world);
    StartRandomBusiness({.Locations = 33}, Random);
    // The first step of a new game is taken here, so that it is not among the samples.
    Step();
  }
  ~LateGame() {
    GameStateManager::SetState(nullptr);
    GameConfigData::Replace(DocumentBefore);
  }

  static void Step() { GameStateManager::Instance()->AddSeconds(FrameSeconds, TimestepReason::Ticks); }

  void UpgradeAndSell() {
    const GameState& game = *GameStateManager::State();
    // Anywhere but in the tutorial, whose three tables would flatter the figure.
    GrowLocationState& location = *game.Business->AllGrowLocationsState.EntryAt(Random.Range(1, 33)).second;
    PlotState& plot = *location.Plots[Random.Range(0, static_cast<int>(location.Plots.size()))];
    // A table at its top level starts over, which leaves AddLevel something to add however many
    // rounds are run.
    if (plot.MaxLevelReached()) plot.LoadDefaults();
    plot.AddLevel();
    (*game.Business->AllGrowLocationsState.Find(game.CurrentLocationId))->AddCash(100);
  }

  // Read before the constructor's body replaces the configuration, and put back by the destructor.
  Engine::Ptr<GameConfigData> DocumentBefore = GameConfigData::CurrentData();
  Engine::HeadlessPlatform Platform;
  Sandbox Rules{Platform};
  // The fixed seed gives the same business and the same upgrades in every run.
  Engine::RandomGenerator Random{1};
};

double PercentOfPlain(const std::function<void(LateGame&)>& change) {
  LateGame game;
  Samples ours;
  Samples plain;
  for (int round = 0; round < Rounds(101); round++) {
    for (int frame = 0; frame < 20; frame++) {
      change(game);
      ours.Take(LateGame::Step);
    }
    change(game);
    plain.Take([] { PlainEconomy::AddSeconds(FrameSeconds); });
    // After the plain calculation everything is marked and one step goes untimed, so that this
    // catching up does not land in the next round's samples.
    RateMarks::EverythingChanged();
    LateGame::Step();
  }
  // Stored first so that this line is printed first: the order of two calls within one expression
  // is not fixed.
  const double median = ours.Print("time step");
  return 100 * median / plain.Print("written out plainly");
}

double WeekInFrameSteps() {
  LateGame game;
  Samples frames;
  Samples weeks;
  for (int round = 0; round < Rounds(31); round++) {
    for (auto& [key, left] : GameStateManager::State()->Business->CountdownTimers) {
      // Spreads the ends between a minute and a week: a random value of 0.5 gives 302,430 seconds.
      // The minute outlasts the 101 frame steps that follow, about 1.7 seconds, so the timers are
      // left to end in the week's step.
      TimerManager::Instance()->SetTimeLeft(key, 60 + (WeekSeconds - 60) * game.Random.Value());
    }
    LateGame::Step();
    for (int frame = 0; frame < 100; frame++) {
      game.UpgradeAndSell();
      frames.Take(LateGame::Step);
    }
    weeks.Take([] { GameStateManager::Instance()->AddSeconds(WeekSeconds, TimestepReason::Sync); });
  }
  std::printf("  %zu timers end in the week\n", GameStateManager::State()->Business->CountdownTimers.size());
  const double median = weeks.Print("week away");
  return median / frames.Print("step after an upgrade");
}

const FigureRegistration Unchanged({"economy", "step-unchanged-percent", 1,
                                    [] { return PercentOfPlain([](LateGame&) {}); }});
const FigureRegistration Upgraded({"economy", "step-upgraded-percent", 1,
                                   [] { return PercentOfPlain(&LateGame::UpgradeAndSell); }});
const FigureRegistration AllMarked({"economy", "step-all-marked-percent", 5, [] {
                                      return PercentOfPlain(
                                          [](LateGame&) { RateMarks::EverythingChanged(); });
                                    }});
// The week spans about 36 million frames, yet its step may cost no more than 500 of them.
const FigureRegistration Week({"economy", "week-away-in-steps", 500, WeekInFrameSteps});

}  // namespace
}  // namespace Bench
