#pragma once

#include "engine/Core/TypeName.h"
#include "engine/Records/FieldTable.h"
#include "engine/Records/JsonWriter.h"
#include "engine/Records/Ptr.h"
#include "engine/Records/ValueType.h"

namespace Engine {

class FieldList;

template <class T>
concept Record = requires(T& record, FieldList& f) {
  record.Fields(f);
};

template <class T>
const FieldTable& TableOf();

template <Record T>
struct TypeOf<T> final : ValueType {
  std::string Name() const override { return TypeName(typeid(T)); }
  Shape shape() const override { return Shape::Record; }
  void Copy(void* to, const void* from) const override { TableOf<T>().Copy(to, from); }
  bool IsUnbound(const void* value) const override { return !TableOf<T>().Unbound(value).empty(); }
  void Write(JsonWriter& writer, const void* value) const override { TableOf<T>().Write(writer, value); }
  const FieldTable* Table() const override { return &TableOf<T>(); }
  void* OpenRecord(void* value) const override { return value; }
};

template <class T>
struct TypeOf<Ptr<T>> final : ValueType {
  std::string Name() const override { return TypeName(typeid(T)); }
  Shape shape() const override { return Shape::Record; }
  void Copy(void* to, const void* from) const override {
    *static_cast<Ptr<T>*>(to) = *static_cast<const Ptr<T>*>(from);
  }
  void ReadNull(void* value) const override { Clear(value); }
  void Write(JsonWriter& writer, const void* value) const override {
    const T* record = static_cast<const Ptr<T>*>(value)->Get();
    record ? TableOf<T>().Write(writer, record) : writer.Null();
  }
  const FieldTable* Table() const override { return &TableOf<T>(); }
  void* OpenRecord(void* value) const override {
    Ptr<T>& record = *static_cast<Ptr<T>*>(value);
    if (!record) record = MakePtr<T>();
    return record.Get();
  }
  void Clear(void* value) const override { *static_cast<Ptr<T>*>(value) = nullptr; }
};

}  // namespace Engine
