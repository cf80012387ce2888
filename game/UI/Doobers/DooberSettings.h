#pragma once

#include <optional>
#include <string>

#include "engine/Clips/Curve.h"
#include "engine/Core/Ref.h"
#include "engine/Forward.h"

namespace Tovra {

class PoolManager;

// How the icons of a burst fly. What is left at zero or empty is taken from the controller's defaults.
struct RadialDooberSettings {
  void Fields(Engine::FieldList& f);

  int ObjectCount = 0;
  // Over seconds: the share of the way, whose last key ends the flight, and the icon's scale.
  Engine::Curve MoveAnimCurve;
  Engine::Curve ScaleAnimCurve;
  float EmitRadius = 0;
  // The seconds over which the icons set out.
  float EmitDuration = 0;
  // In degrees a second.
  float SpinSpeed = 0;
  // The age at which an icon counts as landed.
  float TargetHitTime = 0;
};

// One kind of flight. An icon is fitted into its template's rectangle, so the scales suit every sprite.
struct DooberSettings {
  void Fields(Engine::FieldList& f);

  Engine::Ref<PoolManager> poolManager;
  // For a drop that brings none of its own.
  const Engine::Sprite* sprite = nullptr;
  Engine::Ref<Engine::SceneObject> TargetTransform;
  std::string HitSound;
  float StartScale = 1;
  // Of a straight flight.
  float EndScale = 0.8f;
  bool IsRadial = false;
  RadialDooberSettings RadialSettings;
};

}  // namespace Tovra
