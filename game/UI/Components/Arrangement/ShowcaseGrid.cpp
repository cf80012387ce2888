/*
 * Arranges members in a grid whose columns, rows and scale follow from their number and the room
 * in the parent. MakePlan works this out afresh for each call and stores nothing. MeasureMembers
 * reports the span of the plan and PlaceAll places by it, one axis at a time, so the two agree as
 * long as room and members stay the same between them.
 */
#include "game/UI/Components/Arrangement/ShowcaseGrid.h"

#include <algorithm>

#include "engine/Records/FieldList.h"
#include "engine/Scene/Registration.h"

using namespace Engine;

namespace Tovra {

const ComponentRegistration<ShowcaseGrid> RegisteredShowcaseGrid;

void ShowcaseGrid::Fields(FieldList& f) {
  LayoutGroup::Fields(f);
  f("cell", _cell);
  f("spacing", _spacing);
  f("largest", _largest);
  f("stretch", _stretch);
}

ShowcaseGrid::Plan ShowcaseGrid::MakePlan() const {
  // An empty group is planned as if it had one member, so that no count below is zero.
  const int count = std::max(static_cast<int>(Members().size()), 1);
  const Ref<SceneObject> around = Object().Parent();
  const Vector2 room = (around ? around->transform() : transform()).Area().Inset(Padding()).Size();
  // What a cell has of it, if so many stand side by side.
  const auto share = [&](Axis axis, int cells) {
    return (Along(axis, room) - Along(axis, _spacing) * static_cast<float>(cells - 1)) /
           static_cast<float>(cells);
  };

  Plan best{.Scale = 0};
  // Four cells of 100 by 100 without spacing in a room of 300 by 300 get scales of 0.75, 1.5, 1
  // and 0.75 for one to four columns, so two win. On a tie the fewer columns stay.
  for (int columns = 1; columns <= count; columns++) {
    const int rows = (count + columns - 1) / columns;
    const float scale = std::min(
        {_largest, share(Axis::Horizontal, columns) / _cell.X, share(Axis::Vertical, rows) / _cell.Y});
    if (scale > best.Scale) best = {columns, rows, scale, {}};
  }
  // What does not fit at its own size is not shrunk: the width alone sets the columns, and the
  // rows may run past the room.
  if (best.Scale < 1) {
    const float stride = _cell.X + _spacing.X;
    // The last cell needs no gap after it, so one is added to the room: 450 with a stride of 110
    // and a gap of 10 holds four.
    best.Columns = std::clamp(static_cast<int>((room.X + _spacing.X) / stride), 1, count);
    best.Rows = (count + best.Columns - 1) / best.Columns;
    best.Scale = 1;
  }
  const auto stretched = [&](Axis axis, int cells) {
    const float size = Along(axis, _cell) * best.Scale;
    // A stretch below 1 would put the upper bound under the lower one, which std::clamp does not
    // allow.
    return std::clamp(share(axis, cells), size, size * _stretch);
  };
  best.Cell = {stretched(Axis::Horizontal, best.Columns), stretched(Axis::Vertical, best.Rows)};
  return best;
}

float ShowcaseGrid::SpanOf(Axis axis, const Plan& plan, int cells) const {
  return Along(axis, plan.Cell + _spacing) * static_cast<float>(cells) - Along(axis, _spacing);
}

float ShowcaseGrid::MeasureMembers(Axis axis) const {
  if (Members().empty()) return 0;
  const Plan plan = MakePlan();
  return SpanOf(axis, plan, axis == Axis::Horizontal ? plan.Columns : plan.Rows);
}

void ShowcaseGrid::PlaceAll(Axis axis) {
  const Plan plan = MakePlan();
  const int count = static_cast<int>(Members().size());
  // A shorter last row is aligned by its own span: five members in three columns leave two for it.
  const int inLastRow = count - (plan.Rows - 1) * plan.Columns;
  // Takes the scale out again, since the member is scaled on top: a cell of 150 at 1.5 is placed
  // with 100 and a margin of 25.
  const float size = Along(axis, plan.Cell) / plan.Scale;
  int index = 0;
  for (const Member& member : Members()) {
    const int row = index / plan.Columns;
    const bool isHorizontal = axis == Axis::Horizontal;
    const int cells = !isHorizontal ? plan.Rows : row == plan.Rows - 1 ? inLastRow : plan.Columns;
    const int cell = isHorizontal ? index % plan.Columns : row;
    const float start = StartOffset(axis, SpanOf(axis, plan, cells));
    member.Object->transform().SetScale({plan.Scale, plan.Scale});
    // A group places a member by its own size, around whose middle the scale works.
    const float margin = (Along(axis, plan.Cell) - size) * 0.5f;
    Place(member, axis, start + Along(axis, plan.Cell + _spacing) * static_cast<float>(cell) + margin, size);
    index++;
  }
}

}  // namespace Tovra
