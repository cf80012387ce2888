/*
 * Turns the addresses of a sample's members into offsets, by which the same fields can be found in
 * any record of the class. Fields, echoes and handlers go into separate lists of one FieldTable,
 * and a bad declaration throws std::logic_error.
 */
#include "engine/Records/FieldList.h"

#include <algorithm>
#include <cstdint>
#include <stdexcept>

namespace Engine {
namespace {

// Unsigned on purpose: an address before the start wraps round to a huge number, so one comparison
// with the size catches both sides.
std::size_t Distance(const void* from, const void* to) {
  return reinterpret_cast<std::uintptr_t>(to) - reinterpret_cast<std::uintptr_t>(from);
}

}  // namespace

FieldList::FieldList(void* sample, std::size_t size, const std::type_info& type, Thrower throwSample)
    : _sample(static_cast<std::byte*>(sample)), _size(size), _type(type), _throwSample(throwSample) {}

void FieldList::AddField(std::string_view key, const void* member, const ValueType& type,
                         FieldOption option) {
  std::size_t offset = Distance(_sample, member);
  Part owner;
  // The member may belong to a part that the sample only points at. Its HasPart must have come
  // before, or the search finds nothing.
  if (offset >= _size) {
    const auto isWithin = [member](const PartOfSample& part) {
      return Distance(part.Record, member) < part.Size;
    };
    const auto part = std::ranges::find_if(_parts, isWithin);
    if (part == _parts.end()) Refuse(key, "lies outside the record");
    // The owner leads from the record to the part, and the offset then counts from the start of
    // that part.
    owner = {Distance(_sample, part->Holder), part->Follow};
    offset = Distance(part->Record, member);
  }
  if (option == FieldOption::FlexibleArray && type.shape() != ValueType::Shape::List)
    Refuse(key, "is no list");
  const Field field{key, owner, offset, &type, option};
  if (option == FieldOption::Echo) return AddEcho({field});

  RequireNewKey(key);
  // The index and the fields grow together, one entry each, so neither may be added without the
  // other.
  _table._index.Append(HashIndex::Hash(key));
  // The size before the field is added is the position that it will get, 0 for the first.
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
  // Find may return a key that is merely similar, so the exact spelling is compared here.
  const Field* alike = _table.Find(key);
  if ((alike && alike->Key == key) || _table.IsEcho(key)) Refuse(key, "is declared twice");
}

void FieldList::Refuse(std::string_view name, std::string_view reason) const {
  throw std::logic_error(TypeName(_type) + ": " + std::string(name) + ' ' + std::string(reason));
}

}  // namespace Engine
