#include "engine/Records/FieldList.h"

#include <cstdint>
#include <stdexcept>

namespace Engine {

FieldList::FieldList(void* sample, std::size_t size, const std::type_info& type, Thrower throwSample)
    : _sample(static_cast<std::byte*>(sample)), _size(size), _type(type), _throwSample(throwSample) {}

void FieldList::AddField(std::string_view key, const void* member, const ValueType& type,
                         FieldOption option) {
  const std::size_t offset =
      reinterpret_cast<std::uintptr_t>(member) - reinterpret_cast<std::uintptr_t>(_sample);
  if (offset >= _size) Refuse(key, "lies outside the record");
  if (option == FieldOption::FlexibleArray && type.shape() != ValueType::Shape::List)
    Refuse(key, "is no list");
  const Field field{key, offset, &type, option};
  if (option == FieldOption::Echo) return AddEcho({field});

  RequireNewKey(key);
  _table._index.Append(HashIndex::Hash(key));
  if (option == FieldOption::Required) _table._requiredFields.push_back(_table._fields.size());
  _table._fields.push_back(field);
}

void FieldList::AddEcho(const FieldTable::Echo& echo) {
  RequireNewKey(echo.Member.Key);
  _table._echoes.push_back(echo);
}

void FieldList::AddHandler(const Handler& handler) {
  if (_table.FindHandler(handler.Name())) Refuse(handler.Name(), "is declared twice");
  _table._handlers.push_back(handler);
}

void FieldList::RequireNewKey(std::string_view key) const {
  const Field* alike = _table.Find(key);
  if ((alike && alike->Key == key) || _table.IsEcho(key)) Refuse(key, "is declared twice");
}

void FieldList::Refuse(std::string_view name, std::string_view reason) const {
  throw std::logic_error(TypeName(_type) + ": " + std::string(name) + ' ' + std::string(reason));
}

}  // namespace Engine
