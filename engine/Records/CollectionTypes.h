/*
 * Lets code that knows a value only as a void pointer copy, write, fill and clear vectors and
 * ordered maps. Each TypeOf casts the pointer back to its container and leaves the elements to
 * ElementType(), so collections within collections work by recursion. Containers of Ptr match
 * narrower specialisations, which take their code from RecordListType or RecordMapType and add
 * only the element's type. The descriptions keep nothing about a value, so one object serves all
 * values of its type.
 */
#pragma once

#include <optional>
#include <type_traits>
#include <vector>

#include "engine/Core/ParseNumber.h"
#include "engine/Records/JsonWriter.h"
#include "engine/Records/OrderedMap.h"
#include "engine/Records/Ptr.h"
#include "engine/Records/ValueType.h"

namespace Engine {

// What all lists and maps have in common.
class CollectionType : public ValueType {
 public:
  std::string Name() const override;
  Shape shape() const override { return _shape; }
  // A null in place of a collection empties it, so no earlier elements survive.
  void ReadNull(void* value) const override { Clear(value); }

 protected:
  constexpr explicit CollectionType(Shape listOrMap) : _shape(listOrMap) {}
  // Protected and not virtual, so that nobody can delete a description through this base.
  ~CollectionType() = default;

 private:
  Shape _shape;
};

template <class Element>
struct TypeOf<std::vector<Element>> final : CollectionType {
  static_assert(!std::is_same_v<Element, bool>, "packed bools have no address: use std::optional<bool>");
  using List = std::vector<Element>;

  constexpr TypeOf() : CollectionType(Shape::List) {}

  void Copy(void* to, const void* from) const override {
    // The target is replaced before the source is read, so a list copied onto itself would lose
    // its contents.
    if (to == from) return;
    const List& source = *static_cast<const List*>(from);
    // The list gets its full size at once, filled with default elements that the loop then
    // overwrites. Element must therefore have a default constructor.
    List& target = *static_cast<List*>(to) = List(source.size());
    // Each element is copied by its own description, not by its assignment operator, so the rules
    // of its type hold at every depth.
    for (std::size_t at = 0; at < source.size(); ++at) ElementType()->Copy(&target[at], &source[at]);
  }
  void Write(JsonWriter& writer, const void* value) const override {
    writer.BeginArray();
    for (const Element& element : *static_cast<const List*>(value)) ElementType()->Write(writer, &element);
    writer.EndArray();
  }

  const ValueType* ElementType() const override { return &ValueTypeOf<Element>; }
  std::size_t OpenCollection(void* value) const override { return static_cast<List*>(value)->size(); }
  // A list has no use for the key. The address holds only until the next element is added, since
  // the vector may move its elements as it grows.
  void* AddElement(void* value, std::string_view) const override {
    return &static_cast<List*>(value)->emplace_back();
  }
  void Clear(void* value) const override { static_cast<List*>(value)->clear(); }
};

// One for all lists of shared records, which have the same form whatever they point at. Compiling a reader
// for each would cost more than the rest of a class.
class RecordListType : public CollectionType {
 public:
  constexpr RecordListType() : CollectionType(Shape::List) {}

  void Copy(void* to, const void* from) const final;
  void Write(JsonWriter& writer, const void* value) const final;
  std::size_t OpenCollection(void* value) const final;
  void* AddElement(void* value, std::string_view) const final;
  void Clear(void* value) const final;

 protected:
  ~RecordListType() = default;
};

// Narrower than the vector of any Element above, so the compiler prefers it for lists of Ptr.
template <class T>
struct TypeOf<std::vector<Ptr<T>>> final : RecordListType {
  const ValueType* ElementType() const override { return &ValueTypeOf<Ptr<T>>; }
};

template <class Key, class Element>
struct TypeOf<OrderedMap<Key, Element>> final : CollectionType {
  using Map = OrderedMap<Key, Element>;

  constexpr TypeOf() : CollectionType(Shape::Map) {}

  void Copy(void* to, const void* from) const override {
    if (to == from) return;
    // Otherwise keys that the source lacks would stay in the target. The test above keeps this
    // from emptying the source itself.
    Clear(to);
    for (const auto& [key, element] : *static_cast<const Map*>(from)) {
      ElementType()->Copy(&static_cast<Map*>(to)->FindOrAdd(key), &element);
    }
  }
  void Write(JsonWriter& writer, const void* value) const override {
    writer.BeginObject();
    for (const auto& [key, element] : *static_cast<const Map*>(value)) {
      writer.Key(key);
      ElementType()->Write(writer, &element);
    }
    writer.EndObject();
  }

  const ValueType* ElementType() const override { return &ValueTypeOf<Element>; }
  std::size_t OpenCollection(void* value) const override { return static_cast<Map*>(value)->size(); }
  void* AddElement(void* value, std::string_view key) const override {
    if constexpr (std::is_integral_v<Key>) {
      // Keys arrive as text, so a map by number has to parse them: "12" becomes 12. A key that is
      // no number adds nothing and gives null, which the caller must check for.
      const std::optional<Key> number = ParseNumber<Key>(key);
      return number ? &static_cast<Map*>(value)->Set(*number, Element()) : nullptr;
    } else {
      return &static_cast<Map*>(value)->Set(key, Element());
    }
  }
  void RemoveElement(void* value, std::string_view key) const override {
    if constexpr (std::is_integral_v<Key>) {
      // Unlike AddElement, this throws std::bad_optional_access for a key that is no number, so
      // pass only keys that AddElement has accepted.
      static_cast<Map*>(value)->Erase(ParseNumber<Key>(key).value());
    } else {
      static_cast<Map*>(value)->Erase(key);
    }
  }
  void Clear(void* value) const override { static_cast<Map*>(value)->Clear(); }
};

// The same for maps of them by text.
class RecordMapType : public CollectionType {
 public:
  constexpr RecordMapType() : CollectionType(Shape::Map) {}

  void Copy(void* to, const void* from) const final;
  void Write(JsonWriter& writer, const void* value) const final;
  std::size_t OpenCollection(void* value) const final;
  void* AddElement(void* value, std::string_view key) const final;
  void RemoveElement(void* value, std::string_view key) const final;
  void Clear(void* value) const final;

 protected:
  ~RecordMapType() = default;
};

// Only for keys of std::string: a map of Ptr by number still uses the general map above, which can
// parse its keys.
template <class T>
struct TypeOf<OrderedMap<std::string, Ptr<T>>> final : RecordMapType {
  const ValueType* ElementType() const override { return &ValueTypeOf<Ptr<T>>; }
};

}  // namespace Engine
