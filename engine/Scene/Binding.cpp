#include "engine/Scene/Binding.h"

#include "engine/Records/Handler.h"
#include "engine/Scene/ComponentClass.h"

namespace Engine {

void Binding::Invoke() const {
  if (Target) handler->Call(Target->Class().registration.Record(*Target), Argument);
}

}  // namespace Engine
