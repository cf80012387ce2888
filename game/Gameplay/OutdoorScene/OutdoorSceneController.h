/*
 * Derives the two ends of the outdoor scene from the object's own position and the room width that
 * Resize stores, so until Resize has run the scene is only as wide as its padding.
 */
#pragma once

#include "engine/Scene/Transform.h"
#include "game/Core/BaseComponent.h"

namespace Tovra {

// Places the location's outdoor art, and knows between which ends things pass by.
class OutdoorSceneController final : public BaseComponent {
 public:
  float SceneWidth() const { return SceneWidthPadding + _roomWidth; }
  float MinX() const { return transform().WorldPosition().X - MinMaxPositionExtra; }
  // At position 100 with padding 200, a room of 1000 and an extra of 50, the ends are 50 and 1350.
  float MaX() const { return transform().WorldPosition().X + SceneWidth() + MinMaxPositionExtra; }

  void RefreshSkin();
  void Resize();

  void Started() override;
  void Fields(Engine::FieldList& f);

  float SceneWidthPadding = 0;
  float MinMaxPositionExtra = 0;
  Engine::Ref<Engine::SceneObject> MinPositionMarker;
  Engine::Ref<Engine::SceneObject> MaxPositionMarker;
  Engine::Ref<Engine::SceneObject> LocationOutdoorArtRoot;

 private:
  float _roomWidth = 0;
};

}  // namespace Tovra
