/*
 * Adapts objects to the shape of the screen. The followers share one path: the base runs the
 * virtual Refresh at the start and on each change of the screen, so a Refresh must bear being
 * repeated. AspectRatioScale leaves the choice of its scale to ChooseScale, which TabletScale
 * replaces. WorldSpaceSafeAreaAnchor stands apart: it listens to no change and moves only at the
 * moments its flags select.
 */
#include "game/UI/Components/Arrangement/ScreenShapes.h"

#include "engine/Drawing/ScreenWatch.h"
#include "engine/Drawing/View.h"
#include "engine/Platform/Platform.h"
#include "engine/Scene/Registrations.h"
#include "game/UI/Components/Arrangement/OptionalParts.h"

using namespace Engine;

namespace Tovra {

const ComponentRegistrations<AspectRatioScale, TabletScale, FoldableCheckUI, ForceScreenWidth,
                             SafeAreaWorldSpaceOffset, WorldSpaceSafeAreaAnchor>
    RegisteredAspectRatioScale;

// The height is a fixed reference, not that of the view, so the ratio follows the view's width
// alone.
float ScreenShapeFollower::AspectRatio() { return View::Size().X / ReferenceHeight; }

void ScreenShapeFollower::Started() {
  ScreenWatch::Current().OnChanged.Subscribe(*this, &ScreenShapeFollower::Refresh);
  Refresh();
}

bool AspectRatioScale::IsBetweenAspectRatios() const {
  return AspectRatio() >= MinAspectRatio && AspectRatio() <= MaxAspectRatio;
}

void AspectRatioScale::Refresh() {
  const float scale = ChooseScale();
  transform().SetScale({scale, scale});
  const Ref<SceneObject> parent = Object().Parent();
  if (!ExpandToFillParent || !parent || scale <= 0) return;
  // Negative insets make up for the scale: with a parent 1000 wide and a scale of 0.8 they are
  // -125 a side, and 1250 times 0.8 is 1000 again.
  const auto [x, y] = parent->transform().Size() * ((scale - 1) / (2 * scale));
  transform().SetInsets({x, y, x, y});
}

void AspectRatioScale::Fields(FieldList& f) {
  f("minAspectRatio", MinAspectRatio);
  f("maxAspectRatio", MaxAspectRatio);
  f("defaultScale", DefaultScale);
  f("scaleToApply", ScaleToApply);
  f("expandToFillParent", ExpandToFillParent);
}

TabletScale::TabletScale() {
  // Inherited fields take no initializers in the derived class, so their defaults are replaced
  // here.
  DefaultScale = 1;
  ScaleToApply = 0.9f;
}

bool TabletScale::IsTablet() { return View::Band() == AspectBand::Tablet; }

bool TabletScale::IsFoldable() {
  constexpr float LeastInches = 4.5f;
  const auto [width, height] = Platform::Current().ScreenSize();
  const float density = Platform::Current().ScreenDensity();
  // The longer side decides: 1800 pixels at a density of 400 are 4.5 inches and just count. An
  // unknown density of zero counts as no.
  return density > 0 && static_cast<float>(std::max(width, height)) / density >= LeastInches;
}

float TabletScale::ScaleBetweenAspectRatio() const {
  if (!Interpolate) return ScaleToApply;
  const float range = MaxAspectRatio - MinAspectRatio;
  // An empty range would divide by zero; it yields the tablet's scale instead.
  const float share = range == 0 ? 0 : std::clamp((AspectRatio() - MinAspectRatio) / range, 0.0f, 1.0f);
  // With the default limits and scales, a ratio of 1.57 lies halfway and gives 0.85.
  return std::lerp(ScaleIfTablet, ScaleToApply, share);
}

void TabletScale::Fields(FieldList& f) {
  AspectRatioScale::Fields(f);
  f("scaleIfTablet", ScaleIfTablet);
  f("scaleIfFoldable", ScaleIfFoldable);
  f("scaleIfBetweenAspectRatio", ScaleIfBetweenAspectRatio);
  f("interpolate", Interpolate);
}

float TabletScale::ChooseScale() const {
  // Tablets come first, so neither the range nor the flags affect them.
  if (IsTablet()) return ScaleIfTablet;
  // A foldable passes even outside the range, where interpolation stops at the nearer end.
  const bool isBetween =
      (ScaleIfBetweenAspectRatio && IsBetweenAspectRatios()) || (ScaleIfFoldable && IsFoldable());
  return isBetween ? ScaleBetweenAspectRatio() : DefaultScale;
}

void FoldableCheckUI::Refresh() {
  OptionalParts::SetActive(FoldUI, IsFoldableDevice());
  OptionalParts::SetActive(NonFoldUI, !IsFoldableDevice());
  // The ribbons are swapped only as a pair, while either of the two parts above may stand alone.
  if (!RibbonFoldUI || !RibbonNonFoldUI) return;
  RibbonFoldUI->SetActive(IsFoldableDevice());
  RibbonNonFoldUI->SetActive(!IsFoldableDevice());
}

void FoldableCheckUI::Fields(FieldList& f) {
  using enum FieldOption;
  f("foldUI", FoldUI, MayBeAbsent);
  f("nonFoldUI", NonFoldUI, MayBeAbsent);
  f("ribbonFoldUI", RibbonFoldUI, MayBeAbsent);
  f("ribbonNonFoldUI", RibbonNonFoldUI, MayBeAbsent);
}

void ForceScreenWidth::Refresh() { transform().SetWidth(View::Size().X); }

void SafeAreaWorldSpaceOffset::Refresh() {
  // Each refresh starts from these first values, or the shifts would add up with every change of
  // the screen.
  if (!_position) _position = transform().AnchoredPosition();
  if (!_size) _size = transform().ExtraSize();
  const Vector2 covered = View::SafeArea().Min - View::Area().Min;
  const bool hasNotch = View::SafeArea().Size() != View::Area().Size();
  Vector2 move, growth;
  if (hasNotch && Border == OffsetBorder::Bottom) {
    // Half the covered height as a move and all of it as a cut keep the upper edge of an object
    // with a central pivot in place: for 40, it moves up 20 and loses 40.
    move = {0, covered.Y / 2 + Offset.Y};
    growth = {0, -covered.Y};
  } else if (hasNotch) {
    // At the right, the edge there stays, and the other one moves out.
    const float side = Border == OffsetBorder::Left ? 1 : -1;
    move = {side * covered.X / 2 + Offset.X, 0};
    growth = {-side * covered.X, 0};
  }
  // Without a notch both are zero, which brings the object back to where it began.
  transform().SetAnchoredPosition(*_position + move);
  transform().SetExtraSize(*_size + growth);
}

void SafeAreaWorldSpaceOffset::Fields(FieldList& f) {
  f("border", Border);
  f("offset", Offset);
}

void WorldSpaceSafeAreaAnchor::Fields(FieldList& f) {
  f("offset", Offset);
  f("anchorOnStart", AnchorOnStart);
  f("anchorOnEnable", AnchorOnEnable);
  f("anchorOnUpdate", AnchorOnUpdate);
}

void WorldSpaceSafeAreaAnchor::AnchorIf(bool isAsked) {
  // The horizontal position stays, so only the vertical part of Offset has an effect.
  if (isAsked)
    transform().SetWorldPosition({transform().WorldPosition().X, View::SafeArea().Min.Y + Offset.Y});
}

}  // namespace Tovra
