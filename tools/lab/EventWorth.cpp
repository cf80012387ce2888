/*
 * Measures what each purchase or habit at an event is worth by playing the event with and without
 * it. Each seed of a trial is a game handed to Processes, and the answers are kept by trial name.
 * The usual players run first, then casual ones who each go without one thing, then keen ones for
 * what casual players hardly miss. A row shows the player who misses the thing more, and the
 * result is true when each row reaches LeastLoss.
 */
#include "tools/lab/EventWorth.h"

#include <algorithm>
#include <cmath>
#include <cstdio>
#include <map>
#include <stdexcept>
#include <string>
#include <vector>

#include "game/Economy/GlobalAdBoostManager.h"
#include "game/Managers/Events/EventManager.h"
#include "game/Managers/Rewards/ConsumableBoostManager.h"
#include "game/Setting/ConcentratesLevel.h"
#include "game/Setting/Event/EventBalanceSetting.h"
#include "game/Setting/Event/EventRewardSetting.h"
#include "game/Setting/Event/EventSetting.h"
#include "game/Setting/EventBalanceStore.h"
#include "game/Setting/GameConfigData.h"
#include "game/Setting/GameSettings.h"
#include "game/Setting/SkillTreeSetting.h"
#include "game/Setting/SkillTreeSkills.h"
#include "game/Setting/SkillUpgradeLevelSetting.h"
#include "game/State/GameState.h"
#include "game/State/Locations/CountryState.h"
#include "tools/lab/ConfigText.h"
#include "tools/lab/MutedSkill.h"
#include "tools/lab/SavedGame.h"
#include "tools/lab/Timeline/EventTrack.h"
#include "tools/lab/Timeline/Habits.h"
#include "tools/lab/Timeline/Processes.h"
#include "tools/lab/Timeline/ScriptedGame.h"

namespace Tools::Lab {
namespace {

using namespace Tovra;

// Of the earnings, what somebody must lose to notice.
constexpr double LeastLoss = 0.1;
constexpr std::string_view Stills = "stills";
constexpr std::string_view Fertilizer = "fertilizer";
constexpr std::string_view Videos = "videos";

struct EventTrial {
  // The key of the answers. Without anything left out it ends in a space, and the usual player is
  // looked up by the same call, so both agree.
  std::string Name() const { return Event + ' ' + Style + ' ' + Left; }

