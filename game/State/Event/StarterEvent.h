#pragma once

#include "game/Setting/Forward.h"

// The first event has a time of the player's own, which waits for him. All others answer with false.
namespace Tovra::StarterEvent {

// Nobody has offered it to him yet, so that neither its beginning nor its end is known.
bool Waits(const EventSetting& event);
// Whichever way leads into it, its time begins with the first call.
void Begin(const EventSetting& event);
// He may join it once, even before he meets what it asks for.
bool MayJoinEarly(const EventSetting& event);

}  // namespace Tovra::StarterEvent
