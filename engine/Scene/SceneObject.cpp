/*
 * Keeps the tree of objects and the flags that an object derives from those above it. A setter
 * changes one local flag, then an update walks the branch to renew the derived ones; for activity,
 * the components are told only after that. Ownership moves by unique_ptr: LeaveParent takes an
 * object out, Adopt puts it below its new parent, and a destroyed one goes to the World to be
 * freed later. Hooks may change the tree, so walks that call them use a Scratch list or check
 * again at each index.
 */
#include "engine/Scene/SceneObject.h"

#include <algorithm>
#include <stdexcept>

#include "engine/Core/Counters.h"
#include "engine/Routines/Routines.h"
#include "engine/Scene/Scratch.h"
#include "engine/Scene/World.h"

namespace Engine {
namespace {

// The item has to be in the list, since the place found is used at once. The others keep their
// order.
template <class T>
std::unique_ptr<T> TakeOut(std::vector<std::unique_ptr<T>>& list, const T& item) {
  const auto place = std::ranges::find(list, &item, &std::unique_ptr<T>::get);
  std::unique_ptr<T> taken = std::move(*place);
  list.erase(place);
  return taken;
}

// The reference is taken by value, so that the coroutine holds its own across the wait.
Routine<> DestroyAtEndOfFrame(Ref<SceneObject> object) {
  co_await EndOfFrame();
  object->Destroy();
}

}  // namespace

SceneObject::SceneObject(std::string name) : _name(std::move(name)) { Counters::Live.Objects++; }

SceneObject::~SceneObject() {
  // EndBranch has already counted off a destroyed object. What is left to count here is one that
  // was never destroyed, such as a copy that no parent adopted.
  if (IsAlive()) Counters::Live.Objects--;
}

std::string SceneObject::Path() const {
  // The recursion stops short of the world's own object: for Card below Popup below the world it
  // gives "Popup / Card".
  return _parent && !_parent->_isWorld ? _parent->Path() + " / " + _name : _name;
}

void SceneObject::SetActive(bool isActive) {
  if (std::exchange(_isActive, isActive) == isActive) return;
  UpdateActivity();
  // Asked only now, because the calls made by UpdateActivity may have moved the object or taken it
  // out of the tree.
  if (_parent) _parent->AnnounceChildren();
}

// Unlike SetActive it does not announce ChildrenChanged to the parent, as the object keeps its
// place in the group.
void SceneObject::SetAsleep(bool isAsleep) {
  if (std::exchange(_isAsleep, isAsleep) != isAsleep) UpdateActivity();
}

void SceneObject::SetStill(bool isStill) {
  if (std::exchange(_isStill, isStill) != isStill) UpdateStillness();
}

Ref<SceneObject> SceneObject::Parent() const { return _parent && !_parent->_isWorld ? _parent : nullptr; }

bool SceneObject::IsWithin(const SceneObject& branch) const {
  return this == &branch || (_parent && _parent->IsWithin(branch));
}

SceneObject& SceneObject::Child(int index) const {
  if (index < 0 || index >= ChildCount()) {
    throw std::out_of_range(Path() + " has no child " + std::to_string(index));
  }
  return *_children[index];
}

int SceneObject::SiblingIndex() const {
  if (!_parent) return 0;
  const auto& siblings = _parent->_children;
  return static_cast<int>(std::ranges::find(siblings, this, &std::unique_ptr<SceneObject>::get) -
                          siblings.begin());
}

void SceneObject::SetSiblingIndex(int index) {
  if (!_parent) return;
  // SetAsLastSibling relies on this: among 4 children INT32_MAX becomes 3.
  index = std::clamp(index, 0, _parent->ChildCount() - 1);
  if (index == SiblingIndex()) return;
  auto& siblings = _parent->_children;
  std::unique_ptr<SceneObject> self = TakeOut(siblings, *this);
  // The index counts the list without this object. Moving A to 1 in A, B, C leaves B, C and then
  // gives B, A, C.
  siblings.insert(siblings.begin() + index, std::move(self));
  _parent->AnnounceChildren();
}

SceneObject& SceneObject::Adopt(std::unique_ptr<SceneObject> child) {
  if (_isLeaving) throw std::logic_error(Path() + " is destroyed and can take no child");
  SceneObject& adopted = *child;
  Attach(std::move(child));
  // Needs the link to the new parent, whose activity decides. A branch moved between two active
  // parents keeps its state, so its components get no CatchUp; below an inactive one it turns
  // inactive here.
  adopted.UpdateActivity();
  AnnounceChildren();
  return adopted;
}

void SceneObject::SetParent(Ref<SceneObject> parent) {
  SceneObject& target = parent ? *parent : World::Current().Root();
  if (_isLeaving) return;
  // Without a parent there is no owner to take the object from, and a target within this branch,
  // itself included, would close a circle.
  if (!_parent || target._isLeaving || target.IsWithin(*this)) {
    throw std::logic_error(Path() + " cannot move below " + target.Path());
  }
  if (&target == _parent) return SetAsLastSibling();
  // Kept because LeaveParent clears _parent. It hears of the loss last, when the object has
  // settled in its new place.
  SceneObject& formerParent = *_parent;
  target.Adopt(LeaveParent());
  formerParent.AnnounceChildren();
}

Component& SceneObject::Add(std::unique_ptr<Component> component, const ComponentClass& kind) {
  if (_isLeaving) throw std::logic_error(Path() + " is destroyed and can take no " + kind.Name);
  Component& added = *_components.emplace_back(std::move(component));
  added._object = this;
  added._transform = &_transform;
  added._class = &kind;
  // All of the component's links and its stillness are set before CatchUp, which may run its
  // hooks.
  added._isStill = _isStillInTree;
  if (_isActiveInTree) {
    World::Current().NoteChange();
    added.CatchUp();
  }
  return added;
}

void SceneObject::Destroy() {
  // A hook that calls this again during the first call ends here, as MarkLeaving has set the flag.
  if (_isLeaving) return;
  if (!_parent) throw std::logic_error(Path() + " is not in the tree and cannot be destroyed");
  {
    const Scratch<Component> leaving;
    // The whole branch is flagged and listed before any hook runs. An object's components are
    // listed before those of its children, so the backward walks reach the deepest first, and all
    // have stopped before one takes its leave.
    MarkLeaving(leaving.Stack());
    leaving.ForEachBackwards([](Component& component) { component.StopRunning(); });
    leaving.ForEachBackwards([](Component& component) { component.TakeLeave(); });
  }
  // Lives end after the last of these hooks, so that until then references into the branch still
  // lead to their objects.
  EndBranch();
  SceneObject& formerParent = *_parent;
  World::Current().FreeLater(LeaveParent());
  formerParent.AnnounceChildren();
}

void SceneObject::DestroyAfter(float seconds) {
  if (seconds > 0) {
    Routines::After(*this, seconds, [this] { Destroy(); });
  } else {
    // Negative times come here too and count as 0.
    Routines::Start(*this, DestroyAtEndOfFrame(*this));
  }
}

void SceneObject::VisitChildren(void (*visit)(void*, SceneObject&), void* function) const {
  // The list is made beforehand, so a child added during the visits is not visited. One that a
  // visit destroyed can still be tested below, because its memory lasts for the frame.
  const Scratch<SceneObject> children;
  for (const std::unique_ptr<SceneObject>& child : _children) children.Stack().push_back(child.get());
  children.ForEach([&](SceneObject& child) {
    if (child._parent == this && child.IsAlive()) visit(function, child);
  });
}

void SceneObject::Attach(std::unique_ptr<SceneObject> child) {
  SceneObject& attached = *_children.emplace_back(std::move(child));
  attached._parent = this;
  attached._transform.SetParent(&_transform);
  // Stillness is renewed at once, since the new parent may pass on another value than the former
  // one did.
  attached.UpdateStillness();
}

std::unique_ptr<SceneObject> SceneObject::LeaveParent() {
  // The rectangle stays as it is until a new parent says otherwise.
  _transform._parent = nullptr;
  // The derived flags stay as they were: Adopt renews them, and when destroying, MarkLeaving has
  // already dealt with activity.
  return TakeOut(std::exchange(_parent, nullptr)->_children, *this);
}

void SceneObject::Remove(Component& component) {
  // The component takes its leave while references to it still work; only then does its life end.
  component.TakeLeave();
  component.EndLife();
  World::Current().NoteChange();
  World::Current().FreeLater(TakeOut(_components, component));
}

void SceneObject::UpdateStillness() {
  const bool isStillInTree = _isStill || (_parent && _parent->_isStillInTree);
  // Children derive theirs from this value, so when it is unchanged nothing below can differ.
  if (std::exchange(_isStillInTree, isStillInTree) == isStillInTree) return;
  // Each component has its own flag, which StepLists::Run reads without going through the object.
  for (const std::unique_ptr<Component>& component : _components) component->_isStill = isStillInTree;
  for (const std::unique_ptr<SceneObject>& child : _children) child->UpdateStillness();
}

void SceneObject::UpdateActivity() {
  // Without a parent the result is false, whatever the object's own flags say.
  const bool isActiveInTree = WantsToBeActive() && _parent && _parent->_isActiveInTree;
  if (isActiveInTree == _isActiveInTree) return;
  _parent ? World::Current().NoteChangeBelow(*_parent) : World::Current().NoteChange();
  // All flags first, so that whoever is called finds the whole branch in its new state.
  const Scratch<Component> affected;
  MarkActivity(isActiveInTree, affected.Stack());
  const auto catchUp = [](Component& component) { component.CatchUp(); };
  if (isActiveInTree) {
    affected.ForEach(catchUp);
  } else {
    // When switching off, the routines of the whole branch stop before the first CatchUp, which
    // then goes from the deepest component back. When switching on, parents come first.
    affected.ForEach([](Component& component) { component.StopAllRoutines(); });
    affected.ForEachBackwards(catchUp);
  }
}

void SceneObject::MarkActivity(bool isActiveInTree, std::vector<Component*>& affected) {
  _isActiveInTree = isActiveInTree;
  for (const std::unique_ptr<Component>& component : _components) affected.push_back(component.get());
  for (const std::unique_ptr<SceneObject>& child : _children) {
    // A child that is switched off or asleep was inactive before and stays so, with all below it.
    if (child->WantsToBeActive()) child->MarkActivity(isActiveInTree, affected);
  }
}

void SceneObject::MarkLeaving(std::vector<Component*>& affected) {
  _isLeaving = true;
  _isActiveInTree = false;
  for (const std::unique_ptr<Component>& component : _components) affected.push_back(component.get());
  // Inactive children are included, unlike in MarkActivity, for they are destroyed as well.
  for (const std::unique_ptr<SceneObject>& child : _children) child->MarkLeaving(affected);
}

void SceneObject::EndBranch() {
  // A hook in Destroy may have destroyed an object further up, which ended this branch too. The
  // test keeps the count from falling twice.
  if (!IsAlive()) return;
  for (const std::unique_ptr<SceneObject>& child : _children) child->EndBranch();
  for (const std::unique_ptr<Component>& component : _components) component->EndLife();
  EndLife();
  Counters::Live.Objects--;
}

void SceneObject::Announce(void (Component::*hook)(), const char* name) {
  // Bounds and activity are tested anew for each component, since a hook may add or remove some or
  // switch the object off.
  for (std::size_t index = 0; _isActiveInTree && index < _components.size(); index++) {
    if (_components[index]->_isRunning) _components[index]->Call(hook, name);
  }
}

void SceneObject::AnnounceChildren() {
  if (!_isActiveInTree) return;
  World::Current().NoteChangeBelow(*this);
  Announce(&Component::ChildrenChanged, "ChildrenChanged");
}

void SceneObject::AnnounceResize() {
  if (!_isActiveInTree) return;
  Announce(&Component::Resized, "Resized");
  // The parent is looked up after the object's own hooks, which may have taken it out of the tree.
  if (_parent) _parent->Announce(&Component::ChildResized, "ChildResized");
}

}  // namespace Engine
