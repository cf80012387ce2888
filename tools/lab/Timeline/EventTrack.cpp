/*
 * Plays a scripted player through one event and judges the pace of its reward track. PlayEvent
 * joins the event and hands VisitEvent two callbacks: one has Track print the goals passed after
 * each step, the other closes the visit and gauges what fertilizer would add. FindFaults then
 * compares the totals with what the player's style should reach, so it belongs after the last
 * visit. Faults of pace fail the run only in the built-in world.
 */
#include "tools/lab/Timeline/EventTrack.h"

#include <algorithm>
#include <cstdio>
#include <iterator>
#include <stdexcept>

#include "game/Economy/Prospect.h"
#include "game/Managers/Events/EventManager.h"
#include "game/Managers/GameStateManager.h"
#include "game/Setting/Event/EventBalanceSetting.h"
#include "game/Setting/Event/EventRewardSetting.h"
#include "game/Setting/Event/EventSetting.h"
#include "game/Setting/Features/ConsumableBoostSetting.h"
#include "game/State/GameState.h"
#include "game/State/Locations/CountryState.h"
#include "game/State/Locations/GrowLocationState.h"
#include "game/Util/NumberFormat.h"
#include "tools/lab/Timeline/Collection.h"
#include "tools/lab/Timeline/Habits.h"
#include "tools/lab/Timeline/LessonDiary.h"
#include "tools/lab/Timeline/ScriptedGame.h"

namespace Tools::Lab {
namespace {

using namespace Tovra;

constexpr double MinutesToFirstGoal = 5;
// Of all goals, how many a casual player reaches. The starter event is for everybody to finish.
constexpr double LeastShare = 0.55;
constexpr double MostShare = 0.8;
// The sixth visit in a row without a goal is a fault, and so is each one after it until a goal
// comes.
constexpr int MostVisitsWithoutGoal = 5;
// What a long visit's first minutes bring has been earned while the player was away.
constexpr double LongVisitMinutes = 30;
constexpr double MinutesOfReturn = 5;
// What fertilizer must earn on average of all visits, and the most gems for an hour of income that way.
constexpr double LeastGainByFertilizer = 1.5;
constexpr double MostGemsPerHour = 7;

// As the player leaves, since that is when he would use it.
double GainByFertilizer(const GrowLocationState& location, const ConsumableBoostSetting& fertilizer) {
  const Prospect prospect = Prospect::OfBoost(location, fertilizer);
  // An income of 200 with a gain of 100 gives 1.5; a place that earns nothing gives 1, which
  // avoids dividing by zero.
  return prospect.Now > 0 ? 1 + prospect.Gain / prospect.Now : 1;
}

// Follows the player along the event's reward track.
class Track {
 public:
  // Keeps a reference to the fertilizer's setting, so the event's settings must outlive the track.
  // Throws if the event has no fertilizer.
  explicit Track(const EventSetting& event)
      : _goals(event.Rewards()), _fertilizer(FertilizerOf(event)), _isForAll(event.IsStarterEvent()) {}

  void Look(const Moment& now) {
    _minutes = now.SecondsPlayed / 60;
    // One step can pass several goals, so this goes on until the next one is out of reach.
    for (; _reached < _goals.size() && _goals[_reached]->GoalTarget <= Earned(); _reached++) {
      std::printf("day %d %s  %6.1f min played  goal %2zu  %s\n", now.Day(), now.TimeOfDay().c_str(),
                  _minutes, _reached + 1, NumberFormat::LetterSuffix(_goals[_reached]->GoalTarget).c_str());
      if (_reached == 0 && _minutes > MinutesToFirstGoal)
        _faults.emplace_back("The first goal takes too long.");
      // EndVisit adds 1 before it compares, so the visit that brought a goal counts as 0.
      _visitsWithout = -1;
      _lastGoal = _minutes;
    }
  }

  void EndVisit() {
    _visits++;
    if (++_visitsWithout > MostVisitsWithoutGoal && !IsDone())
      _faults.push_back("Visit " + std::to_string(_visits) + " still brings no goal.");
    // A visit from minute 100 to 140 is a fault if its last goal came at 103, and also if the last
    // goal fell before 100, as the difference is then negative.
    if (_minutes - _arrival > LongVisitMinutes && _lastGoal - _arrival < MinutesOfReturn && !IsDone())
      _faults.push_back("Visit " + std::to_string(_visits) + " brings no goal after its first minutes.");
    // Time away is not played time, so the next visit starts at the minute where this one ends.
    _arrival = _minutes;
    GameState& game = *GameStateManager::State();
    const double gain = GainByFertilizer(*game.CurrentLocationState(), _fertilizer);
    _gains += gain;
    std::printf("        visit %d: %s earned, renovation %d, fertilizer x%.1f\n", _visits,
                NumberFormat::LetterSuffix(Earned()).c_str(), game.CurrentLocationState()->PrestigeCount,
                gain);
  }

