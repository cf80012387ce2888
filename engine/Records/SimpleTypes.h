/*
 * Defines how simple values are read, written and copied as fields. AssignedType gives a name and
 * copying, TextFormType adds reading through a parse function, and each specialization overrides
 * the kinds of JSON value that it accepts. Values come as void pointers that nothing checks, so
 * the caller must pair each with the TypeOf of its real type.
 */
#pragma once

#include <cstdint>
#include <optional>
#include <string>
#include <type_traits>

#include "engine/Core/TypeName.h"
#include "engine/Records/EnumNames.h"
#include "engine/Records/JsonWriter.h"
#include "engine/Records/ValueType.h"

namespace Engine {

// The base of a type whose values are copied by assignment.
template <class T>
class AssignedType : public ValueType {
 public:
  std::string Name() const override { return TypeName(typeid(T)); }
  void Copy(void* to, const void* from) const override {
    *static_cast<T*>(to) = *static_cast<const T*>(from);
  }

 protected:
  // Protected, as these types are not to be deleted through a base.
  ~AssignedType() = default;
};

// The base of a type that is just a value with a text form. Parse takes a text and gives an optional value:
//
//   template <>
//   struct TypeOf<Color> final : TextFormType<Color, ParseColor> {};
template <class T, auto Parse>
class TextFormType : public AssignedType<T> {
 public:
  bool ReadText(void* value, std::string_view text) const override {
    std::optional<T> parsed = Parse(text);
    // The field is touched only after the whole text was parsed, so a bad text leaves the old
    // value.
    if (parsed) *static_cast<T*>(value) = std::move(*parsed);
    return parsed.has_value();
  }
  // A JSON string is read by the same rules as any other text.
  bool ReadString(void* value, std::string_view text) const override { return ReadText(value, text); }

 protected:
  ~TextFormType() = default;
};

template <>
struct TypeOf<bool> final : AssignedType<bool> {
  bool ReadText(void* value, std::string_view text) const override;
  bool ReadBool(void* value, bool truth) const override;
  void Write(JsonWriter& writer, const void* value) const override;
};

template <>
struct TypeOf<std::string> final : AssignedType<std::string> {
  std::string Name() const override;
  bool ReadText(void* value, std::string_view text) const override;
  bool ReadString(void* value, std::string_view text) const override;
  void ReadNull(void* value) const override;
  void Write(JsonWriter& writer, const void* value) const override;
};

// The match is exact: a short or an unsigned integer is no FieldNumber and gets no TypeOf from the
// template below.
template <class T>
concept FieldNumber = std::is_same_v<T, std::int32_t> || std::is_same_v<T, std::int64_t> ||
    std::is_same_v<T, float> || std::is_same_v<T, double>;

template <FieldNumber Number>
struct TypeOf<Number> final : AssignedType<Number> {
  bool ReadText(void* value, std::string_view text) const override;
  bool ReadNumber(void* value, std::string_view digits) const override;
  bool ReadString(void* value, std::string_view text) const override;
  void Write(JsonWriter& writer, const void* value) const override;
};

template <class Enum>
requires std::is_enum_v<Enum>
struct TypeOf<Enum> final : TextFormType<Enum, ParseEnum<Enum>> {
  // The digits go to ParseEnum as a text, just as a string does, so it alone decides which numbers
  // are accepted.
  bool ReadNumber(void* value, std::string_view digits) const override {
    return this->ReadText(value, digits);
  }
  void Write(JsonWriter& writer, const void* value) const override {
    // An enumeration is written as its number. Renaming a constant leaves written data as it is,
    // but giving it another number changes what that data means.
    writer.Number(static_cast<std::int64_t>(*static_cast<const Enum*>(value)));
  }
};

}  // namespace Engine
