#include "tools/lab/GameStages.h"

#include <string>

#include "bench/samples/Furnishing.h"
#include "bench/samples/JoinedEvent.h"
#include "bench/samples/PlayedGame.h"
#include "game/Managers/Places/CountryManager.h"
#include "game/Setting/GameSettings.h"
#include "game/Setting/GameSettingsManager.h"
#include "game/Setting/LocationGameSettings.h"
#include "game/Setting/ManagerRoles.h"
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

void GiveCash(double amount) {
  for (const auto& [id, country] : State().Business->AllCountriesState) country->SetCash(amount);
}

void BuildTowns(std::initializer_list<const char*> towns, int rooms, int level) {
  for (const char* id : towns) ::Bench::BuildBusiness({.LocationId = id, .Rooms = rooms, .Level = level});
}

template <ManagerRoles Slowest>
void BuildUnbalanced(PlayedGame& played) {
  ::Bench::Furnish(played, {.LocationId = "1", .Rooms = 2, .Level = 60, .Bottleneck = Slowest});
  GiveCash(1e15);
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
    {"a late game",
     [](PlayedGame& played) {
       std::string last;
       for (const auto& town : GameSettingsManager::Settings().LocationSettings) {
         if (town->CountryId == CountryManager::TUTORIAL_COUNTRY_ID) continue;
         ::Bench::BuildBusiness({.LocationId = last = town->LocationId, .Rooms = 8, .Level = 200});
       }
       played.TravelTo(last);
       GiveCash(1e40);
     }},
    {"an event", [](PlayedGame& played) { StandAtEvent(played, Fair); }},
};

}  // namespace

std::span<const GameStage> GameStage::All() { return Stages; }

std::span<const GameStage> GameStage::Established() { return All().subspan(1, std::size(Stages) - 2); }

void StandAtEvent(PlayedGame& played, std::string_view eventId) {
  BuildTowns({"1", "2"}, 3, 60);
  EventState& event = ::Bench::JoinEvent(eventId);
  event.SkipAllEventTutorials();
  ::Bench::Furnish(played,
                   {.LocationId = event.Key, .Rooms = 1, .Level = 30, .Strains = event.StrainsInDeck()});
  GiveCash(1e9);
}

}  // namespace Tools::Lab
