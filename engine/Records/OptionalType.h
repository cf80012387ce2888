/*
 * Makes a std::optional usable as a field by the rules of the type it holds. The base class does
 * all the forwarding without knowing that type, and the template below supplies just the few
 * functions that do. They take a pointer to the optional and give one to the value in it.
 */
#pragma once

#include <optional>

#include "engine/Records/ValueType.h"

namespace Engine {

// A value that may be absent: it behaves like the value inside, which reading makes where there is none.
class OptionalType : public ValueType {
 public:
  std::string Name() const override;
  Shape shape() const override;
  bool ReadText(void* value, std::string_view text) const override;
  void Copy(void* to, const void* from) const override;
  bool ReadBool(void* value, bool truth) const override;
  bool ReadNumber(void* value, std::string_view digits) const override;
  bool ReadString(void* value, std::string_view text) const override;
  void ReadNull(void* value) const override;
  bool ReadTree(void* value, std::string_view json) const override;
  void Write(JsonWriter& writer, const void* value) const override;
  const FieldTable* Table() const override;
  void* OpenRecord(void* value) const override;
  const ValueType* ElementType() const override;
  std::size_t OpenCollection(void* value) const override;
  void* AddElement(void* value, std::string_view key) const override;

 protected:
  // Protected, so nobody can delete a type through a pointer to this base.
  ~OptionalType() = default;

 private:
  virtual const ValueType& InnerType() const = 0;
  // Null when the value is absent.
  virtual const void* Find(const void* value) const = 0;
  // Never null. The pointer holds until the value is cleared.
  virtual void* FindOrMake(void* value) const = 0;
};

// The value must really be a std::optional of this T, since the casts check nothing. T needs a
// default constructor for FindOrMake.
template <class T>
struct TypeOf<std::optional<T>> final : OptionalType {
  void Clear(void* value) const override { static_cast<std::optional<T>*>(value)->reset(); }

 private:
  const ValueType& InnerType() const override { return ValueTypeOf<T>; }
  const void* Find(const void* value) const override {
    const auto& optional = *static_cast<const std::optional<T>*>(value);
    return optional ? &*optional : nullptr;
  }
  void* FindOrMake(void* value) const override {
    auto& optional = *static_cast<std::optional<T>*>(value);
    // A value made here starts out as T(), which is 0 for a number, and the reader then fills it.
    return optional ? &*optional : &optional.emplace();
  }
};

}  // namespace Engine
