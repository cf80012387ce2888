#pragma once

#include <optional>

#include "engine/Core/Event.h"
#include "engine/Drawing/DrawScope.h"

namespace Engine {

// While its object's rectangle is off screen, the branch is neither drawn nor posed. Steps and the moments of
// clips go on.
class ViewCulling final : public DrawScope {
 public:
  // None for an object that has no culling above it.
  static std::optional<bool> Hides(const SceneObject& object);

  // As of the last frame's end.
  bool IsInView() const { return _isInView; }

  void Arrange(Arrangement& arrangement) const override { arrangement.IsHidden |= !_isInView; }
  void Enabled() override;
  void Disabled() override { SetInView(true); }
  void Fields(FieldList& f);

  // How far the branch may reach beyond the rectangle.
  float Margin = 120;
  // For what streams past: by this much it may be shown early or hidden late, so that many change together
  // and the draw order is made anew but seldom.
  float Slack = 0;
  Event<> OnEnteredView;

 private:
  friend class DrawOrder;

  // Below 0 where they overlap.
  float GapTo(const Rect& view) const;
  bool MustChange(const Rect& view) const;
  void Follow(const Rect& view) { SetInView(GapTo(view) < Slack); }
  void SetInView(bool isInView);

  bool _isInView = true;
  bool _isListed = false;
};

}  // namespace Engine
