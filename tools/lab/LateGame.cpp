/*
 * Measures what a lack costs late in the game by playing short stretches with and without it from
 * the same moment. LateGame plays one main game visit by visit and, at intervals, starts stretches
 * in processes of their own, which may change settings without disturbing the main game. Their
 * standings come back as flat lists of numbers, which Curve turns into visits again and Compare
 * into a Loss. The main game must not play a visit before the stretches that begin with it have
 * been started.
 */
#include "tools/lab/LateGame.h"

#include <algorithm>
#include <cmath>

#include "engine/Core/Arguments.h"
#include "engine/Core/Random.h"
#include "game/Core/RateMarks.h"
#include "game/Setting/CountrySetting.h"
#include "game/Setting/DefaultSettings.h"
#include "game/Setting/GameConfigData.h"
#include "game/Setting/GameSettings.h"
#include "game/Setting/GameSettingsManager.h"
#include "game/State/Cards/SkillState.h"
#include "game/State/FindRecord.h"
#include "game/State/GameState.h"
#include "game/State/Locations/CountryState.h"
#include "game/State/Root/SavedBusiness.h"
#include "game/State/Root/SavedTotals.h"
#include "tools/lab/MutedSkill.h"
#include "tools/lab/SavedGame.h"
#include "tools/lab/Timeline/Extras.h"
#include "tools/lab/Timeline/Habits.h"
#include "tools/lab/Timeline/Processes.h"
#include "tools/lab/Timeline/ScriptedGame.h"
#include "tools/lab/Timeline/Shopping.h"

namespace Tools::Lab {
namespace {

using namespace Tovra;

constexpr int LastDay = 100;
constexpr std::string_view Mars = "7";
// Mars lasts for two months, an older country for a week.
constexpr double DaysBetweenMoments = 0.5;
constexpr double DaysBetweenMomentsOnMars = 4;

// The last unlocked country in the order of the settings, not the one that was opened last. Empty
// if none is open.
std::string NewestCountry() {
  std::string newest;
  for (const auto& country : GameSettingsManager::Settings().Countries) {
    const auto& state = State().FindCountryState(country->Id);
    if (state && state->IsUnlocked) newest = country->Id;
  }
  return newest;
}

// Giving up a habit can be tried at any time. A skill that is still at level 0 does nothing yet,
// so a stretch without it would tell nothing.
bool CanBeMissed(const Lack& lack) {
  if (lack.Skill.empty()) return true;
  const auto& skill = FindRecord(State().Business->AllSkills, lack.Skill);
  return skill && skill->Level > 0;
}

// All that he was ever given, at the prices at which the game sells it.
double WonAsGems() {
  // What he has spent is added to what he still holds, so a purchase doesn't look like a loss.
  const DefaultSettings& prices = GameSettingsManager::Defaults();
  const SavedTotals& totals = *State().Totals;
  const int common = totals.TotalCommonCardsCollected + totals.TotalCommonManagerCardsCollected;
  const int rare = totals.TotalRareCardsCollected + totals.TotalRareManagerCardsCollected;
  // Legendary cards count at the price of epic ones.
  const int epic = totals.TotalEpicCardsCollected + totals.TotalEpicManagerCardsCollected +
                   totals.TotalLegendaryCardsCollected + totals.TotalLegendaryManagerCardsCollected;
  return common * prices.CommonCardGemCost() + rare * prices.RareCardGemCost() +
         epic * prices.EpicCardGemCost() + State().Gems() + totals.TotalGemsSpent +
         GameSettingsManager::FindGemCostFromTokins(totals.TotalTokinsEarned) +
         (State().Business->SkillPoints + totals.TotalSkillPointsSpent) * prices.GemCostPerSkillPoint;
}

// How a player stands as a visit ends.
struct Standing {
  double Day = 0;
  double Earned = 0;
  double Gems = 0;
};
// PlayOn writes this many numbers for each visit and Curve reads them in the same order. All three
// must change together.
constexpr std::size_t NumbersOfStanding = 3;
// Likewise for what CompareAll writes and PlayLateGame reads.
constexpr std::size_t NumbersOfLoss = 4;

class Curve {
 public:
  explicit Curve(const Processes::Answer& numbers) {
    for (std::size_t at = 0; at + NumbersOfStanding <= numbers.size(); at += NumbersOfStanding)
      _visits.push_back({numbers[at], numbers[at + 1], numbers[at + 2]});
  }

