/*
 * Answers what interface element lies at a pixel, keeps the selected object and runs the input of
 * a frame. Run lets the module process the touches first and clears up the pointers afterwards, so
 * that a release is still dispatched before its pointer goes.
 */
#include "engine/Input/EventSystem.h"

#include <algorithm>

#include "engine/Drawing/DrawOrder.h"
#include "engine/Drawing/Drawable.h"
#include "engine/Input/Delivery.h"
#include "engine/Platform/EditingKeys.h"
#include "engine/Platform/Platform.h"

namespace Engine {

void EventSystem::FindHits(Vector2 pixel, std::vector<Ref<SceneObject>>& hits) {
  // The member list is a buffer shared with TopmostAt; each search overwrites it.
  DrawOrder::Current().FindHits(View::PixelToWorld(pixel), _drawables);
  hits.clear();
  for (const Ref<Drawable>& drawable : _drawables) hits.emplace_back(drawable->Object());
}

Ref<SceneObject> EventSystem::TopmostAt(Vector2 pixel) {
  DrawOrder::Current().FindHits(View::PixelToWorld(pixel), _drawables);
  if (_drawables.empty()) return nullptr;
  return _drawables.front()->Object();
}

bool EventSystem::IsPointerOverInterface() {
  return std::ranges::any_of(Platform::Current().Touches(), [this](const Touch& touch) {
    return touch.Kind == TouchKind::Direct && TopmostAt(touch.Position);
  });
}

void EventSystem::SetSelected(Ref<SceneObject> object) {
  if (object == _selected) return;
  // The new selection is in place before OnDeselect runs. If that handler selects something else,
  // the object given here is no longer selected and hears no OnSelect.
  Delivery::Send(std::exchange(_selected, object), &SelectionHandler::OnDeselect);
  if (object == _selected) Delivery::Send(object, &SelectionHandler::OnSelect);
}

Wheel EventSystem::wheel() const {
  const Platform& platform = Platform::Current();
  Wheel wheel = platform.wheel();
  // A real turn of the wheel wins over the keys, and a selected object keeps the arrows for
  // itself.
  if (_selected || wheel.Movement != Vector2{}) return wheel;
  wheel.Position = View::WorldToPixel(View::Center());
  // One notch for each typed key: two Ups and a Down leave a movement of 1.
  for (const char key : platform.Typed()) {
    if (key == EditingKeys::Left) wheel.Movement.X--;
    if (key == EditingKeys::Right) wheel.Movement.X++;
    if (key == EditingKeys::Up) wheel.Movement.Y++;
    if (key == EditingKeys::Down) wheel.Movement.Y--;
  }
  return wheel;
}

void EventSystem::Run() {
  // An object that has become inactive is dropped without OnDeselect.
  if (_selected && !_selected->IsActiveInTree()) _selected = nullptr;
  if (_isEnabled) Guarded("interface input", [this] { Module().Process(); });
  _pointers.DropEnded();
  if (!_isEnabled) _pointers.CancelAll();
}

}  // namespace Engine
