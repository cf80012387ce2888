/*
 * Keeps an object's place and rectangle in step with its parent. A setter whose value differs
 * triggers just the work that follows from it: new axes, a mark that the object has moved, or a
 * new fit to the anchors. World matrices wait until someone asks for them, while a changed
 * rectangle is passed down to the children at once.
 */
#include "engine/Scene/Transform.h"

#include "engine/Core/Counters.h"
#include "engine/Scene/SceneObject.h"

namespace Engine {

void Transform::SetRotation(float degrees) {
  if (std::exchange(_rotation, degrees) != degrees) ComputeAxes();
}

void Transform::SetScale(Vector2 scale) {
  if (std::exchange(_scale, scale) != scale) ComputeAxes();
}

void Transform::SetMirrored(bool isMirrored) {
  if (std::exchange(_isMirrored, isMirrored) != isMirrored) ComputeAxes();
}

void Transform::SetSqueeze(float factor) {
  if (std::exchange(_squeeze, factor) != factor) MarkMoved();
}

void Transform::SetNudge(Vector2 shift) {
  if (std::exchange(_nudge, shift) != shift) MarkMoved();
}

void Transform::SetAnchors(const Rect& anchors) {
  if (std::exchange(_anchors, anchors) != anchors) FitToAnchors();
}

void Transform::SetPivot(Vector2 pivot) {
  if (std::exchange(_pivot, pivot) != pivot) FitToAnchors();
}

void Transform::SetExtraSize(Vector2 size) {
  if (std::exchange(_extraSize, size) != size) FitToAnchors();
}

// Insets of 10 left and 20 right give an extra width of -30 and, with the pivot at 0.5, an
// anchored x of 10 - 15 = -5. In a parent 100 wide with anchors from 0 to 1, the rectangle then
// runs from 10 to 80.
void Transform::SetInsets(const Edges& insets) {
  const Vector2 size{-insets.Left - insets.Right, -insets.Bottom - insets.Top};
  SetAnchoredPosition(Vector2{insets.Left, insets.Bottom} + size * _pivot);
  SetExtraSize(size);
}

void Transform::SetWorldPosition(Vector2 position) {
  if (!_parent) return SetPosition(position);
  if (const auto inverse = _parent->World().Inverse()) SetPosition(inverse->Point(position));
}

Vector2 Transform::ToLocal(Vector2 worldPoint) const {
  const auto inverse = World().Inverse();
  return inverse ? inverse->Point(worldPoint) : Vector2{};
}

Matrix Transform::Within(const Transform& above) const {
  Matrix place;
  // Each parent is multiplied in from the left. If the other is not above this one, the walk ends
  // past the root.
  for (const Transform* next = this; next && next != &above; next = next->_parent)
    place = Matrix{next->_right, next->_up, next->Position()} * place;
  return place;
}

void Transform::CopyFrom(const Transform& other) {
  _anchoredPosition = other._anchoredPosition;
  _rotation = other._rotation;
  _scale = other._scale;
  _isMirrored = other._isMirrored;
  _right = other._right;
  _up = other._up;
  _anchors = other._anchors;
  _pivot = other._pivot;
  _extraSize = other._extraSize;
  // FitToAnchors marks a move only when the anchor point changes, so the copied position and axes
  // need their own mark.
  MarkMoved();
  FitToAnchors();
}

void Transform::SetParent(const Transform* parent) {
  _parent = parent;
  MarkMoved();
  FitToAnchors();
}

void Transform::MarkChildrenMoved() {
  _hasPlacedChild = false;
  for (const std::unique_ptr<SceneObject>& child : _object._children) child->_transform.MarkMoved();
}

void Transform::ComputeAxes() {
  const Matrix axes = Matrix::Placing({}, _rotation, {_isMirrored ? -_scale.X : _scale.X, _scale.Y});
  _right = axes.Right;
  _up = axes.Up;
  MarkMoved();
}

void Transform::ComputeWorld() const {
  const Matrix local{_right * _squeeze, _up * _squeeze, Position() + _nudge};
  // The parent is brought up to date first, so a child is never up to date below one that is not.
  _world = _parent ? _parent->World() * local : local;
  if (_parent) _parent->_hasPlacedChild = true;
  _hasMoved = false;
  Counters::Work.Transforms++;
}

void Transform::FitToAnchors() {
  const Rect anchorArea = AnchorArea();
  const Vector2 anchorPoint = anchorArea.PointAt(_pivot);
  if (std::exchange(_anchorPoint, anchorPoint) != anchorPoint) MarkMoved();

  const Vector2 size = anchorArea.Size() + _extraSize;
  // Seen from the pivot: a width of 100 with the pivot at 0.25 runs from -25 to 75.
  const Rect area{-(size * _pivot), size - size * _pivot};
  // The children's fit depends on this rectangle alone, so the descent can end here.
  if (std::exchange(_area, area) == area) return;
  // By index, because those who hear of a new size may change the children.
  for (std::size_t index = 0; index < _object._children.size(); index++) {
    _object._children[index]->_transform.FitToAnchors();
  }
  _object.AnnounceResize();
}

}  // namespace Engine
