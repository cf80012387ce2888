/*
 * Simulates players of different zeal for many days and tabulates how fast their albums of strain
 * and manager cards fill. Album starts a game for each collector and seed through Processes;
 * Collect plays it visit by visit, looks through the album at the end of a day and returns its
 * progress as a flat row of numbers. PageText, LastCardText and LacksManager read those rows by
 * position, so they depend on the order that Progress::ToAnswer gives them. Runs of half a year or
 * more fail if a manager is still missing.
 */
#include <algorithm>
#include <cstdio>
#include <optional>
#include <ranges>
#include <stdexcept>
#include <string>
#include <utility>
#include <vector>

#include "engine/Core/NumberText.h"
#include "game/Economy/ManagerStateQuery.h"
#include "game/Economy/StrainStateQuery.h"
#include "game/Setting/GameSettings.h"
#include "game/Setting/GameSettingsManager.h"
#include "game/Setting/ManagerSetting.h"
#include "game/State/Cards/ManagerState.h"
#include "tools/lab/SavedGame.h"
#include "tools/lab/TextTable.h"
#include "tools/lab/Timeline/Extras.h"
#include "tools/lab/Timeline/Processes.h"
#include "tools/lab/Timeline/ScriptedGame.h"
#include "tools/lab/Timeline/Shopping.h"
#include "tools/lab/Verbs.h"

namespace Tools::Lab {
namespace {

using namespace Tovra;

constexpr int UsualDays = 120;
// Half a year. Whoever comes every day must have found all managers by then.
constexpr int DaysToFindManagers = 182;

struct Collector {
  std::string_view Name;
  std::vector<std::string> Words;
};

// The words are command line options for the game that Collect sets up. The casual player has none
// and so plays by the defaults.
const Collector Collectors[] = {{"light", {"--style", "light"}},
                                {"casual", {}},
                                {"keen", {"--style", "keen"}},
                                {"keen VIP", {"--style", "keen", "--vip", "--videos", "12"}}};

constexpr RarityLevels Rarities[] = {RarityLevels::Common, RarityLevels::Rare, RarityLevels::Epic,
                                     RarityLevels::Legendary};
// Four pages of strains are 0 to 3, four of managers 4 to 7, and the sum of all is page 8, which
// makes nine pages.
constexpr std::size_t WholeAlbum = 2 * std::size(Rarities);
constexpr std::size_t PageCount = WholeAlbum + 1;

struct Page {
  int Found = 0;
  int All = 0;
};

// Strains by rarity, then managers, then all of them.
std::vector<Page> LookThroughAlbum() {
  std::vector<Page> pages;
  // The order of Rarities decides the page numbers here and must match the columns of the table.
  for (const RarityLevels rarity : Rarities)
    pages.push_back({StrainStateQuery::StrainsUnlockedByRarity(rarity),
                     static_cast<int>(StrainStateQuery::StrainSettingsByRarity(rarity).size())});
  for (const RarityLevels rarity : Rarities)
    pages.push_back({ManagerStateQuery::UnlockedNonEventManagerCountByRarity(rarity),
                     static_cast<int>(ManagerStateQuery::ManagerSettingsByRarity(rarity).size())});
  Page all;
  for (const Page& page : pages) {
    all.Found += page.Found;
    all.All += page.All;
  }
  pages.push_back(all);
  return pages;
}

// Of one player, page by page, and then the days that brought neither a card that he lacked nor a level of
// one.
struct Progress {
  // A page that never fills keeps days + 1, a day that the game does not reach. Readers take
  // anything above days as not full.
  explicit Progress(int days) : FullOn(PageCount, days + 1.0), Found(PageCount) {}

  // Flat, 19 numbers in all: 0 to 8 are the days on which the pages were full, 9 to 17 the cards
  // found, 18 the empty days.
  Processes::Answer ToAnswer() const {
    Processes::Answer answer = FullOn;
    answer.insert(answer.end(), Found.begin(), Found.end());
    answer.push_back(EmptyDays);
    return answer;
  }

