/*
 * Takes the player to a number of moments, lets him quit there and prints which notifications the
 * game has scheduled by then. The game is then started again one second after the last of them is
 * due, as if he had pressed it. The run throws if the press goes unnoticed or if the message isn't
 * true at that time. Each moment has a driver and a game of its own, so nothing carries over to
 * the next.
 */
#include <algorithm>
#include <cstdio>
#include <optional>
#include <stdexcept>

#include "bench/samples/Furnishing.h"
#include "bench/samples/PlayedGame.h"
#include "bench/samples/ScriptedNotifications.h"
#include "engine/Core/Arguments.h"
#include "game/Economy/CountryQueries.h"
#include "game/Economy/GlobalAdBoostManager.h"
#include "game/Economy/TimeToEarnQuery.h"
#include "game/Managers/Rewards/ChestUtils.h"
#include "game/Setting/CountrySetting.h"
#include "game/Setting/LocationGameSettings.h"
#include "game/Setting/QuelmarTimespanExtensions.h"
#include "game/State/GameState.h"
#include "game/State/Locations/CountryState.h"
#include "game/State/Player/OptionsState.h"
#include "game/State/Root/SavedAccount.h"
#include "game/State/Root/SavedBusiness.h"
#include "tools/lab/GameStages.h"
#include "tools/lab/SavedGame.h"
#include "tools/lab/TextTable.h"
#include "tools/lab/Verbs.h"

