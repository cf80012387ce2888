#pragma once

#include "engine/Forward.h"

// What the layouts of a server's package may say: enough for a place, a map or a message. All else is
// refused, or a picture could lie over the way home, by a layer or an order of its own.
namespace Tovra::PlaceCheck {

// Throws when one of them says more.
void Expect(const Engine::Resources& files);

}  // namespace Tovra::PlaceCheck