  std::string Event;
  std::string Style = "casual";
  // A habit, one of the above or one of the event's own skills.
  std::string Left{};
};

// What costs something there.
std::vector<std::string> ThingsToLeave(const EventBalanceSetting& balance) {
  // These are listed whatever the balance holds, so a matching event has trials in any case.
  std::vector<std::string> things{"shifts", std::string(Videos), std::string(Fertilizer)};
  if (balance.EventPrestiges.size() > 1) things.emplace_back("renovations");
  if (!balance.eventStrainLevelSettings.empty()) things.emplace_back("strain-levels");
  if (!balance.CardEventManagerLevels.empty()) things.emplace_back("manager-levels");
  if (!balance.concentratesLevel.empty()) things.emplace_back(Stills);
  for (const auto& skill : balance.EventSkills) {
    // These players never tap.
    if (skill->SkillType != SkillTreeSkills::TapPower) things.push_back(skill->Key);
  }
  return things;
}

// What is bought does nothing, and costs as much.
void Mute(const EventBalanceSetting& balance, std::string_view thing) {
  if (thing == Stills) {
    for (const auto& level : balance.concentratesLevel) level->ConcentrateBonus = 1;
  }
  MuteSkill(balance.EventSkills, balance.EventSkillUpgradeLevels, thing);
}

// What is earned, as a power of ten, and how many goals that reaches.
Processes::Answer PlayWithout(const EventTrial& trial, int seed) {
  Engine::Arguments arguments({"--seed", std::to_string(seed), "--style", trial.Style});
  ScriptedGame game(arguments);
  const EventSetting& event = *EventManager::FindEventSetting(trial.Event);
  if (std::ranges::count(Habits::All(), trial.Left) > 0) Habits::LeaveOut(trial.Left);
  // Habits and settings are changed in place and not put back, so a second game in the same
  // process would be played without the thing as well. This comes after the game is made, since it
  // is that game's settings that count.
  Mute(*event.BalanceSettings(), trial.Left);
  game.player().Join(game.Visits().front(), trial.Event);
  VisitEvent(game, event, {}, [&] {
    // As he leaves, each for the hours until he is back.
    if (trial.Left != Videos) {
      const double seconds = GlobalAdBoostManager::GetTimeToExtendPerAdView(trial.Event);
      GlobalAdBoostManager::ExtendLocationBoost(trial.Event, seconds);
    }
    if (trial.Left != Fertilizer) ConsumableBoostManager::ActivateBoost(FertilizerOf(event));
  });
  const double earned = State().CurrentCountryState()->LifeTimeEarning;
  const auto isReached = [=](const auto& goal) { return goal->GoalTarget <= earned; };
  // The mean of logarithms is a geometric one, so a single rich seed does not drown the others:
  // 100 and 10000 give 2 and 4, on average 3, which stands for 1000.
  return {std::log10(earned), static_cast<double>(std::ranges::count_if(event.Rewards(), isReached))};
}

}  // namespace

bool PrintEventWorth(int seeds, int processes, std::string_view only) {
  std::vector<EventTrial> trials;
  std::vector<EventTrial> usual;
  const auto document = GameConfigData::Parse(BuiltInConfigText());
  for (const auto& event : document->Settings.Events) {
    if (!only.empty() && only != event->Key) continue;
    const auto text = EventBalanceStore::CopiesOf(event->BalanceKeyDefault).BuiltInText();
    for (const char* style : {"casual", "keen"}) usual.push_back({event->Key, style});
    for (std::string& thing : ThingsToLeave(*EventBalanceStore::Parse(text.value())))
      trials.push_back({.Event = event->Key, .Left = std::move(thing)});
  }
  if (trials.empty()) throw std::invalid_argument("--only names no event");

  Processes games(processes);
  std::map<std::string, std::vector<Processes::Answer>> answers;
  const auto play = [&](const std::vector<EventTrial>& players) {
    for (const EventTrial& trial : players) {
      for (int seed = 1; seed <= seeds; seed++)
        games.Start(trial.Name(), [=] { return PlayWithout(trial, seed); });
    }
    // Merging keeps an answer that is already there, so a name must not be played in two rounds.
    answers.merge(games.Finish());
  };
  const auto lossOf = [&](const EventTrial& trial, std::size_t number) {
    // Compared with the same style that leaves nothing out. Number 0 is the power of ten, 1 the
    // goals.
    return Processes::MeanOf(answers.at(EventTrial{trial.Event, trial.Style}.Name()), number) -
           Processes::MeanOf(answers.at(trial.Name()), number);
  };
  // A difference of powers is a ratio of earnings: a loss of 0.3 leaves 10^-0.3, about half, so
  // the share is 0.5. Who earns more without the thing gets a negative share.
  const auto shareLost = [&](const EventTrial& trial) { return 1 - std::pow(10, -lossOf(trial, 0)); };
  play(usual);
  play(trials);
  // Some things only help who stays long enough.
  std::vector<EventTrial> keen;
  for (EventTrial trial : trials) {
    trial.Style = "keen";
    if (shareLost({trial.Event, "casual", trial.Left}) < LeastLoss) keen.push_back(trial);
  }
  play(keen);
  for (const EventTrial& trial : keen) {
    // Found in any case, as keen was copied from trials and a row changes its style after its own
    // look-up.
    const auto casual =
        std::ranges::find(trials, EventTrial{trial.Event, "casual", trial.Left}.Name(), &EventTrial::Name);
    // Casual 4 % against keen 15 % turns the row into a keen one, so that lossOf reads the keen
    // answers for it below.
    if (shareLost(trial) > shareLost(*casual)) casual->Style = trial.Style;
  }

  std::puts("| Event | Left out | Player | Earns less | Goals fewer |\n|---|---|---|---|---|");
  bool isWorthIt = true;
  for (const EventTrial& trial : trials) {
    const double share = shareLost(trial);
    const bool isNoticed = share >= LeastLoss;
    std::printf("| %s | %s | %s | %.0f%%%s | %.1f |\n", trial.Event.c_str(), trial.Left.c_str(),
                trial.Style.c_str(), 100 * share, isNoticed ? "" : " !", lossOf(trial, 1));
    isWorthIt = isWorthIt && isNoticed;
  }
  std::fflush(stdout);
  return isWorthIt;
}

}  // namespace Tools::Lab
