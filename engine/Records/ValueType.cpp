/*
 * Supplies the answers of a type that overrides nothing: it is simple, refuses each kind of
 * reading and has neither table nor elements. Refusals come back as false, null or zero for the
 * caller to deal with, whereas Copy and Write return nothing and so can only throw.
 */
#include "engine/Records/ValueType.h"

#include <stdexcept>

namespace Engine {

std::string ValueType::Name() const { return "value"; }

ValueType::Shape ValueType::shape() const { return Shape::Simple; }

bool ValueType::ReadText(void*, std::string_view) const { return false; }

// Name is virtual, so the message carries the derived type's name where it overrides that.
void ValueType::Copy(void*, const void*) const { throw std::logic_error(Name() + " cannot be copied"); }

bool ValueType::ReadBool(void*, bool) const { return false; }

bool ValueType::ReadNumber(void*, std::string_view) const { return false; }

bool ValueType::ReadString(void*, std::string_view) const { return false; }

void ValueType::ReadNull(void*) const {}

bool ValueType::ReadTree(void*, std::string_view) const { return false; }

void ValueType::Write(JsonWriter&, const void*) const {
  throw std::logic_error(Name() + " cannot be written as JSON");
}

const FieldTable* ValueType::Table() const { return nullptr; }

void* ValueType::OpenRecord(void*) const { return nullptr; }

const ValueType* ValueType::ElementType() const { return nullptr; }

std::size_t ValueType::OpenCollection(void*) const { return 0; }

void* ValueType::AddElement(void*, std::string_view) const { return nullptr; }

void ValueType::Clear(void*) const {}

}  // namespace Engine
