/*
 * Brings a game to chosen points of progress, so that trials can start from there. Two tables pair
 * a name with a function that prepares a PlayedGame, and GameStage hands them out as spans. The
 * functions are put together from builders of towns, a journey and a gift of cash, in that order
 * wherever the journey may add a country. GiveCards and LearnEverything add to whatever game is
 * current.
 */
#include "tools/lab/GameStages.h"

#include <ranges>
#include <string>

#include "bench/samples/Furnishing.h"
#include "bench/samples/JoinedEvent.h"
#include "bench/samples/PlayedGame.h"
#include "game/Core/RateMarks.h"
#include "game/Economy/StrainStateQuery.h"
#include "game/Managers/Places/CountryManager.h"
#include "game/Setting/GameSettings.h"
#include "game/Setting/GameSettingsManager.h"
#include "game/Setting/LocationGameSettings.h"
#include "game/Setting/ManagerRoles.h"
#include "game/Setting/ManagerSetting.h"
#include "game/Setting/SkillTreeSetting.h"
#include "game/Setting/StrainSetting.h"
#include "game/State/Cards/HasCardsHere.h"
#include "game/State/Cards/ManagerState.h"
#include "game/State/Cards/SkillState.h"
#include "game/State/Cards/StrainState.h"
#include "game/State/Event/EventState.h"
#include "game/State/GameState.h"
#include "game/State/Locations/CountryState.h"
#include "game/State/Root/SavedBusiness.h"
#include "tools/lab/SavedGame.h"
#include "tools/lab/Screens/Fair.h"

