/*
 * Connects records to the reading and writing of fields: a class with a Fields method is handled
 * through its field table, whether it is held by value or by Ptr. A record held by value is its
 * own storage, so opening it gives back the same address, while a shared one may have to be made
 * first.
 */
#pragma once

#include "engine/Core/TypeName.h"
#include "engine/Records/FieldTable.h"
#include "engine/Records/JsonWriter.h"
#include "engine/Records/Ptr.h"
#include "engine/Records/ValueType.h"

namespace Engine {

class FieldList;

// Only the call has to compile; what Fields returns does not matter.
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

// One for all shared records, which have the same form whatever they point at.
class SharedRecordType : public ValueType {
 public:
  Shape shape() const final { return Shape::Record; }
  void Copy(void* to, const void* from) const final;
  // This lets go of the record, which lives on while another Ptr shares it.
  void ReadNull(void* value) const final { Clear(value); }
  void Write(JsonWriter& writer, const void* value) const final;
  void* OpenRecord(void* value) const final;
  void Clear(void* value) const final;

 protected:
  ~SharedRecordType() = default;

 private:
  virtual std::shared_ptr<void> Make() const = 0;
};

template <class T>
struct TypeOf<Ptr<T>> final : SharedRecordType {
  // The base casts the address of a Ptr to a std::shared_ptr<void>, so a Ptr must hold nothing
  // else. One more member would stop the build here.
  static_assert(sizeof(Ptr<T>) == sizeof(std::shared_ptr<void>));

  std::string Name() const override { return TypeName(typeid(T)); }
  const FieldTable* Table() const override { return &TableOf<T>(); }
  // The pointer loses its type here but still destroys the record as a T.
  std::shared_ptr<void> Make() const override { return std::make_shared<T>(); }
};

}  // namespace Engine
