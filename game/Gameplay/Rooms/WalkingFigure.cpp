/*
 * Turns repeated orders to stand or walk into animator triggers, fired only when the remembered
 * speed changes between 0 and more.
 */
#include "game/Gameplay/Rooms/WalkingFigure.h"

#include <utility>

#include "engine/Clips/Animator.h"
#include "engine/Scene/Registration.h"
#include "engine/Scene/Search.h"
#include "game/Gameplay/Figures/Gait.h"
#include "game/Gameplay/Rooms/Jolt.h"

namespace Tovra {

using namespace Engine;

const ComponentRegistration<WalkingFigure> RegisteredWalkingFigure;

void WalkingFigure::Stand() {
  if (std::exchange(_speed, 0) > 0) _animator->SetTrigger("Idle");
}

void WalkingFigure::Walk(float speed, bool toTheLeft) {
  // Zero, negative speeds and NaN all count as standing.
  if (!(speed > 0)) return Stand();
  Face(toTheLeft);
  // The figure has been turned by now, so a change of direction shows even at the same speed.
  if (speed == _speed) return;
  // Going from 100 to 200 changes only the gait.
  if (std::exchange(_speed, speed) == 0) _animator->SetTrigger("Walk");
  _gait->SetWalkSpeed(speed);
}

void WalkingFigure::Face(bool left) { transform().SetMirrored(left); }

void WalkingFigure::Bounce() {
  if (_jolt) _jolt->Hop();
}

void WalkingFigure::Created() {
  _animator = FindOn<Animator>(Object());
  _gait = FindOn<Gait>(Object());
  _jolt = FindOn<Jolt>(Object());
}

}  // namespace Tovra
