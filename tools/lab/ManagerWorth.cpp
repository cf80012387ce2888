#include "tools/lab/ManagerWorth.h"

#include <algorithm>
#include <cstdio>
#include <iterator>
#include <optional>
#include <string>
#include <vector>

#include "game/Economy/GameStateQuery.h"
#include "game/Economy/LocationRates.h"
#include "game/Economy/ManagerStateQuery.h"
#include "game/Economy/RateEngine.h"
#include "game/Setting/CountrySetting.h"
#include "game/Setting/GameConfigData.h"
#include "game/Setting/GameSettings.h"
#include "game/Setting/GameSettingsManager.h"
#include "game/Setting/ManagerSetting.h"
#include "game/State/Cards/ManagerLocationState.h"
#include "game/State/Cards/ManagerState.h"
#include "game/State/Locations/CountryState.h"
#include "game/State/Locations/DispensaryState.h"
#include "game/State/Locations/GrowLocationState.h"
#include "game/State/Locations/ProcessingRoomState.h"
#include "tools/lab/ConfigText.h"
#include "tools/lab/SavedGame.h"
#include "tools/lab/Timeline/Floor.h"
#include "tools/lab/Timeline/Processes.h"
#include "tools/lab/Timeline/ScriptedGame.h"
#include "tools/lab/Timeline/Shopping.h"

