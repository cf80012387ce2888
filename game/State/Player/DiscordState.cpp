/*
 * Lists the invitation's time and count under their saved keys.
 */
#include "game/State/Player/DiscordState.h"

#include "engine/Records/FieldList.h"

namespace Tovra {

void DiscordState::Fields(Engine::FieldList& f) {
  f("ltsD", LastTimeShowed);
  f("scD", ShowCount);
}

}  // namespace Tovra
