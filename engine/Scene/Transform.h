#pragma once

#include <array>
#include <utility>

#include "engine/Forward.h"
#include "engine/Math/Matrix.h"

namespace Engine {

// Where a scene object stands in its parent, and the rectangle that it takes up there. The rectangle is tied
// to the parent's by anchors. Objects of the world need none: with no size, anchors change nothing.
class Transform {
 public:
  explicit Transform(SceneObject& object) : _object(object) {}
  Transform(const Transform&) = delete;
  Transform& operator=(const Transform&) = delete;

  // Of the pivot, from the parent's pivot.
  Vector2 Position() const { return _anchoredPosition + _anchorPoint; }
  void SetPosition(Vector2 position) { SetAnchoredPosition(position - _anchorPoint); }
  // Of the pivot, from the anchors.
  Vector2 AnchoredPosition() const { return _anchoredPosition; }
  void SetAnchoredPosition(Vector2 position) {
    if (position == _anchoredPosition) return;
    _anchoredPosition = position;
    MarkMoved();
  }
  float Rotation() const { return _rotation; }
  void SetRotation(float degrees);
  Vector2 Scale() const { return _scale; }
  void SetScale(Vector2 scale);
  // Swaps left and right. It is kept apart from the scale, which tweens overwrite.
  void SetMirrored(bool isMirrored);
  // A passing factor on the scale and shift of the position, for the look of a pressed control. They show in
  // World alone, so layouts and tweens never meet them, and copies do not take them over.
  float Squeeze() const { return _squeeze; }
  void SetSqueeze(float factor);
  void SetNudge(Vector2 shift);

  // In shares of the parent's rectangle. Changing them keeps the anchored position and the extra size.
  const Rect& Anchors() const { return _anchors; }
  void SetAnchors(const Rect& anchors);
  // In shares of the own rectangle.
  Vector2 Pivot() const { return _pivot; }
  void SetPivot(Vector2 pivot);
  // By how much the rectangle is larger than its anchors span.
  Vector2 ExtraSize() const { return _extraSize; }
  void SetExtraSize(Vector2 size);
  Vector2 Size() const { return _area.Size(); }
  void SetSize(Vector2 size) { SetExtraSize(size - AnchorArea().Size()); }
  void SetWidth(float width) { SetExtraSize({width - AnchorArea().Width(), _extraSize.Y}); }
  void SetHeight(float height) { SetExtraSize({_extraSize.X, height - AnchorArea().Height()}); }
  // How far each side lies within its anchor.
  void SetInsets(const Edges& insets);
  // The rectangle around the pivot.
  const Rect& Area() const { return _area; }

  // Where its plane lies in that of one above it. Neither the looks nor what stands above both count, so it
  // holds for a screen that springs open from no size.
  Matrix Within(const Transform& above) const;

  // Always up to date, and computed only when asked for after a move.
  const Matrix& World() const {
    if (_hasMoved) ComputeWorld();
    return _world;
  }
  Vector2 WorldPosition() const { return World().Origin; }
  // Stays where it is below a parent of scale 0.
  void SetWorldPosition(Vector2 position);
  Vector2 ToWorld(Vector2 point) const { return World().Point(point); }
  // The origin at a scale of 0.
  Vector2 ToLocal(Vector2 worldPoint) const;
  Rect WorldBounds() const { return World().Bounds(_area); }

  // Takes over all that places the other in its parent.
  void CopyFrom(const Transform& other);

 private:
  friend class SceneObject;

  void SetParent(const Transform* parent);
  void MarkMoved() {
    if (!std::exchange(_hasMoved, true) && _hasPlacedChild) MarkChildrenMoved();
  }
  void MarkChildrenMoved();
  void ComputeAxes();
  void ComputeWorld() const;
  Rect AnchorArea() const { return _parent ? _parent->_area.PartAt(_anchors) : Rect{}; }
  void FitToAnchors();

  mutable Matrix _world;
  // When set, it is set in all that stands below too.
  mutable bool _hasMoved = true;
  // Since the children were last marked. Spares a leaf, and a branch that nobody draws, the look at them.
  mutable bool _hasPlacedChild = false;
  bool _isMirrored = false;
  float _squeeze = 1;
  const Transform* _parent = nullptr;
  Vector2 _anchoredPosition;
  Vector2 _anchorPoint;
  Vector2 _nudge;
  Vector2 _right{1, 0};
  Vector2 _up{0, 1};
  SceneObject& _object;
  Rect _area;
  Rect _anchors{{0.5f, 0.5f}, {0.5f, 0.5f}};
  Vector2 _pivot{0.5f, 0.5f};
  Vector2 _extraSize;
  Vector2 _scale{1, 1};
  float _rotation = 0;
};

}  // namespace Engine
