#pragma once

#include <span>
#include <string_view>

namespace Bench {
class PlayedGame;
}

namespace Tools::Lab {

// How far a player has come, with a business that runs by itself and the cash for what comes next. All verbs
// that try the game as a whole begin from here.
struct GameStage {
  // From the first real town up to the end of the game. The last is an event.
  static std::span<const GameStage> All();
  // Those at home in which a whole business runs.
  static std::span<const GameStage> Established();
  // Players who are in another country or at an event, as newcomers, on their thirteenth day and on Mars.
  static std::span<const GameStage> Elsewhere();

  const char* Name;
  void (*Prepare)(Bench::PlayedGame&);
};

// Cards for the next level of many strains and managers, and the tokins for some of them.
void GiveCards();
// All research of the main game.
void LearnEverything();
// The live event with a business of its own there, whatever its date.
void TravelToEvent(Bench::PlayedGame& played, std::string_view eventId);
// With a home to come back to.
void StandAtEvent(Bench::PlayedGame& played, std::string_view eventId);

}  // namespace Tools::Lab