namespace Tools::Lab {
namespace {

using namespace Tovra;
using ::Bench::PlayedGame;

// Reaches only the countries that are in the state by now, so it has to follow the building.
void GiveCash(double amount) {
  for (const auto& [id, country] : State().Business->AllCountriesState) country->SetCash(amount);
}

void BuildTowns(std::initializer_list<const char*> towns, int rooms, int level) {
  for (const char* id : towns) ::Bench::BuildBusiness({.LocationId = id, .Rooms = rooms, .Level = level});
}

// The role is a template argument and not a parameter, so that each instance fits the plain
// function pointer in GameStage.
template <ManagerRoles Slowest>
void BuildUnbalanced(PlayedGame& played) {
  ::Bench::Furnish(played, {.LocationId = "1", .Rooms = 2, .Level = 60, .Bottleneck = Slowest});
  GiveCash(1e15);
}

void BuildFirstHome() {
  BuildTowns({"1"}, 1, 20);
  GiveCash(1e5);
}

void BuildTwoCountries() {
  BuildTowns({"1", "2", "3", "4", "5", "6", "7"}, 4, 100);
  GiveCash(1e18);
}

// The last town.
std::string BuildAllTowns() {
  // Overwritten inside the initializer below with each town that is built, so it ends as the last
  // one in the order of the settings. It stays empty if no town is built.
  std::string last;
  for (const auto& town : GameSettingsManager::Settings().LocationSettings) {
    // Skipped before the assignment, so a town of the tutorial can never be the one returned.
    if (town->CountryId == CountryManager::TUTORIAL_COUNTRY_ID) continue;
    ::Bench::BuildBusiness({.LocationId = last = town->LocationId, .Rooms = 8, .Level = 200});
  }
  GiveCash(1e40);
  return last;
}

constexpr std::string_view EventWithoutCards = "eventLemonade";

// Taking the builder as auto lets it return anything: BuildAllTowns gives a string, which is
// dropped here, and the others give nothing.
template <auto Build>
void GoToFair(PlayedGame& played) {
  // The home is built first, because TravelToEvent ends at the event and sets the cash there last.
  Build();
  TravelToEvent(played, Fair);
}

template <auto Build>
void GoToEventWithoutCards(PlayedGame& played) {
  Build();
  TravelToEvent(played, EventWithoutCards);
}

template <auto Build>
void GoToAmerica(PlayedGame& played) {
  Build();
  played.TravelTo("2");
}

const GameStage Stages[] = {
    {"a new town", [](PlayedGame& played) { played.TravelTo("1"); }},
    {"the first town",
     [](PlayedGame& played) {
       ::Bench::Furnish(played, {.LocationId = "1", .Rooms = 2, .Level = 60});
       GiveCash(1e8);
     }},
    {"a shop that is too slow", BuildUnbalanced<ManagerRoles::Dispensary>},
    {"bottling that is too slow", BuildUnbalanced<ManagerRoles::StockRoom>},
    {"the first towns",
     [](PlayedGame& played) {
       BuildTowns({"1", "2"}, 3, 60);
       played.TravelTo("2");
       GiveCash(1e13);
     }},
    {"the second country",
     [](PlayedGame& played) {
       BuildTowns({"1", "2", "3", "4", "5", "6"}, 4, 100);
       played.TravelTo("6");
       GiveCash(1e18);
     }},
    {"a late game", [](PlayedGame& played) { played.TravelTo(BuildAllTowns()); }},
    {"an event", [](PlayedGame& played) { StandAtEvent(played, Fair); }},
};

// GoToAmerica travels to town "2", which BuildFirstHome does not build, so it is paired with the
// other two builders only.
const GameStage StagesElsewhere[] = {
    {"a newcomer at an event with cards", GoToFair<BuildFirstHome>},
    {"a newcomer at one without", GoToEventWithoutCards<BuildFirstHome>},
    {"day 13 in the first country", GoToAmerica<BuildTwoCountries>},
    {"day 13 at an event with cards", GoToFair<BuildTwoCountries>},
    {"day 13 at one without", GoToEventWithoutCards<BuildTwoCountries>},
    {"from Mars to the first country", GoToAmerica<BuildAllTowns>},
    {"from Mars to an event with cards", GoToFair<BuildAllTowns>},
    {"from Mars to one without", GoToEventWithoutCards<BuildAllTowns>},
};

}  // namespace

std::span<const GameStage> GameStage::All() { return Stages; }

// Cuts off the first and the last entry by position: of 8 stages it keeps the 6 from index 1 on. A
// new stage therefore belongs between "a new town" and "an event", unless it is meant to be left
// out.
std::span<const GameStage> GameStage::Established() { return All().subspan(1, std::size(Stages) - 2); }

std::span<const GameStage> GameStage::Elsewhere() { return StagesElsewhere; }

void GiveCards() {
  constexpr int Owned = 12;
  constexpr int Tokins = 60;
  constexpr std::string_view Source = "stage";
  // Leaves the tokins alone as well, not just the cards.
  if (!HasCardsHere()) return;
  for (const auto& strain : StrainStateQuery::LocationEligibleStrainSettings() | std::views::take(Owned)) {
    StrainState& card = *State().FindOrCreateStrainState(strain->Key);
    // The first card comes by itself, because the number for the next level is asked only after
    // it. If that is 5, 6 cards have been awarded in all.
    card.AwardCards(1, Source);
    card.AwardCards(card.CardsRequiredForNextLevel(), Source);
  }
  for (const auto& manager : GameSettingsManager::FindManagersForCountry() | std::views::take(Owned)) {
    ManagerState& card = *State().FindOrCreateManagerState(manager->Key);
    card.AwardCards(1, Source);
    card.AwardCards(card.CardsRequiredForNextLevel(), Source);
  }
  State().SetTokins(Tokins);
}

void LearnEverything() {
  for (const auto& skill : GameSettingsManager::Settings().Skills) {
    // Puts a new record in place of any earlier one, then writes the highest level straight into
    // it.
    const auto record = State().Business->AllSkills.Set(skill->Key, Engine::MakePtr<SkillState>(skill->Key));
    record->Level = skill->MaxUpgradeLevel();
  }
  // The levels were set directly, so the change is announced here, once, after the last of them.
  RateMarks::EverythingChanged();
}

void TravelToEvent(PlayedGame& played, std::string_view eventId) {
  EventState& event = ::Bench::JoinEvent(eventId);
  event.SkipAllEventTutorials();
  ::Bench::Furnish(played,
                   {.LocationId = event.Key, .Rooms = 1, .Level = 30, .Strains = event.StrainsInDeck()});
  // Goes to the country the player is in now, so it has to come after Furnish.
  State().CurrentCountryState()->SetCash(1e9);
}

void StandAtEvent(PlayedGame& played, std::string_view eventId) {
  BuildTowns({"1", "2"}, 3, 60);
  TravelToEvent(played, eventId);
  // Comes after TravelToEvent so that home and event both end with the same amount.
  GiveCash(1e9);
}

}  // namespace Tools::Lab
