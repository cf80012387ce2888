#include "game/Managers/Time/Timestep.h"

namespace Tovra {

Timestep& Timestep::operator+=(const Timestep& other) {
  Seconds += other.Seconds;
  Income += other.Income;
  UnpaidSeconds += other.UnpaidSeconds;
  return *this;
}

}  // namespace Tovra
