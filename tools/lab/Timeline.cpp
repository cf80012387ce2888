#include <cmath>
#include <cstdio>
#include <limits>
#include <stdexcept>

#include "bench/samples/Sandbox.h"
#include "engine/Core/Arguments.h"
#include "engine/Core/Log.h"
#include "engine/Core/Random.h"
#include "engine/Platform/HeadlessPlatform.h"
#include "game/Setting/GameConfigData.h"
#include "tools/lab/ConfigText.h"
#include "tools/lab/Timeline/Player.h"
#include "tools/lab/Verbs.h"

namespace Tools::Lab {
namespace {

constexpr int MostDays = 365;
constexpr int MinutesToSecondLocation = 20;
constexpr int DaysToSecondCountry = 7;

int TakeWhole(Engine::Arguments& arguments, const std::string& name, int fallback, int least, int most) {
  const double value = arguments.TakeNumber(name).value_or(fallback);
  if (value >= least && value <= most && value == std::floor(value)) return static_cast<int>(value);
  throw std::invalid_argument(name + " is a whole number from " + std::to_string(least) + " to " +
                              std::to_string(most));
}

// Keeps the game's chatter out of the timeline, and the first of its errors.
class QuietLog {
 public:
  QuietLog() {
    Engine::Log::Redirect([this](Engine::Log::Level level, std::string_view message) {
      if (level == Engine::Log::Level::Error && FirstError.empty()) FirstError = message;
    });
  }
  ~QuietLog() { Engine::Log::Redirect({}); }

  std::string FirstError;
};

std::vector<std::string> FindFaultsOfPace(const Journal& journal, int days) {
  std::vector<std::string> faults;
  // The journal leaves out the tutorial, and the country in which the game begins.
  const auto location = journal.When(Journal::Kind::Location, 2);
  if (!location || location->SecondsPlayed > MinutesToSecondLocation * 60) {
    faults.push_back("The second location takes more than " + std::to_string(MinutesToSecondLocation) +
                     " minutes of play.");
  }
  const auto country = journal.When(Journal::Kind::Country, 1);
  if ((country ? country->Day() : days + 1) > DaysToSecondCountry) {
    faults.push_back("The second country is not reached in the first week.");
  }
  for (const int day : journal.DaysWithoutNews(days))
    faults.push_back("Day " + std::to_string(day) + " brings nothing new.");
  return faults;
}

}  // namespace

void Timeline(Engine::Arguments& arguments) {
  const int days = TakeWhole(arguments, "--days", 14, 1, MostDays);
  const int seed = TakeWhole(arguments, "--seed", 1, 0, std::numeric_limits<int>::max());
  const std::string style = arguments.TakeText("--style").value_or("casual");
  const std::string text = TakeConfigText(arguments);
  arguments.ExpectEnd();

  Engine::Random::Seed(seed);
  const std::vector<Visit> visits = ScheduleVisits(style, days);
  // Again, so that a longer run begins like a shorter one.
  Engine::Random::Seed(seed);
  Tovra::GameConfigData::Replace(Tovra::GameConfigData::Parse(text));

  QuietLog log;
  Engine::HeadlessPlatform platform;
  ::Bench::Sandbox rules(platform);
  Journal journal;
  Player player(rules, journal);
  for (const Visit& visit : visits) player.Play(visit);

  journal.Print(days);
  const std::vector<std::string> faults = FindFaultsOfPace(journal, days);
  for (const std::string& fault : faults) std::puts(fault.c_str());
  std::fflush(stdout);
  if (!log.FirstError.empty()) throw std::runtime_error("the game reported an error: " + log.FirstError);
  // Another world may be meant to go at another pace.
  if (!faults.empty() && text == BuiltInConfigText())
    throw std::runtime_error("the world does not keep its pace");
}

}  // namespace Tools::Lab
