#include "engine/Scene/Search.h"

#include "engine/Scene/Tag.h"
#include "engine/Scene/World.h"

namespace Engine {

Ref<SceneObject> FindChild(SceneObject& object, std::string_view path) {
  if (path.empty()) return object;
  const std::string_view name = path.substr(0, path.find('/'));
  path.remove_prefix(std::min(name.size() + 1, path.size()));
  for (int index = 0; index < object.ChildCount(); index++) {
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

std::vector<Ref<SceneObject>> FindTagged(std::string_view word) {
  std::vector<Ref<SceneObject>> found;
  for (const Ref<Tag>& tag : FindAllBelow<Tag>(World::Current().Root())) {
    if (tag->Word == word) found.emplace_back(tag->Object());
  }
  return found;
}

}  // namespace Engine
