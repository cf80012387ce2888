/*
 * Sets the animator's speed again whenever a state is entered or the walking speed changes; only
 * the state Walk departs from 1.
 */
#include "game/Gameplay/Figures/Gait.h"

#include <algorithm>
#include <cmath>

#include "engine/Clips/Animator.h"
#include "engine/Scene/Registration.h"
#include "engine/Scene/Search.h"

namespace Tovra {

using namespace Engine;

const ComponentRegistration<Gait> RegisteredGait;

void Gait::SetWalkSpeed(float speed) {
  _walkSpeed = speed;
  KeepPace();
}

void Gait::Created() {
  _animator = FindOn<Animator>(Object());
  _animator->OnStateEntered.Subscribe(*this, [this](std::string_view) { KeepPace(); });
  KeepPace();
}

void Gait::Fields(FieldList& f) { f("walkSpeed", _walkSpeed); }

void Gait::KeepPace() {
  if (!_animator) return;
  if (_animator->CurrentState() != "Walk") return _animator->SetSpeed(1);
  const float scale = std::abs(transform().ToWorld({1, 0}).X - transform().WorldPosition().X);
  // At scale 0.5 a speed of 300 gives 300 / (200 * 0.5) = 3, while 600 would give 6 and is held at
  // 5.
  _animator->SetSpeed(scale > 0 ? std::min(_walkSpeed / (ClipWalkSpeed * scale), FastestPace) : 1);
}

}  // namespace Tovra
