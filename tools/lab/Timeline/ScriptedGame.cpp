/*
 * Reads the options of a scripted game and readies the world for it. TakePlan runs first, since
 * _plan is the first member, so the settings are replaced and the random numbers seeded before the
 * platform, the rules and the player are built. From then on QuietLog keeps the first error for
 * ExpectNoErrors to throw.
 */
#include "tools/lab/Timeline/ScriptedGame.h"

#include <cmath>
#include <limits>
#include <stdexcept>

#include "engine/Core/Log.h"
#include "engine/Core/Random.h"
#include "game/Setting/GameConfigData.h"
#include "tools/lab/ConfigText.h"

namespace Tools::Lab {
namespace {

constexpr int MostDays = 365;

int TakeWhole(Engine::Arguments& arguments, const std::string& name, int fallback, int least, int most) {
  const double value = arguments.TakeNumber(name).value_or(fallback);
  // A fraction such as 2.5 differs from its floor, and NaN fails every comparison, so both end in
  // the exception.
  if (value >= least && value <= most && value == std::floor(value)) return static_cast<int>(value);
  throw std::invalid_argument(name + " is a whole number from " + std::to_string(least) + " to " +
                              std::to_string(most));
}

}  // namespace

ScriptedGame::QuietLog::QuietLog() {
  Engine::Log::Redirect([this](Engine::Log::Level level, std::string_view message) {
    if (level == Engine::Log::Level::Error && FirstError.empty()) FirstError = message;
  });
}

// The redirected function holds this object's address, so it must be replaced before the object is
// gone.
ScriptedGame::QuietLog::~QuietLog() { Engine::Log::Redirect({}); }

ScriptedGame::Plan ScriptedGame::TakePlan(Engine::Arguments& arguments) {
  Plan plan;
  plan.Days = TakeWhole(arguments, "--days", 14, 1, MostDays);
  const int seed = TakeWhole(arguments, "--seed", 1, 0, std::numeric_limits<int>::max());
  plan.Style = arguments.TakeText("--style").value_or("casual");
  const std::string text = TakeConfigText(arguments);
  arguments.ExpectEnd();

  Engine::Random::Seed(seed);
  // Draws one delay for each visit, so 14 days use up more random numbers than 7.
  plan.Visits = ScheduleVisits(plan.Style, plan.Days);
  plan.IsBuiltInWorld = text == BuiltInConfigText();
  Tovra::GameConfigData::Replace(Tovra::GameConfigData::Parse(text));
  // Again, so that a longer run begins like a shorter one.
  Engine::Random::Seed(seed);
  return plan;
}

ScriptedGame::ScriptedGame(Engine::Arguments& arguments) : _plan(TakePlan(arguments)) {}

void ScriptedGame::ExpectNoErrors() const {
  if (!_log.FirstError.empty()) throw std::runtime_error("the game reported an error: " + _log.FirstError);
}

}  // namespace Tools::Lab
