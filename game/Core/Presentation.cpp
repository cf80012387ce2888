#include "game/Core/Presentation.h"

namespace Tovra {

Presentation& Presentation::Current() {
  static Presentation unwatched;
  return Replacement ? *Replacement : unwatched;
}

}  // namespace Tovra
