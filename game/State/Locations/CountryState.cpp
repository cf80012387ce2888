#include "game/State/Locations/CountryState.h"

#include "engine/Records/FieldList.h"

namespace Tovra {

void CountryState::Fields(Engine::FieldList& f) {
  f("id", CountryId);
  f("u", IsUnlocked);
  f("lte", LifeTimeEarning);
  f("lts", LifeTimeSpend);
  f("c", Cash);
  f("tcbc", TotalCountryBoostCount);
}

}  // namespace Tovra
