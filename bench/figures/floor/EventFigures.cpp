/*
 * Compares a frame at a busy event with one at the first location, where a business of the same
 * rooms and level stands. The constructor of Comparison does all the work: it fills the event's
 * balance with goals and offers, joins the event, furnishes both places and then times them in
 * turns within one game. What stays is the median ratio and the share of event frames that
 * allocate. The balance has to be filled and stored before the event is joined, and every round
 * checks that the event has the expected goals and offers.
 */
#include <algorithm>
#include <cmath>
#include <map>
#include <stdexcept>
#include <string>
#include <vector>

#include "bench/figures/Figure.h"
#include "bench/samples/Allocations.h"
#include "bench/samples/Furnishing.h"
#include "bench/samples/JoinedEvent.h"
#include "bench/samples/PlayedGame.h"
#include "game/Managers/Events/EventManager.h"
#include "game/Managers/Events/EventOfferManager.h"
#include "game/Managers/GameStateManager.h"
#include "game/Setting/Event/EventBalanceSetting.h"
#include "game/Setting/Event/EventOfferSetting.h"
#include "game/Setting/Event/EventRewardSetting.h"
#include "game/Setting/Event/EventSetting.h"
#include "game/Setting/EventBalanceStore.h"
#include "game/Setting/LocationIds.h"
#include "game/State/Event/EventState.h"
#include "game/State/GameState.h"
#include "game/State/Locations/CountryState.h"
#include "game/UI/Popup/Screens.h"

namespace Bench {
namespace {

using namespace Tovra;

constexpr int Goals = 40;
constexpr int Offers = 10;
constexpr int FramesPerVisit = 600;

// The same rows over and over, until there are so many.
template <class Row>
void Repeat(std::vector<Engine::Ptr<Row>>& rows, int count, void (*change)(Row& row, int number)) {
  // The old rows stay alive here while copies of them fill the emptied list. There must be at
  // least one, as the remainder is taken by their number. Of three rows, number 4 copies the one
  // at index 1 and becomes "row4".
  const auto originals = std::exchange(rows, {});
  for (int number = 0; number < count; number++) {
    Row& row = *rows.emplace_back(Engine::MakePtr<Row>(*originals[number % originals.size()]));
    row.Key = "row" + std::to_string(number);
    change(row, number);
  }
}

void MakeBusy(EventBalanceSetting& balance) {
  Repeat<EventRewardSetting>(balance.EventRewardSettings, Goals, [](auto& goal, int number) {
    goal.Order = number;
    goal.RewardTier = "1";
    goal.AutoOpen = {};
    // From 10^4 for the first goal to 10^43 for the last.
    goal.GoalTarget = std::pow(10, number + 4);
  });
  Repeat<EventOfferSetting>(balance.EventOffers, Offers, [](auto& offer, int number) {
    // Slots 1 and 2 by turns, five offers for each.
    offer.OfferSlot = number % 2 + 1;
    offer.RequiredPurchase = {};
    offer.RequiredPlotIndex = offer.RequiredRenovation = 0;
  });
}

// The same business at a busy event and at home, with a sale in every frame, in turns.
struct Comparison {
  explicit Comparison(std::string_view eventId) {
    PlayedGame played;
    const auto balance = EventManager::FindEventSetting(eventId)->BalanceSettings();
    MakeBusy(*balance);
    EventBalanceStore::Put(balance->BalanceKey, balance);
    EventState& event = JoinEvent(eventId);
    // The tier that MakeBusy gave to all the goals.
    event.AssignedRewardTier = "1";
    event.SkipAllEventTutorials();
    const std::vector<std::string> strains = {"Strain16", "Strain17", "Strain18"};
    BuildBusiness({.LocationId = std::string(eventId),
                   .Rooms = 8,
                   .Level = 200,
                   .Strains = event.IsCardEvent() ? event.StrainsInDeck() : strains});
    BuildBusiness({.LocationId = std::string(FirstLocationId), .Rooms = 8, .Level = 200, .Strains = strains});
    std::vector<double> ratios(Rounds(9));
    for (double& ratio : ratios) {
      // Only seconds at first; the division below makes it a ratio. The allocating frames have to
      // be added up before that, because the second call of SecondsAt sets the counter back to
      // zero.
      ratio = SecondsAt(eventId, played);
      if (event.RewardGoalState.size() != Goals || event.EventOffers.size() != Offers)
        throw std::logic_error("the event has other goals or offers");
      AllocatingFrames += _allocatingFrames;
      ratio /= SecondsAt(FirstLocationId, played);
    }
    std::ranges::sort(ratios);
    Ratio = ratios[ratios.size() / 2];
    // Nine rounds would make 5400 frames, so 54 allocating ones would give 0.01.
    AllocatingFrames /= static_cast<double>(ratios.size() * FramesPerVisit);
  }

  static const Comparison& Of(const std::string& eventId) {
    static std::map<std::string, Comparison> comparisons;
    // An event is played only at the first request, and figures that share it read the same
    // result. If the constructor throws, nothing is stored and the next request tries again.
    return comparisons.try_emplace(eventId, eventId).first->second;
  }

  double Ratio = 0;
  // A share of all.
  double AllocatingFrames = 0;

 private:
  double SecondsAt(std::string_view place, PlayedGame& played) {
    played.TravelTo(std::string(place));
    played.LookAt(AmongTheTables);
    // Arrival and settling in are over before the counting and the clock start.
    played.game.RunFor(30);
    _allocatingFrames = 0;
    const double seconds = SecondsOf([&] {
      for (int frame = 0; frame < FramesPerVisit; frame++) {
        // A frame counts once, however many allocations it makes.
        _allocatingFrames += AllocationsDuring([&] {
                               GameStateManager::State()->CurrentCountryState()->AddCash(1);
                               played.game.RunFrame();
                             }) > 0;
      }
    });
    if (Screens::IsAnyVisible()) throw std::logic_error("a screen covers the floor");
    return seconds;
  }

  int _allocatingFrames = 0;
};

constexpr char GoldRush[] = "eventGoldRush";
constexpr char Castle[] = "eventCastle";
constexpr char Perfume[] = "eventPerfume";
constexpr char Wedding[] = "eventWedding";

// Takes the array itself by reference, since a string literal cannot be a template argument.
template <const auto& EventId>
double Added() {
  return PercentAdded(Comparison::Of(EventId).Ratio);
}

const FigureRegistration Registrations[] = {
    FigureRegistration({"floor", "event-adds-percent", 10, Added<GoldRush>}),
    FigureRegistration({"floor", "skill-event-adds-percent", 10, Added<Castle>}),
    FigureRegistration({"floor", "concentrate-event-adds-percent", 10, Added<Perfume>}),
    FigureRegistration({"floor", "strain-lock-event-adds-percent", 10, Added<Wedding>}),
    // Those in which the game is saved or looks for news.
    FigureRegistration({"floor", "event-allocating-percent", 2,
                        [] { return 100 * Comparison::Of(GoldRush).AllocatingFrames; }}),
};

}  // namespace
}  // namespace Bench
