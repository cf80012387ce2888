#pragma once

#include "engine/Drawing/Drawable.h"

namespace Tovra {

// Draws the leg of a figure that is seen from near. Clips shorten and stretch a leg as a whole, so that one
// sprite will do for a crowd; here the shorter one is bent instead.
class Knee final : public Engine::Drawable {
 public:
  void Created() override;
  Engine::Rect Bounds() const override;
  void Draw(Engine::DrawList& list) override;

 private:
  // On the same object, and switched off. It is what outfits dress.
  Engine::Ref<Engine::SpriteRenderer> _leg;
};

}  // namespace Tovra
