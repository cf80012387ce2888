/*
 * Compares how far the object reaches from the middle of the screen with the room the safe area
 * leaves on each of the four sides, and shrinks by the tightest.
 */
#include "game/UI/Components/Arrangement/SafeAreaShrink.h"

#include "engine/Drawing/View.h"
#include "engine/Scene/Registration.h"

namespace Tovra {

using namespace Engine;

const ComponentRegistration<SafeAreaShrink> RegisteredSafeAreaShrink;

void SafeAreaShrink::Refresh() {
  const Vector2 position = transform().Position();
  const Vector2 below = -(position + transform().Area().Min);
  const Vector2 above = position + transform().Area().Max;
  const Vector2 roomBelow = View::Center() - View::SafeArea().Min;
  const Vector2 roomAbove = View::SafeArea().Max - View::Center();
  // A side with enough room, or with none at all, asks for no shrinking.
  const auto share = [](float room, float reach) { return reach > room && room > 0 ? room / reach : 1; };
  const float factor = std::min({share(roomBelow.X, below.X), share(roomBelow.Y, below.Y),
                                 share(roomAbove.X, above.X), share(roomAbove.Y, above.Y)});
  transform().SetSqueeze(factor);
  // The position shrinks along with the size: at 100 and a factor of 0.8 the nudge is -20.
  transform().SetNudge(position * (factor - 1));
}

}  // namespace Tovra
