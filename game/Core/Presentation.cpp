#include "game/Core/Presentation.h"

#include "game/Core/Service.h"
#include "game/Core/TutorialGates.h"

namespace Tovra {

Presentation& Presentation::Current() {
  static Presentation unwatched;
  if (Replacement) return *Replacement;
  const Service<Presentation> scene;
  if (scene) return *scene;
  return BeforeScene ? *BeforeScene : unwatched;
}

bool Presentation::MayOpenUnasked() const {
  return OpensUnasked && !IsScreenInTheWay() && !TutorialGates::IsAnyTutorialActive();
}

}  // namespace Tovra
