/*
 * Computes how many cells go into a line and how many lines there are, and from that both the size
 * the grid asks for and the place of each member. CellsAlong is the common source: MeasureMembers
 * turns its result into a length, and PlaceAll into a column or row for each index. Both passes
 * use the same line length, so a member's column and row fit together.
 */
#include "engine/Arranging/Grid.h"

#include "engine/Scene/Registration.h"

namespace Engine {

const ComponentRegistration<Grid> RegisteredGrid;

void Grid::Resized() {
  LayoutGroup::Resized();
  // The one case in which widths follow from a height.
  const float height = transform().Size().Y;
  // For a new height alone, the base marks only the heights. Change makes the widths due as well,
  // since the cells that fit into a column decide how many columns there are.
  if (_axis == Axis::Vertical && _constraint == GridConstraint::Flexible) Change(_knownHeight, height);
}

void Grid::Fields(FieldList& f) {
  LayoutGroup::Fields(f);
  f("cell", _cell);
  f("spacing", _spacing);
  f("corner", _corner);
  f("axis", _axis);
  f("constraint", _constraint);
  f("count", _count);
}

int Grid::CellsAlong(Axis axis) const {
  const int members = std::max(static_cast<int>(Members().size()), 1);
  // Rounds up: 7 members in lines of 3 need (7 + 2) / 3 = 3 lines.
  const auto linesOf = [members](int cells) { return (members + cells - 1) / cells; };
  int inLine = members;
  if (_constraint == GridConstraint::Flexible) {
    constexpr float Grace = 0.001f;
    const float stride = Along(_axis, _cell + _spacing);
    // One spacing is added because the last cell has no gap after it. Cells of 100 with gaps of 10
    // in a room of 320 give 330 / 110 = 3, where 320 / 110 would give 2. The grace keeps rounding
    // from losing a cell that just fits.
    const float room = Along(_axis, Room().Size() + _spacing) + Grace;
    if (stride > 0 && room < stride * static_cast<float>(members)) {
      inLine = room > stride ? static_cast<int>(room / stride) : 1;
    }
  } else {
    const int count = std::clamp(_count, 1, members);
    // The count is either the length of a line or the number of lines. With 2 rows, a horizontal
    // axis and 7 members it means lines, so a line gets 4 cells.
    const bool countsCellsOfLine = (_constraint == GridConstraint::Columns) == (_axis == Axis::Horizontal);
    inLine = countsCellsOfLine ? count : linesOf(count);
  }
  return axis == _axis ? inLine : linesOf(inLine);
}

float Grid::SpanOf(Axis axis, int cells) const {
  return cells > 0 ? Along(axis, _cell + _spacing) * static_cast<float>(cells) - Along(axis, _spacing) : 0;
}

float Grid::MeasureMembers(Axis axis) const {
  if (Members().empty()) return 0;
  // Left to itself, a flexible grid is one line: what it asks for must not depend on what it was given.
  const bool isFree = _constraint == GridConstraint::Flexible && axis == _axis;
  return SpanOf(axis, isFree ? static_cast<int>(Members().size()) : CellsAlong(axis));
}

void Grid::ArrangeHorizontally() { PlaceAll(Axis::Horizontal); }

void Grid::ArrangeVertically() { PlaceAll(Axis::Vertical); }

void Grid::PlaceAll(Axis axis) {
  const GridCorner farCorner = axis == Axis::Horizontal ? GridCorner::TopRight : GridCorner::BottomLeft;
  const bool runsBackwards = _corner == farCorner || _corner == GridCorner::BottomRight;
  const int inLine = CellsAlong(_axis);
  const int count = static_cast<int>(Members().size());
  // Zero if the last line is full or isn't aligned on its own. Otherwise 7 members in lines of 3
  // leave 1, and index 6 is the first to use the short line's start.
  const int inShortLine = axis == _axis && AlignsLastLine() ? count % inLine : 0;
  const int fullCells = CellsAlong(axis);
  int index = 0;
  for (const Member& member : Members()) {
    const int cells = index < count - inShortLine ? fullCells : inShortLine;
    const float start = StartOffset(axis, SpanOf(axis, cells));
    int cell = axis == _axis ? index % inLine : index / inLine;
    // Mirrors the cell within its line: of 3 cells, 0 becomes 2.
    if (runsBackwards) cell = cells - 1 - cell;
    Place(member, axis, start + Along(axis, _cell + _spacing) * static_cast<float>(cell), Along(axis, _cell));
    index++;
  }
}

}  // namespace Engine
