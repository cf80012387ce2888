/*
 * Binds the four values that order two copies of a save to their keys.
 */
#include "game/State/GameStateSessionCountOnly.h"

#include "engine/Records/FieldList.h"

namespace Tovra {

void GameStateSessionCountOnly::Fields(Engine::FieldList& f) {
  f("pid", mStoredPlayerId);
  f("scnt", SessionCount);
  f("tts", TrackedTs);
  f("svcnt", SaveCount);
}

}  // namespace Tovra
