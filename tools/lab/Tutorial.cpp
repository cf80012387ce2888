/*
 * Plays the tutorial with simulated players to find out whether it can be finished: straight
 * through, with the game killed at each step, or with random blunders. With --all it does the same
 * for the registered courses instead. Newcomer plays the opening tutorial, Student the courses.
 * Failures travel as exceptions; Study collects them over its courses and throws at the end, while
 * the other ways stop at the first.
 */
#include <cstdio>
#include <stdexcept>

#include "engine/Core/Arguments.h"
#include "engine/Graphics/Picture.h"
#include "engine/Storage/Files.h"
#include "game/Core/TutorialGates.h"
#include "game/Setting/LocationIds.h"
#include "tools/lab/SavedGame.h"
#include "tools/lab/TakeLanguage.h"
#include "tools/lab/Tutorial/Course.h"
#include "tools/lab/Tutorial/Newcomer.h"
#include "tools/lab/Tutorial/Student.h"
#include "tools/lab/Verbs.h"

namespace Tools::Lab {
namespace {

// Fractions are cut off: 125.9 seconds become "2m 5s".
std::string TimeText(double seconds) {
  return std::to_string(static_cast<int>(seconds) / 60) + "m " +
         std::to_string(static_cast<int>(seconds) % 60) + "s";
}

// Killed at the beginning of each step, the game goes on there or one step earlier.
void Kill() {
  ::Bench::PlayedGame game;
  Newcomer player(game);
  for (int step = 1; !Newcomer::HasFinished(); step++) {
    player.PlayTo(step);
    // PlayTo also returns when the tutorial ends, and then there is no step left to be killed in.
    if (Newcomer::HasFinished()) break;
    const int reached = Newcomer::Step();
    game.Restart(5, true);
    // Has to follow the restart, since the player's finger is bound to the application that was
    // current before.
    player.Return();
    game.game.RunFor(2);
    const int resumed = Newcomer::Step();
    std::printf("step %2d: goes on at %d\n", reached, resumed);
    if (resumed < reached - 1) throw std::runtime_error("steps were lost");
    // PlayTo may have come further than it was asked to. If step 3 was wanted and 4 reached, the
    // loop goes on with 5 and does not kill the game at 4 again.
    step = std::max(step, reached);
  }
}

void Stumble(int run, int blunders, const std::optional<std::string>& picture) {
  ::Bench::PlayedGame game;
  game.platform.SetFrameLength(0.05);
  Newcomer player(game);
  // The run's number is the seed, so a failure in run 17 can be repeated with --clumsy --seed 17
  // --runs 1.
  Engine::RandomGenerator random(run);
  try {
    // The next goal is taken from where he stands, as a blunder may itself have moved the tutorial
    // on.
    for (int step = 1; !Newcomer::HasFinished(); step = Newcomer::Step() + 1) {
      for (int count = random.Range(0, blunders); count > 0; count--) player.Blunder(random);
      player.PlayTo(step);
    }
  } catch (const std::exception& failure) {
    // The game is declared outside the try block, so it still stands as it was when the run
    // failed.
    if (picture) Engine::Files::Write(*picture, game.game.Capture().ToPng());
    throw std::runtime_error("run " + std::to_string(run) + ": " + failure.what());
  }
}

// The hand stays with him until he has outgrown the garage. A picture is drawn each minute.
void MoveOut(::Bench::PlayedGame& game, Newcomer& player, const std::optional<std::string>& pictures) {
  constexpr int MostMinutes = 40;
  const double start = game.platform.RealTime();
  player.BuysWhatIsOffered = true;
  for (int minute = 0; State().CurrentLocationId == Tovra::TutorialLocationId; player.Act()) {
    // Act is in the loop's header, so he plays on after this; the rest of the body runs once a
    // minute.
    if (game.platform.RealTime() - start < minute * 60) continue;
    if (pictures) {
      // Cutting the first digit off 100 + minute pads the name to two places: minute 7 gives 107
      // and "07.png".
      const std::string name = std::to_string(100 + minute).substr(1) + ".png";
      Engine::Files::Write(Engine::Files::Inside(*pictures, name), game.game.Capture().ToPng());
    }
    // The value before the increment is compared, so minute 40 still passes and minute 41 throws,
    // after its picture has been written.
    if (minute++ > MostMinutes) throw std::runtime_error("no hint leads out of the garage");
  }
}

void PlayThrough(Engine::PixelSize screen, const Engine::Edges& insets,
                 const std::optional<std::string>& pictures) {
  ::Bench::PlayedGame game(screen);
  game.platform.SetSafeAreaInsets(insets);
  Newcomer player(game);
  const double start = game.platform.RealTime();
  for (int step = 1; !Newcomer::HasFinished(); step = Newcomer::Step() + 1) {
    player.PlayTo(step);
    std::printf("step %2d after %s\n", Newcomer::Step(), TimeText(game.platform.RealTime() - start).c_str());
  }
  MoveOut(game, player, pictures);
  std::printf("the first town after %s\n", TimeText(game.platform.RealTime() - start).c_str());
}

// Each feature's lesson, in a game of its own.
void Study(Engine::Arguments& arguments) {
  const bool isKilled = arguments.TakeFlag("--kill");
  const bool isClumsy = arguments.TakeFlag("--clumsy");
  const int seed = static_cast<int>(arguments.TakeNumber("--seed").value_or(1));
  const auto only = arguments.TakeText("--only");
  // Several of these may run at once.
  const int parts = static_cast<int>(arguments.TakeNumber("--parts").value_or(1));
  const int part = static_cast<int>(arguments.TakeNumber("--part").value_or(1));
  const auto screen = arguments.TakeSize("--size").value_or(Engine::HeadlessPlatform::DefaultSize);
  const auto pictures = arguments.TakeText("--pictures");
  arguments.ExpectEnd();

  constexpr int MostBlundersInAStep = 4;
  std::string failures;
  for (int number = 0; const Course& course : Courses()) {
    // With 3 parts, part 1 takes the courses 1, 4, 7 and part 3 takes 3, 6, 9, because 3 % 3 is 0.
    // The number is raised before --only is looked at, so a course belongs to the same part with
    // or without it.
    if (++number % parts != part % parts || (only && course.Lesson != *only)) continue;
    try {
      Student student(course, screen, pictures);
      if (isKilled) {
        student.FollowThroughKills();
      } else {
        isClumsy ? student.Stumble(seed, MostBlundersInAStep) : student.Follow();
      }
      student.ExpectNoMore();
      std::printf("%s\n", std::string(course.Lesson).c_str());
    } catch (const std::exception& failure) {
      failures += "\n" + std::string(course.Lesson) + ": " + failure.what();
    }
    // Lets the result of each course be seen at once, even when the output goes to a file or a
    // pipe.
    std::fflush(stdout);
  }
  if (!failures.empty()) throw std::runtime_error("not all can be followed:" + failures);
}

}  // namespace

void Tutorial(Engine::Arguments& arguments) {
  TakeLanguage(arguments);
  // Branches off before the other flags are taken, since Study takes --kill, --clumsy and more for
  // itself.
  if (arguments.TakeFlag("--all")) return Study(arguments);
  const bool isKilled = arguments.TakeFlag("--kill");
  const bool isClumsy = arguments.TakeFlag("--clumsy");
  const int runs = static_cast<int>(arguments.TakeNumber("--runs").value_or(200));
  const int first = static_cast<int>(arguments.TakeNumber("--seed").value_or(1));
  const auto picture = arguments.TakeText("--shot");
  const auto pictures = arguments.TakeText("--pictures");
  const auto screen = arguments.TakeSize("--size").value_or(Engine::HeadlessPlatform::DefaultSize);
  const auto insets = arguments.TakeEdges("--safe-area").value_or(Engine::Edges{});
  arguments.ExpectEnd();
  // Kept until the function returns, and so during all the runs below; Study has gone its own way
  // without it.
  const Tovra::TutorialGates::FirstLesson lesson;
  if (isKilled) return Kill();
  if (!isClumsy) return PlayThrough(screen, insets, pictures);
  constexpr int MostBlundersInAStep = 8;
  // By default the runs are 1 to 200; with --seed 5 --runs 3 they are 5, 6 and 7.
  for (int run = first; run < first + runs; run++) Stumble(run, MostBlundersInAStep, picture);
  std::printf("%d players have stumbled to the end.\n", runs);
}

}  // namespace Tools::Lab
