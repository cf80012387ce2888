/*
 * Recording verbs for the map: one shows how a town stands and what cash waits in it, one lists
 * the countries the player has a state for, and one hands out the price of a country. The first
 * two only report, apart from the check on a town's standing. The last adds cash and leaves the
 * unlocking itself to another step of the recording.
 */
#include "game/Managers/Places/CountryManager.h"
#include "game/Setting/CountrySetting.h"
#include "game/State/GameState.h"
#include "game/State/Locations/CountryState.h"
#include "game/State/Locations/GrowLocationState.h"
#include "game/UI/Popup/Map/MapLocationWidget.h"
#include "tools/lab/TextTable.h"
#include "tools/lab/Touches/Session.h"

namespace Tools::Lab {
namespace {

using namespace Tovra;

std::string StandingOf(std::string_view town) {
  // Asked before the map's view, so the town the player is in reads as here and not as open.
  if (BaseComponent::gameState()->CurrentLocationId == town) return "here";
  switch (MapLocationWidget::ViewFor(town)) {
    case EMapLocationWidgetView::UNLOCKED:
      return "open";
    case EMapLocationWidgetView::NEXT_TO_UNLOCK:
      return "next";
    // Every view other than the two above counts as closed.
    default:
      return "closed";
  }
}

void PrintTown(Session&, Engine::Arguments& arguments) {
  const auto wanted = arguments.TakeText("--is");
  const std::string town = arguments.TakeWord("location");
  const std::string standing = StandingOf(town);
  // A town without a state is no error: it shows with 0 waiting.
  const auto location = BaseComponent::gameState()->FindLocationState(town);
  std::printf("    %s is %s, %s waits there\n", town.c_str(), standing.c_str(),
              Amount(location ? location->UncollectedCash : 0).c_str());
  if (wanted && *wanted != standing) throw std::runtime_error("the town is not " + *wanted);
}

void PrintCountries(Session&, Engine::Arguments&) {
  for (const auto& country : CountryManager::Instance()->FindCountrySettings([](const auto& setting) {
         return setting.Id != CountryManager::TUTORIAL_COUNTRY_ID &&
                static_cast<bool>(CountryManager::Instance()->FindCountryState(setting.Id));
       })) {
    // Dereferenced without a check, because the filter above let through only countries that have
    // a state.
    const CountryState& state = *CountryManager::Instance()->FindCountryState(country->Id);
    const double waiting = CountryManager::Instance()->CalculateUncollectedCashInCountry(country->Id);
    std::printf("    %s%s: cash %s, waiting %s\n", country->Name.English.c_str(),
                state.IsUnlocked ? "" : " (closed)", Amount(state.Cash()).c_str(), Amount(waiting).c_str());
  }
}

// Gives the price of a country to the one that pays it.
void GiveTicket(Session&, Engine::Arguments& arguments) {
  // The cash goes to the country whose currency the price is in, which need not be the one to be
  // unlocked. Its state is created if missing, so the price can be given before the player has
  // been there.
  const auto country = CountryManager::Instance()->FindCountrySetting(arguments.TakeWord("country"));
  if (!country) throw std::invalid_argument("there is no such country");
  CountryManager::Instance()
      ->FindOrCreateCountryState(country->UnlockCostCountryCurrency)
      ->AddCash(country->UnlockCost());
}

const Session::Registration RegisteredMapVerbs[] = {
    {"town", PrintTown}, {"countries", PrintCountries}, {"ticket", GiveTicket}};

}  // namespace
}  // namespace Tools::Lab
