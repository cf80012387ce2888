/*
 * Works out which notifications are due while the player is away, and in how many seconds.
 * ComingNotifications builds a Plan and lets each of its steps add entries to one map keyed by Id.
 * Most steps drop whatever would come within leastSeconds, while the event's own warnings use
 * other limits. A later entry with the same id replaces an earlier one, so the order of the steps
 * matters.
 */
#include "game/Managers/Notifications/ComingNotifications.h"

#include "engine/Core/NumberText.h"
#include "game/Economy/CountryQueries.h"
#include "game/Economy/GameStateQuery.h"
#include "game/Economy/GlobalAdBoostManager.h"
#include "game/Economy/Purchases/PlaceOffers.h"
#include "game/Economy/Purchases/RoomExpansion.h"
#include "game/Economy/TimeToEarnQuery.h"
#include "game/Managers/Events/EventManager.h"
#include "game/Managers/Rewards/ChestUtils.h"
#include "game/Setting/CountrySetting.h"
#include "game/Setting/DefaultSettings.h"
#include "game/Setting/Event/EventSetting.h"
#include "game/Setting/GameSettingsManager.h"
#include "game/Setting/Language.h"
#include "game/Setting/LocationGameSettings.h"
#include "game/Setting/LocationIds.h"
#include "game/Setting/Rewards/CrateNames.h"
#include "game/State/Event/EventState.h"
#include "game/State/GameState.h"
#include "game/State/Locations/CountryState.h"
#include "game/State/Locations/GrowLocationState.h"
#include "game/State/Store/VIPQueries.h"
#include "game/Util/Strings.h"

namespace Tovra {
namespace {

using Language::Lookup;

// The notification texts name these same spans, 20 minutes and 4 hours, so a change here needs a
// change of the texts too.
constexpr double BoostWarningSeconds = 20 * 60;
constexpr double EventWarningSeconds = 4 * 3600;

enum Id {
  FreeCrate = 1,
  // A boost's end takes the place of an event's crate.
  FreeEventCrate = 2,
  BoostEnds = 2,
  CountryAffordable = 3,
  LocationAffordable = 4,
  EventBoostEnds = 6,
  EventEnds = 7,
  EventRoomAffordable = 8
};

class Plan {
 public:
  explicit Plan(int leastSeconds) : _leastSeconds(leastSeconds) {}

  void AddCrates() {
    const ChestUtils::ComingCrate home = ChestUtils::NextMainCrate();
    // The crate at home goes first, and the event's crate is considered only if the one at home is
    // due too soon to announce.
    if (home.Seconds > _leastSeconds) {
      const std::string name = CrateNames::GetName(home.Type, FirstLocationId);
      return Add(FreeCrate, home.Seconds, Lookup("free-crate-pn", "Free {0} is ready to open!"), {name});
    }
    const ChestUtils::ComingCrate away = ChestUtils::NextEventCrate();
    if (away.Seconds <= _leastSeconds) return;
    const std::string name = CrateNames::GetName(away.Type, EventManager::ActivePlayerEvent()->Key);
    Add(FreeEventCrate, away.Seconds,
        Lookup("free-event-crate-pn", "Free {0} is ready to open in the event!"), {name});
  }

  void AddBoost() {
    const std::string id = GameStateQuery::HighestUnlockedLocationWithActiveAdBoost(_leastSeconds);
    const auto& location = GameSettingsManager::FindLocation(id);
    const auto country = location ? CountryQueries::FindCountrySetting(location->CountryId) : nullptr;
    // This also covers the case that no location has a boost: the lookups find nothing and no
    // notification is added.
    if (!country) return;
    AddBoostOf(id, BoostEnds, _leastSeconds,
               Lookup("boost-expires-pn", "Your {0}x Profit bonus in {1} expires in 20 minutes!"),
               country->NameWithArticle());
  }

  void AddCountry() {
    const auto next = CountryQueries::FindNextCountryToUnlock();
    if (!next || !Defaults().PNAffordCountryEnabled) return;
    // The country that pays need not be the one to be unlocked, so the wait is reckoned from the
    // payer's earnings.
    const auto& [price, payingId] = CountryQueries::GetUnlockCountryCost(next->Id);
    const auto paying = BaseNonComponent::gameState()->FindCountryState(payingId);
    if (!paying) return;
    AddPurchase(CountryAffordable, TimeToEarnQuery::SecondsToEarnBasePPS(*paying, price),
                Lookup("country_unlock_pn", "Ready to unlock {0}!"), next->Name);
  }

