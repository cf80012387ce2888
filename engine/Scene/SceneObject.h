#pragma once

#include <memory>
#include <span>
#include <string>
#include <utility>
#include <vector>

#include "engine/Scene/ComponentClass.h"
#include "engine/Scene/Transform.h"

namespace Engine {

// A node of the scene. It owns its children, whose order is that of drawing, and its components.
class SceneObject final : public Mortal {
 public:
  // Outside the tree, where nothing is active, until a parent adopts it.
  explicit SceneObject(std::string name);
  ~SceneObject();

  const std::string& Name() const { return _name; }
  void SetName(std::string name) { _name = std::move(name); }
  // The names from its root down to it, joined by " / ".
  std::string Path() const;
  Transform& transform() { return _transform; }
  const Transform& transform() const { return _transform; }

  bool IsActive() const { return _isActive; }
  bool IsActiveInTree() const { return _isActiveInTree; }
  // Its components, and those below, hear of it inside the call.
  void SetActive(bool isActive);
  // Asleep, it is as inactive as if it were switched off, but keeps its place in the group around it.
  bool IsAsleep() const { return _isAsleep; }
  void SetAsleep(bool isAsleep);
  // While it is still, nothing in the branch steps or plays a clip. Calls, routines and tweens go on.
  void SetStill(bool isStill);
  // Holds for a root only: the loading of another scene leaves it alone.
  bool SurvivesScenes() const { return _survivesScenes; }
  void SetSurvivesScenes(bool survives) { _survivesScenes = survives; }

  // None for a root.
  Ref<SceneObject> Parent() const;
  bool IsWithin(const SceneObject& branch) const;
  int ChildCount() const { return static_cast<int>(_children.size()); }
  // Throws when there is none.
  SceneObject& Child(int index) const;
  // The visit may change the tree: it gets those children of the start that are still children.
  template <class Visit>
  void ForEachChild(Visit&& visit) const {
    VisitChildren(
        [](void* function, SceneObject& child) { (*static_cast<decltype(&visit)>(function))(child); },
        const_cast<void*>(static_cast<const void*>(&visit)));
  }
  int SiblingIndex() const;
  // Kept within the siblings.
  void SetSiblingIndex(int index);
  void SetAsLastSibling() { SetSiblingIndex(INT32_MAX); }

  SceneObject& AddChild(std::string name) { return Adopt(std::make_unique<SceneObject>(std::move(name))); }
  // The child may have destroyed itself by the time this returns; its memory lasts for the frame.
  SceneObject& Adopt(std::unique_ptr<SceneObject> child);
  // Becomes the last child there and keeps its local placement. None makes it a root.
  void SetParent(Ref<SceneObject> parent);

  // Good until a component is added or removed.
  std::span<const std::unique_ptr<Component>> Components() const { return _components; }
  // On an active object it is created and enabled inside the call.
  template <class T, class... Arguments>
  T& Add(Arguments&&... arguments) {
    return static_cast<T&>(Add(std::make_unique<T>(std::forward<Arguments>(arguments)...), ClassOf<T>()));
  }
  Component& Add(std::unique_ptr<Component> component, const ComponentClass& kind);

  // At once: it has left its parent and every reference to it is empty when this returns. Its memory lasts
  // for the frame, so the call may come from within the branch.
  void Destroy();
  // In game seconds; 0 is the end of this frame.
  void DestroyAfter(float seconds);

 private:
  friend class Component;
  friend class DrawOrder;
  friend class Transform;
  friend class World;
  friend class BranchCopier;

  void VisitChildren(void (*visit)(void*, SceneObject&), void* function) const;
  void Attach(std::unique_ptr<SceneObject> child);
  std::unique_ptr<SceneObject> LeaveParent();
  void Remove(Component& component);
  void UpdateStillness();
  bool WantsToBeActive() const { return _isActive && !_isAsleep && !_isLeaving; }
  void UpdateActivity();
  void MarkActivity(bool isActiveInTree, std::vector<Component*>& affected);
  void MarkLeaving(std::vector<Component*>& affected);
  void EndBranch();
  void Announce(void (Component::*hook)(), const char* name);
  void AnnounceChildren();
  void AnnounceResize();

  Transform _transform{*this};
  std::vector<std::unique_ptr<SceneObject>> _children;
  std::vector<std::unique_ptr<Component>> _components;
  SceneObject* _parent = nullptr;
  std::string _name;
  bool _isActive = true;
  bool _isAsleep = false;
  bool _isActiveInTree = false;
  bool _isStill = false;
  bool _isStillInTree = false;
  bool _isLeaving = false;
  bool _isWorld = false;
  bool _survivesScenes = false;
  // By the draw order, when that last came to it.
  mutable bool _wasLeftOut = false;
};

}  // namespace Engine
