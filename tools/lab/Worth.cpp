/*
 * Measures what each habit of the simulated player is worth, as the days by which he reaches Mars
 * later without it. Worth hands over to another measure if a switch asks for one. Otherwise it
 * plays many seeded games in several processes, compares the means, repeats the close cases with
 * new seeds and prints a table. A value outside the limits ends in an exception, unless the caller
 * brought a configuration of his own.
 */
#include <algorithm>
#include <cmath>
#include <cstdio>
#include <map>
#include <optional>
#include <stdexcept>
#include <string>
#include <string_view>
#include <vector>

#include "tools/lab/EventWorth.h"
#include "tools/lab/LateWorth.h"
#include "tools/lab/ManagerWorth.h"
#include "tools/lab/Timeline/Habits.h"
#include "tools/lab/Timeline/Processes.h"
#include "tools/lab/Timeline/ScriptedGame.h"
#include "tools/lab/Timeline/Shopping.h"
#include "tools/lab/Verbs.h"

namespace Tools::Lab {
namespace {

// Also the result of a game that never gets to Mars, so a mean that includes such games is too low
// rather than too high.
constexpr int MostDays = 120;
constexpr double LeastWorth = 2;
// By which luck may move the mean of some games.
constexpr double DaysOfLuck = 1;

// On which day he reaches Mars.
double PlayToMars(std::string_view without, int seed, const std::optional<std::string>& config) {
  // Set before the game is built, so that the whole game is played without it. The empty name
  // leaves nothing out.
  Habits::LeaveOut(without);
  std::vector<std::string> words{"--days", std::to_string(MostDays), "--seed", std::to_string(seed)};
  if (config) words.insert(words.end(), {"--config", *config});
  Engine::Arguments arguments(std::move(words));
  ScriptedGame game(arguments);
  Shopping shopping;
  for (const Visit& visit : game.Visits()) {
    game.player().Play(visit);
    shopping.WalkThrough();
    // Asked after each visit, so that the game ends with the one that reaches Mars. The time is
    // that of the journal's entry, not of the visit.
    if (const auto mars = game.journal().When(Journal::Kind::Country, Journal::NumberOfMars))
      return mars->Seconds / SecondsPerDay;
  }
  return MostDays;
}

}  // namespace

void Worth(Engine::Arguments& arguments) {
  const int seeds = static_cast<int>(arguments.TakeNumber("--seeds").value_or(20));
  const int processes = static_cast<int>(arguments.TakeNumber("--processes").value_or(3));
  const auto config = arguments.TakeText("--config");
  if (arguments.TakeFlag("--late")) {
    const std::string only = arguments.TakeText("--only").value_or("");
    arguments.ExpectEnd();
    // The measure stands first in the condition so that it runs in any case; with a configuration
    // of one's own its verdict does not become an error.
    if (!PrintLateWorth(seeds, processes, only, config) && !config)
      throw std::runtime_error("somebody would not notice");
    return;
  }
  if (arguments.TakeFlag("--events")) {
    const std::string only = arguments.TakeText("--only").value_or("");
    arguments.ExpectEnd();
    if (!PrintEventWorth(seeds, processes, only)) throw std::runtime_error("somebody would not notice");
    return;
  }
  if (arguments.TakeFlag("--managers")) {
    const int days = static_cast<int>(arguments.TakeNumber("--days").value_or(MostDays));
    arguments.ExpectEnd();
    if (!PrintManagerWorth(seeds, processes, days, config) && !config)
      throw std::runtime_error("a Legendary manager is no event");
    return;
  }
  Processes games(processes);
  std::vector<std::string_view> habits(Habits::All().begin(), Habits::All().end());
  if (const auto only = arguments.TakeText("--only"))
    std::erase_if(habits, [&](std::string_view habit) { return habit != *only; });
  arguments.ExpectEnd();
  if (seeds < 1) throw std::invalid_argument("--seeds is 1 at least");
  if (habits.empty()) throw std::invalid_argument("--only names none of the game's systems");

  // How many days later he is there without each, and on which day with all.
  using Days = std::map<std::string_view, double>;
  const auto play = [&](std::vector<std::string_view> leftOut, int firstSeed, int count) {
    // The empty name adds the games with all habits, played with the same seeds as the others.
    leftOut.emplace_back();
    for (const std::string_view without : leftOut) {
      for (int seed = firstSeed; seed < firstSeed + count; seed++) {
        // The inner function copies what it needs, so it does not depend on loop variables that
        // have moved on.
        games.Start(std::string(without),
                    [=]() -> Processes::Answer { return {PlayToMars(without, seed, config)}; });
      }
    }
    const auto answers = games.Finish();
    const double usual = Processes::MeanOf(answers.at(""), 0);
    Days days{{"", usual}};
    // The empty name is in leftOut, too. As try_emplace leaves an existing entry alone, it keeps
    // the usual day instead of becoming a difference of 0.
    for (const std::string_view habit : leftOut)
      days.try_emplace(habit, Processes::MeanOf(answers.at(std::string(habit)), 0) - usual);
    return days;
  };
  Days days = play(habits, 1, seeds);
  const double usual = days.at("");

  // What is so close to a limit is judged by three times as many games.
  std::vector<std::string_view> inDoubt;
  std::ranges::copy_if(habits, std::back_inserter(inDoubt), [&](std::string_view habit) {
    // With a usual day of 40, a worth of 2.6 is within a day of the lower limit and is played
    // again; 5 is not.
    return std::min(std::abs(days.at(habit) - LeastWorth), std::abs(days.at(habit) - usual)) < DaysOfLuck;
  });
  if (!inDoubt.empty()) {
    // Continues with unused seeds: after 1 to 20 come 21 to 60. That is twice as many games, hence
    // the weights: 2.6 and then 1.7 give (2.6 + 3.4) / 3 = 2.0.
    const Days more = play(inDoubt, seeds + 1, 2 * seeds);
    for (const std::string_view habit : inDoubt) days[habit] = (days[habit] + 2 * more.at(habit)) / 3;
  }

  std::printf("| Left out | Days later on Mars than on day %.0f |\n|---|---|\n", usual);
  bool isWorthIt = true;
  for (const std::string_view habit : habits) {
    const double worth = days.at(habit);
    // Whoever overlooks one of them may take twice as long, but still gets there.
    const bool isRight = worth >= LeastWorth && worth <= usual;
    std::printf("| %s | %.1f%s |\n", std::string(habit).c_str(), worth, isRight ? "" : " !");
    isWorthIt = isWorthIt && isRight;
  }
  // The table should be out before the exception, since it shows which habit failed.
  std::fflush(stdout);
  if (!isWorthIt && !config) throw std::runtime_error("a system is worth too little or too much");
}

}  // namespace Tools::Lab
