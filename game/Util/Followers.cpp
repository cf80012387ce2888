#include "game/Util/Followers.h"

#include "engine/Scene/Registration.h"

using namespace Engine;

namespace Tovra {

const ComponentRegistration<UIWorldAnchor> RegisteredUIWorldAnchor;

void TransformFollowTarget::RefreshPosition() {
  if (!Target) return;
  const Vector2 own = transform().WorldPosition();
  const Vector2 wanted = Target->transform().WorldPosition() + Offset;
  transform().SetWorldPosition({FollowX ? wanted.X : own.X, FollowY ? wanted.Y : own.Y});
}

void TransformFollowTarget::AimAt(const Ref<SceneObject>& target) {
  Target = target;
  if (!target) return;
  const Transform& place = target->transform();
  Offset = place.ToWorld(place.Area().Center()) - place.WorldPosition();
}

void TransformFollowTarget::Fields(FieldList& f) {
  f("target", Target, FieldOption::MayBeAbsent);
  f("offset", Offset);
  f("followX", FollowX);
  f("followY", FollowY);
  f("refreshOnAwake", RefreshOnAwake);
  f("refreshOnEnable", RefreshOnEnable);
  f("refreshOnStart", RefreshOnStart);
  f("refreshOnUpdate", RefreshOnUpdate);
  f("refreshOnLateUpdate", RefreshOnLateUpdate);
}

void TransformFollowTarget::RefreshIf(bool isAsked) {
  if (isAsked) RefreshPosition();
}

}  // namespace Tovra
