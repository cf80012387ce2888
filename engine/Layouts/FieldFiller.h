#pragma once

#include "engine/Layouts/LayoutElement.h"

namespace Engine {

struct Binding;

// Writes what one element says into its object and components, once all objects of the layout exist. Each
// wrong attribute is reported with file and line, and the others go on.
class FieldFiller {
 public:
  // Attributes go to the one component, or without one to the first of the object's that has such a field.
  FieldFiller(const LayoutElement& element, SceneObject& object, Component* component)
      : _element(element), _object(object), _component(component) {}

  // Leaves out the attributes that are parameters of the fragment.
  void Fill(const LayoutScope* fragment) const;

 private:
  struct Slot {
    const ValueType* Type = nullptr;
    void* Value = nullptr;
  };

  static Slot FindField(Component& component, std::string_view key);
  static Slot RequireField(const ValueType& type, void* record, std::string_view key);
  Slot RequireField(std::string_view key) const;
  void Bind(std::string_view key) const;
  void ReadText(Slot slot, std::string_view key, std::string_view text) const;
  void ReadElement(Slot slot, const LayoutElement& element) const;
  Binding ReadBinding(std::string_view text) const;

  const LayoutElement& _element;
  SceneObject& _object;
  Component* _component;
};

}  // namespace Engine
