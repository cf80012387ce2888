#include "game/Core/PendingServices.h"

#include "engine/Routines/Routine.h"

namespace Tovra {

PendingServices& PendingServices::Current() {
  static PendingServices usual;
  return Replacement ? *Replacement : usual;
}

Engine::Routine<> PendingServices::GetEventBalanceAsync(std::string) { co_return; }

}  // namespace Tovra
