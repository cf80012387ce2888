#pragma once

#include <string>

namespace Tovra {

struct Destination;

// The one way from a sign to what it is about.
namespace Way {

// The screen has been built for this game.
bool IsThere(const Destination& destination);
// Travels first where the place is another one, and goes on there once the player has closed what opens by
// itself on arrival. It is forgotten when he ends up elsewhere, or is being taught. A screen opens above
// those that are open; for the floor they all close.
void Follow(const Destination& destination, const std::string& source = {});

}  // namespace Way
}  // namespace Tovra
