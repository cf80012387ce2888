#include "game/Core/Presentation.h"

#include "game/Core/Service.h"

namespace Tovra {

Presentation& Presentation::Current() {
  static Presentation unwatched;
  if (Replacement) return *Replacement;
  const Service<Presentation> scene;
  if (scene) return *scene;
  return BeforeScene ? *BeforeScene : unwatched;
}

}  // namespace Tovra
