#include "engine/Platform/LastAction.h"

#include <dlfcn.h>

#include <cstdlib>
#include <thread>
#include <utility>

#include "engine/Core/Guarded.h"

namespace Engine {
namespace {

using Handler = int (*)(void* desktop);

std::function<void()> Action;
std::thread::id Owner;

int OnLost(void*) {
  const std::function<void()> action = std::exchange(Action, {});
  // Another thread would find the game half way through a frame that goes on.
  if (action && std::this_thread::get_id() == Owner) Guarded("the end of the desktop", action);
  // The program's own end would need the window.
  std::_Exit(EXIT_FAILURE);
}

void SetHandler(Handler handler) {
  // The window's own library has loaded it, unless the desktop is of another kind.
  void* library = dlopen("libX11.so.6", RTLD_LAZY | RTLD_NOLOAD);
  if (!library) return;
  const auto set = reinterpret_cast<Handler (*)(Handler)>(dlsym(library, "XSetIOErrorHandler"));
  if (set) set(handler);
  dlclose(library);
}

}  // namespace

LastAction::LastAction(std::function<void()> action) {
  Action = std::move(action);
  Owner = std::this_thread::get_id();
  SetHandler(OnLost);
}

LastAction::~LastAction() {
  SetHandler(nullptr);
  Action = {};
}

}  // namespace Engine
