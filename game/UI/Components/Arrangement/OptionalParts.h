/*
 * Each setter hands its value on to a part, or does nothing where the reference is empty, so
 * callers can treat full and reduced layouts alike.
 */
#pragma once

#include <string_view>

#include "engine/Interface/Image.h"
#include "engine/Scene/SceneObject.h"
#include "game/UI/Components/Text/UILabel.h"

// Setters for the parts that a layout may leave out.
namespace Tovra::OptionalParts {

inline void SetText(const Engine::Ref<UILabel>& label, std::string_view text) {
  if (label) label->SetText(text);
}

// Only the image is checked; a null sprite is passed on to it.
inline void SetSprite(const Engine::Ref<Engine::Image>& image, const Engine::Sprite* sprite) {
  if (image) image->SetSprite(sprite);
}

inline void SetColor(const Engine::Ref<Engine::Drawable>& drawable, Engine::Color color) {
  if (drawable) drawable->SetColor(color);
}

inline void SetActive(const Engine::Ref<Engine::SceneObject>& object, bool isActive) {
  if (object) object->SetActive(isActive);
}

// Switches the object that carries the component, and so whatever else sits on it.
inline void SetActive(const Engine::Ref<Engine::Component>& component, bool isActive) {
  if (component) component->Object().SetActive(isActive);
}

}  // namespace Tovra::OptionalParts