  std::vector<double> FullOn;
  std::vector<double> Found;
  double EmptyDays = 0;
};

// Nobody waits for the card of a manager who can be had for a little cash.
void HireWhoIsForSale() {
  for (const auto& setting : GameSettingsManager::Settings().Managers) {
    const auto card = State().FindOrCreateManagerState(setting->Key);
    // The maximum leaves a manager who has levels already as he is; it just lifts level 0 to 1.
    if (setting->RequiresCashPurchase() && card->IsCountryUnlocked()) card->Level = std::max(card->Level, 1);
  }
}

int CountLevels() {
  return StrainStateQuery::TotalStrainLevelUps() + ManagerStateQuery::TotalManagerLevelUps() +
         LookThroughAlbum()[WholeAlbum].Found;
}

Processes::Answer Collect(const Collector& collector, int days, int seed,
                          const std::optional<std::string>& config) {
  // A copy, since the options of this one run are added to it.
  std::vector<std::string> words = collector.Words;
  words.insert(words.end(), {"--days", std::to_string(days), "--seed", std::to_string(seed)});
  if (config) words.insert(words.end(), {"--config", *config});
  Engine::Arguments arguments(std::move(words));
  Extras extras(arguments);
  ScriptedGame game(arguments);
  game.player().SetWelcome([&] { extras.ComeBack(game.player().Now()); });
  Shopping shopping;
  Progress progress(days);
  int levels = 0;
  for (const Visit& visit : game.Visits()) {
    game.player().Play(visit);
    shopping.WalkThrough();
    const int day = Moment{.Seconds = visit.Start}.Day();
    // The album is looked at after the last visit of a day. Of two visits on one day the first
    // ends here, as the next one starts on the same day.
    if (Moment{.Seconds = visit.NextStart}.Day() == day) continue;
    HireWhoIsForSale();
    const auto pages = LookThroughAlbum();
    for (std::size_t page = 0; page < PageCount; page++) {
      progress.Found[page] = pages[page].Found;
      // The minimum keeps the first day on which the page was full, while Found is overwritten and
      // ends as the count of the last day looked at.
      if (pages[page].Found == pages[page].All)
        progress.FullOn[page] = std::min<double>(progress.FullOn[page], day);
    }
    if (std::exchange(levels, CountLevels()) == levels) progress.EmptyDays++;
  }
  game.ExpectNoErrors();
  return progress.ToAnswer();
}

bool LacksManager(const Processes::Answer& answer) {
  // Skips the four pages of strains. In a run of 182 days a page that never filled holds 183 and
  // so counts as lacking.
  const auto managers = answer.begin() + std::size(Rarities);
  return std::any_of(managers, managers + std::size(Rarities),
                     [](double day) { return day > DaysToFindManagers; });
}

// The day on which everybody has that page, or how much of it they have in the end.
std::string PageText(const std::vector<Processes::Answer>& answers, std::size_t page, int days) {
  // One player without the full page is enough to switch to the mean of cards found, since days +
  // 1 would spoil a mean of days.
  const bool isFull = std::ranges::all_of(answers, [&](const auto& answer) { return answer[page] <= days; });
  return isFull ? "day " + Engine::FixedText(Processes::MeanOf(answers, page), 0)
                : Engine::FixedText(Processes::MeanOf(answers, PageCount + page), 1);
}

// Luck parts the players most here.
std::string LastCardText(const std::vector<Processes::Answer>& answers, int days) {
  const auto [first, last] = std::ranges::minmax(
      answers | std::views::transform([](const auto& answer) { return answer[WholeAlbum]; }));
  // The latest player decides: if he never got there, there is no span of days to show.
  if (last > days) return PageText(answers, WholeAlbum, days);
  return "day " + Engine::FixedText(first, 0) + " to " + Engine::FixedText(last, 0);
}

}  // namespace

void Album(Engine::Arguments& arguments) {
  const int days = static_cast<int>(arguments.TakeNumber("--days").value_or(UsualDays));
  const int seeds = static_cast<int>(arguments.TakeNumber("--seeds").value_or(4));
  const std::string only = arguments.TakeText("--only").value_or("");
  const auto config = arguments.TakeText("--config");
  Processes games(static_cast<int>(arguments.TakeNumber("--processes").value_or(3)));
  arguments.ExpectEnd();
  // Without a seed no game would start, and the table would be empty.
  if (seeds < 1) throw std::invalid_argument("--seeds is 1 at least");

  for (const Collector& collector : Collectors) {
    if (!only.empty() && collector.Name != only) continue;
    // Seeds count from 1, so the same options play the same seeds again. The collector is captured
    // by reference, which holds because the array is static.
    for (int seed = 1; seed <= seeds; seed++)
      games.Start(std::string(collector.Name),
                  [=, &collector] { return Collect(collector, days, seed, config); });
  }
  const auto answers = games.Finish();

  TextTable table({"", ">Strains: Common", ">Rare", ">Epic", ">Legendary", ">Managers: Common", ">Rare",
                   ">Epic", ">Legendary", ">The last card", ">Days without a card"});
  // Goes through the array and not the answers, to keep the order from light to keen.
  for (const Collector& collector : Collectors) {
    const auto played = answers.find(std::string(collector.Name));
    // Those that --only left out have no answers.
    if (played == answers.end()) continue;
    std::vector<std::string> row{played->first};
    for (std::size_t page = 0; page < WholeAlbum; page++) row.push_back(PageText(played->second, page, days));
    row.push_back(LastCardText(played->second, days));
    // Index 18, behind the two blocks of nine pages.
    row.push_back(Engine::FixedText(Processes::MeanOf(played->second, 2 * PageCount), 1));
    table.AddRow(std::move(row));
  }
  table.Print();
  // Gets the table out before the check below may throw.
  std::fflush(stdout);
  // In a shorter run the mark for a page never filled can lie below the limit: with the usual 120
  // days it is 121, which LacksManager would take for found in time.
  if (days < DaysToFindManagers) return;
  for (const auto& [name, players] : answers) {
    if (std::ranges::any_of(players, LacksManager))
      throw std::runtime_error("after half a year a manager is still missing: " + name);
  }
}

}  // namespace Tools::Lab
