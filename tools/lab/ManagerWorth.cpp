#include "tools/lab/ManagerWorth.h"

#include <algorithm>
#include <cstdio>
#include <iterator>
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

constexpr int Days = 120;
constexpr int FiguresEach = 3;
// Whoever is an event brings so much in a mean of few games, and usually two or three times as much.
constexpr double LeastHours = 0.5;
constexpr double LeastTimes = 1.5;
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

// Of each Legendary manager the day on which he is found, else 0, and how he compares.
Processes::Answer FindManagers(int seed) {
  Engine::Arguments arguments({"--days", std::to_string(Days), "--seed", std::to_string(seed)});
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
      if (*figures > 0 || !card || !card->IsUnlocked()) continue;
      *figures = game.player().Now().Day();
      std::ranges::copy(Compare(setting), figures + 1);
    }
  }
  return answer;
}

}  // namespace

bool PrintManagerWorth(int seeds, int processes) {
  Processes games(processes);
  for (int seed = 1; seed <= seeds; seed++) games.Start("", [=] { return FindManagers(seed); });
  const auto answers = games.Finish().at("");
  const auto document = GameConfigData::Parse(BuiltInConfigText());
  std::puts(
      "| Legendary manager | Found on day | Hours of income that his first shift adds | That of a Common "
      "| Noticed by |\n|---|---|---|---|---|");
  bool isWorthIt = true;
  double hoursOfAll = 0;
  double usualOfAll = 0;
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
      // Where another room is the slowest, he changes nothing.
      const auto noticed =
          std::ranges::count_if(found, [=](const auto& answer) { return answer[figure + 1] > 0; });
      std::printf("| %s | %.0f | %.1f%s | %.1f | %d of %d |\n", setting->Name.c_str(),
                  Processes::MeanOf(found, figure), hours, isEvent ? "" : " !", usual,
                  static_cast<int>(noticed), static_cast<int>(found.size()));
      isWorthIt = isWorthIt && (isEvent || found.size() < GamesToJudgeEach);
      hoursOfAll += hours;
      usualOfAll += usual;
    }
    figure += FiguresEach;
  }
  std::fflush(stdout);
  return isWorthIt && hoursOfAll >= LeastTimes * usualOfAll && hoursOfAll > 0;
}

}  // namespace Tools::Lab
