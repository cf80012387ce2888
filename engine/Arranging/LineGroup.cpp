/*
 * Lays members out in a row or column: one behind the other along the group's axis, and each
 * aligned or stretched across it. Measuring adds up what the members need, while arranging divides
 * the room that is really there, shrinking members that can yield and sharing what is left among
 * the flexible ones. Admit gives some children without a size a fitter, so that there is something
 * to measure.
 */
#include "engine/Arranging/LineGroup.h"

#include "engine/Arranging/SizeFitter.h"
#include "engine/Interface/Label.h"
#include "engine/Scene/Registration.h"

namespace Engine {

const ComponentRegistration<Row> RegisteredRow;
const ComponentRegistration<Column> RegisteredColumn;

namespace {

bool FollowsAnchors(const Transform& transform, Axis axis) {
  // Anchors that lie apart make the size follow the parent's, so a size of zero doesn't mean that
  // none was set.
  return Along(axis, transform.Anchors().Size()) != 0;
}

}  // namespace

void LineGroup::Fields(FieldList& f) {
  LayoutGroup::Fields(f);
  f("spacing", _spacing);
  f("stretches", _stretches);
}

float LineGroup::MeasureMembers(Axis axis) const {
  float sum = Gaps();
  float largest = 0;
  float sharers = 0;
  for (const Member& member : Members()) {
    if (axis != _axis || member.IsFlexible) {
      largest = std::max(largest, NeedOf(member, axis));
      sharers++;
    } else {
      sum += NeedOf(member, axis);
    }
  }
  // Flexible members end up equally large, so each is counted with the largest need among them. A
  // fixed 50, flexible needs of 30 and 80, and two gaps of 10 make 20 + 50 + 2 * 80 = 230. Across
  // the axis only the largest need matters.
  return axis == _axis ? sum + largest * sharers : largest;
}

void LineGroup::ArrangeHorizontally() { _axis == Axis::Horizontal ? ArrangeAlong() : ArrangeAcross(); }

void LineGroup::ArrangeVertically() { _axis == Axis::Vertical ? ArrangeAlong() : ArrangeAcross(); }

// A fitter remembers that the child had no size once it has been given one, and so do its copies.
void LineGroup::Admit(SceneObject& child) {
  const Transform& place = child.transform();
  const bool lacksWidth = place.Size().X == 0 && !FollowsAnchors(place, Axis::Horizontal);
  const bool lacksHeight = place.Size().Y == 0 && !FollowsAnchors(place, Axis::Vertical);
  if ((!lacksWidth && !lacksHeight) || FindOn<SizeFitter>(child)) return;
  // A label gets a fitter if it lacks either size, a nested group only if it lacks both.
  if (FindOn<Label>(child) || (lacksWidth && lacksHeight && FindOn<LayoutGroup>(child))) {
    child.Add<SizeFitter>(lacksWidth, lacksHeight);
  }
}

float LineGroup::SizeOf(const Member& member, Axis axis) {
  // One that has fallen asleep keeps the size that it had.
  if (member.Fitter && member.Fitter->IsRunning() && member.Fitter->Fits(axis))
    return member.Fitter->PreferredSize(axis);
  return Along(axis, member.Object->transform().Size());
}

bool LineGroup::CanYield(const Member& member, Axis axis) {
  return member.Fitter && member.Fitter->CanYield(axis);
}

float LineGroup::NeedOf(const Member& member, Axis axis) const {
  const bool isFitted = member.Fitter && member.Fitter->Fits(axis);
  // A size that the group or the anchors provide counts as no need. Otherwise the group would ask
  // for what it had itself handed out before.
  const bool isGiven = axis == _axis ? member.IsFlexible : _stretches;
  return !isFitted && (isGiven || FollowsAnchors(member.Object->transform(), axis)) ? 0
                                                                                    : SizeOf(member, axis);
}

float LineGroup::Gaps() const {
  // The size is unsigned, so without the check for an empty group the subtraction would wrap to a
  // huge number.
  return Members().empty() ? 0 : _spacing * static_cast<float>(Members().size() - 1);
}

void LineGroup::ArrangeAlong() {
  float taken = Gaps();
  float sharers = 0;
  float yielding = 0;
  for (const Member& member : Members()) {
    if (member.IsFlexible) {
      sharers++;
    } else {
      taken += SizeOf(member, _axis);
      if (CanYield(member, _axis)) yielding += SizeOf(member, _axis);
    }
  }
  const float room = Along(_axis, Room().Size());
  // What the longest texts give up so that all fit.
  const float excess = room > 0 ? std::clamp(taken - room, 0.0f, yielding) : 0;
  const float kept = yielding > 0 ? 1 - excess / yielding : 1;
  taken -= excess;
  // If 180 of 300 is taken, two flexible members get 60 each. If nothing is left they get 0, not a
  // negative size.
  const float share = sharers > 0 ? std::max(room - taken, 0.0f) / sharers : 0;
  // Once the flexible members fill the room, the block is as large as the room and alignment no
  // longer shifts it.
  float offset = StartOffset(_axis, taken + share * sharers);
  for (const Member& member : Members()) {
    float size = member.IsFlexible ? share : SizeOf(member, _axis);
    if (!member.IsFlexible && CanYield(member, _axis)) size *= kept;
    Place(member, _axis, offset, size);
    offset += size + _spacing;
  }
}

void LineGroup::ArrangeAcross() {
  const Axis axis = Other(_axis);
  const float room = std::max(Along(axis, Room().Size()), 0.0f);
  for (const Member& member : Members()) {
    float size = _stretches ? room : SizeOf(member, axis);
    // A yielding member of 150 in a room of 100 is cut to 100; one that can't yield keeps its size
    // and sticks out.
    if (room > 0 && CanYield(member, axis)) size = std::min(size, room);
    Place(member, axis, StartOffset(axis, size), size);
  }
}

}  // namespace Engine
