#include "game/Managers/Time/Timestep.h"

#include "game/Setting/QuelmarTimespanExtensions.h"
#include "game/Util/NumberFormat.h"

namespace Tovra {

Timestep& Timestep::operator+=(const Timestep& other) {
  Seconds += other.Seconds;
  Income += other.Income;
  UnpaidSeconds += other.UnpaidSeconds;
  return *this;
}

}  // namespace Tovra
