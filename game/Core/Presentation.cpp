#include "game/Core/Presentation.h"

#include "game/Core/ScenePresentation.h"

namespace Tovra {

Presentation& Presentation::Current() {
  static Presentation unwatched;
  if (Replacement) return *Replacement;
  return ScenePresentation::Instance() ? *ScenePresentation::Instance() : unwatched;
}

}  // namespace Tovra
