/*
 * Turns the lines that a game has reported into tables about the player's progress. Each function
 * makes its own pass over the same list and keeps no state between calls. Most look only at the
 * product service and pick lines by the name of the event. The list has to be in order of time:
 * the first match is taken as the first occurrence, and the last line of a day as its final
 * balance.
 */
#include "tools/lab/Report/Funnel.h"

#include <algorithm>
#include <cstdio>
#include <map>
#include <set>

#include "engine/Core/NumberText.h"
#include "tools/lab/TextTable.h"
#include "tools/lab/Timeline/Schedule.h"

namespace Tools::Lab::Funnel {
namespace {

constexpr std::string_view Product = "product";
constexpr std::size_t MostSources = 12;

// Pairs an event with the field that names its object. For a strain's table, the first
// "plant_strain" is looked up and its "strain" is shown.
struct Kind {
  std::string_view Title;
  std::string_view Event;
  // Tells what was bought.
  std::string_view Key;
};

constexpr Kind Kinds[] = {{"a strain's table", "plant_strain", "strain"},
                          {"a milestone of a table", "table_levelup", "row_num"},
                          {"a row of tables", "expand_location_start", "expansion_number"},
                          {"a manager", "unlock_manager", "manager"},
                          {"a town", "unlock_location", "Location"},
                          {"a country", "unlock_country", "Country"},
                          {"a renovation", "prestige", "location"},
                          {"something for tokins", "spend_tokins", "item_name"},
                          {"something for gems", "spend_gems", "item_name"},
                          {"something for money", "revenue", "product_id"},
                          {"a video", "ad_view", "source"}};

// Since the game was installed.
std::string When(const ReportLine& report) {
  const Moment moment{report.Number("time_since_install")};
  // Whole minutes, rounded down: 150 seconds are "minute 2" and 3599 are "minute 59". From 3600
  // on, the day and session are given instead.
  const int minutes = static_cast<int>(moment.Seconds / 60);
  return minutes < 60
             ? "minute " + std::to_string(minutes)
             : "day " + std::to_string(moment.Day()) + ", session " + report.Text("game_session_number");
}

// "Goal-plant-7" and "Goal-sell-3" are one source.
std::string Family(const std::string& source) {
  // Cuts at the first hyphen, underscore or digit, so "Goal-plant-7" becomes "Goal". A name that
  // begins with such a character would be left empty and is therefore kept whole.
  const std::size_t end = source.find_first_of("-_0123456789");
  return end == std::string::npos || end == 0 ? source : source.substr(0, end);
}

void PrintFlow(const std::vector<ReportLine>& reports, const std::string& currency, bool isEarned) {
  std::map<std::string, double> sums;
  double total = 0;
  for (const ReportLine& report : reports) {
    // The name is put together from direction and currency, such as "earn_gems" or "spend_tokins".
    // Earnings are grouped by their source, spending by the item bought.
    if (report.Service != Product || report.Name != (isEarned ? "earn_" : "spend_") + currency) continue;
    const double value = report.Number("value");
    sums[Family(report.Text(isEarned ? "source" : "item_name"))] += value;
    total += value;
  }
  // Without any flow there is no table, and the shares below are spared a division by zero.
  if (total == 0) return;
  std::vector<std::pair<std::string, double>> rows(sums.begin(), sums.end());
  // The rows come from a map and so are in order of name. The stable sort puts the largest sums
  // first and keeps that order among equal ones.
  std::ranges::stable_sort(rows, std::greater(), &std::pair<std::string, double>::second);
  double others = 0;
  // Must be summed before the rows are cut. Of 15 sources, 12 keep their own row and the last 3
  // are put together as "others".
  for (std::size_t row = MostSources; row < rows.size(); row++) others += rows[row].second;
  if (rows.size() > MostSources) {
    rows.resize(MostSources);
    rows.emplace_back("others", others);
  }
  std::printf("\n");
  TextTable table({currency + (isEarned ? " earned" : " spent"), ">" + Engine::FixedText(total, 0), ">%"});
  // A source with 30 out of 120 shows 25 percent. Shares are rounded one by one and need not add
  // up to 100.
  for (const auto& [source, sum] : rows)
    table.AddRow({source, Engine::FixedText(sum, 0), Engine::FixedText(100 * sum / total, 0)});
  table.Print();
}

}  // namespace

void PrintLessons(const std::vector<ReportLine>& reports) {
  TextTable table({"Step of a lesson", "Reached"});
  std::set<std::string> known;
  for (const ReportLine& report : reports) {
    // Some lessons report a common event with the step in a field, while others have "tutorial_"
    // somewhere in the event's name, which then serves as the step.
    const bool isLesson = report.Name == "tutorial" || report.Name.find("tutorial_") != std::string::npos;
    if (report.Service != Product || !isLesson) continue;
    const std::string step = report.Name == "tutorial" ? report.Text("step_id") : report.Name;
    // A step that is reported again keeps the time at which it was first reached.
    if (known.insert(step).second) table.AddRow({step, When(report)});
  }
  table.Print();
}

void PrintFirstPurchases(const std::vector<ReportLine>& reports) {
  std::puts("");
  TextTable table({"The first time he gets", "", "When"});
  for (const Kind& kind : Kinds) {
    // Stops at the first match, which is the first purchase only because the reports are in order
    // of time.
    const auto first = std::ranges::find_if(reports, [&](const ReportLine& report) {
      return report.Service == Product && report.Name == kind.Event;
    });
    // Has to be known before the line is read, as there is nothing to read at the end of the list.
    const bool isKnown = first != reports.end();
    table.AddRow(
        {std::string(kind.Title), isKnown ? first->Text(kind.Key) : "-", isKnown ? When(*first) : "never"});
  }
  table.Print();
}

void PrintSessions(const std::vector<ReportLine>& reports) {
  struct Day {
    // A set, so the many reports of one session count it once.
    std::set<std::string> Sessions;
    int Events = 0;
    double Gems = 0;
    double Tokins = 0;
    std::string Place;
  };
  std::map<int, Day> days;
  for (const ReportLine& report : reports) {
    // Lines without a session number cannot be assigned to a visit and would also swell the count
    // of events.
    if (report.Service != Product || report.Text("game_session_number").empty()) continue;
    Day& day = days[Moment{report.Number("time_since_install")}.Day()];
    day.Sessions.insert(report.Text("game_session_number"));
    day.Events++;
    // Overwritten by each later line, so what remains is the balance and the town at the end of
    // the day.
    day.Gems = report.Number("gem_balance");
    day.Tokins = report.Number("tokin_balance");
    day.Place = report.Text("highest_location");
  }
  std::puts("");
  TextTable table({"Day", ">Sessions", ">Events", ">Gems left", ">Tokins left", "Highest town"});
  // The map goes by number, so the days appear in order; a day without reports has no row.
  for (const auto& [number, day] : days) {
    table.AddRow({std::to_string(number), std::to_string(day.Sessions.size()), std::to_string(day.Events),
                  Engine::FixedText(day.Gems, 0), Engine::FixedText(day.Tokins, 0), day.Place});
  }
  table.Print();
}

void PrintCurrencies(const std::vector<ReportLine>& reports) {
  for (const char* currency : {"gems", "tokins", "gears", "skill_points"}) {
    PrintFlow(reports, currency, true);
    PrintFlow(reports, currency, false);
  }
}

void PrintUnopened(const std::vector<ReportLine>& reports, const std::vector<std::string>& screens) {
  std::set<std::string> opened;
  for (const ReportLine& report : reports) {
    // Unlike the other tables this one accepts any service, so a view counts wherever it was
    // reported.
    if (report.Name == "screen_view") opened.insert(report.Text("ui_id"));
  }
  // The second figure counts every screen that was reported, even one that is not in the given
  // list.
  std::printf("\nOf %zu screens he has opened %zu. Never:", screens.size(), opened.size());
  for (const std::string& screen : screens) {
    if (!opened.contains(screen)) std::printf(" %s", screen.c_str());
  }
  std::puts("");
}

}  // namespace Tools::Lab::Funnel
