#pragma once

#include "engine/Core/Event.h"
#include "engine/Input/Handlers.h"
#include "engine/Math/Rect.h"
#include "engine/Scene/Component.h"

namespace Engine {

// Moves one of its children behind its rectangle, by finger or wheel. The content glides on when it is let
// go, and springs back from beyond its ends. Beside a RectMask, the content's children that are out of sight
// are not drawn. Content that is smaller than the view rests on the side of its pivot.
class ScrollView final : public Component, public DragHandler, public WheelHandler {
 public:
  Ref<SceneObject> Content() const { return _content; }
  bool IsHorizontal() const { return _isHorizontal; }
  bool IsVertical() const { return _isVertical; }
  bool IsDragging() const { return _isDragging; }
  // (0, 0) shows the content's lower left corner, and (1, 1) its upper right one.
  Vector2 NormalizedPosition() const;
  // In units a second.
  Vector2 Velocity() const { return _velocity; }

  // Ends any glide.
  void SetNormalizedPosition(Vector2 position);
  void StopMovement();

  void LateStep() override;
  void Disabled() override;
  void OnDragPossible(Pointer& pointer) override;
  void OnBeginDrag(Pointer& pointer) override;
  void OnDrag(Pointer& pointer) override;
  void OnEndDrag(Pointer&) override { _isDragging = false; }
  void OnWheel(Pointer& pointer) override;
  void Fields(FieldList& f);

  // With the normalised position, once in each frame in which the content has moved.
  Event<Vector2> OnValueChanged;

 private:
  // The positions between which the content may rest.
  Rect Travel() const;
  void MoveTo(Vector2 position);
  void Coast(float seconds);
  void CullNewItems();

  Ref<SceneObject> _content;
  bool _isHorizontal = false;
  bool _isVertical = true;
  bool _isDragging = false;
  // From the finger to where the content would be if its ends did not hold it back.
  Vector2 _grip;
  Vector2 _velocity;
  // The way that the wheel has asked for and the content has not gone yet.
  Vector2 _wheelWay;
  Vector2 _lastPosition;
  int _itemCount = 0;
  Ref<SceneObject> _lastItem;
};

}  // namespace Engine
