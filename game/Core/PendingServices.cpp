/*
 * Hands out the replacement while one is set, otherwise one shared instance that does nothing.
 */
#include "game/Core/PendingServices.h"

namespace Tovra {

PendingServices& PendingServices::Current() {
  static PendingServices usual;
  return Replacement ? *Replacement : usual;
}

}  // namespace Tovra
