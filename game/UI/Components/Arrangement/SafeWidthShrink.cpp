/*
 * Squeezes its object into the width that the safe area, less a margin, leaves around the middle
 * of the screen.
 */
#include "game/UI/Components/Arrangement/SafeWidthShrink.h"

#include "engine/Drawing/View.h"
#include "engine/Scene/Registration.h"

namespace Tovra {

using namespace Engine;

const ComponentRegistration<SafeWidthShrink> RegisteredSafeWidthShrink;

void SafeWidthShrink::Refresh() {
  constexpr float Margin = 8;
  const Rect safe = View::SafeArea().Inset({Margin, Margin, Margin, Margin});
  const float middle = View::Center().X;
  // The object is centred, so the tighter side counts twice: 400 and 350 leave 700.
  const float room = 2 * std::min(middle - safe.Min.X, safe.Max.X - middle);
  // The lower bound keeps the squeeze positive even where there is no room.
  transform().SetSqueeze(std::clamp(room / transform().Size().X, 0.1f, 1.0f));
}

}  // namespace Tovra