  // The last of them that can be paid in time.
  void AddLocations() {
    if (!Defaults().PNAffordLocationEnabled) return;
    for (const auto& country : GameStateQuery::AllUnlockedCountries()) {
      const auto town = CountryQueries::FindFirstLockedLocationInCountry(country->CountryId);
      // Towns held back by something other than money are passed over, since waiting would not
      // make them available.
      if (!town || !WaitsForCashAlone(PlaceOffers::CanUnlockGrowLocation(town->LocationId))) continue;
      // All countries share one id. A town that AddPurchase turns down leaves an earlier country's
      // entry in place.
      AddPurchase(LocationAffordable, TimeToEarnQuery::SecondsToEarnBasePPS(*country, town->UnlockCost()),
                  Lookup("location_unlock_pn", "Ready to unlock {0}!"), town->Name);
    }
  }

  void AddEvent() {
    const auto& event = EventManager::ActivePlayerEvent();
    if (!event || !event->eventSetting()) return;
    const std::string& name = event->eventSetting()->Name;
    // The least wait is 0 here, so an event's boost is announced even if its warning falls within
    // _leastSeconds.
    AddBoostOf(event->Key, EventBoostEnds, 0,
               Lookup("event-multiplier-expired", "Your {0}x Profit Bonus expires in 20 minutes"), name);
    // With 20000 seconds left the warning comes after 5600. With 14400 or fewer there is none,
    // because its text would no longer be true.
    const double left = static_cast<double>(event->TimeRemaining());
    if (left > EventWarningSeconds)
      Add(EventEnds, left - EventWarningSeconds, Lookup("event-ends-4hours", "The Event ends in 4 hours!"),
          {name});

    const GrowLocationState& location = *event->locationState();
    const double price = RoomExpansion::Price(location);
    // A room that can be paid for already needs no waiting, so nothing is announced.
    if (!RoomExpansion::IsForSale(location) || event->countryState()->HasCash(price)) return;
    const double wait = TimeToEarnQuery::SecondsToEarnBasePPS(*event->countryState(), price);
    // An expansion that becomes affordable only when the event is over is of no use to the player.
    if (wait < left)
      AddPurchase(EventRoomAffordable, wait,
                  Lookup("event_location_afford_expand_pn", "{0} is ready to expand!"),
                  location.LocationSetting()->Name);
  }

  std::map<int, ComingNotification> Notifications;

 private:
  // SUCCESS counts too: AddPurchase judges by the time needed, whether or not the cash is there
  // now.
  static bool WaitsForCashAlone(EUnlockGrowLocationResult offer) {
    return offer == EUnlockGrowLocationResult::SUCCESS || offer == EUnlockGrowLocationResult::NOT_ENOUGH_CASH;
  }
  static const DefaultSettings& Defaults() { return GameSettingsManager::Defaults(); }

  void Add(Id id, double seconds, const std::string& text, const std::vector<std::string>& values) {
    // The cast drops the fraction, so 1800.9 becomes 1800.
    Notifications[id] = {static_cast<int>(seconds), Strings::Format(text, values)};
  }

  // A VIP's never ends.
  void AddBoostOf(std::string_view location, Id id, int leastSeconds, const std::string& text,
                  const std::string& place) {
    // A boost with 3000 seconds left gives a wait of 1800. If 1200 or fewer are left the wait is
    // not positive, and no limit of zero or more lets it through.
    const double wait = GlobalAdBoostManager::LocationBoostTimeRemaining(location) - BoostWarningSeconds;
    if (wait <= leastSeconds || VIPQueries::IsVipUser()) return;
    const float multiplier = GlobalAdBoostManager::Instance()->ActiveProfitMultiplier(location);
    Add(id, wait, text, {Engine::FloatText(multiplier), place});
  }

  // Nothing is earned for longer than that while the player is away.
  void AddPurchase(Id id, double seconds, const std::string& text, const std::string& what) {
    // With a least wait of 600 and an idle limit of 7200, a wait of 600 is refused, 601 and 7200
    // are accepted and 7201 is refused, provided MaxTime lies higher.
    if (seconds > _leastSeconds && seconds < TimeToEarnQuery::MaxTime &&
        seconds <= Defaults().MaxSecondsIdleIncome)
      Add(id, seconds, text, {what});
  }

  int _leastSeconds;
};

}  // namespace

std::map<int, ComingNotification> ComingNotifications(int leastSeconds) {
  Plan plan(leastSeconds);
  // Crates must come before the boost: both can write entry 2, and the boost is meant to stay.
  plan.AddCrates();
  plan.AddBoost();
  plan.AddCountry();
  plan.AddLocations();
  plan.AddEvent();
  // A member of a local object is not moved by itself on return, so without std::move the map
  // would be copied.
  return std::move(plan.Notifications);
}

}  // namespace Tovra