  std::vector<std::string> FindFaults(const std::string& style) {
    std::printf("%zu of %zu goals in %d visits\n", _reached, _goals.size(), _visits);
    const double share = static_cast<double>(_reached) / static_cast<double>(_goals.size());
    // Keen players, and everyone at a starter event, must reach all goals. For the others, 11 to
    // 16 goals of 20 are right; fewer or more is a fault.
    if (style == "keen" || _isForAll ? !IsDone() : share < LeastShare || share > MostShare)
      _faults.push_back("This is not what a " + style + " player should reach.");
    const double gain = _gains / std::max(_visits, 1);
    // The price of an hour of fertilizer, divided by the share of an hour's income that it adds: 2
    // gems for half an hour at x1.5 make 4 / 0.5 = 8.
    const double gems = _fertilizer.GemCost * SecondsPerHour / _fertilizer.Duration / (gain - 1);
    std::printf("fertilizer earns x%.2f, at %.1f gems for an hour of income\n", gain, gems);
    // A keen player's rooms have all grown as far as they pay.
    if (style != "keen" && (gain < LeastGainByFertilizer || gems > MostGemsPerHour))
      _faults.emplace_back("Fertilizer is paid for and hardly felt.");
    return _faults;
  }

 private:
  static double Earned() { return GameStateManager::State()->CurrentCountryState()->LifeTimeEarning; }
  bool IsDone() const { return _reached == _goals.size(); }

  EventRewardSettings _goals;
  const ConsumableBoostSetting& _fertilizer;
  bool _isForAll;
  std::size_t _reached = 0;
  int _visits = 0;
  int _visitsWithout = 0;
  // All in minutes played.
  double _minutes = 0;
  double _arrival = 0;
  double _lastGoal = 0;
  double _gains = 0;
  std::vector<std::string> _faults;
};

}  // namespace

const ConsumableBoostSetting& FertilizerOf(const EventSetting& event) {
  // The dearest growth boost of at most an hour; of two at the same price the first stays.
  const ConsumableBoostSetting* best = nullptr;
  for (const auto& boost : event.BalanceSettings()->EventStoreBoosts) {
    if (boost->BoostType == ConsumableBoostType::GrowthMultiplier && boost->Duration <= SecondsPerHour &&
        (!best || boost->GemCost > best->GemCost))
      best = boost.Get();
  }
  if (!best) throw std::runtime_error("there is no fertilizer at " + event.EventId());
  return *best;
}

void VisitEvent(ScriptedGame& game, const EventSetting& event, const std::function<void()>& afterEachStep,
                const std::function<void()>& afterEachVisit) {
  const double end = game.Visits().front().Start + event.DurationSeconds();
  for (Visit visit : game.Visits()) {
    // The trip there has taken some of the first.
    visit.Start = std::max(visit.Start, game.player().Now().Seconds);
    // A visit that would run past the event's end is not played in part; it and all later ones are
    // dropped.
    if (visit.End > end) break;
    game.player().Play(visit, [&] {
      Collection::UseGifts();
      if (afterEachStep) afterEachStep();
    });
    // Called without a check, so unlike afterEachStep it must not be empty.
    afterEachVisit();
  }
}

void PlayEvent(std::string_view eventId, Engine::Arguments& arguments) {
  Habits::LeaveOut(arguments.TakeText("--without").value_or(""));
  ScriptedGame game(arguments);
  game.player().Join(game.Visits().front(), eventId);
  const EventSetting& event = *EventManager::FindEventSetting(eventId);
  Track track(event);
  LessonDiary lessons;
  const auto look = [&] {
    track.Look(game.player().Now());
    lessons.Look(game.player().Now());
  };
  VisitEvent(game, event, look, [&] { track.EndVisit(); });
  lessons.Print();
  std::vector<std::string> faults = track.FindFaults(game.Style());
  std::ranges::move(lessons.FindFaults(), std::back_inserter(faults));
  for (const std::string& fault : faults) std::puts(fault.c_str());
  std::fflush(stdout);
  game.ExpectNoErrors();
  if (!faults.empty() && game.IsBuiltInWorld()) throw std::runtime_error("the event does not keep its pace");
}

}  // namespace Tools::Lab
