/*
 * Builds the tree of objects for a layout in small steps, so that the work can be spread out
 * through Advance. First a stack of tasks makes the objects and components, then the recorded
 * fillings write the attributes, and last the bindings are checked. This order must hold, since an
 * attribute may refer to an object that is made late, and an element may bind itself to one that
 * was filled early. Elements and fillings keep pointing at scopes and objects, so these must stay
 * in place until the builder is done.
 */
#include "engine/Layouts/LayoutBuilder.h"

#include <algorithm>
#include <ranges>
#include <stdexcept>

#include "engine/Core/Guarded.h"
#include "engine/Core/Log.h"
#include "engine/Drawing/SpriteRenderer.h"
#include "engine/Graphics/SpriteLibrary.h"
#include "engine/Layouts/FieldFiller.h"
#include "engine/Layouts/Layouts.h"
#include "engine/Records/FieldTable.h"
#include "engine/Scene/SceneObject.h"

namespace Engine {
namespace {

Component& AddComponent(const LayoutElement& element, SceneObject& object) {
  const ComponentClass* kind = ComponentClass::Find(element.Name());
  if (!kind) throw std::runtime_error("there is no component class " + std::string(element.Name()));
  // Asked for now, so that a class whose field list is faulty is reported here and never made.
  kind->registration.Table();
  return object.Add(kind->registration.Make(), *kind);
}

// The first element with an id keeps it; a later one is reported and still built.
void KeepId(const LayoutElement& element, const LayoutScope::Named& named) {
  const std::optional<std::string> id = element.Find("id");
  if (id && !element.Scope().Ids.emplace(*id, named).second) {
    Log::Write(Log::Level::Error, element.Place()() + ": the id " + *id + " is taken");
  }
}

// Once everything is filled in: any element may bind itself to those above it.
void CheckBindings(const LayoutElement& element, Component& component) {
  const ComponentClass::Registration& registration = component.Class().registration;
  for (const std::string& key : registration.Table().Unbound(registration.Record(component))) {
    Log::Write(Log::Level::Error,
               element.Place()() + ": nothing is bound to " + component.Class().Name + "'s " + key);
  }
}

std::optional<std::string> GivenName(const LayoutElement& element) {
  const std::optional<std::string> id = element.Find("id");
  return id ? id : element.Find("bind");
}

}  // namespace

// Only queues the root file, so nothing is read before Advance. The task has a copy of the name
// because the caller's text may be gone by then.
LayoutBuilder::LayoutBuilder(std::string_view name)
    : _root(std::make_unique<SceneObject>(std::string(name.substr(name.rfind('/') + 1)))) {
  _tasks.push_back(
      {[this, name = std::string(name)](float share) { BuildFile(name, nullptr, *_root, share); }, 1});
}

LayoutBuilder::~LayoutBuilder() = default;

// Building counts for the first half, filling and checking for a quarter each. Tasks with shares
// of 0.6 left give 0.2; with 10 of 40 fillings written and none checked it is 0.5625. The maximum
// catches shares that add up to slightly more than 1.
float LayoutBuilder::Progress() const {
  if (IsDone()) return 1;
  if (_tasks.empty())
    return 0.5f + 0.25f * static_cast<float>(_filled + _checked) / static_cast<float>(_fillings.size());
  float left = 0;
  for (const Task& task : _tasks) left += task.Share;
  return std::max(0.5f * (1 - left), 0.0f);
}

void LayoutBuilder::Advance(int elements) {
  for (; elements > 0 && !_tasks.empty(); elements--) {
    // Taken off the stack before it runs, because it may push tasks of its own and so move the
    // others in memory.
    const Task task = std::move(_tasks.back());
    _tasks.pop_back();
    task.Run(task.Share);
  }
  // Reached with steps to spare only when no task is left, so every id is known by now.
  for (; elements > 0 && _filled < _fillings.size(); elements--) {
    const Filling& filling = _fillings[_filled++];
    FieldFiller(filling.Element, *filling.Object, filling.component).Fill(filling.Fragment);
  }
  for (; elements > 0 && _checked < _fillings.size(); elements--) {
    const Filling& filling = _fillings[_checked++];
    if (filling.component) CheckBindings(filling.Element, *filling.component);
  }
}

// Does all remaining work at once and hands over the tree, so it can give a result only once.
std::unique_ptr<SceneObject> LayoutBuilder::Finish() {
  Advance(INT32_MAX);
  return std::move(_root);
}

LayoutScope* LayoutBuilder::BuildFile(std::string_view name, const LayoutElement* use, SceneObject& object,
                                      float share) {
  LayoutScope& scope = _scopes.emplace_back();
  std::optional<LayoutElement> root;
  const auto place = [use] { return use ? use->Place()() : "a layout"; };
  Guarded(place, [&] {
    scope.File = &Layouts::Current().File(name);
    scope.Outer = use ? &use->Scope() : nullptr;
    // If A uses B and B uses A, the second A finds its own file among the outer scopes and is
    // refused, which ends the recursion.
    for (const LayoutScope* outer = scope.Outer; outer; outer = outer->Outer) {
      if (outer->File == scope.File) throw std::runtime_error(std::string(name) + " uses itself");
    }
    const LayoutElement top(scope.File->Root(), scope);
    if (top.Name() != "Fragment") {
      root = top;
      return;
    }
    // A fragment's attributes are its parameters, and their values the defaults. With title="Shop"
    // on the fragment and title="Bank" on the use, the parameter is "Bank".
    for (const pugi::xml_attribute parameter : scope.File->Root().attributes()) {
      const std::optional<std::string> given = use ? use->Find(parameter.name()) : std::nullopt;
      scope.Parameters.emplace(parameter.name(), given.value_or(parameter.value()));
    }
    if (top.Children().size() != 1) scope.File->Fail(scope.File->Root(), "a fragment holds one element");
    root = top.Children().front();
  });
  if (!root) {
    object.Add<SpriteRenderer>().SetSprite(&SpriteLibrary::Current().StandIn());
    return nullptr;
  }
  Build(*root, object, share);
  return &scope;
}

void LayoutBuilder::Build(const LayoutElement& element, SceneObject& object, float share) {
  if (element.Name() == "Use") return Use(element, object, share);
  KeepId(element, {&object});
  Component* component = nullptr;
  if (element.Name() != "Object" && element.Name() != "Scene") {
    // If the class is unknown, the component stays null and the children are built all the same.
    Guarded(element.Place(), [&] { component = &AddComponent(element, object); });
  }
  Extend({element, &object, component}, object, share);
}

void LayoutBuilder::Use(const LayoutElement& element, SceneObject& object, float share) {
  std::string name;
  if (!Guarded(element.Place(), [&] { name = element.Require("file"); })) return;
  // The name is still "Use" when the element gave neither id nor bind. "Windows/Shop" then makes
  // it "Shop".
  if (object.Name() == "Use") object.SetName(name.substr(name.rfind('/') + 1));

  // The place in the stack under all that the fragment pushes. With A waiting and the fragment
  // adding X and Y, the stack becomes A, extend, X, Y, and so extend runs after Y and X but before
  // A. Its filling is also recorded after those of the fragment, and so overrides them.
  const std::size_t firstOfFragment = _tasks.size();
  const LayoutScope* fragment = BuildFile(name, &element, object, share / 2);
  // The id belongs to the scope around the use, not to the fragment's. It is kept even for a
  // fragment that failed, so that references to the object still hold.
  KeepId(element, {&object, fragment});
  if (!fragment) return;
  const auto extend = [this, element, &object, fragment](float rest) {
    // Looked up when the task runs, as the fragment's ids are not complete before. The children go
    // below the Slot object if there is one, but the attributes still belong to the use's own
    // object.
    const auto slot = fragment->Ids.find("Slot");
    Extend({element, &object, nullptr, fragment}, slot == fragment->Ids.end() ? object : *slot->second.Object,
           rest);
  };
  // What the use adds and overrides comes when the whole fragment stands.
  _tasks.insert(_tasks.begin() + static_cast<std::ptrdiff_t>(firstOfFragment), {extend, share / 2});
}

// Pushed in reverse, so that the first child is popped first and its whole subtree is built before
// the next child. The tasks hold copies of the child and the filling, because both may be gone
// when they run.
void LayoutBuilder::Extend(const Filling& filling, SceneObject& parent, float share) {
  _fillings.push_back(filling);
  const std::vector<LayoutElement> children = filling.Element.Children();
  for (const LayoutElement& child : children | std::views::reverse) {
    const auto build = [this, child, filling, &parent](float part) {
      Guarded(child.Place(), [&] { BuildChild(child, filling, parent, part); });
    };
    _tasks.push_back({build, share / static_cast<float>(children.size())});
  }
}

void LayoutBuilder::BuildChild(const LayoutElement& child, const Filling& owner, SceneObject& parent,
                               float share) {
  // Left to FieldFiller, which reads it with the attributes of its owner.
  if (child.Name() == "field") return;
  if (child.Name() == "with") {
    // The components go to the owner and not to the parent, which differ when a fragment has a
    // Slot. Each is guarded by itself, so one unknown class does not cost the others.
    for (const LayoutElement& added : child.Children()) {
      Guarded(added.Place(), [&] {
        _fillings.push_back({added, owner.Object, &AddComponent(added, *owner.Object)});
      });
    }
  } else if (child.Name() == "set") {
    if (!owner.Fragment) throw std::runtime_error("set belongs below Use");
    // The id in "of" is sought in the fragment's scope. An id on the set itself gives the same
    // object a name in the outer scope, so that elements there can refer to it.
    const LayoutScope::Named& target = owner.Fragment->Find(child.Require("of"));
    KeepId(child, target);
    Extend({child, target.Object}, *target.Object, share);
  } else {
    Build(child, parent.AddChild(GivenName(child).value_or(std::string(child.Name()))), share);
  }
}

}  // namespace Engine
