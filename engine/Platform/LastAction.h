#pragma once

#include <functional>

namespace Engine {

// A desktop that ends before the program takes it along at once, in the middle of whatever it does. While
// this lives, the action is what can still be done then. Only the main thread may make one, once it has a
// window.
class LastAction {
 public:
  explicit LastAction(std::function<void()> action);
  LastAction(const LastAction&) = delete;
  LastAction& operator=(const LastAction&) = delete;
  ~LastAction();
};

}  // namespace Engine
