#pragma once

#include <cstddef>
#include <string>
#include <string_view>

namespace Engine {

class FieldTable;
class JsonWriter;

// What can be done with the values of one C++ type by code that knows only their address. An operation that a
// type does not support answers false or null; Copy and Write throw.
class ValueType {
 public:
  enum class Shape { Simple, Record, List, Map };

  // For messages.
  virtual std::string Name() const;
  virtual Shape shape() const;

  // The value as a layout file spells it. A refused text leaves the value as it was.
  virtual bool ReadText(void* value, std::string_view text) const;
  virtual void Copy(void* to, const void* from) const;
  // True for a reference that points at nothing, and for a record that holds one without allowing it.
  virtual bool IsUnbound(const void* /*value*/) const { return false; }

  // The simple values of JSON. Null leaves a value as it is unless its type has an empty state.
  virtual bool ReadBool(void* value, bool truth) const;
  virtual bool ReadNumber(void* value, std::string_view digits) const;
  virtual bool ReadString(void* value, std::string_view text) const;
  virtual void ReadNull(void* value) const;
  // An object or array as its JSON text; asked only of a type whose shape is simple.
  virtual bool ReadTree(void* value, std::string_view json) const;
  virtual void Write(JsonWriter& writer, const void* value) const;

  virtual const FieldTable* Table() const;
  // The record that the table's offsets count from; made first where the value is empty.
  virtual void* OpenRecord(void* value) const;

  virtual const ValueType* ElementType() const;
  // Makes an optional list or map present, and tells how many elements it has.
  virtual std::size_t OpenCollection(void* value) const;
  // A fresh element, or null for a key that the map cannot hold. A list ignores the key, and its elements may
  // move with the next one; a map replaces the element that it has under the key.
  virtual void* AddElement(void* value, std::string_view key) const;
  // Takes back the element that a map has just been given.
  virtual void RemoveElement(void* /*value*/, std::string_view /*key*/) const {}
  virtual void Clear(void* value) const;

 protected:
  // Types are constants that any thread may use until the very end, so none has a destructor that runs.
  ~ValueType() = default;
};

// To make a type fit for fields, specialise this as a final class derived from ValueType.
template <class T>
struct TypeOf;

template <class T>
inline constexpr TypeOf<T> ValueTypeOf{};

}  // namespace Engine