  std::size_t Size() const { return _visits.size(); }
  const Standing& At(std::size_t visit) const { return _visits.at(visit); }
  // When he had earned so much.
  double DayOf(double earned) const {
    // Finds the first visit with at least that sum, so the sums must not fall from visit to visit
    // and must reach the one asked for. Compare sees to the latter. With 100 on day 10 and 300 on
    // day 11, 150 was earned on day 10.25.
    const auto next = std::ranges::lower_bound(_visits, earned, {}, &Standing::Earned);
    if (next == _visits.begin() || next == _visits.end()) return next->Day;
    const Standing& last = *(next - 1);
    return std::lerp(last.Day, next->Day, (earned - last.Earned) / (next->Earned - last.Earned));
  }

 private:
  std::vector<Standing> _visits;
};

Loss Compare(int lack, const Curve& usual, const Curve& other) {
  // The usual stretch may be longer, so it is read at the visit with which the other one ends.
  const Standing& with = usual.At(other.Size() - 1);
  const Standing& without = other.At(other.Size() - 1);
  // Time is read off the curve of whoever earned more. If both end on day 12 and the usual game
  // had the other's sum on day 11.5, he is 12 hours behind. If he is ahead without it, the hours
  // are negative.
  const double days = without.Earned <= with.Earned ? with.Day - usual.DayOf(without.Earned)
                                                    : other.DayOf(with.Earned) - without.Day;
  return {lack, 24 * days, with.Gems - without.Gems, with.Gems - usual.At(0).Gems};
}

// Changes the current settings of the whole process, so it is called only inside a stretch. The
// rates are told last, when the skill is already muted.
void GoWithout(const Lack& lack) {
  const GameSettings& settings = GameConfigData::CurrentData()->Settings;
  Habits::LeaveOut(lack.Habit);
  MuteSkill(settings.Skills, settings.SkillUpgradeLevels, lack.Skill);
  RateMarks::SettingsChanged();
}

class LateGame {
 public:
  LateGame(Engine::Arguments arguments, const std::vector<Lack>& lacks, int processes)
      : _lacks(lacks), _extras(arguments), _game(arguments), _stretches(processes) {
    _game.player().SetWelcome([this] { _extras.ComeBack(_game.player().Now()); });
  }

  Processes::Answer Play() {
    double next = 0;
    for (std::size_t number = 0; number < _game.Visits().size(); number++) {
      const double day = _game.Visits()[number].Start / SecondsPerDay;
      if (day >= next) {
        const std::string country = NewestCountry();
        if (IsBehindHim(country)) break;
        next = day + (country == Mars ? DaysBetweenMomentsOnMars : DaysBetweenMoments);
        // Before the visit is played, since the stretches start with this very visit.
        Branch(number, country);
      }
      PlayVisit(number);
    }
    return CompareAll();
  }

 private:
  struct Stretch {
    std::size_t FirstVisit = 0;
    int Lack = 0;
  };

  // Whether all that could be missed belongs to older countries.
  bool IsBehindHim(const std::string& newest) const {
    // Ids are compared as numbers, because as text "10" would come before "7". Both must therefore
    // be numeric.
    return std::ranges::all_of(_lacks,
                               [&](const Lack& lack) { return std::stoi(lack.Country) < std::stoi(newest); });
  }

  // The space keeps visit 1 with lack 23 apart from visit 12 with lack 3.
  static std::string NameOf(std::size_t firstVisit, int lack) {
    return std::to_string(firstVisit) + ' ' + std::to_string(lack);
  }

