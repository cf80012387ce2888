#pragma once

#include "engine/Arranging/Grid.h"

// Ways of sizing and stacking beside the engine's rows, columns, grids and fitters.
// Of the kit for layouts: docs/layouts.md
namespace Tovra {

// A grid that aligns its last line by itself, so that a centred one has no gap at its end.
class CenteredGridLayoutGroup final : public Engine::Grid {
 private:
  bool AlignsLastLine() const override { return true; }
};

// Makes the cells of its object's grid so high that a number of rows fill it.
class GridLayoutFitHeight final : public Engine::Component {
 public:
  void FitToContainerHeight();

  void Started() override { FitToContainerHeight(); }
  void Resized() override { FitToContainerHeight(); }
  void Fields(Engine::FieldList& f);

  int Rows = 2;
};

// Refreshes when it starts, when its children change, and on request in every frame.
class Sizer : public Engine::Component {
 public:
  virtual void Refresh() = 0;

  void Started() override { Refresh(); }
  void ChildrenChanged() override { Refresh(); }
  void Step() override;
  void Fields(Engine::FieldList& f);

  bool RefreshPerFrame = false;
  // Where children count.
  bool IncludeInactive = false;

 protected:
  bool Counts(const Engine::SceneObject& child) const;
};

// Stacks children of any heights, and takes the height of the stack.
class VerticalLayoutVariableHeight final : public Sizer {
 public:
  enum class Direction { UP, DOWN };

  void Refresh() override;
  void Fields(Engine::FieldList& f);

  Direction direction = Direction::UP;
  float Spacing = 0;
  float Padding = 0;
};
constexpr auto EnumNames(VerticalLayoutVariableHeight::Direction) { return "UP, DOWN"; }

// Takes a size that it measures, on the axes that are switched on.
class RectSizer : public Sizer {
 public:
  void Fields(Engine::FieldList& f);

  bool ResizeHorizontal = false;
  bool ResizeVertical = false;
  Engine::Vector2 Padding;

 protected:
  void Resize(Engine::Vector2 size);
};

// The box around its children.
class LayoutElementVariableSize final : public RectSizer {
 public:
  void Refresh() override;
};

// The sum of its children.
class RectTSizeFromChildren final : public RectSizer {
 public:
  void Refresh() override;
};

class RectTSizeFromTarget final : public RectSizer {
 public:
  void Refresh() override;
  void Fields(Engine::FieldList& f);

  Engine::Ref<Engine::SceneObject> Target;
  bool ResizeScale = false;
};

class RectTSizeFromTextMesh final : public RectSizer {
 public:
  void Refresh() override;
  void Fields(Engine::FieldList& f);

  Engine::Ref<Engine::Label> Target;
};

}  // namespace Tovra
