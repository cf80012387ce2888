/*
 * Finds objects by name, path or tag. FindChild goes down one level for each name and looks at
 * inactive children too. FindNamed and FindByPath walk with AnyBelow, whose test stores the match
 * in a captured reference and ends the walk by answering true.
 */
#include "engine/Scene/Search.h"

#include "engine/Core/ParseNumber.h"
#include "engine/Core/Words.h"
#include "engine/Scene/ComponentClass.h"
#include "engine/Scene/Tag.h"
#include "engine/Scene/World.h"

namespace Engine {
namespace {

bool IsCalled(const SceneObject& object, std::string_view name) {
  const auto isOfClass = [&](const auto& component) { return component->Class().Name == name; };
  return object.Name() == name || std::ranges::any_of(object.Components(), isOfClass);
}

}  // namespace

Ref<SceneObject> FindChild(SceneObject& object, std::string_view path) {
  if (path.empty()) return object;
  const std::string_view name = path.substr(0, path.find('/'));
  // The last name has no slash behind it, hence the minimum: "a/b" loses 2 characters, then "b"
  // loses 1, and the empty rest ends the recursion.
  path.remove_prefix(std::min(name.size() + 1, path.size()));
  for (int index = 0; index < object.ChildCount(); index++) {
    // The first child of that name decides; later ones of the same name are not tried.
    if (object.Child(index).Name() == name) return FindChild(object.Child(index), path);
  }
  return nullptr;
}

Ref<SceneObject> FindNamed(SceneObject& object, std::string_view name, Among among) {
  Ref<SceneObject> found;
  AnyBelow(object, among, [&](SceneObject& next) {
    if (next.Name() == name) found = next;
    return static_cast<bool>(found);
  });
  return found;
}

Ref<SceneObject> FindByPath(SceneObject& object, std::string_view path) {
  Ref<SceneObject> found = object;
  for (std::string_view step; found && !(step = TakeWord(path, "/")).empty();) {
    const std::string_view name = TakeWord(step, "#");
    int number = ParseNumber<int>(TakeWord(step, "#")).value_or(1);
    // The exchange empties found, so a step without a match ends the loop with none. With "Card#2"
    // the number falls to 1 at the first match and to 0 at the second, which is taken.
    AnyBelow(*std::exchange(found, nullptr), Among::Active, [&](SceneObject& next) {
      if (IsCalled(next, name) && --number == 0) found = next;
      return static_cast<bool>(found);
    });
  }
  return found;
}

std::vector<Ref<SceneObject>> FindTagged(std::string_view word) {
  std::vector<Ref<SceneObject>> found;
  // Only the object's activity counts here, so a disabled Tag is found too.
  for (const Ref<Tag>& tag : FindAllBelow<Tag>(World::Current().Root())) {
    if (tag->Word == word) found.emplace_back(tag->Object());
  }
  return found;
}

}  // namespace Engine