  // Plays on from here as usual, and without each thing that can be missed now.
  void Branch(std::size_t firstVisit, const std::string& country) {
    double longest = 0;
    const double daysLeft = LastDay - _game.Visits()[firstVisit].Start / SecondsPerDay;
    for (int number = 0; number < std::ssize(_lacks); number++) {
      const Lack& lack = _lacks[number];
      const double days = lack.DaysUntilMissed();
      // A stretch must fit in before the last day: one of 12 days can start up to day 88, one of 2
      // days up to day 98.
      if (lack.Country != country || days > daysLeft || !CanBeMissed(lack)) continue;
      longest = std::max(longest, days);
      _played.push_back({firstVisit, number});
      _stretches.Start(NameOf(firstVisit, number), [&] {
        GoWithout(lack);
        return PlayOn(firstVisit, days, country);
      });
    }
    // One usual stretch serves all lacks of this moment, so it is as long as the longest of them.
    // It is left out if nothing was started.
    if (longest > 0)
      _stretches.Start(NameOf(firstVisit, Nothing), [&] { return PlayOn(firstVisit, longest, country); });
  }

  void PlayVisit(std::size_t number) {
    _game.player().Play(_game.Visits()[number]);
    _shopping.WalkThrough();
  }

  Processes::Answer PlayOn(std::size_t firstVisit, double days, std::string_view country) {
    Processes::Answer standings;
    const std::vector<Visit>& visits = _game.Visits();
    const double end = visits[firstVisit].Start + days * SecondsPerDay;
    for (std::size_t number = firstVisit; number < visits.size() && visits[number].Start < end; number++) {
      // Seeded anew for each visit, so that both games have the same luck in it even if one of
      // them drew more often in the visits before.
      Engine::Random::Seed(number);
      PlayVisit(number);
      standings.insert(standings.end(), {_game.player().Now().Seconds / SecondsPerDay,
                                         State().FindCountryState(country)->LifeTimeEarning, WonAsGems()});
    }
    return standings;
  }

  Processes::Answer CompareAll() {
    Processes::Answer losses;
    const auto curves = _stretches.Finish();
    const auto curveOf = [&](std::size_t firstVisit, int lack) {
      return Curve(curves.at(NameOf(firstVisit, lack)).front());
    };
    for (const Stretch& stretch : _played) {
      const Loss loss = Compare(stretch.Lack, curveOf(stretch.FirstVisit, Nothing),
                                curveOf(stretch.FirstVisit, stretch.Lack));
      losses.insert(losses.end(),
                    {static_cast<double>(loss.Lack), loss.HoursBehind, loss.GemsLost, loss.GemsWon});
    }
    return losses;
  }

  // Stands in a name where the index of a lack would be, and so can't be one.
  static constexpr int Nothing = -1;

  // Only a reference: the caller's list must outlive the game.
  const std::vector<Lack>& _lacks;
  // Declared before the game, so it is built first and sees the arguments first.
  Extras _extras;
  ScriptedGame _game;
  Shopping _shopping;
  Processes _stretches;
  std::vector<Stretch> _played;
};

}  // namespace

std::vector<Loss> PlayLateGame(const LatePlayer& who, int seed, const std::vector<Lack>& lacks, int processes,
                               const std::optional<std::string>& config) {
  std::vector<std::string> words{
      "--days",   std::to_string(LastDay),       "--seed", std::to_string(seed), "--style", who.Style,
      "--videos", std::to_string(who.VideosADay)};
  if (config) words.insert(words.end(), {"--config", *config});
  // A process has but one game, and there may be another one after this.
  Processes one(1);
  one.Start("", [&] { return LateGame(Engine::Arguments(words), lacks, processes).Play(); });
  const Processes::Answer numbers = one.Finish().at("").front();
  std::vector<Loss> losses;
  // The lack's index has travelled as a double, which holds such small whole numbers exactly.
  for (std::size_t at = 0; at < numbers.size(); at += NumbersOfLoss)
    losses.push_back({static_cast<int>(numbers[at]), numbers[at + 1], numbers[at + 2], numbers[at + 3]});
  return losses;
}

}  // namespace Tools::Lab
