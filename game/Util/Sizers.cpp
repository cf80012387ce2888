/*
 * Derives sizes and positions from children, a target or the room available. Each Refresh
 * measures, and the classes built on RectSizer hand the result to Resize, which adds Padding on
 * the axes switched on. A Target that changes by itself triggers nothing here, so it is followed
 * only with RefreshPerFrame on or by a further call to Refresh.
 */
#include "game/Util/Sizers.h"

#include "engine/Interface/Label.h"
#include "engine/Scene/Registrations.h"
#include "engine/Scene/Search.h"

using namespace Engine;

namespace Tovra {

const ComponentRegistrations<CenteredGridLayoutGroup, GridLayoutFitHeight, VerticalLayoutVariableHeight,
                             LayoutElementVariableSize, RectTSizeFromChildren, RectTSizeFromTarget,
                             RectTSizeFromTextMesh>
    RegisteredCenteredGridLayoutGroup;

void GridLayoutFitHeight::FitToContainerHeight() {
  const Ref<Grid> grid = FindOn<Grid>(Object());
  if (!grid || Rows < 1) return;
  // Two rows in a height of 220, with 10 of padding above and below and a spacing of 10, leave
  // 190, so each cell becomes 95 high.
  const float room = transform().Area().Inset(grid->Padding()).Height() - grid->Spacing().Y * (Rows - 1);
  grid->SetCell({grid->Cell().X, std::max(room / Rows, 0.0f)});
}

void GridLayoutFitHeight::Fields(FieldList& f) { f("rows", Rows); }

void Sizer::Step() {
  if (RefreshPerFrame) Refresh();
}

void Sizer::Fields(FieldList& f) {
  f("refreshPerFrame", RefreshPerFrame);
  f("includeInactive", IncludeInactive);
}

bool Sizer::Counts(const SceneObject& child) const { return IncludeInactive || child.IsActive(); }

void VerticalLayoutVariableHeight::Refresh() {
  // UP places children at rising y and DOWN at falling y; their x is kept.
  const float sign = direction == Direction::UP ? 1 : -1;
  float sum = 0;
  for (int index = 0; index < Object().ChildCount(); index++) {
    if (!Counts(Object().Child(index))) continue;
    Transform& child = Object().Child(index).transform();
    child.SetAnchoredPosition({child.AnchoredPosition().X, sign * (sum + (index > 0 ? Spacing : 0))});
    sum += child.Size().Y + Spacing;
  }
  transform().SetHeight(sum + Padding);
}

void VerticalLayoutVariableHeight::Fields(FieldList& f) {
  // Without this call the fields of Sizer would be missing from the list.
  Sizer::Fields(f);
  f("direction", direction);
  f("spacing", Spacing);
  f("padding", Padding);
}

void RectSizer::Fields(FieldList& f) {
  Sizer::Fields(f);
  f("resizeHorizontal", ResizeHorizontal);
  f("resizeVertical", ResizeVertical);
  f("padding", Padding);
}

void RectSizer::Resize(Vector2 size) {
  // Padding is added once per axis, not per side: a width of 100 with a Padding.X of 20 gives 120.
  if (ResizeHorizontal) transform().SetWidth(size.X + Padding.X);
  if (ResizeVertical) transform().SetHeight(size.Y + Padding.Y);
}

void LayoutElementVariableSize::Refresh() {
  std::optional<Rect> box;
  Object().ForEachChild([&](const SceneObject& child) {
    if (!Counts(child)) return;
    const Transform& place = child.transform();
    const Rect own{place.Area().Min + place.Position(), place.Area().Max + place.Position()};
    // The first child starts the box, so no empty rect at the origin can stretch it. Children
    // spanning 0 to 50 and 80 to 120 give a width of 120.
    box = box ? box->Union(own) : own;
  });
  Resize(box.value_or(Rect()).Size());
}

void RectTSizeFromChildren::Refresh() {
  Vector2 sum;
  Object().ForEachChild([&](const SceneObject& child) {
    // Positions play no part and both axes are summed: 50 by 20 and 40 by 30 give 90 by 50.
    if (Counts(child)) sum = sum + child.transform().Size();
  });
  Resize(sum);
}

void RectTSizeFromTarget::Refresh() {
  if (!Target) return;
  Resize(Target->transform().Size());
  if (ResizeScale) transform().SetScale(Target->transform().Scale());
}

void RectTSizeFromTarget::Fields(FieldList& f) {
  RectSizer::Fields(f);
  f("target", Target);
  f("resizeScale", ResizeScale);
}

void RectTSizeFromTextMesh::Refresh() {
  if (Target) Resize(Target->Bounds().Size());
}

void RectTSizeFromTextMesh::Fields(FieldList& f) {
  RectSizer::Fields(f);
  f("target", Target);
}

}  // namespace Tovra
