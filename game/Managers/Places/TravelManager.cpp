/*
 * Moves the player to another location behind the travel screen. TravelTo and PrestigeLocation
 * each fill a Trip for Begin, which makes it the current one, stops the running routine and starts
 * Travel. That routine fetches an event's balance, loads the skins, and then either switches the
 * game state in FinishTravelTo or puts the old skins back. Skin callbacks can arrive after their
 * trip was abandoned, so they write to the Trip they captured, and IsCurrent decides whether a
 * trip may still touch the screen and the flags. Step watches the time-out alongside.
 */
#include "game/Managers/Places/TravelManager.h"

#include <optional>

#include "engine/Core/Guarded.h"
#include "engine/Core/NumberText.h"
#include "engine/Routines/Waits.h"
#include "engine/Scene/Registration.h"
#include "game/Core/Events/LocationEvents.h"
#include "game/Core/FloorPresentation.h"
#include "game/Core/Presentation.h"
#include "game/Core/RewardPresentation.h"
#include "game/Core/SaveRequests.h"
#include "game/Core/TravelPresentation.h"
#include "game/Managers/AnalyticsManager.h"
#include "game/Managers/Device/DeviceStateManager.h"
#include "game/Managers/Device/MemoryManager.h"
#include "game/Managers/Events/EventBalanceManager.h"
#include "game/Managers/Events/EventManager.h"
#include "game/Managers/Places/IdleIncomeManager.h"
#include "game/Managers/Time/TimeManager.h"
#include "game/Managers/Time/Timestep.h"
#include "game/Quelmar/Util/DevLog.h"
#include "game/Setting/DefaultSettings.h"
#include "game/Setting/Event/EventSetting.h"
#include "game/Setting/Language.h"
#include "game/Setting/LocationGameSettings.h"
#include "game/Setting/LocationIds.h"
#include "game/Setting/Lookups/PlaceLookups.h"
#include "game/Skins/CountrySkinManager.h"
#include "game/Skins/LocationSkinManager.h"
#include "game/State/GameState.h"
#include "game/State/Locations/CountryState.h"
#include "game/State/Locations/GrowLocationState.h"
#include "game/State/Player/OptionsState.h"
#include "game/State/Root/SavedAccount.h"
#include "game/State/Root/SavedBusiness.h"
#include "game/Util/Strings.h"

