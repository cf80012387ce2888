/*
 * Switches between the children of its object by name and remembers the one shown. The first Show
 * sets a flag that keeps Created and Started from applying their defaults over it.
 */
#include "game/UI/Components/Arrangement/TransformToggle.h"

#include "engine/Scene/Registration.h"
#include "engine/Scene/SceneObject.h"
#include "game/Quelmar/Util/DevLog.h"

using namespace Engine;

namespace Tovra {

const ComponentRegistration<TransformToggle> RegisteredTransformToggle;

const std::string& TransformToggle::ActiveContentName() const {
  // Static, because the method returns a reference that has to outlive the call.
  static const std::string none;
  return _activeContent ? _activeContent->Name() : none;
}

void TransformToggle::Show(std::string_view name, bool hideOthers) {
  _wasAsked = true;
  _activeContent = nullptr;
  Object().ForEachChild([&](SceneObject& child) {
    if (child.Name() == name) {
      _activeContent = child;
    } else if (hideOthers) {
      // Others are hidden during the search, so an unknown name leaves all children hidden. An
      // earlier child of the same name is not hidden.
      child.SetActive(false);
    }
  });
  if (!_activeContent) return Quelmar::Dev::LogWarning("UNABLE TO FIND CHILD TO SHOW: " + std::string(name));
  _activeContent->SetActive(true);
}

void TransformToggle::ShowStartsWith(std::string_view prefix, bool hideOthers) {
  for (int index = 0; index < Object().ChildCount(); index++) {
    const std::string& name = Object().Child(index).Name();
    // The first match in child order supplies the full name. Without a match nothing changes, and
    // no warning is given.
    if (name.starts_with(prefix)) return Show(name, hideOthers);
  }
}

void TransformToggle::Created() {
  if (HideAllOnAwake && !_wasAsked) Object().ForEachChild([](SceneObject& child) { child.SetActive(false); });
}

void TransformToggle::Started() {
  if (!DefaultContentName.empty() && !_wasAsked) Show(DefaultContentName);
}

void TransformToggle::Fields(FieldList& f) {
  f("defaultContentName", DefaultContentName);
  f("hideAllOnAwake", HideAllOnAwake);
}

}  // namespace Tovra
