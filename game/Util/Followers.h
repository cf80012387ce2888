#pragma once

#include "engine/Math/Vector2.h"
#include "engine/Scene/Component.h"

namespace Tovra {

// Stands where another object stands.
class TransformFollowTarget : public Engine::Component {
 public:
  void RefreshPosition();
  // From now on it stands in the middle of that rectangle.
  void AimAt(const Engine::Ref<Engine::SceneObject>& target);

  void Created() override { RefreshIf(RefreshOnAwake); }
  void Enabled() override { RefreshIf(RefreshOnEnable); }
  void Started() override { RefreshIf(RefreshOnStart); }
  void Step() override { RefreshIf(RefreshOnUpdate); }
  void LateStep() override { RefreshIf(RefreshOnLateUpdate); }
  void Fields(Engine::FieldList& f);

  Engine::Ref<Engine::SceneObject> Target;
  Engine::Vector2 Offset;
  bool FollowX = true;
  bool FollowY = true;
  bool RefreshOnAwake = true;
  bool RefreshOnEnable = true;
  bool RefreshOnStart = true;
  bool RefreshOnUpdate = true;
  bool RefreshOnLateUpdate = true;

 private:
  void RefreshIf(bool isAsked);
};

// The same for a part of the interface, after the canvas has followed the camera.
class UIWorldAnchor final : public TransformFollowTarget {
 public:
  static constexpr int StepOrder = 10001;
};

}  // namespace Tovra
