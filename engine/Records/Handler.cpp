#include "engine/Records/Handler.h"

#include <stdexcept>

namespace Engine {

void Handler::Call(void* self, std::string_view argument) const {
  if (!self) throw std::logic_error(std::string(_name) + " has no object to be called on");
  if (!_run(_method, self, argument)) {
    throw std::invalid_argument(std::string(_name) + " does not take \"" + std::string(argument) + '"');
  }
}

}  // namespace Engine
