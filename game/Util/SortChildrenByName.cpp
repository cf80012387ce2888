/*
 * Collects the children, sorts that list by name and then moves each child in turn to the end.
 */
#include "game/Util/SortChildrenByName.h"

#include "engine/Core/Log.h"
#include "engine/Scene/Registration.h"
#include "game/Quelmar/QuelmarTransformExtensions.h"

using namespace Engine;

namespace Tovra {

const ComponentRegistration<SortChildrenByName> RegisteredSortChildrenByName;

void SortChildrenByName::Sort() {
  std::vector<Ref<SceneObject>> children = Quelmar::QuelmarTransformExtensions::AllChildren(Object());
  // Names compare byte by byte, so "Item10" comes before "Item2"; children of equal name keep
  // their order.
  std::ranges::stable_sort(children, {}, [](const Ref<SceneObject>& child) { return child->Name(); });
  // From C, A, B the moves give C B A, then C A B, then A B C.
  for (const Ref<SceneObject>& child : children) child->SetAsLastSibling();
  Log::Write(Log::Level::Information, "Children sorted alphabetically.");
}

void SortChildrenByName::Fields(FieldList& f) { f("Sort", &SortChildrenByName::Sort); }

}  // namespace Tovra
