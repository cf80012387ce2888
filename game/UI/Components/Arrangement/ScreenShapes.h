#pragma once

#include "engine/Math/Vector2.h"
#include "engine/Scene/Component.h"

// What adapts a screen to tablets and foldables. The safe area is the business of the engine's SafeAreaFit.
namespace Tovra {

// Refreshes when it starts and whenever the screen takes another shape.
class ScreenShapeFollower : public Engine::Component {
 public:
  static float AspectRatio();

  virtual void Refresh() = 0;

  void Started() override;
};

// Swaps parts for others on a nearly square screen.
class FoldableCheckUI final : public ScreenShapeFollower {
 public:
  static bool IsFoldableDevice() { return AspectRatio() < 1.44f; }

  void Refresh() override;
  void Fields(Engine::FieldList& f);

  Engine::Ref<Engine::SceneObject> FoldUI, NonFoldUI, RibbonFoldUI, RibbonNonFoldUI;
};

}  // namespace Tovra
