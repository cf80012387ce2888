#pragma once

#include <optional>
#include <string>

#include "bench/samples/PlayedGame.h"
#include "game/Core/TutorialGates.h"
#include "tools/lab/Tutorial/Newcomer.h"

namespace Tools::Lab {

struct Course;

// Somebody past his first day, who is given one lesson and knows all the others.
class Student {
 public:
  // Pictures of the steps go into the folder.
  Student(const Course& course, Engine::PixelSize screen, std::optional<std::string> pictures);

  // Waits for the lesson and does what the hand shows until it is over. Throws when it does not come, or
  // leads nowhere.
  void Follow();
  // The same, but the game is killed as each step begins.
  void FollowThroughKills();
  // The same, with that many blunders before each step.
  void Stumble(int seed, int blunders);
  // Throws if it comes again, in this visit or the next.
  void ExpectNoMore();

 private:
  // The current one, or 0.
  int Step() const;
  bool HasLearnt() const;
  void Begin();
  void ActToNextStep();
  // Which must reach nothing that they hide.
  void TapWords();
  // He closes what has opened by itself, and looks where the lesson would begin.
  void LookAround();
  void TapSign();
  void Restart(double secondsAway, bool isKilled);
  void Shoot(const std::string& name);

  const Course& _course;
  std::optional<std::string> _pictures;
  ::Bench::PlayedGame _game;
  // From now on: his first day is over.
  const Tovra::TutorialGates::FirstLesson _isTaught;
  Newcomer _player;
  bool _hasBegun = false;
};

}  // namespace Tools::Lab
