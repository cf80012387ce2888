/*
 * Plays sixty days with several kinds of player, a few seeds each, and prints the means beside the
 * aims. PlayMonths packs the figures of one game into a flat list: the days without news, then the
 * day of each country, then the shares of news by quarter. Pace reads them back by position, so
 * the two must change together. It throws only after the table is printed, so that a missed aim
 * can be looked up there.
 */
#include <algorithm>
#include <array>
#include <cmath>
#include <cstdio>
#include <iterator>
#include <optional>
#include <stdexcept>
#include <string>
#include <vector>

#include "tools/lab/TextTable.h"
#include "tools/lab/Timeline/Extras.h"
#include "tools/lab/Timeline/Processes.h"
#include "tools/lab/Timeline/ScriptedGame.h"
#include "tools/lab/Timeline/Shopping.h"
#include "tools/lab/Verbs.h"

namespace Tools::Lab {
namespace {

constexpr int DaysToPlay = 60;
// The mean of four games. One alone strays twice as far.
constexpr double DaysAstray = 2;
// The number of games for which DaysAstray holds as it stands. Pace widens it for fewer.
constexpr double UsualSeeds = 4;

struct Aim {
  std::string_view Player;
  std::vector<std::string> Words;
  // On which countries 2 to 7 open, or the one after the last. Whoever pays may be as quick as he likes, as
  // long as he has news.
  std::vector<double> Countries;
  // An upper limit for the mean of the games, so fewer days than this are fine.
  double DaysWithoutNews = 0;
  // For who stays for an hour: in which share of his visits each quarter of it brings something new, at
  // least.
  std::vector<double> NewsByQuarter{};
};

// An empty list of countries means that their days are shown but not judged.
const Aim Aims[] = {{"casual", {}, {3, 9, 17, 25, 34, 42}, 1},
                    {"casual VIP", {"--vip"}, {}, 3},
                    {"evening", {"--style", "evening"}, {5, 12, 21, 30, 41, 52}, 1, {0.9, 0.7, 0.55, 0.4}},
                    {"keen", {"--style", "keen"}, {3, 7, 13, 17, 23, 28}, 3},
                    {"keen VIP", {"--style", "keen", "--vip", "--videos", "12"}, {}, 10},
                    {"keen purse", {"--style", "keen", "--purse", "--videos", "12"}, {}, 15}};

// The days without news, those on which the countries open, and the news of each quarter of a visit.
Processes::Answer PlayMonths(const Aim& aim, int seed, const std::optional<std::string>& config) {
  std::vector<std::string> words = aim.Words;
  words.insert(words.end(), {"--days", std::to_string(DaysToPlay), "--seed", std::to_string(seed)});
  if (config) words.insert(words.end(), {"--config", *config});
  Engine::Arguments arguments(std::move(words));
  Extras extras(arguments);
  ScriptedGame game(arguments);
  // Set before the first visit is played, so that no return is missed.
  game.player().SetWelcome([&] { extras.ComeBack(game.player().Now()); });
  Shopping shopping;
  for (const Visit& visit : game.Visits()) {
    // PassBy is handed to the visit as a callback, while WalkThrough shops once the visit has been
    // played.
    game.player().Play(visit, [&] { shopping.PassBy(visit, game.player().Now()); });
    shopping.WalkThrough();
  }
  game.ExpectNoErrors();
  Processes::Answer answer{static_cast<double>(game.journal().DaysWithoutNews(DaysToPlay).size())};
  for (int country = 1; country <= Journal::NumberOfMars; country++) {
    const auto when = game.journal().When(Journal::Kind::Country, country);
    // A country that never opened counts as day 61, so it still weighs on the mean. Days 40, 41,
    // 43 and 61 give 46.25, which is more than two days off an aim of 42.
    answer.push_back(when ? when->Day() : DaysToPlay + 1);
  }
  std::ranges::copy(game.journal().NewsByQuarter(game.Visits()), std::back_inserter(answer));
  return answer;
}

std::string DayText(double number) {
  std::array<char, 16> text;
  std::snprintf(text.data(), text.size(), "%.1f", number);
  return text.data();
}

std::string ShareText(double share) { return std::to_string(std::lround(100 * share)) + '%'; }

}  // namespace

void Pace(Engine::Arguments& arguments) {
  const int seeds = static_cast<int>(arguments.TakeNumber("--seeds").value_or(4));
  const std::string only = arguments.TakeText("--only").value_or("");
  const auto config = arguments.TakeText("--config");
  Processes games(static_cast<int>(arguments.TakeNumber("--processes").value_or(3)));
  arguments.ExpectEnd();
  // Checked before the games start, and before the number of seeds is used as a divisor below.
  if (seeds < 1) throw std::invalid_argument("--seeds is 1 at least");

  for (const Aim& aim : Aims) {
    if (!only.empty() && aim.Player != only) continue;
    // The seeds start at 1 for each player, so a repeated run plays the same seeds. The player's
    // name is the key under which his games are gathered.
    for (int seed = 1; seed <= seeds; seed++)
      games.Start(std::string(aim.Player), [&aim, &config, seed] { return PlayMonths(aim, seed, config); });
  }
  const auto answers = games.Finish();

  // Luck evens out with the root of the number of games: one game may stray 4 days, four may stray
  // 2. More than four don't narrow it further, as the factor is at least 1.
  const double daysAstray = DaysAstray * std::max(1.0, std::sqrt(UsualSeeds / seeds));
  TextTable table({"", ">Canada", ">Europe", ">Moon", ">Britain", ">Australia", ">Mars", ">No news",
                   ">1st quarter", ">2nd", ">3rd", ">4th"});
  bool keepsPace = true;
  for (const Aim& aim : Aims) {
    const auto played = answers.find(std::string(aim.Player));
    // Players left out by --only have no answers, and so no rows.
    if (played == answers.end()) continue;
    std::vector<std::string> wanted{"wanted"}, reached{played->first};
    for (std::size_t country = 0; country < Journal::NumberOfMars; country++) {
      // Index 0 holds the days without news, so the countries start at 1.
      const double day = Processes::MeanOf(played->second, country + 1);
      reached.push_back(DayText(day));
      wanted.push_back(aim.Countries.empty() ? "" : DayText(aim.Countries[country]));
      // Too early is as wrong as too late here.
      if (!aim.Countries.empty() && std::abs(day - aim.Countries[country]) > daysAstray) keepsPace = false;
    }
    const double withoutNews = Processes::MeanOf(played->second, 0);
    reached.push_back(DayText(withoutNews));
    wanted.push_back(DayText(aim.DaysWithoutNews));
    keepsPace = keepsPace && withoutNews <= aim.DaysWithoutNews;
    for (std::size_t quarter = 0; quarter < aim.NewsByQuarter.size(); quarter++) {
      // The quarters follow the days without news and the six countries, so the first is at index
      // 7.
      const double share = Processes::MeanOf(played->second, Journal::NumberOfMars + 1 + quarter);
      reached.push_back(ShareText(share));
      wanted.push_back(ShareText(aim.NewsByQuarter[quarter]));
      keepsPace = keepsPace && share >= aim.NewsByQuarter[quarter];
    }
    table.AddRow(std::move(reached));
    table.AddRow(std::move(wanted));
  }
  table.Print();
  std::fflush(stdout);
  if (!keepsPace) throw std::runtime_error("the world does not keep its pace");
}

}  // namespace Tools::Lab
