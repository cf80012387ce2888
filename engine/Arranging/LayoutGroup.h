#pragma once

#include <span>
#include <utility>
#include <vector>

#include "engine/Arranging/Arranger.h"

namespace Engine {

class SizeFitter;

enum class Alignment { TopLeft, Top, TopRight, Left, Center, Right, BottomLeft, Bottom, BottomRight };
constexpr auto EnumNames(Alignment) {
  return "TopLeft, Top, TopRight, Left, Center, Right, BottomLeft, Bottom, BottomRight";
}

// Places its members: the active children that are not ignored. Their scale and rotation do not count.
class LayoutGroup : public Arranger {
 public:
  // The group of which the object is a member, if any.
  static Ref<LayoutGroup> Around(const SceneObject& object);

  const Edges& Padding() const { return _padding; }
  // What the members and the padding need.
  float ContentSize(Axis axis);

  // One of them came or went, or asks for something else.
  void MembersChanged();

  void Enabled() override;
  void ChildrenChanged() override { MembersChanged(); }
  void ChildResized() override;
  void Fields(FieldList& f);

 protected:
  // What tells a member's own change from one that merely follows its anchors.
  struct Shape {
    Vector2 ExtraSize;
    Vector2 Pivot;
    Rect Anchors;

    friend bool operator==(const Shape&, const Shape&) = default;
  };

  struct Member {
    Ref<SceneObject> Object;
    Ref<SizeFitter> Fitter;
    bool IsFlexible = false;
    Shape KnownShape;
  };

  std::span<const Member> Members() const { return _members; }
  // The rectangle within the padding.
  Rect Room() const;
  // Offsets run from the left and from the top of the room. This is where a block of that size is aligned.
  float StartOffset(Axis axis, float size) const;
  void Place(const Member& member, Axis axis, float offset, float size);

  template <class T>
  void Change(T& setting, const T& value) {
    if (std::exchange(setting, value) != value) Invalidate();
  }

  // Without the padding.
  virtual float MeasureMembers(Axis axis) const = 0;
  // Gives the members their widths; the vertical pass finds those settled all the way down.
  virtual void ArrangeHorizontally() = 0;
  virtual void ArrangeVertically() = 0;
  // Called for each child that is about to be a member.
  virtual void Admit(SceneObject&) {}

 private:
  static Shape ShapeOf(const SceneObject& object);
  void Arrange(Axis axis) final;
  void GatherMembers();

  std::vector<Member> _members;
  Ref<SizeFitter> _fitter;
  Edges _padding;
  Alignment _align = Alignment::Center;
  bool _knowsMembers = false;
  bool _isGathering = false;
};

}  // namespace Engine
