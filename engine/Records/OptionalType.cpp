/*
 * Passes each operation on an optional to the type of the value inside. Reading and opening go
 * through FindOrMake, so there is a value to fill, while copying and writing only look with Find.
 * Absence is null in JSON, both ways.
 */
#include "engine/Records/OptionalType.h"

#include "engine/Records/JsonWriter.h"

namespace Engine {

std::string OptionalType::Name() const { return InnerType().Name(); }

ValueType::Shape OptionalType::shape() const { return InnerType().shape(); }

bool OptionalType::ReadText(void* value, std::string_view text) const {
  // This has to be known before FindOrMake makes a value. When the text is refused, what was
  // absent is absent again, and what was present stays.
  const bool wasPresent = Find(value) != nullptr;
  if (InnerType().ReadText(FindOrMake(value), text)) return true;
  if (!wasPresent) Clear(value);
  return false;
}

void OptionalType::Copy(void* to, const void* from) const {
  if (const void* source = Find(from)) {
    // A value that is already there is copied into, not replaced by a new one.
    InnerType().Copy(FindOrMake(to), source);
  } else {
    Clear(to);
  }
}

bool OptionalType::ReadBool(void* value, bool truth) const {
  return InnerType().ReadBool(FindOrMake(value), truth);
}

bool OptionalType::ReadNumber(void* value, std::string_view digits) const {
  return InnerType().ReadNumber(FindOrMake(value), digits);
}

bool OptionalType::ReadString(void* value, std::string_view text) const {
  return InnerType().ReadString(FindOrMake(value), text);
}

// Null never reaches the inner type, which might take it for something else, as a string takes it
// for an empty text.
void OptionalType::ReadNull(void* value) const { Clear(value); }

bool OptionalType::ReadTree(void* value, std::string_view json) const {
  return InnerType().ReadTree(FindOrMake(value), json);
}

void OptionalType::Write(JsonWriter& writer, const void* value) const {
  if (const void* inner = Find(value)) {
    InnerType().Write(writer, inner);
  } else {
    writer.Null();
  }
}

const FieldTable* OptionalType::Table() const { return InnerType().Table(); }

void* OptionalType::OpenRecord(void* value) const { return InnerType().OpenRecord(FindOrMake(value)); }

const ValueType* OptionalType::ElementType() const { return InnerType().ElementType(); }

// Opening alone makes the value present, so a collection that gets no element still differs from
// an absent one.
std::size_t OptionalType::OpenCollection(void* value) const {
  return InnerType().OpenCollection(FindOrMake(value));
}

void* OptionalType::AddElement(void* value, std::string_view key) const {
  return InnerType().AddElement(FindOrMake(value), key);
}

}  // namespace Engine
