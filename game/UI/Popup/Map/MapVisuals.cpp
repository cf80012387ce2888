#include "game/UI/Popup/Map/MapVisuals.h"

#include "engine/Clips/ClipPlayer.h"
#include "engine/Interface/Image.h"
#include "engine/Scene/Registration.h"
#include "engine/Scene/Search.h"
#include "game/UI/Popup/Map/MapLandmarksCountryWidget.h"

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

void MapVisuals::PutOnRoot(Engine::SceneObject& marker) const {
  const auto map = Engine::FindAbove<MapLandmarksCountryWidget>(Object());
  if (!Root || !map) return;
  marker.transform().SetPosition(Root->transform().Within(map->Object().Parent()->transform()).Origin);
}

Engine::Sequence MapVisuals::PlayLandmarkFallingAnimation() {
  constexpr float ShareBeforeRest = 0.8f;
  const Engine::Sequence fall(*this);
  if (!Landmark) return fall;
  const auto drop = [this] {
    ShowLandmark();
    Landmark->Play();
  };
  return fall.Call(drop).Wait(ShareBeforeRest * Landmark->Length());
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
