/*
 * Moves a content within a view by dragging, gliding, springing back and the wheel. During a drag
 * OnDrag places the content and LateStep works out its speed, which Coast takes over once the drag
 * is done. Coast also springs back what lies beyond an end and spends the way that OnWheel has
 * stored. Travel gives the range of positions afresh at each use, so a content that grows or
 * shrinks is followed, and MoveTo holds still the direction that may not scroll.
 */
#include "engine/Interface/ScrollView.h"

#include <algorithm>
#include <cmath>

#include "engine/Core/Clock.h"
#include "engine/Drawing/MaskCulling.h"
#include "engine/Input/Pointer.h"
#include "engine/Scene/Registration.h"
#include "engine/Scene/Search.h"

namespace Engine {
namespace {

const ComponentRegistration<ScrollView> RegisteredScrollView;

constexpr float Vector2::*Axes[] = {&Vector2::X, &Vector2::Y};

// Rates at which a difference dies away, in a second.
constexpr float Friction = 2.4f;
constexpr float SpringRate = 14;
constexpr float WheelRate = 18;
constexpr float FingerRate = 30;
// In units a second.
constexpr float RestingSpeed = 8;
constexpr float CatchingSpeed = 150;
constexpr float TopSpeed = 9000;
// In units.
constexpr float WheelNotch = 140;
constexpr float LongestStretch = 260;
constexpr float Negligible = 0.1f;

float Fade(float rate, float seconds) { return std::exp(-rate * seconds); }

// How far the content follows a pull beyond its end: half as far at first, and then ever less.
float Stretch(float pull) { return pull * LongestStretch / (std::abs(pull) + 2 * LongestStretch); }
// The inverse of Stretch: a pull of 520 stretches by 130, and 130 gives 520 again. The floor of 1
// keeps a stretch of 260 from dividing by zero.
float PullOf(float stretch) {
  return 2 * LongestStretch * stretch / std::max(LongestStretch - std::abs(stretch), 1.f);
}

Vector2 Within(const Rect& travel, Vector2 position) {
  return {std::clamp(position.X, travel.Min.X, travel.Max.X),
          std::clamp(position.Y, travel.Min.Y, travel.Max.Y)};
}

}  // namespace

Vector2 ScrollView::NormalizedPosition() const {
  const Rect travel = Travel();
  return Rect{-travel.Max, -travel.Min}.ShareOf(-_content->transform().Position());
}

void ScrollView::SetNormalizedPosition(Vector2 position) {
  StopMovement();
  const Rect travel = Travel();
  // Share 0 is the upper end of the travel and 1 the lower: from -300 to 0, a quarter gives -75.
  MoveTo(travel.Max - travel.Size() * position);
}

void ScrollView::StopMovement() { _velocity = _wheelWay = {}; }

void ScrollView::LateStep() {
  if (!_content) return;
  CullNewItems();
  const float seconds = Clock::Current().FrameSeconds();
  if (!_isDragging) {
    Coast(seconds);
  } else if (seconds > 0) {
    const Vector2 speed = (_content->transform().Position() - _lastPosition) * (1 / seconds);
    // Smooths the jumps of a finger: at 60 frames a second about 61 percent of the old speed stays
    // in.
    _velocity = Within(Rect::Around({}, {2 * TopSpeed, 2 * TopSpeed}),
                       speed + (_velocity - speed) * Fade(FingerRate, seconds));
  }
  const Vector2 position = _content->transform().Position();
  if (std::exchange(_lastPosition, position) != position) OnValueChanged.Raise(NormalizedPosition());
}

void ScrollView::Disabled() {
  _isDragging = false;
  StopMovement();
}

void ScrollView::OnDragPossible(Pointer& pointer) {
  // Whoever catches a gliding list does not mean the item that happens to be under the finger.
  if (_velocity.Length() > CatchingSpeed) pointer.IsEligibleForClick = false;
  // Only now, since the check needs the speed of the glide.
  StopMovement();
}

void ScrollView::OnBeginDrag(Pointer& pointer) {
  if (!_content) return;
  _isDragging = true;
  const Vector2 position = _content->transform().Position();
  const Vector2 end = Within(Travel(), position);
  const Vector2 pull{PullOf(position.X - end.X), PullOf(position.Y - end.Y)};
  // The pull undoes the stretch, so that content caught beyond its end does not jump at the first
  // drag.
  _grip = end + pull - transform().ToLocal(pointer.WorldPosition());
}

void ScrollView::OnDrag(Pointer& pointer) {
  if (!_isDragging || !_content) return;
  const Vector2 wanted = transform().ToLocal(pointer.WorldPosition()) + _grip;
  const Vector2 end = Within(Travel(), wanted);
  MoveTo(end + Vector2{Stretch(wanted.X - end.X), Stretch(wanted.Y - end.Y)});
}

void ScrollView::OnWheel(Pointer& pointer) {
  if (_isDragging) return;
  // Without vertical scrolling, Y is turned into X: a notch away from the player asks for 140 to
  // the right.
  Vector2 notches = -pointer.Scroll;
  // Most wheels turn one way only.
  if (!_isVertical) notches = {notches.X - notches.Y, 0};
  _velocity = {};
  _wheelWay = _wheelWay + notches * WheelNotch;
}

void ScrollView::Fields(FieldList& f) {
  f("content", _content);
  f("horizontal", _isHorizontal);
  f("vertical", _isVertical);
}

Rect ScrollView::Travel() const {
  const Transform& content = _content->transform();
  const Rect& view = transform().Area();
  // The positions at which the edges meet: a view from 0 to 400 and content from 0 to 1000 give
  // -600 to 0.
  Rect travel{view.Max - content.Area().Max * content.Scale(),
              view.Min - content.Area().Min * content.Scale()};
  for (const auto axis : Axes) {
    // Content smaller than the view has its ends reversed and gets a single place by its pivot:
    // 100 wide in a view from 0 to 400, with the pivot in the middle, it stands at 200, centred.
    if (travel.Min.*axis <= travel.Max.*axis) continue;
    travel.Min.*axis = travel.Max.*axis =
                           std::lerp(travel.Max.*axis, travel.Min.*axis, content.Pivot().*axis);
  }
  return travel;
}

void ScrollView::MoveTo(Vector2 position) {
  Transform& content = _content->transform();
  const Vector2 now = content.Position();
  const Vector2 next{_isHorizontal ? position.X : now.X, _isVertical ? position.Y : now.Y};
  if (next != now) content.SetPosition(next);
}

// Glide and spring are solved exactly, so that a long frame cannot throw them off.
void ScrollView::Coast(float seconds) {
  const Rect travel = Travel();
  Vector2 position = _content->transform().Position();
  const Vector2 end = Within(travel, position);
  for (const auto axis : Axes) {
    float& place = position.*axis;
    float& speed = _velocity.*axis;
    float& way = _wheelWay.*axis;
    const float beyond = place - end.*axis;
    if (std::abs(beyond) > Negligible) {
      // Damped just enough that the content does not swing to and fro about the end.
      const float push = speed + SpringRate * beyond;
      const float fade = Fade(SpringRate, seconds);
      const float left = (beyond + push * seconds) * fade;
      speed = (speed - SpringRate * push * seconds) * fade;
      // Crossing the end or coming within 0.1 of it counts as back; if its speed were kept, it
      // would glide on into the content.
      const bool isBack = left * beyond <= 0 || std::abs(left) <= Negligible;
      place = end.*axis + (isBack ? 0 : left);
      if (isBack) speed = 0;
      way = 0;
    } else if (way != 0) {
      // The last bit under 1 goes in one stride, so that the way comes to exactly 0.
      const float stride = std::abs(way) < 1 ? way : way * (1 - Fade(WheelRate, seconds));
      place = std::clamp(place + stride, travel.Min.*axis, travel.Max.*axis);
      way -= stride;
    } else if (speed != 0) {
      const float fade = Fade(Friction, seconds);
      // The integral of the fading speed: 2400 would carry 1000 in all. It may overshoot an end by
      // 260, and the spring takes over in the next frame.
      place = std::clamp(place + speed * (1 - fade) / Friction, travel.Min.*axis - LongestStretch,
                         travel.Max.*axis + LongestStretch);
      speed = std::abs(speed * fade) < RestingSpeed ? 0 : speed * fade;
    }
  }
  MoveTo(position);
}

void ScrollView::CullNewItems() {
  const int count = _content->ChildCount();
  const Ref<SceneObject> last = count > 0 ? &_content->Child(count - 1) : nullptr;
  // Looking at the number and the last child spares a walk over all of them in each frame.
  if (count == _itemCount && last == _lastItem) return;
  _itemCount = count;
  _lastItem = last;
  for (int index = 0; index < count; index++) FindOrAdd<MaskCulling>(_content->Child(index));
}

}  // namespace Engine
