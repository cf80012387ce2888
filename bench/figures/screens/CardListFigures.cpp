#include <optional>

#include "bench/figures/Figure.h"
#include "bench/figures/screens/ScreenTrial.h"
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

// Each round has an engine of its own, in which no letter has been drawn yet.
double MeasureFirstOpening() {
  std::optional<Stage> stage(std::in_place);
  return MedianFrames([&] { stage->Open(); }, [&] { stage.emplace(); }, 7);
}

double MeasureSecondOpening() {
  Stage stage;
  return MedianFrames([&] { stage.Open(); }, [&] { stage.Close(); });
}

// Plain lists over the late game's floor.
constexpr std::string_view Collection = "CardCollection";
void MakeCollection() { CardCollection::Make(); }
const ScreenTrial Album{MakeCollection, Collection, {.Number = CardCount}};
const ScreenTrial Ranking{MakeCollection, Collection, {.Number = 3000}};

const FigureRegistration OpenAlbum({"screens", "list-open", 1.1, [] { return Album.OpenOverClosed(); }});
const FigureRegistration OpenRanking({"screens", "long-list-open", 1.1,
                                      [] { return Ranking.OpenOverClosed(); }});
const FigureRegistration FirstRanking({"screens", "long-list-first-opening", 3,
                                       [] { return Ranking.FirstOpening(); }});
const FigureRegistration First({"screens", "list-first-opening", 3, MeasureFirstOpening});
const FigureRegistration Second({"screens", "list-second-opening", 1, MeasureSecondOpening});

}  // namespace
}  // namespace Bench
