/*
 * Draws one country's page from the place of the furthest town reached: the stamp or the lock, and
 * a dot for each of its towns.
 */
#include "game/UI/Popup/Profile/CountryVisa.h"

#include "engine/Scene/Registration.h"
#include "game/Economy/ProfileQueries.h"
#include "game/Setting/CountrySetting.h"
#include "game/Setting/GameSettingsManager.h"

namespace Tovra {
namespace {

const Engine::ComponentRegistration<CountryVisa> RegisteredCountryVisa;

}  // namespace

void CountryVisa::Show(int furthestTown) {
  const auto country = GameSettingsManager::FindCountry(CountryId);
  // The page hides itself for an unknown country or one without towns, which also keeps front()
  // below from an empty list.
  Object().SetActive(country && !country->Locations.empty());
  if (!Object().IsActive()) return;
  const int first = ProfileQueries::PlaceOfTown(country->Locations.front());
  _stamp->SetActive(furthestTown >= first);
  _locked->SetActive(furthestTown < first);
  for (int index = 0; index < std::ssize(_towns); index++) {
    _towns[index]->SetActive(index < std::ssize(country->Locations));
    // With first 5 and furthest 6, the dots at 0 and 1 are uncovered and the one at 2 stays
    // covered, as 6 < 7.
    _towns[index]->Child(0).SetActive(furthestTown < first + index);
  }
}

void CountryVisa::Fields(Engine::FieldList& f) {
  f("CountryId", CountryId);
  f("Stamp", _stamp);
  f("Locked", _locked);
  f("Towns", _towns);
}

}  // namespace Tovra
