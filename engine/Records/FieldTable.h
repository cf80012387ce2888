#pragma once

#include <cstddef>
#include <span>
#include <string>
#include <string_view>
#include <vector>

#include "engine/Records/BoundMethod.h"
#include "engine/Records/Handler.h"
#include "engine/Records/HashIndex.h"
#include "engine/Records/ValueType.h"

namespace Engine {

enum class FieldOption {
  None,
  // A list that JSON may also give as a string holding the array.
  FlexibleArray,
  // Written after the other fields and skipped on reading.
  Echo,
  // JSON that lacks it, or gives null, is refused.
  Required,
  // A reference that a layout may leave out. All others must be bound.
  MayBeAbsent,
};

// A record that another always holds, and whose members count as that one's own.
struct Part {
  void* In(const void* record) const { return Follow(static_cast<const std::byte*>(record) + Offset); }

  std::size_t Offset = 0;
  void* (*Follow)(const void* holder) = nullptr;
};

// One data member of a record, or of a part of it.
struct Field {
  void* In(void* record) const {
    return static_cast<std::byte*>(Owner.Follow ? Owner.In(record) : record) + Offset;
  }
  const void* In(const void* record) const { return In(const_cast<void*>(record)); }

  std::string_view Key;
  Part Owner;
  std::size_t Offset = 0;
  const ValueType* Type = nullptr;
  FieldOption Option = FieldOption::None;
};

// The fields and handlers of one class, in the order of their declaration.
class FieldTable {
 public:
  // Without the echoes.
  std::span<const Field> Fields() const { return _fields; }
  std::span<const Handler> Handlers() const { return _handlers; }
  // Positions in Fields.
  std::span<const std::size_t> RequiredFields() const { return _requiredFields; }
  // By the exact key, else in any case. Null for an unknown key and for that of an echo.
  const Field* Find(std::string_view key) const;
  const Handler* FindHandler(std::string_view name) const;
  bool IsEcho(std::string_view key) const;

  // The references that point at nothing and may not, with the fields that lead to them: "Pools.Preset".
  std::vector<std::string> Unbound(const void* record) const;

  // Field by field, each by its own type.
  void Copy(void* to, const void* from) const;
  void Write(JsonWriter& writer, const void* record) const;

 private:
  friend class FieldList;

  // Either a data member or the result of a member function.
  struct Echo {
    Field Member;
    BoundMethod Getter;
    void (*WriteResult)(JsonWriter&, const BoundMethod&, void* record) = nullptr;
  };

  std::vector<Field> _fields;
  HashIndex _index;
  std::vector<std::size_t> _requiredFields;
  std::vector<Echo> _echoes;
  std::vector<Handler> _handlers;
};

}  // namespace Engine
