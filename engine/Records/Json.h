#pragma once

#include <functional>
#include <stdexcept>
#include <string>
#include <string_view>

#include "engine/Records/FieldList.h"

// Records, lists and maps from and to JSON text, on any thread.
namespace Engine::Json {

// Why a text was refused. Its message reads: countries[2].id (line 7): expected string, found 5
struct Error : std::runtime_error {
  Error(std::string path, std::size_t line, std::string reason);

  std::string Path;
  // 0 for a fault that no one line has.
  std::size_t Line = 0;
  std::string Reason;
};

using UnknownKeyListener = std::function<void(std::string_view path)>;

// What becomes of a null in the place of a record. One that is dropped counts as if it were not in the text.
enum class NullRecords { Kept, Dropped };

void Read(std::string_view text, void* value, const ValueType& type, const UnknownKeyListener& listener,
          NullRecords nullRecords = NullRecords::Kept);

// Reads into what is there: absent keys keep their values, and lists and maps receive further entries. Throws
// an Error and then leaves the value half read.
template <class T>
void Read(std::string_view text, T& value, const UnknownKeyListener& listener = {},
          NullRecords nullRecords = NullRecords::Kept) {
  Read(text, &value, ValueTypeOf<T>, listener, nullRecords);
}

// Reads a fresh value, so that an Error changes nothing. A Ptr that it returns is never empty.
template <class T>
T Parse(std::string_view text, const UnknownKeyListener& listener = {}) {
  T value = T();
  Read(text, value, listener);
  return value;
}

// Replaces the buffer's contents, and allocates nothing once it is large enough.
template <class T>
void Write(const T& value, std::string& buffer) {
  JsonWriter writer(buffer);
  ValueTypeOf<T>.Write(writer, &value);
}

template <class T>
std::string Write(const T& value) {
  std::string text;
  Write(value, text);
  return text;
}

}  // namespace Engine::Json
