#include "game/Core/PendingServices.h"

#include "engine/Platform/Platform.h"
#include "engine/Routines/Routine.h"

namespace Tovra {

PendingServices& PendingServices::Current() {
  static PendingServices usual;
  return Replacement ? *Replacement : usual;
}

std::int64_t PendingServices::Now() const {
  const Engine::UtcTime now = Engine::Platform::Current().UtcNow();
  return std::chrono::floor<std::chrono::seconds>(now).time_since_epoch().count();
}

Engine::Routine<> PendingServices::GetEventBalanceAsync(std::string) { co_return; }

}  // namespace Tovra
