/*
 * Finds, for each attribute and field element, the place in memory that it names, as a slot of
 * type and address, and lets the type read the text into it. References and bindings are resolved
 * here instead, because they need the element's scope or the object's place in the tree. Whatever
 * does not fit throws through Refuse, and the Guarded call around that one attribute or child
 * keeps the failure from stopping the rest. Attributes come first, then the field children, which
 * ReadElement follows down through records and lists.
 */
#include "engine/Layouts/FieldFiller.h"

#include <stdexcept>

#include "engine/Core/Guarded.h"
#include "engine/Layouts/Layouts.h"
#include "engine/Layouts/ObjectAttributes.h"
#include "engine/Records/FieldList.h"
#include "engine/Scene/SceneTypes.h"

namespace Engine {
namespace {

// Never returns, which is why functions with a result may end in it.
[[noreturn]] void Refuse(std::initializer_list<std::string_view> words) {
  std::string reason;
  for (const std::string_view word : words) reason += word;
  throw std::runtime_error(reason);
}

void PointAt(const ReferenceType& type, void* value, SceneObject& target) {
  if (!type.PointAt(value, target)) Refuse({target.Name(), " has no ", type.Name()});
}

}  // namespace

void FieldFiller::Fill(const LayoutScope* fragment) const {
  ObjectAttributes attributes;
  for (const LayoutElement::Attribute& attribute : _element.Attributes()) {
    const std::string_view key = attribute.Name;
    // These have been used by LayoutBuilder already. On an element that stands for a component,
    // "file" and "of" are ordinary fields.
    const bool steersBuilding = key == "id" || (!_component && (key == "file" || key == "of"));
    if (steersBuilding || (fragment && fragment->Parameters.contains(key))) continue;
    Guarded(_element.Place(), [&] {
      const Field* own = TableOf<ObjectAttributes>().Find(key);
      // Keys match in any case, so a component's field Name must not be taken for the object's name.
      if (own && own->Key == key) return ReadText({own->Type, own->In(&attributes)}, key, attribute.Text);
      if (key == "bind") return Bind(attribute.Text);
      if (key != "enabled") return ReadText(RequireField(key), key, attribute.Text);
      // Without a component of its own, the element switches the first one of the object.
      bool isEnabled = true;
      ReadText({&ValueTypeOf<bool>, &isEnabled}, key, attribute.Text);
      if (_object.Components().empty()) Refuse({_object.Name(), " has no component to enable"});
      (_component ? *_component : *_object.Components().front()).SetEnabled(isEnabled);
    });
  }
  // The object's own attributes were gathered in a local record and reach it here together,
  // whatever their order in the element.
  attributes.ApplyTo(_object);

  for (const LayoutElement& child : _element.Children()) {
    if (child.Name() != "field") continue;
    Guarded(child.Place(), [&] { ReadElement(RequireField(child.Require("of")), child); });
  }
}

// Reports a missing field by a slot without a type rather than by an error, so that callers can go
// on to the next component.
FieldFiller::Slot FieldFiller::FindField(Component& component, std::string_view key) {
  const ComponentClass::Registration& registration = component.Class().registration;
  const Field* field = registration.Table().Find(key);
  return field ? Slot{field->Type, field->In(registration.Record(component))} : Slot{};
}

FieldFiller::Slot FieldFiller::RequireField(const ValueType& type, void* record, std::string_view key) {
  const Field* field = type.Table() ? type.Table()->Find(key) : nullptr;
  if (!field) Refuse({type.Name(), " has no field ", key});
  return {field->Type, field->In(type.OpenRecord(record))};
}

// If several components have such a field, the first in the object's order gets the text.
FieldFiller::Slot FieldFiller::RequireField(std::string_view key) const {
  for (const std::unique_ptr<Component>& component : _object.Components()) {
    if (_component && component.get() != _component) continue;
    if (const Slot slot = FindField(*component, key); slot.Type) return slot;
  }
  Refuse({_component ? _component->Class().Name : _object.Name(), " has no field ", key});
}

// Starts at the parent, so an object never binds to its own components. The nearest field of that
// name that is a reference takes the object, or a list of references gets it as a further element;
// fields of other types are passed over. If the object does not suit the reference found, that is
// an error, and the search does not climb on.
void FieldFiller::Bind(std::string_view key) const {
  for (Ref<SceneObject> above = _object.Parent(); above; above = above->Parent()) {
    for (const std::unique_ptr<Component>& component : above->Components()) {
      const Slot slot = FindField(*component, key);
      if (!slot.Type) continue;
      const bool isList = slot.Type->shape() == ValueType::Shape::List;
      const auto* type = dynamic_cast<const ReferenceType*>(isList ? slot.Type->ElementType() : slot.Type);
      if (type) return PointAt(*type, isList ? slot.Type->AddElement(slot.Value, {}) : slot.Value, _object);
    }
  }
  Refuse({"nothing above has a reference named ", key});
}

// For a reference, "#Title" means the object with the id Title in the element's scope, and text
// without the sign names a layout.
void FieldFiller::ReadText(Slot slot, std::string_view key, std::string_view text) const {
  if (const auto* reference = dynamic_cast<const ReferenceType*>(slot.Type)) {
    if (text.starts_with('#'))
      return PointAt(*reference, slot.Value, *_element.Scope().Find(text.substr(1)).Object);
    const Ref<SceneObject> layout = Layouts::Current().Find(text);
    if (!layout) Refuse({"there is no layout ", text});
    PointAt(*reference, slot.Value, *layout);
  } else if (slot.Type == &ValueTypeOf<Binding>) {
    *static_cast<Binding*>(slot.Value) = ReadBinding(text);
  } else if (!slot.Type->ReadText(slot.Value, text)) {
    Refuse({key, ": \"", text, "\" is no ", slot.Type->Name()});
  }
}

void FieldFiller::ReadElement(Slot slot, const LayoutElement& element) const {
  const bool isRecord = slot.Type->shape() == ValueType::Shape::Record;
  for (const LayoutElement::Attribute& attribute : element.Attributes()) {
    const std::string_view key = attribute.Name;
    // The caller has used it already to find this slot.
    if (key == "of") continue;
    Guarded(element.Place(), [&] {
      // A plain value is written as the attribute "value" and fills the slot itself; in a record,
      // "value" is a field like the others.
      ReadText(!isRecord && key == "value" ? slot : RequireField(*slot.Type, slot.Value, key), key,
               attribute.Text);
    });
  }
  // Items replace what the list held: a list with three entries and an element with two items ends
  // with two.
  if (slot.Type->ElementType()) slot.Type->Clear(slot.Value);
  for (const LayoutElement& child : element.Children()) {
    Guarded(child.Place(), [&] {
      if (child.Name() == "field") {
        return ReadElement(RequireField(*slot.Type, slot.Value, child.Require("of")), child);
      }
      // Each item is filled before the next one is added, so its address is not needed once the
      // list grows.
      void* item =
          child.Name() == "item" ? slot.Type->AddElement(slot.Value, child.Find("of").value_or("")) : nullptr;
      if (!item) Refuse({slot.Type->Name(), " takes no such ", child.Name()});
      ReadElement({slot.Type->ElementType(), item}, child);
    });
  }
}

// Empty text leaves the binding without a target. "#Panel.Close" begins the search for Close at
// the object with the id Panel, while plain "Close" begins at this object. The dot is looked for
// after the argument is split off, so one in the argument does not count.
Binding FieldFiller::ReadBinding(std::string_view text) const {
  if (text.empty()) return {};
  auto [name, argument] = SplitCall(text);
  Ref<SceneObject> nearest = _object;
  if (const std::size_t dot = name.find('.'); name.starts_with('#') && dot != std::string_view::npos) {
    nearest = _element.Scope().Find(name.substr(1, dot - 1)).Object;
    name.remove_prefix(dot + 1);
  }
  Binding binding = Binding::Nearest(*nearest, name);
  if (!binding.Target) Refuse({"nothing above has a handler named ", name});
  // Checked while the layout is built, so a wrong argument is reported then and not when the
  // handler is first called.
  if (!binding.handler->Accepts(argument)) Refuse({name, " does not take \"", argument, "\""});
  binding.Argument = argument;
  return binding;
}

}  // namespace Engine
