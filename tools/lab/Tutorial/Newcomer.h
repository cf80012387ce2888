#pragma once

#include <optional>
#include <string>

#include "bench/samples/PlayedGame.h"
#include "engine/Core/RandomGenerator.h"
#include "engine/Input/ScriptedFinger.h"

namespace Tools::Lab {

// Plays the real game as somebody who has never seen one: he taps where the hand shows him to, goes on
// tapping there for a while, closes a screen that tells him nothing, and otherwise waits.
class Newcomer {
 public:
  explicit Newcomer(::Bench::PlayedGame& game);

  static int Step();
  static bool HasFinished();

  // Throws when two minutes bring no new step.
  void PlayTo(int step);
  void Act();
  // The top one, by its cross or else by one of its answers.
  void CloseScreen();
  // Touches something that nobody asked for.
  void Blunder(Engine::RandomGenerator& random);
  // The game has been started anew.
  void Return();

  // Where the hand has led him to a screen, he takes what that sells before he leaves it.
  bool BuysWhatIsOffered = false;

 private:
  void Tap(Engine::Vector2 point);

  ::Bench::PlayedGame& _game;
  std::optional<Engine::ScriptedFinger> _finger;
  // Where he tapped last, from the middle of the screen, and how often he will do so again.
  Engine::Vector2 _lastTap;
  int _tapsLeft = 0;
  int _waits = 0;
  // So that he leaves a screen after one of them.
  std::string _lastChoice;
};

}  // namespace Tools::Lab
