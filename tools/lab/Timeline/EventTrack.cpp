#include "tools/lab/Timeline/EventTrack.h"

#include <algorithm>
#include <cstdio>
#include <iterator>
#include <stdexcept>

#include "game/Economy/GameStateQuery.h"
#include "game/Economy/RateEngine.h"
#include "game/Managers/Events/EventManager.h"
#include "game/Managers/GameStateManager.h"
#include "game/Setting/Event/EventRewardSetting.h"
#include "game/Setting/Event/EventSetting.h"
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
constexpr int MostVisitsWithoutGoal = 5;
// What the store's strongest fertilizer does to growth, and what it must earn on average of all visits.
constexpr double Fertilizer = 3;
constexpr double LeastGainByFertilizer = 1.3;

// As the player leaves, since that is when he would use it. A room that is no faster lets nothing through.
double GainByFertilizer(const LocationRates& rates) {
  if (!(rates.Slowest() > 0)) return 1;
  return std::min({Fertilizer * rates.GrowRoom, rates.ProcessingRoom, rates.Dispensary}) / rates.Slowest();
}

// Follows the player along the event's reward track.
class Track {
 public:
  explicit Track(const EventSetting& event) : _goals(event.Rewards()), _isForAll(event.IsStarterEvent()) {}

  void Look(const Moment& now) {
    for (; _reached < _goals.size() && _goals[_reached]->GoalTarget <= Earned(); _reached++) {
      std::printf("day %d %s  %6.1f min played  goal %2zu  %s\n", now.Day(), now.TimeOfDay().c_str(),
                  now.SecondsPlayed / 60, _reached + 1,
                  NumberFormat::LetterSuffix(_goals[_reached]->GoalTarget).c_str());
      if (_reached == 0 && now.SecondsPlayed > MinutesToFirstGoal * 60)
        _faults.emplace_back("The first goal takes too long.");
      _visitsWithout = -1;
    }
  }

  void EndVisit() {
    _visits++;
    if (++_visitsWithout > MostVisitsWithoutGoal && !IsDone())
      _faults.push_back("Visit " + std::to_string(_visits) + " still brings no goal.");
    GameState& game = *GameStateManager::State();
    const double gain = GainByFertilizer(GameStateQuery::Instance()->Rates().RatesOf(game.CurrentLocationId));
    _gains += gain;
    std::printf("        visit %d: %s earned, renovation %d, fertilizer x%.1f\n", _visits,
                NumberFormat::LetterSuffix(Earned()).c_str(), game.CurrentLocationState()->PrestigeCount,
                gain);
  }

  std::vector<std::string> FindFaults(const std::string& style) {
    std::printf("%zu of %zu goals in %d visits\n", _reached, _goals.size(), _visits);
    const double share = static_cast<double>(_reached) / static_cast<double>(_goals.size());
    if (style == "keen" || _isForAll ? !IsDone() : share < LeastShare || share > MostShare)
      _faults.push_back("This is not what a " + style + " player should reach.");
    const double gain = _gains / std::max(_visits, 1);
    std::printf("fertilizer earns x%.2f\n", gain);
    // A keen player's rooms have all grown as far as they pay.
    if (style != "keen" && gain < LeastGainByFertilizer)
      _faults.emplace_back("Fertilizer is paid for and hardly felt.");
    return _faults;
  }

 private:
  static double Earned() { return GameStateManager::State()->CurrentCountryState()->LifeTimeEarning; }
  bool IsDone() const { return _reached == _goals.size(); }

  EventRewardSettings _goals;
  bool _isForAll;
  std::size_t _reached = 0;
  int _visits = 0;
  int _visitsWithout = 0;
  double _gains = 0;
  std::vector<std::string> _faults;
};

}  // namespace

void PlayEvent(std::string_view eventId, Engine::Arguments& arguments) {
  Habits::LeaveOut(arguments.TakeText("--without").value_or(""));
  ScriptedGame game(arguments);
  game.player().Join(game.Visits().front(), eventId);
  const EventSetting& event = *EventManager::FindEventSetting(eventId);
  const double end = game.Visits().front().Start + event.DurationSeconds();
  Track track(event);
  LessonDiary lessons;
  for (Visit visit : game.Visits()) {
    // The trip there has taken some of the first.
    visit.Start = std::max(visit.Start, game.player().Now().Seconds);
    if (visit.End > end) break;
    game.player().Play(visit, [&] {
      Collection::UseGifts();
      track.Look(game.player().Now());
      lessons.Look(game.player().Now());
    });
    track.EndVisit();
  }
  lessons.Print();
  std::vector<std::string> faults = track.FindFaults(game.Style());
  std::ranges::move(lessons.FindFaults(), std::back_inserter(faults));
  for (const std::string& fault : faults) std::puts(fault.c_str());
  std::fflush(stdout);
  game.ExpectNoErrors();
  if (!faults.empty() && game.IsBuiltInWorld()) throw std::runtime_error("the event does not keep its pace");
}

}  // namespace Tools::Lab
