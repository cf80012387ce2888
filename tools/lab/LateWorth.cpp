#include "tools/lab/LateWorth.h"

#include <algorithm>
#include <cstdio>
#include <map>
#include <stdexcept>
#include <vector>

#include "game/Setting/GameConfigData.h"
#include "game/Setting/GameSettings.h"
#include "game/Setting/SkillTreeSetting.h"
#include "game/Setting/SkillTreeSkills.h"
#include "game/Setting/SkillUpgradeLevelSetting.h"
#include "game/State/GameState.h"
#include "game/State/Locations/CountryState.h"
#include "tools/lab/ConfigText.h"
#include "tools/lab/Timeline/Extras.h"
#include "tools/lab/Timeline/Habits.h"
#include "tools/lab/Timeline/Processes.h"
#include "tools/lab/Timeline/ScriptedGame.h"
#include "tools/lab/Timeline/Shopping.h"

namespace Tools::Lab {
namespace {

constexpr int Days = 100;
constexpr std::string_view Mars = "7";
// Whoever is so little behind has not noticed.
constexpr double LeastDaysBehind = 0.5;
// These players never tap.
constexpr std::string_view ForTaps[] = {Tovra::SkillTreeSkills::TapPower,
                                        Tovra::SkillTreeSkills::RoomUnlockPower};

// What is learned does nothing, and costs as much.
void MuteSkill(std::string_view key) {
  using namespace Tovra;
  const GameSettings& settings = GameConfigData::CurrentData()->Settings;
  const auto skill = std::ranges::find_if(settings.Skills, [&](const auto& one) { return one->Key == key; });
  const bool isFactor = std::ranges::count(SkillTreeSkills::Factors, (*skill)->SkillType) > 0;
  for (const auto& level : settings.SkillUpgradeLevels) {
    if (level->Key == key) level->BoostValue = isFactor ? 1 : 0;
  }
}

double EarnedOnMars() {
  const auto& country = Tovra::BaseNonComponent::gameState()->FindCountryState(Mars);
  return country ? country->LifeTimeEarning : 0;
}

struct Style {
  const char* Name;
  const char* VideosADay;
};
// Who plays for minutes, and who stays long enough to see managers rest and watches videos, too.
constexpr Style Casual{"casual", "0"};
constexpr Style Keen{"keen", "6"};

struct Trial {
  std::string Name() const { return std::string(Player.Name) + ' ' + Left + Muted; }

  Style Player = Casual;
  // A habit that he gives up on Mars.
  std::string Left{};
  std::string Muted{};
};

// The moments at which visits end, in days, each with what has been earned on Mars by then.
Processes::Answer Play(const Trial& trial, int seed) {
  Engine::Arguments arguments({"--days", std::to_string(Days), "--seed", std::to_string(seed), "--style",
                               trial.Player.Name, "--videos", trial.Player.VideosADay});
  Extras extras(arguments);
  ScriptedGame game(arguments);
  game.player().SetWelcome([&] { extras.ComeBack(game.player().Now()); });
  if (!trial.Muted.empty()) MuteSkill(trial.Muted);
  Shopping shopping;
  Processes::Answer curve;
  for (const Visit& visit : game.Visits()) {
    game.player().Play(visit);
    shopping.WalkThrough();
    const double earned = EarnedOnMars();
    if (earned > 0) Habits::LeaveOut(trial.Left);
    curve.insert(curve.end(), {game.player().Now().Seconds / SecondsPerDay, earned});
  }
  return curve;
}

// For how many days the usual player has been where the other one is at the end.
double DaysBehind(const Processes::Answer& usual, const Processes::Answer& other) {
  for (std::size_t visit = 0; visit < usual.size(); visit += 2) {
    if (usual[visit + 1] >= other.back()) return Days - usual[visit];
  }
  return 0;
}

}  // namespace

bool PrintLateWorth(int seeds, int processes, std::string_view only) {
  Processes games(processes);
  std::map<std::string, std::vector<Processes::Answer>> curves;
  const auto play = [&](const std::vector<Trial>& trials) {
    for (const Trial& trial : trials) {
      for (int seed = 1; seed <= seeds; seed++)
        games.Start(trial.Name() + std::to_string(seed), [=] { return Play(trial, seed); });
    }
    curves.merge(games.Finish());
  };
  const auto daysBehind = [&](const Trial& trial) {
    double sum = 0;
    for (int seed = 1; seed <= seeds; seed++) {
      const std::string number = std::to_string(seed);
      sum += DaysBehind(curves.at(Trial{trial.Player}.Name() + number).front(),
                        curves.at(trial.Name() + number).front());
    }
    return sum / seeds;
  };

  std::vector<Trial> trials;
  for (const std::string_view habit : Habits::All()) {
    if (only.empty() || only == habit) trials.push_back({.Left = std::string(habit)});
  }
  const auto document = Tovra::GameConfigData::Parse(BuiltInConfigText());
  for (const auto& skill : document->Settings.Skills) {
    const bool isAsked = only.empty() || only == "skills" || only == skill->Key;
    if (isAsked && std::ranges::count(ForTaps, skill->SkillType) == 0)
      trials.push_back({.Muted = skill->Key});
  }
  play({Trial()});
  play(trials);
  std::vector<Trial> unnoticed;
  for (Trial& trial : trials) {
    if (daysBehind(trial) < LeastDaysBehind) trial.Player = Keen;
    if (trial.Player.Name == Keen.Name) unnoticed.push_back(trial);
  }
  if (!unnoticed.empty()) play({Trial{Keen}});
  play(unnoticed);

  std::printf("\n| Left out on Mars, or learned in vain | Player | Days behind on day %d |\n|---|---|---|\n",
              Days);
  bool isWorthIt = true;
  for (const Trial& trial : trials) {
    const double days = daysBehind(trial);
    const bool isNoticed = days >= LeastDaysBehind;
    std::printf("| %s%s | %s | %.1f%s |\n", trial.Left.c_str(), trial.Muted.c_str(), trial.Player.Name, days,
                isNoticed ? "" : " !");
    isWorthIt = isWorthIt && isNoticed;
  }
  std::fflush(stdout);
  return isWorthIt;
}

}  // namespace Tools::Lab
