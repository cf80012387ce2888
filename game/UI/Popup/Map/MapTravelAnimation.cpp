/*
 * Dresses the screen that covers a change of country: plane or rocket, and the flag and name of
 * the destination. The kind of flight depends on both ends of the journey, the rest on the
 * destination alone.
 */
#include "game/UI/Popup/Map/MapTravelAnimation.h"

#include "engine/Interface/Image.h"
#include "engine/Interface/Label.h"
#include "engine/Records/EnumNames.h"
#include "engine/Scene/Registration.h"
#include "game/Managers/Places/CountryManager.h"
#include "game/Setting/CountrySetting.h"
#include "game/Skins/AssetManager.h"
#include "game/UI/Components/Arrangement/TransformToggle.h"
#include "game/Util/Strings.h"

namespace Tovra {
namespace {

const Engine::ComponentRegistration<MapTravelAnimation> RegisteredMapTravelAnimation;

bool IsByRocket(std::string_view countryId) {
  const auto country = CountryManager::Instance()->FindCountrySetting(countryId);
  // The setting is compared without regard to case. An unknown or empty country asks for no
  // rocket, so the other end then decides alone.
  return country && Strings::ToLower(country->travelAnimation) == "rocket";
}

}  // namespace

EMapTravelAnimationType MapTravelAnimation::TypeBetween(std::string_view countryId,
                                                        std::string_view otherId) {
  using enum EMapTravelAnimationType;
  return IsByRocket(countryId) || IsByRocket(otherId) ? ROCKET : PLANE;
}

void MapTravelAnimation::Show(std::string_view from, const std::string& to) {
  const auto country = CountryManager::Instance()->FindCountrySetting(to);
  // For an unknown destination the former picture, flag and name stay, and nothing is switched on
  // here.
  if (!country) return;
  _types->Show(Engine::EnumName(TypeBetween(from, to)));
  _countryFlag->SetSprite(AssetManager::FindSprite(country->FlagIconName));
  _countryNameLabel->SetText(std::string(country->Name));
  Object().SetActive(true);
}

void MapTravelAnimation::Fields(Engine::FieldList& f) {
  f("types", _types);
  f("countryFlag", _countryFlag);
  f("countryNameLabel", _countryNameLabel);
}

}  // namespace Tovra
