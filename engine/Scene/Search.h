#pragma once

#include <string_view>
#include <vector>

#include "engine/Scene/SceneObject.h"

// Searches of the tree. T is a class of components, a base of such, or an interface that they implement.
// Searches above and below include the object itself; below goes depth first, in the children's order.
namespace Engine {

enum class Among { Active, All };

// Ends, and answers true, as soon as the test does. The test leaves the tree as it is.
template <class Test>
bool AnyBelow(SceneObject& object, Among among, Test&& test) {
  if (among == Among::Active && !object.IsActiveInTree()) return false;
  if (test(object)) return true;
  for (int index = 0; index < object.ChildCount(); index++) {
    if (AnyBelow(object.Child(index), among, test)) return true;
  }
  return false;
}

template <class T>
Ref<T> FindOn(const SceneObject& object) {
  for (const std::unique_ptr<Component>& component : object.Components()) {
    if (T* match = dynamic_cast<T*>(component.get())) return {*match, *component};
  }
  return nullptr;
}

// None unless it is enabled and its object active.
template <class T>
Ref<T> FindRunning(const SceneObject& object) {
  const Ref<T> found = FindOn<T>(object);
  return found && found->IsRunning() ? found : nullptr;
}

template <class T>
T& FindOrAdd(SceneObject& object) {
  const Ref<T> found = FindOn<T>(object);
  return found ? *found : object.Add<T>();
}

// The nearest, active or not.
template <class T>
Ref<T> FindAbove(const SceneObject& object) {
  for (const SceneObject* next = &object; next; next = next->Parent().Get()) {
    if (const Ref<T> found = FindOn<T>(*next)) return found;
  }
  return nullptr;
}

template <class T>
Ref<T> FindBelow(SceneObject& object, Among among = Among::Active) {
  Ref<T> found;
  AnyBelow(object, among, [&](SceneObject& next) { return static_cast<bool>(found = FindOn<T>(next)); });
  return found;
}

template <class T>
std::vector<Ref<T>> FindAllBelow(SceneObject& object, Among among = Among::Active) {
  std::vector<Ref<T>> found;
  AnyBelow(object, among, [&](SceneObject& next) {
    for (const std::unique_ptr<Component>& component : next.Components()) {
      if (T* match = dynamic_cast<T*>(component.get())) found.emplace_back(*match, *component);
    }
    return false;
  });
  return found;
}

// A child's name, or names joined by "/". The empty path is the object itself.
Ref<SceneObject> FindChild(SceneObject& object, std::string_view path);
Ref<SceneObject> FindNamed(SceneObject& object, std::string_view name, Among among = Among::Active);
// By a path such as "PopupManagers/Card#2/Assign". Each name is that of an active object or of a component's
// class, at any depth below the one before.
Ref<SceneObject> FindByPath(SceneObject& object, std::string_view path);
// The active objects whose Tag is that word.
std::vector<Ref<SceneObject>> FindTagged(std::string_view word);

}  // namespace Engine
