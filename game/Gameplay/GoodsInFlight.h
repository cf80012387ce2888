#pragma once

#include "engine/Core/Event.h"

// What is under way on the floor stands in no saved field, so it has to arrive before the floor or the game
// goes away.
namespace Tovra::GoodsInFlight {

// Before a change of location, a pause and the end. Whoever holds goods credits them at once, to the next
// store of their own location.
inline Engine::Event<> OnSettle;

}  // namespace Tovra::GoodsInFlight
