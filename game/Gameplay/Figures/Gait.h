#pragma once

#include "engine/Scene/Component.h"

namespace Tovra {

// Plays a figure's walk as fast as the figure moves, so that its feet do not slide; all else keeps its pace.
class Gait final : public Engine::Component {
 public:
  // In units a second: how fast the walking clips move the ground under a figure of scale 1.
  static constexpr float ClipWalkSpeed = 200;
  // Beyond this a step would last under three frames and the legs would only flicker.
  static constexpr float FastestPace = 5;

  // In world units a second. Say it again after scaling the figure.
  void SetWalkSpeed(float speed);

  void Created() override;
  void Fields(Engine::FieldList& f);

 private:
  void KeepPace();

  Engine::Ref<Engine::Animator> _animator;
  float _walkSpeed = ClipWalkSpeed;
};

}  // namespace Tovra
