/*
 * Registers the component and binds its two members, the country's id and its map.
 */
#include "game/Skins/CountrySkin.h"

#include "engine/Scene/Registration.h"

namespace Tovra {
namespace {

const Engine::ComponentRegistration<CountrySkin> RegisteredCountrySkin;

}  // namespace

void CountrySkin::Fields(Engine::FieldList& f) {
  f("countryId", CountryId);
  f("map", Map);
}

}  // namespace Tovra
