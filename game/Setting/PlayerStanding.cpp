#include "game/Setting/PlayerStanding.h"

namespace Tovra {

PlayerStanding& PlayerStanding::Current() {
  static PlayerStanding withoutSavedGame;
  return Replacement ? *Replacement : withoutSavedGame;
}

}  // namespace Tovra
