#pragma once

#include <concepts>
#include <functional>
#include <source_location>
#include <utility>

namespace Engine {

// What a tween calls, with the place where it was written: a failure is reported under that.
struct TweenAction {
  template <std::invocable Function>
  TweenAction(Function function, std::source_location place = std::source_location::current())
      : Run(std::move(function)), Place(place) {}

  std::function<void()> Run;
  std::source_location Place;
};

}  // namespace Engine
