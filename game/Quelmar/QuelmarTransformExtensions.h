#pragma once

#include <string_view>
#include <vector>

#include "engine/Scene/Search.h"

// What screens do with all the children of an object.
namespace Quelmar::QuelmarTransformExtensions {

// The first of that name, depth first, among those below that have no children themselves.
Engine::Ref<Engine::SceneObject> GetChildByName(const Engine::SceneObject& parent, std::string_view name);
Engine::Ref<Engine::SceneObject> GetLastChild(const Engine::SceneObject& parent, bool includeInactive = true);
std::vector<Engine::Ref<Engine::SceneObject>> AllChildren(const Engine::SceneObject& parent);

// Does nothing for none.
void SetChildrenActive(Engine::Ref<Engine::SceneObject> parent, bool active);
Engine::SceneObject& ResetChildrenScale(Engine::SceneObject& parent, Engine::Vector2 scale);
// At the end of the frame.
Engine::SceneObject& DestroyChildren(Engine::SceneObject& parent);
Engine::SceneObject& DestroyChildrenImmediate(Engine::SceneObject& parent);

// At the end of the frame; the source too, if it carries a T.
template <class T>
void DestroyChildrenOfType(Engine::SceneObject& source, bool includeInactive = false) {
  const Engine::Among among = includeInactive ? Engine::Among::All : Engine::Among::Active;
  for (const Engine::Ref<T>& found : Engine::FindAllBelow<T>(source, among)) found->Object().DestroyAfter(0);
}

}  // namespace Quelmar::QuelmarTransformExtensions
