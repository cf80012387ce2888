#include "bench/figures/Figure.h"
#include "bench/samples/Furnishing.h"
#include "bench/samples/JoinedEvent.h"
#include "bench/samples/PlayedGame.h"
#include "game/Core/Events/InterfaceEvents.h"
#include "game/Core/TutorialGates.h"
#include "game/Managers/Lessons/LessonManager.h"
#include "game/State/Event/EventState.h"
#include "game/UI/Tutorial/Lessons/FeatureTutorialManager.h"
#include "game/UI/Tutorial/TutorialRoot.h"

namespace Bench {
namespace {

constexpr Engine::PixelSize Screen{1280, 720};
// A prime number, or what the floor and the HUD do every few seconds would always fall to the same side.
constexpr int FramesPerTurn = 113;
constexpr int Turns = 151;

// Whether each is due or needed no more, as if none had come. The game asks as often.
void AskAll() {
  for (const Tovra::Lesson& lesson : Tovra::Lessons()) {
    if (!lesson.HasPlace() || !lesson.IsDue) continue;
    lesson.IsKnown();
    lesson.IsDue();
  }
}

// Whoever plays on is taught one after the other, and while one shows, it does not wait.
void FinishLessons(Engine::SceneObject& tutorials) {
  for (const auto& lesson : Engine::FindAllBelow<Tovra::FeatureTutorialManager>(tutorials)) {
    if (lesson->IsShowing()) lesson->FinishTutorial();
  }
}

// From then on the next ones are minutes apart.
void TakeFirstLessons(PlayedGame& played, Engine::SceneObject& tutorials) {
  constexpr int SecondsOfLessons = 240;
  for (int second = 0; second < Rounds(SecondsOfLessons); second++) {
    played.game.RunFor(1);
    FinishLessons(tutorials);
  }
}

// The frames of a late game in which every lesson waits, against those without any.
double MeasureWaitingTutorials(void (*goThere)(PlayedGame&)) {
  const Tovra::TutorialGates::FirstLesson lesson;
  PlayedGame played(Screen);
  goThere(played);
  played.game.RunFor(2);
  // The player knows all that they would show him here.
  Tovra::GameEvents::Trigger_GrowRoomUpgradeOptionChanged();
  Engine::SceneObject& tutorials = Tovra::TutorialRoot::Instance()->Object();
  TakeFirstLessons(played, tutorials);
  const auto run = [&](bool hasTutorials) {
    tutorials.SetActive(hasTutorials);
    Tovra::LessonManager::Instance()->Object().SetActive(hasTutorials);
    for (int frame = 0; frame < FramesPerTurn; frame++) {
      if (hasTutorials && frame % Engine::FramesPerSecond == 0) AskAll();
      played.game.RunFrame();
    }
  };
  const auto finish = [&] {
    tutorials.SetActive(true);
    FinishLessons(tutorials);
  };
  return MedianRatio([&] { run(true); }, [&] { run(false); }, Turns, finish);
}

void GoToEvent(PlayedGame& played) {
  // The one with the most to teach.
  constexpr std::string_view Event = "eventCastle";
  const auto strains = JoinEvent(Event).StrainsInDeck();
  BuildBusiness({.LocationId = std::string(Event), .Rooms = 8, .Level = 200, .Strains = strains});
  played.TravelTo(std::string(Event));
  played.LookAt(AmongTheTables);
}

const FigureRegistration WaitingTutorials({"screens", "waiting-tutorials-add-percent", 2, [] {
                                             return PercentAdded(MeasureWaitingTutorials(FurnishLateFloor));
                                           }});
const FigureRegistration WaitingAtEvent({"screens", "waiting-tutorials-at-event-add-percent", 2,
                                         [] { return PercentAdded(MeasureWaitingTutorials(GoToEvent)); }});

}  // namespace
}  // namespace Bench
