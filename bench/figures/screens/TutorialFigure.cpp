#include "bench/figures/Figure.h"
#include "bench/samples/Furnishing.h"
#include "bench/samples/PlayedGame.h"
#include "game/Core/Events/InterfaceEvents.h"
#include "game/Core/TutorialGates.h"
#include "game/UI/Tutorial/TutorialRoot.h"

namespace Bench {
namespace {

constexpr Engine::PixelSize Screen{1280, 720};
constexpr int FramesPerTurn = 30;
constexpr int Turns = 301;

// The frames of a late game in which every tutorial waits, against those without any.
double MeasureWaitingTutorials() {
  const Tovra::TutorialGates::FirstLesson lesson;
  PlayedGame played(Screen);
  FurnishLateFloor(played);
  played.game.RunFor(2);
  // The player knows all that they would show him here.
  Tovra::GameEvents::Trigger_GrowRoomUpgradeOptionChanged();
  Engine::SceneObject& tutorials = Tovra::TutorialRoot::Instance()->Object();
  const auto run = [&](bool hasTutorials) {
    tutorials.SetActive(hasTutorials);
    for (int frame = 0; frame < FramesPerTurn; frame++) played.game.RunFrame();
  };
  return MedianRatio([&] { run(true); }, [&] { run(false); }, Turns);
}

const FigureRegistration WaitingTutorials({"screens", "waiting-tutorials-add-percent", 2,
                                           [] { return PercentAdded(MeasureWaitingTutorials()); }});

}  // namespace
}  // namespace Bench
