/*
 * Tracks for each arranger which axes are due and puts it into the queue of the layout pass just
 * once. Changes only mark and enqueue; the pass later calls Settle for the widths and then for the
 * heights, which runs Arrange where something is due. An invalidation also climbs to the group
 * around the object if a size fitter is present, because the object's size may then follow from
 * its content.
 */
#include "engine/Arranging/Arranger.h"

#include "engine/Arranging/LayoutGroup.h"
#include "engine/Arranging/LayoutPass.h"
#include "engine/Arranging/SizeFitter.h"
#include "engine/Core/Counters.h"
#include "engine/Core/Guarded.h"
#include "engine/Scene/Search.h"

namespace Engine {
namespace {

// By index, because those who hear of a new size may add components.
template <class Visit>
void ForEachArranger(SceneObject& object, Visit&& visit) {
  for (std::size_t index = 0; index < object.Components().size(); index++) {
    auto* arranger = dynamic_cast<Arranger*>(object.Components()[index].get());
    if (arranger && arranger->IsRunning()) visit(*arranger);
  }
}

}  // namespace

void Arranger::Invalidate() {
  if (IsRunning()) InvalidateFrom(Object());
}

void Arranger::Enabled() {
  // Gives the first Resized a real area to compare with.
  _knownArea = transform().Area();
  Invalidate();
}

void Arranger::Disabled() {
  if (Object().IsActiveInTree()) InvalidateFrom(Object());
}

void Arranger::Resized() {
  const Rect& area = transform().Area();
  // Stored even while arranging, so that a later call doesn't take the arranger's own change for a
  // new one.
  const Rect former = std::exchange(_knownArea, area);
  if (_isArranging) return;
  // Compares edges, not widths. If only Y changes, say from 0..50 to 0..80, just the heights are
  // due; a mere shift in X makes both axes due.
  const bool keptWidth = area.Min.X == former.Min.X && area.Max.X == former.Max.X;
  MarkDue(keptWidth ? Axis::Vertical : Axis::Horizontal);
}

void Arranger::Settle(SceneObject& object, Axis axis) {
  // The group comes last: it needs the rectangle that the others give its object.
  Arranger* group = FindRunning<LayoutGroup>(object).Get();
  ForEachArranger(object, [&](Arranger& arranger) {
    if (&arranger != group) arranger.ArrangeIfDue(axis);
  });
  if (group && group->IsRunning()) group->ArrangeIfDue(axis);
}

void Arranger::InvalidateFrom(SceneObject& object) {
  ForEachArranger(object, [](Arranger& arranger) { arranger.MarkDue(Axis::Horizontal); });
  if (!FindOn<SizeFitter>(object)) return;
  // MembersChanged invalidates the parent's object in turn, so the climb goes on until an object
  // has no fitter or no group around it.
  if (const Ref<LayoutGroup> group = LayoutGroup::Around(object)) group->MembersChanged();
}

void Arranger::MarkDue(Axis firstAxis) {
  if (firstAxis == Axis::Horizontal) {
    _widthsAreDue = true;
    Forget(Axis::Horizontal);
  }
  _heightsAreDue = true;
  Forget(Axis::Vertical);
  if (!std::exchange(_isQueued, true)) LayoutPass::Current().Enqueue(*this);
}

void Arranger::ArrangeIfDue(Axis axis) {
  // The flag is cleared before Arrange runs, so that a change made during it can make the axis due
  // again.
  if (!std::exchange(axis == Axis::Horizontal ? _widthsAreDue : _heightsAreDue, false)) return;
  if (axis == Axis::Vertical) Counters::Work.Layouts++;
  _isArranging = true;
  Guarded([this] { return Describe(*this) + ", Arrange"; }, [&] { Arrange(axis); });
  _isArranging = false;
}

}  // namespace Engine