namespace Tools::Lab {
namespace {

using namespace Tovra;

constexpr int FiguresEach = 5;
// For so long a new manager is tried at each visit.
constexpr double DaysOfTrial = 4;
// Whoever is an event brings so much in a mean of few games, and usually two or three times as much.
constexpr double LeastHours = 0.5;
constexpr double LeastTimes = 1.5;
constexpr double LeastNoticed = 1.05;
// Where another room is the slowest, he changes nothing until that is raised.
constexpr double LeastVisitsNoticed = 0.5;
// In fewer games luck decides which room is the slowest on that day, so that only all of them are judged
// together.
constexpr std::size_t GamesToJudgeEach = 6;

double IncomeOf(GrowLocationState& town) { return GameStateQuery::Instance()->LocationProfitPerSecond(town); }

GrowLocationState& BestTownOf(const CountrySetting& country) {
  Engine::Ptr<GrowLocationState> best = State().FindOrCreateLocationState(country.Locations.front());
  for (const std::string& id : country.Locations) {
    const auto town = State().FindOrCreateLocationState(id);
    if (town->IsUnlocked && IncomeOf(*town) > IncomeOf(*best)) best = town;
  }
  return *best;
}

// Whether his shift earns more from its first second on.
bool HelpsAtOnce(const ManagerSetting& setting) {
  GrowLocationState& town = BestTownOf(*GameSettingsManager::FindCountry(setting.CountryId));
  const auto manager = town.FindOrCreateManager(setting);
  Floor::PutToWork(town, *manager);
  const double income = IncomeOf(town);
  manager->StartCooldown();
  return income > IncomeOf(town) * LeastNoticed;
}

// What the manager's shift adds, in hours of his best town's income without him. The player sees which room
// is then the slowest, and lets it keep up for the cash of the shift's first hour.
double HoursWonBy(const ManagerSetting& setting) {
  GrowLocationState& town = BestTownOf(*GameSettingsManager::FindCountry(setting.CountryId));
  town.countryState()->AddCash(IncomeOf(town) * SecondsPerHour);
  const auto manager = town.FindOrCreateManager(setting);
  Floor::PutToWork(town, *manager);
  const auto raise = [&](RoomState& room) { return Floor::BuyLevels(room, 1); };
  for (bool isRaised = true; isRaised;) {
    const ManagerRoles slowest = GameStateQuery::Instance()->Rates().RatesOf(town.LocationId).SlowestRoom();
    isRaised = (slowest == ManagerRoles::StockRoom && raise(*town.ProcessingRoom)) ||
               (slowest == ManagerRoles::Dispensary && raise(*town.Dispensary));
  }
  const double income = IncomeOf(town);
  const double hours = manager->Duration() / SecondsPerHour;
  manager->StartCooldown();
  return (income / IncomeOf(town) - 1) * hours;
}

// The Legendary and the country's Common for the same room, each in a process of its own, so that the game
// goes on as if nobody had asked.
Processes::Answer Compare(const ManagerSetting& legendary) {
  const auto all = GameSettingsManager::FindManagersForCountry(legendary.Role, legendary.CountryId);
  const ManagerSetting& common = **std::ranges::find(all, RarityLevels::Common, &ManagerSetting::Rarity);
  Processes trials(1);
  for (const ManagerSetting* setting : {&legendary, &common})
    trials.Start(setting->Key, [=]() -> Processes::Answer { return {HoursWonBy(*setting)}; });
  const auto answers = trials.Finish();
  return {answers.at(legendary.Key).front().front(), answers.at(common.Key).front().front()};
}

bool Helps(const ManagerSetting& legendary) {
  Processes trial(1);
  trial.Start("", [&]() -> Processes::Answer { return {HelpsAtOnce(legendary) ? 1.0 : 0.0}; });
  return trial.Finish().at("").front().front() > 0;
}

// Of each Legendary manager the day on which he is found, else 0, how he compares, and on how many of the
// next visits he would help.
Processes::Answer FindManagers(int seed, int days, const std::optional<std::string>& config) {
  std::vector<std::string> words{"--days", std::to_string(days), "--seed", std::to_string(seed)};
  if (config) words.insert(words.end(), {"--config", *config});
  Engine::Arguments arguments(std::move(words));
  ScriptedGame game(arguments);
  Shopping shopping;
  const auto legends = ManagerStateQuery::ManagerSettingsByRarity(RarityLevels::Legendary);
  Processes::Answer answer(legends.size() * FiguresEach);
  for (const Visit& visit : game.Visits()) {
    game.player().Play(visit);
    shopping.WalkThrough();
    for (std::size_t index = 0; index < legends.size(); index++) {
      const auto figures = answer.begin() + index * FiguresEach;
      const ManagerSetting& setting = *legends[index];
      const auto& card = State().FindManagerState(setting.Key);
      if (!card || !card->IsUnlocked()) continue;
      const double day = game.player().Now().Day();
      if (*figures == 0) {
        *figures = day;
        std::ranges::copy(Compare(setting), figures + 1);
      }
      if (day >= *figures + DaysOfTrial) continue;
      figures[3]++;
      figures[4] += Helps(setting) ? 1 : 0;
    }
  }
  return answer;
}

}  // namespace

bool PrintManagerWorth(int seeds, int processes, int days, const std::optional<std::string>& config) {
  Processes games(processes);
  for (int seed = 1; seed <= seeds; seed++) games.Start("", [=] { return FindManagers(seed, days, config); });
  const auto answers = games.Finish().at("");
  const auto document = GameConfigData::Parse(BuiltInConfigText());
  std::puts(
      "| Legendary manager | Found on day | Hours of income that his first shift adds | That of a Common "
      "| Helps at once |\n|---|---|---|---|---|");
  bool isWorthIt = true;
  double hoursOfAll = 0;
  double usualOfAll = 0;
  double visits = 0;
  double visitsNoticed = 0;
  std::size_t figure = 0;
  for (const auto& setting : document->Settings.Managers) {
    if (setting->Rarity != RarityLevels::Legendary) continue;
    std::vector<Processes::Answer> found;
    std::ranges::copy_if(answers, std::back_inserter(found),
                         [=](const auto& answer) { return answer[figure] > 0; });
    if (!found.empty()) {
      const double hours = Processes::MeanOf(found, figure + 1);
      const double usual = Processes::MeanOf(found, figure + 2);
      const bool isEvent = hours >= LeastHours && hours >= LeastTimes * usual;
      const double share = Processes::MeanOf(found, figure + 4) / Processes::MeanOf(found, figure + 3);
      std::printf("| %s | %.0f | %.1f%s | %.1f | %.0f%% |\n", setting->Name.c_str(),
                  Processes::MeanOf(found, figure), hours, isEvent ? "" : " !", usual, 100 * share);
      isWorthIt = isWorthIt && (isEvent || found.size() < GamesToJudgeEach);
      hoursOfAll += hours;
      usualOfAll += usual;
      for (const auto& answer : found) {
        visits += answer[figure + 3];
        visitsNoticed += answer[figure + 4];
      }
    }
    figure += FiguresEach;
  }
  if (visits > 0) std::printf("| All | | | | %.0f%% |\n", 100 * visitsNoticed / visits);
  std::fflush(stdout);
  return isWorthIt && hoursOfAll >= LeastTimes * usualOfAll && visits > 0 &&
         visitsNoticed >= LeastVisitsNoticed * visits;
}

}  // namespace Tools::Lab
