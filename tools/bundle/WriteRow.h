/*
 * Writes one flat JSON object from a row of alternating keys and values. WriteFields takes off a
 * pair at a time and calls itself with the rest, while the type of each value picks its
 * WriteValue.
 */
#pragma once

#include <concepts>
#include <string_view>

#include "engine/Records/JsonWriter.h"

namespace Tools {

inline void WriteValue(Engine::JsonWriter& writer, std::string_view text) { writer.String(text); }
// A bool is integral too, so it goes out as the number 0 or 1.
inline void WriteValue(Engine::JsonWriter& writer, std::integral auto number) {
  writer.Number(static_cast<std::int64_t>(number));
}
inline void WriteValue(Engine::JsonWriter& writer, double number) { writer.Number(number); }

// Ends the recursion. A key without a value fits neither overload and does not compile.
inline void WriteFields(Engine::JsonWriter&) {}

// Of an object that is open: key, value, key, value...
template <class Value, class... Others>
void WriteFields(Engine::JsonWriter& writer, std::string_view key, const Value& value,
                 const Others&... others) {
  writer.Key(key);
  WriteValue(writer, value);
  WriteFields(writer, others...);
}

template <class... Fields>
void WriteRow(Engine::JsonWriter& writer, const Fields&... fields) {
  writer.BeginObject();
  WriteFields(writer, fields...);
  writer.EndObject();
}

}  // namespace Tools
