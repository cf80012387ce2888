/*
 * Carries out the measurements that a ScreenTrial offers. Each one builds a Stage with a fresh
 * game, a furnished floor and the trial's own filling, and then shows and hides the screen while
 * sales go on.
 */
#include "bench/figures/screens/ScreenTrial.h"

#include <algorithm>

#include "bench/figures/Figure.h"
#include "bench/samples/Furnishing.h"
#include "bench/samples/PlayedGame.h"
#include "game/Managers/GameStateManager.h"
#include "game/State/GameState.h"
#include "game/State/Locations/CountryState.h"
#include "game/State/Player/OptionsState.h"
#include "game/State/Root/SavedAccount.h"

namespace Bench {
namespace {

using namespace Tovra;

constexpr int FramesPerTurn = 60;

struct Stage {
  // The trial's filling comes after the floor, so it finds a complete state. The frames at the end
  // let all of it settle.
  explicit Stage(const ScreenTrial& of) : trial(of) {
    FurnishLateFloor(played);
    played.LookAt(AmongTheTables);
    GameStateManager::State()->Account->Options->LevelUpgradeOption = LevelUpgradeOptions::Max;
    if (trial.FillUp) trial.FillUp();
    RunFrames(FramesPerTurn);
  }

  void RunFrames(int count) {
    for (int frame = 0; frame < count; frame++) {
      GameStateManager::State()->CurrentCountryState()->AddCash(1);
      played.game.RunFrame();
    }
  }
  void Open(int frames = 1) {
    Screens::Show(trial.Screen, trial.Request);
    RunFrames(frames);
  }
  void Close(int frames = 1) {
    Screens::HideAll();
    RunFrames(frames);
  }

  // A reference, so a Stage must not outlive its trial.
  const ScreenTrial& trial;
  PlayedGame played;
};

}  // namespace

double ScreenTrial::OpenOverClosed() const {
  Stage stage(*this);
  std::vector<double> ratios;
  for (int turn = 0; turn < Rounds(15); turn++) {
    // Sixty untimed frames after each switch keep the opening and closing themselves out of the
    // comparison.
    stage.Open(FramesPerTurn);
    const double open = SecondsOf([&] { stage.RunFrames(FramesPerTurn); });
    stage.Close(FramesPerTurn);
    ratios.push_back(open / SecondsOf([&] { stage.RunFrames(FramesPerTurn); }));
  }
  std::ranges::sort(ratios);
  // Index 7 of 15 sorted ratios, so single disturbed turns drop out.
  return ratios[ratios.size() / 2];
}

double ScreenTrial::FirstOpening() const {
  Stage stage(*this);
  // One timing on a fresh stage, in frames of a sixtieth of a second.
  return 60 * SecondsOf([&] { stage.Open(); });
}

double ScreenTrial::SecondOpening() const {
  Stage stage(*this);
  return MedianFrames([&] { stage.Open(); }, [&] { stage.Close(); });
}

}  // namespace Bench
