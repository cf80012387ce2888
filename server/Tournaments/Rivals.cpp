#include "server/Tournaments/Rivals.h"

#include <algorithm>
#include <cmath>
#include <numbers>

namespace Server {
namespace {

constexpr double FirstMinutes = 600;
// What `lab timeline --event` finds at the shipped events: whoever comes every day keeps up with it.
constexpr double FirstPace = 6.4;
constexpr double MostSlowing = 0.75;

// The time that he has played: people sleep, each at hours of his own. It never stands still.
double AwakeTime(const Rival& rival, double seconds) {
  constexpr double Depth = 0.8;
  const double bedtime = 2 * std::numbers::pi * std::fmod(rival.Talent * 7.3, 1);
  const double turn = 2 * std::numbers::pi * seconds / SecondsADay;
  return seconds -
         Depth * SecondsADay / (2 * std::numbers::pi) * (std::sin(turn + bedtime) - std::sin(bedtime));
}

// Of what the best player has when his first minutes are over.
double StartOf(const Rival& rival) { return 0.1 + 0.85 * rival.Talent; }

// What he keeps of the pace.
double StaminaOf(const Rival& rival) { return 0.45 + 0.53 * rival.Talent; }

}  // namespace

double PointsPace::ScoreOf(const Rival& rival, double seconds) const {
  constexpr double MostPointsADay = 1200;
  constexpr double MoreEachTier = 0.25;
  const double keenness = 0.01 + 0.99 * std::pow(rival.Talent, 3);
  const double day = MostPointsADay * (1 + MoreEachTier * (Tier - 1)) * keenness;
  constexpr double PointsOfAGoal = 5;
  return std::floor(day * AwakeTime(rival, seconds) / SecondsADay / PointsOfAGoal) * PointsOfAGoal;
}

double CashPace::ScoreOf(const Rival& rival, double seconds) const {
  if (StartScore <= 0) return std::floor(StartOf(rival) * Best);
  const double growth = Growth + Pace * std::log(std::max(1.0, seconds / MarkTime));
  return std::floor(StartOf(rival) * StartScore * std::exp(StaminaOf(rival) * growth));
}

bool CashPace::Measure(double seconds) {
  const bool hasStarted = StartScore > 0;
  if (Best <= 0 || seconds < (hasStarted ? 2 * MarkTime : FirstMinutes)) return false;
  if (hasStarted) {
    const double octaves = std::log(seconds / MarkTime);
    Growth += Pace * octaves;
    Pace = std::clamp(std::log(std::max(1.0, Best / MarkScore)) / octaves, Pace * MostSlowing, Pace);
  } else {
    StartScore = Best;
    Pace = FirstPace;
  }
  MarkTime = seconds;
  MarkScore = Best;
  return true;
}

namespace Names {
namespace {

constexpr const char* Manners[] = {"Mellow", "Lucky",  "Sunny",  "Sleepy", "Dizzy", "Misty",  "Jolly",
                                   "Green",  "Purple", "Rusty",  "Foggy",  "Happy", "Cosmic", "Sticky",
                                   "Lazy",   "Turbo",  "Golden", "Breezy", "Funky", "Minty"};
constexpr const char* Things[] = {"Otter", "Thumb",  "Farmer", "Badger", "Leaf",  "Cactus", "Panda",
                                  "Baron", "Gopher", "Sprout", "Moose",  "Toad",  "Comet",  "Pickle",
                                  "Trim",  "Bandit", "Fern",   "Wizard", "Llama", "Bee"};
constexpr const char* People[] = {"Gina",  "Tomas", "Aiko",  "Ravi",  "Lena",  "Marcus", "Zoe",   "Pavel",
                                  "Ines",  "Omar",  "Freya", "Diego", "Mika",  "Noah",   "Carla", "Jonas",
                                  "Priya", "Sven",  "Tess",  "Hugo",  "Amara", "Luca",   "Dana",  "Felix"};

template <std::size_t Count>
std::string OneOf(const char* const (&words)[Count], Engine::RandomGenerator& random) {
  return words[random.Range(0, static_cast<int>(Count))];
}

}  // namespace

std::string Draw(Engine::RandomGenerator& random) {
  switch (random.Range(0, 4)) {
    case 0:
      return OneOf(People, random) + std::to_string(random.Range(10, 100));
    case 1:
      return OneOf(People, random) + " " + static_cast<char>('A' + random.Range(0, 26)) + ".";
    case 2:
      return OneOf(Manners, random) + OneOf(Things, random);
    default:
      return OneOf(Manners, random) + " " + OneOf(People, random);
  }
}

std::string DrawAvatar(Engine::RandomGenerator& random) {
  return (random.Range(0, 2) == 0 ? "Male" : "Female") + std::string(" Manager ") +
         std::to_string(random.Range(1, 4));
}

}  // namespace Names
}  // namespace Server