namespace Tools::Lab {
namespace {

using namespace Tovra;

constexpr double BoostSeconds = 3 * 3600;
constexpr double NightSeconds = 8 * 3600;

// In which the player leaves.
struct Moment {
  const char* Name;
  // A plain function pointer, so that Play can tell a moment apart by comparing it with
  // LeaveCrate.
  void (*Prepare)(::Bench::PlayedGame&);
};

// Each town has grown just enough to pay the price within a night.
void BuildUntilPaidInANight(std::initializer_list<const char*> towns, double (*price)()) {
  // Raises the towns by five levels at a time and stops at the first level that earns the price in
  // less than eight hours, so the goal is near but not yet paid. If none is enough, they stay at
  // level 495. The price is a function because it is asked anew after each round of building, when
  // the towns before the goal exist.
  for (int level = 5; level < 500; level += 5) {
    for (const char* id : towns) ::Bench::BuildBusiness({.LocationId = id, .Rooms = 2, .Level = level});
    if (TimeToEarnQuery::SecondsToEarnBasePPS(*State().FindCountryState("1"), price()) < NightSeconds) return;
  }
}

// Turns the number of a stage into a function of its own, which fits into the table below without
// a capture.
template <int Stage>
void BeAtStage(::Bench::PlayedGame& played) {
  GameStage::All()[Stage].Prepare(played);
}

// Does nothing on purpose: Play recognises this function and leaves the free crate unclaimed.
void LeaveCrate(::Bench::PlayedGame&) {}

constexpr Moment Moments[] = {
    {"in a new town", BeAtStage<0>},
    {"with the next town in reach",
     [](::Bench::PlayedGame& played) {
       played.TravelTo("1");
       BuildUntilPaidInANight({"1", "2", "3"}, [] {
         return CountryQueries::FindFirstLockedLocationInCountry("1")->UnlockCost();
       });
     }},
    {"with the next country in reach",
     [](::Bench::PlayedGame& played) {
       played.TravelTo("1");
       BuildUntilPaidInANight({"1", "2", "3", "4", "5"},
                              [] { return CountryQueries::GetUnlockCountryCost("2").first; });
     }},
    {"in the second country", BeAtStage<5>},
    {"late in the game", BeAtStage<6>},
    {"at an event", BeAtStage<7>},
    {"at an event with a profit boost",
     [](::Bench::PlayedGame& played) {
       BeAtStage<7>(played);
       GlobalAdBoostManager::ExtendLocationBoost(State().CurrentLocationId, BoostSeconds);
     }},
    {"with a profit boost",
     [](::Bench::PlayedGame& played) {
       BeAtStage<4>(played);
       GlobalAdBoostManager::ExtendLocationBoost("2", BoostSeconds);
     }},
    {"with a crate that he has not opened", LeaveCrate},
    {"without any wish for reminders",
     [](::Bench::PlayedGame& played) {
       BeAtStage<4>(played);
       State().Account->Options->SilenceNotifications = true;
     }},
};

// Cash that lies uncollected in the country's towns counts too, since he can collect it before he
// pays.
bool CanPay(const std::string& countryId, double price) {
  return State().FindCountryState(countryId)->Cash() +
             CountryQueries::CalculateUncollectedCashInCountry(countryId) >=
         price;
}

// What it said when it came, for those whose truth can be seen at once.
std::optional<std::string> WhatIsUntrue(int id) {
  if (id == 1 && ChestUtils::GetCrateCountReadyToCollect() < 1) return "no crate is ready";
  if (id == 3) {
    // The price comes with the country whose cash has to pay it, which is the one that is checked.
    const auto& [price, payer] =
        CountryQueries::GetUnlockCountryCost(CountryQueries::FindNextCountryToUnlock()->Id);
    if (!CanPay(payer, price)) return "the country costs more than he has";
  }
  if (id == 4) {
    // One open country with an affordable town is enough. A country without locked towns yields
    // null and is passed over.
    const auto isToBeHad = [](const auto& country) {
      const auto town = CountryQueries::FindFirstLockedLocationInCountry(country.first);
      return town && country.second->IsUnlocked && CanPay(country.first, town->UnlockCost());
    };
    if (!std::ranges::any_of(State().Business->AllCountriesState, isToBeHad)) return "no town is to be had";
  }
  // Other ids are taken as true, because nothing here checks them.
  return std::nullopt;
}

void Play(const Moment& moment) {
  std::printf("\nHe leaves %s\n", moment.Name);
  ::Bench::ScriptedNotifications driver;
  ::Bench::PlayedGame played;
  moment.Prepare(played);
  // All others have taken what is free.
  if (moment.Prepare != LeaveCrate) ChestUtils::ClaimFreeCrate();
  // Drops what was scheduled during the preparation, so that the list holds only what leaving
  // brings about.
  driver.CancelAll();
  // Quitting is only a request. The game runs on until RunFrame returns false, and may schedule
  // its notifications in these last frames.
  played.platform.RequestQuit();
  while (played.game.RunFrame()) continue;

  for (const auto& [id, notification] : driver.Scheduled) {
    const Quelmar::Duration wait(notification.Seconds);
    std::printf("  %d  in %-8s %s\n", id,
                Quelmar::QuelmarTimespanExtensions::ToReadableString(wait, 2).c_str(),
                notification.Message.c_str());
  }
  // The one with the longest wait is pressed, so the most time has passed in which its message
  // could become untrue.
  const auto last =
      std::ranges::max_element(driver.Scheduled, {}, [](const auto& entry) { return entry.second.Seconds; });
  // Nothing was scheduled, so there is nothing to press. This is no failure.
  if (last == driver.Scheduled.end()) return;
  // The id is copied, as the restarted game is expected to empty Pressed, which is how the next
  // check knows that the press was noted.
  const int id = driver.Pressed.emplace(last->first);
  played.Restart(last->second.Seconds + 1);
  if (driver.Pressed) throw std::runtime_error("nobody noted that the notification was pressed");
  if (const auto untrue = WhatIsUntrue(id)) throw std::runtime_error(*untrue);
  std::printf("  he presses %d, and is back\n", id);
}

}  // namespace

void Notifications(Engine::Arguments& arguments) {
  arguments.ExpectEnd();
  for (const Moment& moment : Moments) Play(moment);
}

}  // namespace Tools::Lab
