/*
 * Writes a step of game time as text and adds steps up. A sum keeps the reason of its left side,
 * and the text leaves the unpaid seconds out.
 */
#include "game/Managers/Time/Timestep.h"

#include "game/Setting/QuelmarTimespanExtensions.h"
#include "game/Util/NumberFormat.h"

namespace Tovra {

std::string Timestep::ToString() const {
  // Indexed by the enum's value, so the names must stay in the order of TimestepReason.
  constexpr const char* ReasonNames[] = {"Ticks", "Bootup", "Boost", "Sync"};
  return "[Timestep Seconds=" +
         Quelmar::QuelmarTimespanExtensions::ToReadableString(std::chrono::duration<double>(Seconds)) +
         ", Income=" + NumberFormat::LetterSuffix(Income) +
         ", Reason=" + ReasonNames[static_cast<int>(Reason)] + ']';
}

Timestep& Timestep::operator+=(const Timestep& other) {
  Seconds += other.Seconds;
  Income += other.Income;
  UnpaidSeconds += other.UnpaidSeconds;
  return *this;
}

}  // namespace Tovra
