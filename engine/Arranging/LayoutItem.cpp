/*
 * Holds the flags by which an object is flexible in its parent's group or ignored by it, and has
 * the layout redone when they start, stop or change.
 */
#include "engine/Arranging/LayoutItem.h"

#include "engine/Arranging/LayoutGroup.h"
#include "engine/Arranging/SizeFitter.h"
#include "engine/Scene/Registration.h"

namespace Engine {

const ComponentRegistration<LayoutItem> RegisteredLayoutItem;

void LayoutItem::SetIgnored(bool isIgnored) {
  if (std::exchange(_isIgnored, isIgnored) != isIgnored) TellGroup();
}

void LayoutItem::Fields(FieldList& f) {
  f("flexible", _isFlexible);
  f("ignored", _isIgnored);
}

void LayoutItem::TellGroup() {
  const Ref<SceneObject> parent = Object().Parent();
  if (!parent || !Object().IsActiveInTree()) return;
  if (const Ref<LayoutGroup> group = FindOn<LayoutGroup>(*parent)) group->MembersChanged();
  // The group's invalidation concerns the parent's object, so the object's own fitter is marked
  // separately.
  if (const Ref<SizeFitter> fitter = FindOn<SizeFitter>(Object())) fitter->Invalidate();
}

}  // namespace Engine
