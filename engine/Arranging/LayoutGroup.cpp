/*
 * Keeps the list of a group's members and turns the offsets of derived classes into positions.
 * Arrange gathers the members if the list is stale, lets the derived class place them on one axis,
 * and then settles each member on that axis, so layout travels down the tree. MembersChanged drops
 * the list, and ChildResized calls it only for changes that the group didn't cause itself.
 */
#include "engine/Arranging/LayoutGroup.h"

#include "engine/Arranging/LayoutItem.h"
#include "engine/Arranging/SizeFitter.h"
#include "engine/Records/FieldList.h"
#include "engine/Scene/Search.h"

namespace Engine {

Ref<LayoutGroup> LayoutGroup::Around(const SceneObject& object) {
  const Ref<SceneObject> parent = object.Parent();
  const Ref<LayoutItem> item = FindRunning<LayoutItem>(object);
  if (!parent || (item && item->IsIgnored())) return nullptr;
  return FindRunning<LayoutGroup>(*parent);
}

float LayoutGroup::ContentSize(Axis axis) {
  GatherMembers();
  return MeasureMembers(axis) + Along(axis, _padding);
}

void LayoutGroup::MembersChanged() {
  // Admit may add components to a child, and news of that must not discard the list that is being
  // built.
  if (_isGathering) return;
  _knowsMembers = false;
  Invalidate();
}

void LayoutGroup::Enabled() {
  _knowsMembers = false;
  Arranger::Enabled();
}

void LayoutGroup::ChildResized() {
  if (IsArranging() || !_knowsMembers) return;
  const auto hasChanged = [](const Member& member) {
    // A member whose object is gone counts as changed too.
    return !member.Object || ShapeOf(*member.Object) != member.KnownShape;
  };
  if (std::ranges::any_of(_members, hasChanged)) MembersChanged();
}

void LayoutGroup::Fields(FieldList& f) {
  f("padding", _padding);
  f("align", _align);
}

Rect LayoutGroup::Room() const {
  const Rect room = transform().Area().Inset(_padding);
  return _fitter ? room.Inset(_fitter->Padding()) : room;
}

float LayoutGroup::StartOffset(Axis axis, float size) const {
  // Relies on the order of the enumerators, three to a row. Right is 5: 5 % 3 = 2 halves across
  // and 5 / 3 = 1 half down. A block of 200 in a room of 300 thus starts at 100 horizontally.
  const int place = static_cast<int>(_align);
  const int halves = axis == Axis::Horizontal ? place % 3 : place / 3;
  return (Along(axis, Room().Size()) - size) * 0.5f * static_cast<float>(halves);
}

void LayoutGroup::Place(const Member& member, Axis axis, float offset, float size) {
  Transform& child = member.Object->transform();
  const bool isHorizontal = axis == Axis::Horizontal;
  // An unchanged size is not written back, or rounding would let it creep.
  if (size != Along(axis, child.Size())) isHorizontal ? child.SetWidth(size) : child.SetHeight(size);

  // The size is set before this, because the child's area and position are read below and may
  // change with it.
  const Vector2 anchorPoint = transform().Area().PartAt(child.Anchors()).PointAt(child.Pivot());
  Vector2 position = child.AnchoredPosition();
  if (isHorizontal) {
    position.X = Room().Min.X + offset - child.Area().Min.X - anchorPoint.X;
  } else {
    // Y grows upwards, so the offset from the top is subtracted and the child's upper edge is the
    // one that is placed.
    position.Y = Room().Max.Y - offset - child.Area().Max.Y - anchorPoint.Y;
  }
  child.SetAnchoredPosition(position);
}

LayoutGroup::Shape LayoutGroup::ShapeOf(const SceneObject& object) {
  const Transform& transform = object.transform();
  return {transform.ExtraSize(), transform.Pivot(), transform.Anchors()};
}

void LayoutGroup::Arrange(Axis axis) {
  GatherMembers();
  _fitter = FindRunning<SizeFitter>(Object());
  axis == Axis::Horizontal ? ArrangeHorizontally() : ArrangeVertically();
  for (Member& member : _members) {
    if (!member.Object) continue;
    // Taken after placing, so that sizes the group has just given don't look like the member's own
    // change later.
    member.KnownShape = ShapeOf(*member.Object);
    Settle(*member.Object, axis);
  }
}

// Nobody tells an inactive group of changes, so what it knows may be gone.
void LayoutGroup::GatherMembers() {
  if (std::exchange(_knowsMembers, true) && IsRunning()) return;
  _members.clear();
  _isGathering = true;
  for (int index = 0; index < Object().ChildCount(); index++) {
    SceneObject& child = Object().Child(index);
    const Ref<LayoutItem> item = FindRunning<LayoutItem>(child);
    if (!child.IsActive() || (item && item->IsIgnored())) continue;
    // Has to come before the search for a fitter in the next line, since Admit may add one.
    Admit(child);
    _members.push_back({child, FindRunning<SizeFitter>(child), item && item->IsFlexible(), ShapeOf(child)});
  }
  _isGathering = false;
}

}  // namespace Engine
