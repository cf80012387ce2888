#include "tools/lab/LateWorth.h"

#include <algorithm>
#include <cstdio>
#include <functional>
#include <map>
#include <ranges>
#include <stdexcept>
#include <vector>

#include "engine/Storage/Files.h"
#include "game/Setting/GameConfigData.h"
#include "game/Setting/GameSettings.h"
#include "game/Setting/SkillTreeSetting.h"
#include "game/Setting/SkillTreeSkills.h"
#include "game/Setting/SkillUpgradeLevelSetting.h"
#include "game/State/GameState.h"
#include "game/State/Locations/CountryState.h"
#include "tools/lab/ConfigText.h"
#include "tools/lab/MutedSkill.h"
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
// What is learned for so few points may be only seen.
constexpr int FewPoints = 5;
// These players never tap.
constexpr std::string_view ForTaps[] = {Tovra::SkillTreeSkills::TapPower,
                                        Tovra::SkillTreeSkills::RoomUnlockPower};

int PointsFor(const Tovra::GameSettings& settings, std::string_view skill) {
  int points = 0;
  for (const auto& level : settings.SkillUpgradeLevels) {
    if (level->Key == skill) points += level->SkillPointCost;
  }
  return points;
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
Processes::Answer Play(const Trial& trial, int seed, const std::optional<std::string>& config) {
  std::vector<std::string> words{"--days",  std::to_string(Days), "--seed",   std::to_string(seed),
                                 "--style", trial.Player.Name,    "--videos", trial.Player.VideosADay};
  if (config) words.insert(words.end(), {"--config", *config});
  Engine::Arguments arguments(std::move(words));
  Extras extras(arguments);
  ScriptedGame game(arguments);
  game.player().SetWelcome([&] { extras.ComeBack(game.player().Now()); });
  const Tovra::GameSettings& settings = Tovra::GameConfigData::CurrentData()->Settings;
  MuteSkill(settings.Skills, settings.SkillUpgradeLevels, trial.Muted);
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

// For how many days the first one has been where the other is at the end.
double DaysAhead(const Processes::Answer& first, const Processes::Answer& other) {
  for (std::size_t visit = 0; visit < first.size(); visit += 2) {
    if (first[visit + 1] >= other.back()) return Days - first[visit];
  }
  return 0;
}

// Below zero where luck has brought him further, so that the mean of many games tells luck from worth.
double DaysBehind(const Processes::Answer& usual, const Processes::Answer& other) {
  return other.back() <= usual.back() ? DaysAhead(usual, other) : -DaysAhead(other, usual);
}

}  // namespace

bool PrintLateWorth(int seeds, int processes, std::string_view only,
                    const std::optional<std::string>& config) {
  Processes games(processes);
  std::map<std::string, std::vector<Processes::Answer>> curves;
  const auto play = [&](const std::vector<Trial>& trials) {
    for (const Trial& trial : trials) {
      for (int seed = 1; seed <= seeds; seed++)
        games.Start(trial.Name() + std::to_string(seed), [=] { return Play(trial, seed, config); });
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
  const auto document =
      Tovra::GameConfigData::Parse(config ? Engine::Files::Read(*config) : BuiltInConfigText());
  for (const auto& skill : document->Settings.Skills) {
    const bool isAsked = only.empty() || only == "skills" || only == skill->Key;
    if (isAsked && PointsFor(document->Settings, skill->Key) > FewPoints &&
        std::ranges::count(ForTaps, skill->SkillType) == 0)
      trials.push_back({.Muted = skill->Key});
  }
  if (trials.empty()) throw std::invalid_argument("--only names nothing that could be missed");
  std::printf("| Left out on Mars, or learned in vain | Player | Days behind on day %d |\n|---|---|---|\n",
              Days);
  const auto print = [&](const Trial& trial) {
    const double days = daysBehind(trial);
    std::printf("| %s%s | %s | %.1f%s |\n", trial.Left.c_str(), trial.Muted.c_str(), trial.Player.Name, days,
                days < LeastDaysBehind ? " !" : "");
    std::fflush(stdout);
    return days >= LeastDaysBehind;
  };
  trials.insert(trials.begin(), Trial());
  play(trials);
  std::vector<Trial> unnoticed{Trial{Keen}};
  for (const Trial& trial : trials | std::views::drop(1)) {
    if (daysBehind(trial) >= LeastDaysBehind)
      print(trial);
    else
      unnoticed.push_back({.Player = Keen, .Left = trial.Left, .Muted = trial.Muted});
  }
  if (unnoticed.size() == 1) return true;
  play(unnoticed);
  return std::ranges::count_if(unnoticed | std::views::drop(1), std::not_fn(print)) == 0;
}

}  // namespace Tools::Lab
