#pragma once

#include <string>
#include <string_view>
#include <type_traits>

#include "engine/Records/BoundMethod.h"
#include "engine/Records/ValueType.h"

namespace Engine {

// A member function with at most one argument, which a file can call by name.
class Handler {
 public:
  template <class Class, class Function>
  Handler(std::string_view name, Function Class::*method, std::ptrdiff_t offset)
      : _name(name), _method(method, offset), _run(&Run<Class, Function>) {}

  std::string_view Name() const { return _name; }
  // Whether the text spells its argument; one without an argument accepts only the empty text.
  bool Accepts(std::string_view argument) const { return _run(_method, nullptr, argument); }

  // `self` is the address of the class whose table this is. Throws for an argument that it does not accept.
  void Call(void* self, std::string_view argument = {}) const;

 private:
  template <class Result, class Class, class Argument>
  static Argument ArgumentOf(Result (Class::*)(Argument));
  template <class Result, class Class, class Argument>
  static Argument ArgumentOf(Result (Class::*)(Argument) const);

  // Without a `self` it only checks the argument.
  template <class Class, class Function>
  static bool Run(const BoundMethod& method, void* self, std::string_view text) {
    if constexpr (std::is_invocable_v<Function Class::*, Class&>) {
      if (!text.empty()) return false;
      if (self) static_cast<void>(method.Call<Class, Function>(self));
    } else {
      using Argument = std::remove_cvref_t<decltype(ArgumentOf(std::declval<Function Class::*>()))>;
      Argument argument{};
      if constexpr (std::is_same_v<Argument, std::string_view>) {
        argument = text;
      } else if (!ValueTypeOf<Argument>.ReadText(&argument, text)) {
        return false;
      }
      if (self) static_cast<void>(method.Call<Class, Function>(self, std::move(argument)));
    }
    return true;
  }

  std::string_view _name;
  BoundMethod _method;
  bool (*_run)(const BoundMethod&, void*, std::string_view);
};

}  // namespace Engine
