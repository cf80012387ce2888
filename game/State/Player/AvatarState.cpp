/*
 * Lists an avatar's members under the short keys of its saved record.
 */
#include "game/State/Player/AvatarState.h"

#include "engine/Records/FieldList.h"

namespace Tovra {

void AvatarState::Fields(Engine::FieldList& f) {
  f("k", Key);
  f("hs", HasSeen);
  f("hp", HasOpenedProfile);
  f("so", SortOrder);
}

}  // namespace Tovra
