#pragma once

#include <cstddef>
#include <type_traits>
#include <typeinfo>
#include <vector>

#include "engine/Records/CollectionTypes.h"
#include "engine/Records/FieldTable.h"
#include "engine/Records/MathTypes.h"
#include "engine/Records/OptionalType.h"
#include "engine/Records/Ptr.h"
#include "engine/Records/RecordTypes.h"
#include "engine/Records/SimpleTypes.h"

namespace Engine {

// What a record's `Fields` names its members to, once a class and on a sample. Keys and names must be
// literals. A key or name that comes twice, and a member outside the record, throw.
class FieldList {
 public:
  template <class T>
  static FieldTable Collect() {
    T sample = T();
    FieldList list(&sample, sizeof sample, typeid(T), [](void* record) { throw static_cast<T*>(record); });
    sample.Fields(list);
    return std::move(list._table);
  }

  // f("id", Id);
  template <class Member>
  void operator()(const char* key, Member& member, FieldOption option = FieldOption::None) {
    AddField(key, &member, ValueTypeOf<Member>, option);
  }

  // f.HasPart(Account); comes before the fields of that part: f("sid", Account->SaveID);
  template <class Record>
  void HasPart(const Ptr<Record>& part) {
    const auto follow = [](const void* holder) -> void* {
      return &**static_cast<const Ptr<Record>*>(holder);
    };
    _parts.push_back({&part, part.Get(), sizeof(Record), follow});
  }

  // f("OnClose", &Popup::OnClose);
  template <class Class, class Function>
  requires std::is_function_v<Function>
  void operator()(const char* name, Function Class::*method) {
    AddHandler(Handler(name, method, OffsetOfBase<Class>()));
  }

  // f.Echo("Sku", &Reward::Sku); the result is written after the fields and skipped on reading.
  template <class Class, class Result>
  void Echo(const char* key, Result (Class::*getter)() const) {
    const auto writeResult = [](JsonWriter& writer, const BoundMethod& method, void* record) {
      const auto& result = method.Call<Class, Result() const>(record);
      ValueTypeOf<std::remove_cvref_t<Result>>.Write(writer, &result);
    };
    AddEcho({{key}, BoundMethod(getter, OffsetOfBase<Class>()), writeResult});
  }

 private:
  using Thrower = void (*)(void* record);

  struct PartOfSample {
    const void* Holder;
    const void* Record;
    std::size_t Size;
    void* (*Follow)(const void* holder);
  };

  FieldList(void* sample, std::size_t size, const std::type_info& type, Thrower throwSample);

  // Only a catch clause can convert to a base from a class that is not known here.
  template <class Base>
  std::ptrdiff_t OffsetOfBase() const {
    if (typeid(Base) == _type) return 0;
    try {
      _throwSample(_sample);
    } catch (Base* base) {
      return reinterpret_cast<std::byte*>(base) - _sample;
    } catch (void*) {
    }
    Refuse(TypeName(typeid(Base)), "is no public base");
  }

  void AddField(std::string_view key, const void* member, const ValueType& type, FieldOption option);
  void AddEcho(const FieldTable::Echo& echo);
  void AddHandler(const Handler& handler);
  void RequireNewKey(std::string_view key) const;
  [[noreturn]] void Refuse(std::string_view name, std::string_view reason) const;

  std::byte* _sample;
  std::size_t _size;
  const std::type_info& _type;
  std::vector<PartOfSample> _parts;
  Thrower _throwSample;
  FieldTable _table;
};

// Any thread may ask for it.
template <class T>
const FieldTable& TableOf() {
  static const FieldTable table = FieldList::Collect<T>();
  return table;
}

}  // namespace Engine
