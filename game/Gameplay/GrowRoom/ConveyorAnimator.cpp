/*
 * Shifts the tile offset of a sprite a little each frame, so that its marks seem to run along the
 * belt.
 */
#include "game/Gameplay/GrowRoom/ConveyorAnimator.h"

#include <cmath>

#include "engine/Core/Clock.h"
#include "engine/Drawing/SpriteRenderer.h"
#include "engine/Graphics/Sprite.h"
#include "engine/Scene/Registration.h"
#include "engine/Scene/Search.h"

using namespace Engine;

namespace Tovra {

const ComponentRegistration<ConveyorAnimator> RegisteredConveyorAnimator;

void ConveyorAnimator::AdvanceLines(float seconds) {
  if (!ConveyorLine) ConveyorLine = FindOn<SpriteRenderer>(Object());
  const Sprite* marks = ConveyorLine ? ConveyorLine->sprite() : nullptr;
  // A size of 0 would be divided by below, so such a sprite stays still.
  if (!marks || !(marks->Size.X > 0 && marks->Size.Y > 0)) return;
  const Vector2 way = Direction * (Speed * seconds);
  // Offsets count in tiles: a way of 2 units to the left over marks 4 wide adds 0.5. Taking off
  // the floor keeps both parts from growing with time, so they lose no precision.
  const Vector2 offset = ConveyorLine->TileOffset - Vector2{way.X / marks->Size.X, way.Y / marks->Size.Y};
  ConveyorLine->TileOffset = {offset.X - std::floor(offset.X), offset.Y - std::floor(offset.Y)};
}

void ConveyorAnimator::Step() { AdvanceLines(Clock::Current().SmoothFrameSeconds()); }

void ConveyorAnimator::Fields(FieldList& f) {
  f("conveyorLine", ConveyorLine, FieldOption::MayBeAbsent);
  f("direction", Direction);
  f("speed", Speed);
}

}  // namespace Tovra
