#include "game/UI/Popup/Map/MapVisuals.h"

#include "engine/Clips/ClipPlayer.h"
#include "engine/Interface/Image.h"
#include "engine/Scene/Registration.h"

namespace Tovra {
namespace {

const Engine::ComponentRegistration<MapLocationVisuals> RegisteredMapLocationVisuals;
const Engine::ComponentRegistration<MapPowerStationVisuals> RegisteredMapPowerStationVisuals;

}  // namespace

void MapVisuals::Fields(Engine::FieldList& f) {
  using enum Engine::FieldOption;
  f("root", Root);
  f("landmark", Landmark, MayBeAbsent);
  f("map", Map, MayBeAbsent);
  f("clickableImage", ClickableImage, MayBeAbsent);
  f("defaultColor", DefaultColor);
  f("lockedColor", LockedColor);
}

void MapVisuals::SetLandmarkActive(bool isActive) {
  if (Landmark) Landmark->Object().SetActive(isActive);
}

void MapVisuals::Paint(Engine::Color color) {
  if (ClickableImage) ClickableImage->SetColor(color);
}

void MapVisuals::PlayOnMap(std::string_view clip) {
  if (Map) Map->Play(clip);
}

void MapLocationVisuals::Fields(Engine::FieldList& f) {
  MapVisuals::Fields(f);
  f("locationId", LocationId);
  f("battery", Battery, Engine::FieldOption::MayBeAbsent);
}

}  // namespace Tovra
