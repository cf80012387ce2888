#pragma once

#include <string>

#include "engine/Records/SimpleTypes.h"

namespace Engine {

// A JSON value of any kind, kept as text until somebody knows what to read it as.
struct JsonValue {
  enum class Kind { Null, Bool, Number, String, Object, Array };

  Kind kind = Kind::Null;
  // The contents of a string, nothing for null, and the JSON text of everything else.
  std::string Text;

  friend bool operator==(const JsonValue&, const JsonValue&) = default;
};

template <>
struct TypeOf<JsonValue> final : AssignedType<JsonValue> {
  bool ReadBool(void* value, bool truth) const override;
  bool ReadNumber(void* value, std::string_view digits) const override;
  bool ReadString(void* value, std::string_view text) const override;
  void ReadNull(void* value) const override;
  bool ReadTree(void* value, std::string_view json) const override;
  void Write(JsonWriter& writer, const void* value) const override;
};

}  // namespace Engine
