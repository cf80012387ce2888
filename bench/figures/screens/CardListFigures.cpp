#include "bench/figures/Figure.h"
#include "bench/samples/CardCollection.h"
#include "bench/samples/Sandbox.h"
#include "engine/Platform/HeadlessPlatform.h"
#include "game/Managers/GameStateManager.h"
#include "game/State/GameState.h"

namespace Bench {
namespace {

constexpr int CardCount = 150;

// A new game with the closed screen.
struct Stage {
  Stage() {
    const auto state = Engine::MakePtr<Tovra::GameState>();
    Tovra::GameStateManager::SetState(state);
    state->LoadDefaults();
    sandbox.RunFrames(2);
  }
  ~Stage() { Tovra::GameStateManager::SetState(nullptr); }

  // The frame of the tap, in which all is made, laid out and drawn.
  void Open() {
    screen.Open({.Number = CardCount});
    sandbox.RunFrames();
  }
  void Close() {
    screen.Hide();
    sandbox.RunFrames();
  }

  Engine::HeadlessPlatform platform;
  Sandbox sandbox{platform};
  CardCollection& screen = CardCollection::Make();
};

double MeasureFirstOpening() {
  Stage stage;
  return MedianFrames([&] { stage.Open(); },
                      [&] {
                        stage.screen.Fill(0);
                        stage.Close();
                      });
}

double MeasureSecondOpening() {
  Stage stage;
  return MedianFrames([&] { stage.Open(); }, [&] { stage.Close(); });
}

const FigureRegistration First({"screens", "list-first-opening", 3, MeasureFirstOpening});
const FigureRegistration Second({"screens", "list-second-opening", 1, MeasureSecondOpening});

}  // namespace
}  // namespace Bench