namespace Tovra {

// Shared by the routine and the skin callbacks, so an abandoned trip lives until the last of them
// lets go. BeginTimeStamp serves both the time-out and the reported download time.
struct TravelManager::Trip {
  std::string LocationId;
  bool IsWatchingTimeout = false;
  bool IsPrestige = false;
  bool IsInstantPrestige = false;
  std::int64_t BeginTimeStamp = 0;
  // None while the skin is being loaded.
  std::optional<bool> HasCountrySkin;
  std::optional<bool> HasLocationSkin;
};

namespace {

const Engine::ComponentRegistration<TravelManager> RegisteredTravelManager;

constexpr int FlyingCashCount = 15;

// Once the tutorial location has been prestiged, a trip there is redirected to FirstLocationId.
// Other ids pass unchanged, and so does the tutorial's when there is no game state.
std::string Reachable(std::string_view locationId) {
  const auto& state = BaseComponent::gameState();
  if (state && locationId == TutorialLocationId) {
    if (const auto tutorial = state->FindLocationState(locationId); tutorial && tutorial->PrestigeCount > 0) {
      Quelmar::Dev::LogError("User trying to go back to Tutorial location but prestige is  " +
                             std::to_string(tutorial->PrestigeCount));
      return std::string(FirstLocationId);
    }
  }
  return std::string(locationId);
}

// True, too, for a location that needs none.
Engine::Routine<bool> FetchEventBalance(std::string locationId) {
  if (!EventManager::IsEventId(locationId)) co_return true;
  const Engine::Ptr<EventSetting> event = EventManager::FindEventSetting(locationId);
  // An event without a setting passes here, too; the location lookup in Travel then decides
  // whether anything can be loaded.
  if (!event || event->BalanceSettings()) co_return true;

  auto download = EventBalanceManager::GetEventBalanceAsync(event->BalanceKey());
  co_await download;
  // Success is judged by whether the setting now has its balance, not by what the download
  // answered.
  if (event->BalanceSettings()) co_return true;
  Quelmar::Dev::LogError("TravelManager::Failed to load balance settings for: " + event->BalanceKey() +
                         ", skipping load of location: " + locationId);
  co_return false;
}

std::string ConnectionType() {
  switch (DeviceStateManager::InternetReachability()) {
    case Engine::Reachability::CarrierData:
      return "carrier data network";
    case Engine::Reachability::LocalNetwork:
      return "local area network";
    case Engine::Reachability::NotReachable:
      break;
  }
  return "not reachable";
}

// The kind is "location" or "country".
void ReportDownload(const std::string& kind, const std::string& id, std::int64_t beginTimeStamp,
                    const AddressableLoadProgressReport& report) {
  // Nothing is sent when the report names no download size. A failed download that has one is sent
  // with load_success false.
  if (report.DownloadSizeBytes <= 0) return;
  // Counted from the start of the trip, so it includes the screen's fade-in and the fetching of an
  // event's balance.
  const auto seconds = static_cast<double>(TimeManager::TimeSince(beginTimeStamp));
  AnalyticsManager::Send(
      kind + "_download",
      {{"download_size_bytes", report.DownloadSizeBytes},
       {"target_" + kind + "_id", id},
       {"connection_type", ConnectionType()},
       {"time_to_load_secs", Engine::FixedText(seconds, 1)},
       {"load_success", report.LoadSuccess()},
       {"bundle_id", std::string(BaseComponent::defaultSettings().AddressablesVersion())}});
}

void PayUncollectedCash(GrowLocationState& destination, const Engine::Ptr<GrowLocationState>& previous) {
  // An arrival without a previous location counts as coming from abroad.
  const bool comesFromAbroad = !previous || previous->CountryId() != destination.CountryId();
  // What he has yet to be told of in the country that he leaves may be spent before he is told.
  if (comesFromAbroad) IdleIncomeManager::MarkCollected();
  const Engine::Ptr<CountryState> country = destination.countryState();
  // An amount of 1 or less stays where it is for a later visit: 0.8 remains uncollected, while 250
  // is paid out and leaves 0. The negated comparison also turns away a NaN.
  if (!(destination.UncollectedCash > 1) || !country) return;

  // The exchange empties the location's cash as it is read, before the country is credited, so the
  // same amount cannot be paid twice. LastVisitTs and UnpaidSeconds must still hold their old
  // values here; FinishTravelTo resets them afterwards.
  const Timestep timeAway{.Seconds = static_cast<double>(TimeManager::TimeSince(destination.LastVisitTs)),
                          .Income = std::exchange(destination.UncollectedCash, 0),
                          .Reason = TimestepReason::Sync,
                          .UnpaidSeconds = destination.UnpaidSeconds};
  country->AddCash(timeAway.Income);

  // On a first visit LastVisitTs is 0 and the seconds say nothing about an absence. A short
  // absence, or a move within the country, gets flying cash in place of the welcome; the money is
  // already booked either way.
  if (comesFromAbroad && destination.LastVisitTs > 0 &&
      timeAway.Seconds >= BaseComponent::defaultSettings().IdleProfitPopupMinTimeAway) {
    IdleIncomeManager::Welcome(timeAway);
  } else {
    Presentation::Current().Rewards().DropCash(FlyingCashCount);
  }
}

}  // namespace

// Events are looked up first, then locations. An id that neither knows gives an empty name.
std::string TravelManager::NameOf(std::string_view locationId) {
  // An event has no location until its balance file is there.
  if (const auto& event = EventManager::FindEventSetting(locationId)) return event->Name;
  const auto& setting = PlaceLookups::FindLocation(locationId);
  return setting ? std::string(setting->Name) : std::string();
}

void TravelManager::TravelTo(std::string_view locationId, bool checkForTimeout) {
  Begin(
      Engine::MakePtr<Trip>(Trip{.LocationId = Reachable(locationId), .IsWatchingTimeout = checkForTimeout}));
}

void TravelManager::PrestigeLocation(std::string_view locationId, bool instant, bool checkForTimeout) {
  Begin(Engine::MakePtr<Trip>(Trip{.LocationId = Reachable(locationId),
                                   .IsWatchingTimeout = checkForTimeout,
                                   .IsPrestige = true,
                                   .IsInstantPrestige = instant}));
}

void TravelManager::Step() {
  if (!_trip || !_trip->IsWatchingTimeout) return;
  const double limit = defaultSettings().MaxWaitTravelLocationsSecs;
  // A limit of 0 or less turns the time-out off, and a wait of exactly the limit is still within
  // it.
  if (limit <= 0 || static_cast<double>(TimeManager::TimeSince(_trip->BeginTimeStamp)) <= limit) return;

  // Cleared so that the message appears once per trip. The trip stays current and its routine runs
  // on, so the player may still arrive.
  _trip->IsWatchingTimeout = false;
  Presentation& presentation = Presentation::Current();
  presentation.Travel().HideTravelScreen();
  presentation.Travel().HideCountryMap();
  presentation.ShowMessage(Language::Lookup(
      "travel-download-error", "There was a problem downloading location data. Please try again later."));
}

void TravelManager::Begin(const Engine::Ptr<Trip>& trip) {
  trip->BeginTimeStamp = TimeManager::Time();
  // From here on IsCurrent is false for the previous trip, whose skin callbacks may still come in
  // after its routine is stopped.
  _trip = trip;
  _isTraveling = true;
  StopAllRoutines();
  // It waits for a frame first. Started before the event, it is stopped by a listener that travels elsewhere.
  StartRoutine(Travel(trip));
  GameEvents::Trigger_StartTravelTo(trip->LocationId);
}

Engine::Routine<> TravelManager::Travel(Engine::Ptr<Trip> trip) {
  co_await Engine::NextFrame();
  const std::string name = NameOf(trip->LocationId);
  Presentation::Current().Travel().ShowTravelScreen(trip->LocationId, name, trip->IsPrestige);
  // The art is replaced during the load, so it waits until the screen covers the old one.
  co_await Engine::Until([] { return !Presentation::Current().Travel().IsTravelScreenFadingIn(); });

  const bool hasBalance = co_await FetchEventBalance(trip->LocationId);
  // LoadSkins uses the location's setting unchecked and relies on this test. When it fails, both
  // skin results stay empty and the trip counts as failed below.
  if (hasBalance && PlaceLookups::FindLocation(trip->LocationId)) {
    LoadSkins(trip);
    // Asks whether each result is there, not whether it is true, so a failed load ends the wait as
    // well.
    const auto areLoaded = [&trip] { return trip->HasCountrySkin && trip->HasLocationSkin; };
    co_await Engine::Until(areLoaded);
  }
  co_await Engine::NextFrame();

  // An empty result and a false one both differ from true, so a load that was skipped and one that
  // failed lead to the same path.
  const bool succeeded = trip->HasCountrySkin == true && trip->HasLocationSkin == true && gameState();
  // Whatever a listener does, the travel screen has to go.
  Engine::Guarded("End of a travel", [&] { succeeded ? FinishTravelTo(*trip) : RestoreSkins(*trip); });
  // A listener may have begun another trip during the arrival. The travel screen then belongs to
  // that one and must stay.
  if (!IsCurrent(*trip)) co_return;
  Presentation::Current().Travel().HideTravelScreen();
  co_await Engine::Until([] { return !Presentation::Current().Travel().IsTravelScreenShowing(); });
  // FinishTravelTo has normally ended a successful trip already. This covers the failed one, for
  // which IsTraveling stays true until the screen is gone.
  End(*trip);
  if (succeeded) co_return;
  Presentation::Current().ShowMessage(Strings::Format(
      Language::Lookup("travel-error", "There was a problem traveling to {0}.  Try again later."), {name}));
}

// Starts both loads without waiting. Each fills its own result in the trip, and Travel waits for
// the two.
void TravelManager::LoadSkins(const Engine::Ptr<Trip>& trip) {
  if (EventManager::IsEventId(trip->LocationId) || !CountrySkinManager::Instance()) {
    // An event loads no country skin. The result is set all the same, since Travel would otherwise
    // wait for it without end.
    trip->HasCountrySkin = true;
  } else {
    const std::string countryId = PlaceLookups::FindLocation(trip->LocationId)->CountryId;
    // The callback holds the trip and its own copy of the country id, as it can run after this
    // method has returned.
    CountrySkinManager::Instance()->LoadForNextCountry(countryId, [trip, countryId](const auto& report) {
      if (report.StillLoading()) return;
      trip->HasCountrySkin = report.LoadSuccess();
      ReportDownload("country", countryId, trip->BeginTimeStamp, report);
    });
  }

  if (!LocationSkinManager::Instance()) {
    trip->HasLocationSkin = true;
    return;
  }
  LocationSkinManager::Instance()->LoadForNextLocation(trip->LocationId, [trip](const auto& report) {
    if (report.Completed) {
      trip->HasLocationSkin = report.LoadSuccess();
      ReportDownload("location", trip->LocationId, trip->BeginTimeStamp, report);
    } else if (Instance() && Instance()->IsCurrent(*trip)) {
      // The progress shown is that of the location's skin alone, and an abandoned trip may not
      // move it.
      Presentation::Current().Travel().SetTravelProgress(report.Progress);
    }
  });
}

// The one load that succeeded has put the destination's art in the place of that where the player stays.
void TravelManager::RestoreSkins(const Trip& trip) {
  const auto& here = PlaceLookups::CurrentLocationSettings();
  if (!here) return;
  // A load that failed or was not started has replaced nothing and needs no undoing. Where the
  // player is at an event, there is no country skin to put back.
  if (trip.HasCountrySkin == true && CountrySkinManager::Instance() &&
      !EventManager::IsCurrentLocationEvent()) {
    CountrySkinManager::Instance()->LoadForNextCountry(here->CountryId, {});
  }
  if (trip.HasLocationSkin == true && LocationSkinManager::Instance()) {
    LocationSkinManager::Instance()->LoadForNextLocation(here->LocationId, {});
  }
}

void TravelManager::FinishTravelTo(const Trip& trip) {
  Presentation& presentation = Presentation::Current();
  // Goods are settled and listeners warned while the old location is still the current one.
  presentation.Floor().SettleGoods();
  GameEvents::Trigger_BeforeLocationChange();
  presentation.Floor().ResetCamera();
  presentation.HideAllPopups();

  const Engine::Ptr<GameState> state = gameState();
  const Engine::Ptr<GrowLocationState> previous = state->CurrentLocationState();
  const Engine::Ptr<GrowLocationState> destination = state->FindOrCreateLocationState(trip.LocationId);
  // A trip to the same place, as after a renovation, keeps the PreviousLocationId it had.
  if (destination != previous) state->Business->PreviousLocationId = state->CurrentLocationId;
  // Must come before the cash is paid, because IdleIncomeManager::Welcome files the income under
  // the current location.
  state->SetCurrentLocationId(trip.LocationId);

  // From here on the floor must hear of the change, or it would show one location and sell for another.
  Engine::Guarded("Cash on arrival", [&] { PayUncollectedCash(*destination, previous); });
  if (!state->Account->Options || !state->Account->Options->MuteMusic) presentation.Travel().PlayMusic();
  // Read before the loop below stamps the visit.
  const bool isFirstVisit = destination->LastVisitTs == 0;
  // The location that is left is stamped too, so that its next absence counts from this departure.
  // It may be null, or the same as the destination.
  for (const auto& visited : {destination, previous}) {
    if (!visited) continue;
    visited->LastVisitTs = TimeManager::Time();
    visited->UnpaidSeconds = 0;
  }
  // Ended before the announcements, so that listeners to the location change find IsTraveling
  // false and the time-out no longer runs.
  End(trip);
  if (isFirstVisit) presentation.Travel().IntroduceLocation(trip.LocationId);
  if (trip.IsPrestige) presentation.Travel().CelebrateRenovation(trip.LocationId, trip.IsInstantPrestige);
  GameEvents::Trigger_LocationChanged();

  // Saved after the listeners have run, so that what they changed in the state is included.
  SaveRequests::SaveLocally();
  if (MemoryManager::Instance()) MemoryManager::Instance()->UnloadUnusedTextures();
}

void TravelManager::End(const Trip& trip) {
  // For an abandoned trip the flags already belong to its successor and are left alone.
  if (!IsCurrent(trip)) return;
  _trip->IsWatchingTimeout = false;
  _isTraveling = false;
}

}  // namespace Tovra
