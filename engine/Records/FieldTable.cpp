#include "engine/Records/FieldTable.h"

#include <algorithm>

#include "engine/Core/IgnoringCase.h"
#include "engine/Records/JsonWriter.h"

namespace Engine {

const Field* FieldTable::Find(std::string_view key) const {
  const std::uint32_t exact =
      _index.Find(HashIndex::Hash(key), [&](std::uint32_t at) { return _fields[at].Key == key; });
  if (exact != HashIndex::None) return &_fields[exact];
  if (IsEcho(key)) return nullptr;
  for (const Field& field : _fields) {
    if (EqualIgnoringCase(field.Key, key)) return &field;
  }
  return nullptr;
}

const Handler* FieldTable::FindHandler(std::string_view name) const {
  const auto found = std::ranges::find(_handlers, name, &Handler::Name);
  return found == _handlers.end() ? nullptr : &*found;
}

bool FieldTable::IsEcho(std::string_view key) const {
  return std::ranges::any_of(_echoes, [&](const Echo& echo) { return echo.Member.Key == key; });
}

std::vector<std::string> FieldTable::Unbound(const void* record) const {
  std::vector<std::string> unbound;
  for (const Field& field : _fields) {
    if (field.Option == FieldOption::MayBeAbsent || !field.Type->IsUnbound(field.In(record))) continue;
    const FieldTable* inner = field.Type->Table();
    if (!inner) {
      unbound.emplace_back(field.Key);
      continue;
    }
    for (const std::string& name : inner->Unbound(field.In(record)))
      unbound.push_back(std::string(field.Key) + '.' + name);
  }
  return unbound;
}

void FieldTable::Copy(void* to, const void* from) const {
  for (const Field& field : _fields) field.Type->Copy(field.In(to), field.In(from));
}

void FieldTable::Write(JsonWriter& writer, const void* record) const {
  writer.BeginObject();
  for (const Field& field : _fields) {
    writer.Key(field.Key);
    field.Type->Write(writer, field.In(record));
  }
  for (const Echo& echo : _echoes) {
    writer.Key(echo.Member.Key);
    if (echo.WriteResult) {
      echo.WriteResult(writer, echo.Getter, const_cast<void*>(record));
    } else {
      echo.Member.Type->Write(writer, echo.Member.In(record));
    }
  }
  writer.EndObject();
}

}  // namespace Engine
