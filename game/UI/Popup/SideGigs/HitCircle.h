#pragma once

#include "engine/Drawing/Drawable.h"

namespace Tovra {

// The ring that closes around a pinata, over the bands in which a hit is worth something. It is drawn from a
// sprite that is a straight piece of a band.
class HitCircle final : public Engine::Drawable {
 public:
  // Shares of the ring's way, as they are graded. Its size is the diameter of the best band.
  struct Bands {
    float GoodStart = 0;
    float PerfectStart = 0;
    float PerfectEnd = 0;
    float GoodEnd = 0;
    float Size = 0;
    float Thickness = 0;
  };

  void SetBands(const Bands& bands) { _bands = bands; }
  void SetProgress(float share) { _progress = share; }
  // Of the closing ring: the grade's, once it has been hit.
  void SetRingColor(Engine::Color color) { _ringColor = color; }

  // The rest of the screen belongs to the taps.
  Engine::Rect Bounds() const override;
  void Draw(Engine::DrawList& list) override;
  void Fields(Engine::FieldList& f);

  static constexpr Engine::Color Closing = Engine::Color::FromRgb(0x4ad0c0);

 private:
  float RadiusAt(float share) const;
  void DrawBand(Engine::DrawList& list, float radius, float thickness, Engine::Color color) const;

  const Engine::Sprite* _band = nullptr;
  Bands _bands;
  float _progress = 0;
  Engine::Color _ringColor = Closing;
};

}  // namespace Tovra
