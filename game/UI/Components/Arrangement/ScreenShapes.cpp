#include "game/UI/Components/Arrangement/ScreenShapes.h"

#include "engine/Drawing/ScreenWatch.h"
#include "engine/Drawing/View.h"
#include "engine/Platform/Platform.h"
#include "engine/Scene/Registrations.h"
#include "game/UI/Components/Arrangement/OptionalParts.h"

using namespace Engine;

namespace Tovra {

const ComponentRegistration<FoldableCheckUI> RegisteredFoldableCheckUI;

float ScreenShapeFollower::AspectRatio() { return View::Size().X / ReferenceHeight; }

void ScreenShapeFollower::Started() {
  ScreenWatch::Current().OnChanged.Subscribe(*this, &ScreenShapeFollower::Refresh);
  Refresh();
}

void FoldableCheckUI::Refresh() {
  OptionalParts::SetActive(FoldUI, IsFoldableDevice());
  OptionalParts::SetActive(NonFoldUI, !IsFoldableDevice());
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

}  // namespace Tovra
