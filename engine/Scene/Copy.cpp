/*
 * Copies a branch in two passes that meet in the Twin pointer of each original's life. The first
 * pass walks the tree, makes a bare counterpart for each object and component and pairs the two.
 * The second goes through the listed components and copies their fields by the table their class
 * registered, when all twins are known. The pointers last only as long as the copier, whose
 * destructor clears them.
 */
#include "engine/Scene/Copy.h"

#include <stdexcept>

#include "engine/Records/FieldTable.h"
#include "engine/Scene/Scratch.h"

namespace Engine {

// Makes all objects and components first, so that every reference finds its twin when the fields are copied.
class BranchCopier {
 public:
  BranchCopier() = default;
  BranchCopier(const BranchCopier&) = delete;
  BranchCopier& operator=(const BranchCopier&) = delete;
  ~BranchCopier() {
    // Runs after a throw as well, so a copy that fails halfway leaves no original pointing at its
    // twin.
    _paired.ForEach([](Life& life) { life.Twin = nullptr; });
  }

  // Of the flags only _isActive is carried over; a copy starts awake and with no stillness of its
  // own.
  static void Place(const SceneObject& original, SceneObject& copy) {
    copy._isActive = original._isActive;
    copy._transform.CopyFrom(original._transform);
  }

  void Run(const SceneObject& branch, SceneObject& copy) {
    if (!branch.IsAlive()) throw std::logic_error(branch.Name() + " is destroyed and cannot be copied");
    // On an active object each Add would call CatchUp, before the second pass has filled the
    // component's fields.
    if (copy.IsActiveInTree()) throw std::logic_error(copy.Path() + " is active and cannot become a copy");
    MakeContent(branch, copy);
    _components.ForEach([](Component& component) {
      const ComponentClass::Registration& registration = component.Class().registration;
      // The list holds components only, and each was paired with a component, so the cast from
      // Mortal holds.
      auto& twin = static_cast<Component&>(*component.life()->Twin);
      registration.Table().Copy(registration.Record(twin), registration.Record(component));
    });
  }

 private:
  void MakeContent(const SceneObject& original, SceneObject& copy) {
    Pair(original, copy);
    copy._components.reserve(copy._components.size() + original._components.size());
    for (const std::unique_ptr<Component>& component : original._components) {
      const ComponentClass& kind = component->Class();
      if (!kind.registration.Make)
        throw std::logic_error(Describe(*component) + " is of no registered class");
      Component& twin = copy.Add(kind.registration.Make(), kind);
      twin.SetEnabled(component->IsEnabled());
      Pair(*component, twin);
      _components.Stack().push_back(component.get());
    }
    copy._children.reserve(original._children.size());
    for (const std::unique_ptr<SceneObject>& child : original._children) {
      // Attach leaves out the activity update and the announcement of Adopt, as the copy is
      // inactive.
      copy.Attach(std::make_unique<SceneObject>(child->_name));
      Place(*child, *copy._children.back());
      MakeContent(*child, *copy._children.back());
    }
  }

  void Pair(const Mortal& original, Mortal& copy) {
    // Listed before the pointer is set: if the list cannot grow, no Twin is left that the
    // destructor would miss.
    _paired.Stack().push_back(original.life());
    original.life()->Twin = &copy;
  }

  Scratch<Life> _paired;
  Scratch<Component> _components;
};

std::unique_ptr<SceneObject> Copy(const SceneObject& branch) {
  std::unique_ptr<SceneObject> copy = CopyPlace(branch);
  CopyContent(branch, *copy);
  return copy;
}

std::unique_ptr<SceneObject> CopyPlace(const SceneObject& branch) {
  auto place = std::make_unique<SceneObject>(branch.Name());
  BranchCopier::Place(branch, *place);
  return place;
}

// The copier is a temporary, so the twins are cleared again when this returns.
void CopyContent(const SceneObject& branch, SceneObject& place) { BranchCopier().Run(branch, place); }

}  // namespace Engine
