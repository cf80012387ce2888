/*
 * Moves a room's worker, by a short fall or by one step a call along x, and leaves its looks to
 * the WalkingFigure.
 */
#include "game/Gameplay/Rooms/RoomWorker.h"

#include "engine/Core/Clock.h"
#include "engine/Math/Movement.h"
#include "engine/Records/FieldList.h"
#include "engine/Scene/SceneObject.h"
#include "engine/Scene/SceneTypes.h"
#include "engine/Tweens/Tweens.h"
#include "game/Gameplay/Rooms/WalkingFigure.h"

namespace Tovra {

using namespace Engine;

namespace {

constexpr float DropHeight = 300;
constexpr float DropSeconds = 0.2f;

}  // namespace

void RoomWorker::DropIn() {
  // Read before the lift, since this is where the fall ends: from a y of 40 it starts at 340.
  const Vector2 place = transform().Position();
  transform().SetPosition(place + Vector2{0, DropHeight});
  TweenY(*this, place.Y, DropSeconds).WithEase(Ease::InSine).OnComplete([this] { ChangeStateToIdle(); });
}

void RoomWorker::Bounce() { _figure->Bounce(); }

void RoomWorker::Fields(FieldList& f) {
  f("WalkSpeed", WalkSpeed);
  f("figure", _figure);
}

bool RoomWorker::WalkTo(float x, float speed) {
  const Vector2 from = transform().Position();
  // The call that makes the last step still returns false. The next one finds x reached and
  // returns true.
  if (from.X == x) return true;
  _figure->Walk(speed, x < from.X);
  transform().SetPosition(MoveTowards(from, {x, from.Y}, speed * Clock::Current().SmoothFrameSeconds()));
  return false;
}

}  // namespace Tovra
