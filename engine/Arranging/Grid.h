#pragma once

#include "engine/Arranging/LayoutGroup.h"

namespace Engine {

enum class GridCorner { TopLeft, TopRight, BottomLeft, BottomRight };
constexpr auto EnumNames(GridCorner) { return "TopLeft, TopRight, BottomLeft, BottomRight"; }

// What the count fixes. A flexible grid has as many cells in a line as there is room for.
enum class GridConstraint { Flexible, Columns, Rows };
constexpr auto EnumNames(GridConstraint) { return "Flexible, Columns, Rows"; }

// Puts its members into cells of one size, line by line along its axis, from its start corner.
class Grid : public LayoutGroup {
 public:
  Vector2 Cell() const { return _cell; }
  void SetCell(Vector2 cell) { Change(_cell, cell); }
  Vector2 Spacing() const { return _spacing; }
  void SetSpacing(Vector2 spacing) { Change(_spacing, spacing); }
  Axis axis() const { return _axis; }
  int Count() const { return _count; }

  void Resized() override;
  void Fields(FieldList& f);

 protected:
  // How many columns or rows are in use: at least one.
  int CellsAlong(Axis axis) const;
  // The size of that many cells with the gaps between them.
  float SpanOf(Axis axis, int cells) const;

  float MeasureMembers(Axis axis) const override;
  void ArrangeHorizontally() override;
  void ArrangeVertically() override;

 private:
  // Otherwise an incomplete last line starts where the others do.
  virtual bool AlignsLastLine() const { return false; }
  void PlaceAll(Axis axis);

  Vector2 _cell{100, 100};
  Vector2 _spacing;
  GridCorner _corner = GridCorner::TopLeft;
  Axis _axis = Axis::Horizontal;
  GridConstraint _constraint = GridConstraint::Flexible;
  int _count = 2;
  float _knownHeight = 0;
};

}  // namespace Engine
