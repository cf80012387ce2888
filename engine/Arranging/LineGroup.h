#pragma once

#include "engine/Arranging/LayoutGroup.h"

namespace Engine {

// Puts its members one after another. Each keeps its size; a label without one takes that of its text, and
// a group without one that of its content. Where the line is too short, such labels that wrap or shrink
// yield. A stretched or flexible member adds to the content size only what it is fitted to, since the size it
// has came from here.
class LineGroup : public LayoutGroup {
 public:
  float Spacing() const { return _spacing; }
  void SetSpacing(float spacing) { Change(_spacing, spacing); }

  void Fields(FieldList& f);

 protected:
  explicit LineGroup(Axis axis) : _axis(axis) {}

  float MeasureMembers(Axis axis) const override;
  void ArrangeHorizontally() override;
  void ArrangeVertically() override;
  void Admit(SceneObject& child) override;

 private:
  static float SizeOf(const Member& member, Axis axis);
  static bool CanYield(const Member& member, Axis axis);
  float NeedOf(const Member& member, Axis axis) const;
  float Gaps() const;
  void ArrangeAlong();
  void ArrangeAcross();

  Axis _axis;
  float _spacing = 0;
  bool _stretches = false;
};

// From left to right.
class Row : public LineGroup {
 public:
  Row() : LineGroup(Axis::Horizontal) {}
};

// From top to bottom.
class Column : public LineGroup {
 public:
  Column() : LineGroup(Axis::Vertical) {}
};

}  // namespace Engine
