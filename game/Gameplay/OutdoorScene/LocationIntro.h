#pragma once

#include <string>
#include <string_view>

#include "engine/Forward.h"
#include "engine/Math/Ease.h"
#include "game/Core/Singleton.h"

namespace Engine {
class FadeGroup;
}

namespace Tovra {

class DraggableCamera;
class PlotComponent;

// Introduces a location on the first visit: the camera comes in from the street and ends at the empty tables,
// while the place's name and a line about it slide in. It waits until no screen is open, gives way to one
// that opens, and a tap ends it.
class LocationIntro final : public Singleton<LocationIntro> {
 public:
  void Introduce(std::string_view locationId);
  // Until then it takes all touches.
  bool IsRunning() const;

  void Skip();

  void Started() override;
  void Step() override;
  void Fields(Engine::FieldList& f);

  float CameraMoveTime = 3.6f;
  float Text1TargetX = 0;
  float Text2TargetX = 0;
  float TextMoveTime = 0.6f;
  float TextMoveDelay = 0.4f;
  Engine::Ease TextEase = Engine::Ease::OutCubic;
  float FadeTime = 0.5f;

 private:
  void Begin();
  void End();

  Engine::Ref<DraggableCamera> _theCamera;
  // The first table that waits for a plant.
  Engine::Ref<PlotComponent> _cameraTarget;
  Engine::Ref<Engine::FadeGroup> _root;
  Engine::Ref<Engine::Image> _fadeOverlay;
  Engine::Ref<Engine::SceneObject> _text1, _text2, _touchArea;
  Engine::Ref<Engine::Label> _locationNameLabel, _lineLabel;
  // Empty when none is to be introduced.
  std::string _awaited;
};

}  // namespace Tovra
