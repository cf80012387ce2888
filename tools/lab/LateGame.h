#pragma once

#include <optional>
#include <string>
#include <vector>

namespace Tools::Lab {

// What a player goes without from some moment on: a habit that he gives up, or a skill that he has learned in
// vain.
struct Lack {
  const std::string& Name() const { return Habit.empty() ? Skill : Habit; }
  // What is no longer bought is missed later than what stops working.
  double DaysUntilMissed() const { return Habit.empty() ? 2 : 12; }

  std::string Habit{};
  std::string Skill{};
  // Where he plays meanwhile: his newest country.
  std::string Country{};
};

struct LatePlayer {
  std::string Style;
  int VideosADay = 0;
};

// How somebody got on without something, beside himself with it.
struct Loss {
  int Lack = 0;
  double HoursBehind = 0;
  // What crates, goals and deals bring, as gems: what he lacks, of what he would have had.
  double GemsLost = 0;
  double GemsWon = 0;
};

// Two whole games drift apart by luck, as soon as one purchase comes a visit later. So this plays one game to
// day 100, and from many of its moments the next days again, with and without each thing, all with the same
// luck. Each loss names its lack by the number.
std::vector<Loss> PlayLateGame(const LatePlayer& who, int seed, const std::vector<Lack>& lacks, int processes,
                               const std::optional<std::string>& config);

}  // namespace Tools::Lab
