/*
 * Handles the art of one place on the map: where its marker goes, its landmark and battery, its
 * colour and its clips. Parts that are absent are skipped, so callers need not ask which ones a
 * place has.
 */
#include "game/UI/Popup/Map/MapVisuals.h"

#include <algorithm>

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
  f("battery", Battery, MayBeAbsent);
  f("map", Map, MayBeAbsent);
  f("clickableImage", ClickableImage, MayBeAbsent);
  f("defaultColor", DefaultColor);
  f("lockedColor", LockedColor);
}

void MapVisuals::PutOnRoot(Engine::SceneObject& marker) const {
  if (!Root) return;
  Engine::Transform& place = marker.transform();
  // The world position comes first, since Position() then gives the same spot in the parent's
  // terms, in which the limits below are reckoned.
  place.SetWorldPosition(Root->transform().WorldPosition());
  const Engine::Rect& room = marker.Parent()->transform().Area();
  // With a room from -500 to 500 and a marker from -50 to 50, positions from -450 to 450 keep it
  // wholly inside.
  const Engine::Vector2 lowest = room.Min - place.Area().Min, highest = room.Max - place.Area().Max;
  const Engine::Vector2 wanted = place.Position();
  // std::clamp needs its limits in order; a marker larger than the room would swap them, and so
  // rests at the lowest position.
  place.SetPosition({std::clamp(wanted.X, lowest.X, std::max(lowest.X, highest.X)),
                     std::clamp(wanted.Y, lowest.Y, std::max(lowest.Y, highest.Y))});
}

Engine::Sequence MapVisuals::PlayLandmarkFallingAnimation() {
  constexpr float ShareBeforeRest = 0.8f;
  const Engine::Sequence fall(*this);
  if (!Landmark) return fall;
  const auto drop = [this] {
    // This switches the battery on as well, so hiding it has to come after.
    ShowLandmark();
    HideLandmarkBattery();
    Landmark->Play();
  };
  return fall.Call(drop).Wait(ShareBeforeRest * Landmark->Length());
}

void MapVisuals::SetLandmarkActive(bool isActive) {
  if (Landmark) Landmark->Object().SetActive(isActive);
  SetBatteryActive(isActive);
}

void MapVisuals::Paint(Engine::Color color) {
  if (ClickableImage) ClickableImage->SetColor(color);
}

void MapVisuals::SetBatteryActive(bool isActive) {
  if (Battery) Battery->SetActive(isActive);
}

void MapVisuals::PlayOnMap(std::string_view clip) {
  if (Map) Map->Play(clip);
}

void MapLocationVisuals::Fields(Engine::FieldList& f) {
  MapVisuals::Fields(f);
  f("locationId", LocationId);
}

}  // namespace Tovra
