#pragma once

#include <cstddef>
#include <cstring>

namespace Engine {

// A member function of any signature, with the place of its class inside a record.
class BoundMethod {
 public:
  BoundMethod() = default;
  template <class Method>
  BoundMethod(Method method, std::ptrdiff_t offset) : _offset(offset) {
    static_assert(sizeof method == sizeof _bytes);
    std::memcpy(_bytes, &method, sizeof method);
  }

  // Class and Function must be those that it was made with.
  template <class Class, class Function, class... Arguments>
  decltype(auto) Call(void* record, Arguments&&... arguments) const {
    Function Class::*method = nullptr;
    std::memcpy(&method, _bytes, sizeof method);
    Class& self = *static_cast<Class*>(static_cast<void*>(static_cast<std::byte*>(record) + _offset));
    return (self.*method)(static_cast<Arguments&&>(arguments)...);
  }

 private:
  std::byte _bytes[sizeof(void(BoundMethod::*)())] = {};
  std::ptrdiff_t _offset = 0;
};

}  // namespace Engine
