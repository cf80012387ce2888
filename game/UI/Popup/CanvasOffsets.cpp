/*
 * Places canvases, particles and sorting groups in the drawing order relative to a reference
 * canvas. UpdateOrder works out the key, and the subclass sets it on the matching component of its
 * object, if there is one. With the canvas at 100 and an offset of 5, the first two get 105 and a
 * sorting group 106.
 */
#include "game/UI/Popup/CanvasOffsets.h"

#include "engine/Drawing/Canvas.h"
#include "engine/Drawing/Drawable.h"
#include "engine/Drawing/SortingGroup.h"
#include "engine/Scene/Registration.h"
#include "engine/Scene/Search.h"
#include "game/UI/Popup/IPopup.h"

namespace Tovra {

using namespace Engine;

namespace {

const ComponentRegistration<PopupCanvasOffset> RegisteredPopupCanvasOffset;
const ComponentRegistration<ParticleSortFromCanvasOffset> RegisteredParticleSortFromCanvasOffset;
const ComponentRegistration<SortingGroupSortFromCanvasOffset> RegisteredSortingGroupSortFromCanvasOffset;

}  // namespace

void CanvasOffset::UpdateOrder() {
  // A canvas that was set beforehand wins. One that is found is kept for later calls.
  if (!ReferenceCanvas) {
    if (const Ref<IPopup> popup = FindAbove<IPopup>(Object())) ReferenceCanvas = popup->RootCanvas();
  }
  // Without a canvas the order stays as it was, and a later call searches again.
  if (!ReferenceCanvas) return;
  const SortKey key = ReferenceCanvas->Key();
  Sort({key.Layer, key.Order + OrderOffset});
}

void CanvasOffset::Fields(FieldList& f) {
  f("ReferenceCanvas", ReferenceCanvas, FieldOption::MayBeAbsent);
  f("OrderOffset", OrderOffset);
}

void PopupCanvasOffset::Sort(SortKey key) {
  if (const Ref<Canvas> canvas = FindOn<Canvas>(Object())) canvas->sorting().Set(key);
}

void ParticleSortFromCanvasOffset::Sort(SortKey key) {
  if (const Ref<Drawable> particles = FindOn<Drawable>(Object())) particles->sorting().Set(key);
}

void SortingGroupSortFromCanvasOffset::Sort(SortKey key) {
  if (const Ref<SortingGroup> group = FindOn<SortingGroup>(Object()))
    group->sorting().Set({key.Layer, key.Order + 1});
}

}  // namespace Tovra
