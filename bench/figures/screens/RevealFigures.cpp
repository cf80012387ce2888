/*
 * Measures the two steps of showing rewards, the reveal itself and the summary that skipping leads
 * to, each for a first and for a repeated time. The measurements share a stage whose Open,
 * ShowSummary and Close each run the game on, so they have to be called in that order.
 */
#include "bench/figures/Figure.h"
#include "bench/samples/Furnishing.h"
#include "bench/samples/PlayedGame.h"
#include "bench/samples/SampleRewards.h"
#include "game/Managers/Rewards/RewardManager.h"
#include "game/UI/Popup/Rewards/PopupRewards.h"

namespace Bench {
namespace {

using namespace Tovra;

constexpr int RewardCount = 36;

// Over the late game's floor, with everything booked.
struct RevealStage {
  RevealStage() {
    FurnishLateFloor(played);
    played.game.RunFor(1);
  }

  void Open() {
    RewardManager::ShowPopupForRewards(source);
    played.game.RunFrame();
  }
  void ShowSummary() {
    PopupRewards::Instance()->Skip();
    played.game.RunFrame();
  }
  void Close() {
    PopupRewards::Instance()->Hide();
    // Three seconds pass untimed, so the next opening does not overlap with the closing.
    played.game.RunFor(3);
  }

  PlayedGame played;
  // Declared after the game, so the rewards are made once it exists. The same ones are shown at
  // each opening.
  const RewardsSource source = SampleRewards(RewardCount);
};

double MeasureFirstReveal() {
  RevealStage stage;
  // Measured a single time, as a stage has just one first opening. Times 60 gives frames at 60 a
  // second: 0.05 seconds are 3.
  return 60 * SecondsOf([&] { stage.Open(); });
}

double MeasureSecondReveal() {
  RevealStage stage;
  return MedianFrames([&] { stage.Open(); }, [&] { stage.Close(); });
}

double MeasureFirstSummary() {
  RevealStage stage;
  stage.Open();
  return 60 * SecondsOf([&] { stage.ShowSummary(); });
}

double MeasureSecondSummary() {
  RevealStage stage;
  stage.Open();
  return MedianFrames([&] { stage.ShowSummary(); },
                      [&] {
                        stage.Close();
                        // The summary is reached from an open reveal, so the untimed part opens
                        // one again.
                        stage.Open();
                      });
}

const FigureRegistration RevealRegistrations[] = {
    FigureRegistration({"screens", "reveal-first-opening", 3, MeasureFirstReveal}),
    FigureRegistration({"screens", "reveal-second-opening", 1, MeasureSecondReveal}),
    FigureRegistration({"screens", "reveal-first-summary", 3, MeasureFirstSummary}),
    FigureRegistration({"screens", "reveal-second-summary", 1, MeasureSecondSummary})};

}  // namespace
}  // namespace Bench
