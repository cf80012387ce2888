#pragma once

#include <cstddef>
#include <vector>

namespace Engine {

// A list for one walk, on a stack that all walks share: a nested walk stacks its own on top, and none
// allocates once the stack has grown. It is filled before the walk calls anything.
template <class T>
class Scratch {
 public:
  Scratch() : _first(Stack().size()) {}
  Scratch(const Scratch&) = delete;
  Scratch& operator=(const Scratch&) = delete;
  ~Scratch() { Stack().resize(_first); }

  static std::vector<T*>& Stack() {
    static std::vector<T*> stack;
    return stack;
  }

  template <class Visit>
  void ForEach(Visit&& visit) const {
    for (std::size_t index = _first, end = Stack().size(); index < end; index++) visit(*Stack()[index]);
  }

  template <class Visit>
  void ForEachBackwards(Visit&& visit) const {
    for (std::size_t index = Stack().size(); index > _first; index--) visit(*Stack()[index - 1]);
  }

 private:
  std::size_t _first;
};

}  // namespace Engine
