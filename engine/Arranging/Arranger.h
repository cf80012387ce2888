#pragma once

#include "engine/Arranging/Axis.h"
#include "engine/Math/Rect.h"
#include "engine/Scene/Component.h"

namespace Engine {

// A component that sizes or places rectangles in the layout pass, and only after something has changed. All
// widths are settled before the heights, because the height of a wrapped text follows from its width.
class Arranger : public Component {
 public:
  // Has its object laid out anew before the next drawing, and every group whose size follows from that.
  void Invalidate();

  // A derived class calls its base's.
  void Enabled() override;
  void Disabled() override;
  void Resized() override;

 protected:
  // Does what is due on that axis, for the object and for the members of its group.
  static void Settle(SceneObject& object, Axis axis);
  bool IsArranging() const { return _isArranging; }

  virtual void Arrange(Axis axis) = 0;
  // What it has measured on that axis holds no longer.
  virtual void Forget(Axis) {}

 private:
  friend class LayoutPass;

  static void InvalidateFrom(SceneObject& object);
  void MarkDue(Axis firstAxis);
  void ArrangeIfDue(Axis axis);

  Rect _knownArea;
  bool _widthsAreDue = false;
  bool _heightsAreDue = false;
  bool _isQueued = false;
  bool _isArranging = false;
};

}  // namespace Engine
