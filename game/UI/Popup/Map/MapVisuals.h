#pragma once

#include <string>
#include <string_view>

#include "engine/Math/Color.h"
#include "engine/Tweens/Sequence.h"
#include "game/Core/BaseComponent.h"

namespace Engine {
class ClipPlayer;
class Image;
}  // namespace Engine

namespace Tovra {

// The art of one place on a country's map: an area that can be tapped, and what stands on it.
class MapVisuals : public BaseComponent {
 public:
  // Moves a marker there, or as near as its parent's rectangle allows.
  void PutOnRoot(Engine::SceneObject& marker) const;
  // With its battery.
  void ShowLandmark() { SetLandmarkActive(true); }
  void HideLandmark() { SetLandmarkActive(false); }
  void ShowLandmarkBattery() { SetBatteryActive(true); }
  void HideLandmarkBattery() { SetBatteryActive(false); }
  void ShowDefaultColor() { Paint(DefaultColor); }
  void ShowLockedColor() { Paint(LockedColor); }
  void PlayMapHighlightAnimation() { PlayOnMap("Map/map_bright_pulse"); }
  void PlayMapTransitionAnimation() { PlayOnMap("Map/map_dark_transition"); }
  // Drops the landmark into its place, without its battery. What follows in a sequence begins as it comes to
  // rest.
  Engine::Sequence PlayLandmarkFallingAnimation();

  void Fields(Engine::FieldList& f);

  // Where the marker goes.
  Engine::Ref<Engine::SceneObject> Root;
  Engine::Ref<Engine::ClipPlayer> Landmark;
  // What shows that the landmark has power.
  Engine::Ref<Engine::SceneObject> Battery;
  Engine::Ref<Engine::ClipPlayer> Map;
  Engine::Ref<Engine::Image> ClickableImage;
  Engine::Color DefaultColor;
  Engine::Color LockedColor{0.5f, 0.5f, 0.5f, 1};

 private:
  void SetLandmarkActive(bool isActive);
  void SetBatteryActive(bool isActive);
  void Paint(Engine::Color color);
  void PlayOnMap(std::string_view clip);
};

// A town's.
class MapLocationVisuals final : public MapVisuals {
 public:
  void Fields(Engine::FieldList& f);

  std::string LocationId;
};

// The power station's.
class MapPowerStationVisuals final : public MapVisuals {};

}  // namespace Tovra
