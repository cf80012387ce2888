/*
 * Draws the target bands and the ring that closes over them, all as rings of quads cut from one
 * straight sprite. RadiusAt turns a share of the ring's way into a radius, and the bands and the
 * moving ring both go through it, so what is seen matches the shares given in SetBands. DrawBand
 * then lays the sprite around the centre.
 */
#include "game/UI/Popup/SideGigs/HitCircle.h"

#include <array>
#include <numbers>

#include "engine/Graphics/Sprite.h"
#include "engine/Scene/Registration.h"

namespace Tovra {
namespace {

using Engine::Color;
using Engine::Rect;
using Engine::Vector2;

const Engine::ComponentRegistration<HitCircle> RegisteredHitCircle;

constexpr int Segments = 72;

// All corners of a ring's segments, from the right one on.
const std::array<Vector2, Segments + 1>& Directions() {
  // Worked out once, on first use. With 72 segments of 5 degrees there are 73 corners, the last
  // repeating the first, so that the final segment needs no wrapping around.
  static const auto directions = [] {
    std::array<Vector2, Segments + 1> made;
    for (int corner = 0; corner <= Segments; corner++) {
      const float angle = 2 * std::numbers::pi_v<float> * static_cast<float>(corner) / Segments;
      made[corner] = {std::cos(angle), std::sin(angle)};
    }
    return made;
  }();
  return directions;
}

constexpr Color WithAlpha(Color color, float alpha) { return {color.R, color.G, color.B, alpha}; }

}  // namespace

// As wide as the ring at the start of its way, where its radius is largest.
Rect HitCircle::Bounds() const {
  const float size = 2 * RadiusAt(0);
  return Rect::Around({}, {size, size});
}

void HitCircle::Draw(Engine::DrawList& list) {
  // DrawBand follows the sprite without a check, so this test has to stay ahead of it.
  if (!_band || _bands.Size <= 0) return;
  constexpr Color Dark = Color::FromRgb(0x0c2420);
  constexpr Color Good = Color::FromRgb(0x8ff0a4);
  constexpr Color Gold = Color::FromRgb(0xffc233);
  constexpr Color Paper = Color::FromRgb(0xfff7e6);
  const auto fill = [&](float start, float end, Color color) {
    const float outside = RadiusAt(start);
    const float inside = RadiusAt(end);
    // The radius shrinks as the share grows, so a start lies outside its end. An empty or reversed
    // span draws nothing.
    if (outside > inside) DrawBand(list, (outside + inside) / 2, outside - inside, color);
  };
  // Later bands cover earlier ones: first the dark ground over the whole good span, then green on
  // both sides of the best one, then the gold line, whose pale edge sticks out 3 units on each
  // side.
  fill(_bands.GoodStart, _bands.GoodEnd, WithAlpha(Dark, 0.2f));
  fill(_bands.GoodStart, _bands.PerfectStart, WithAlpha(Good, 0.42f));
  fill(_bands.PerfectEnd, _bands.GoodEnd, WithAlpha(Good, 0.42f));
  DrawBand(list, _bands.Size / 2, _bands.Thickness + 6, Paper);
  DrawBand(list, _bands.Size / 2, _bands.Thickness, Gold);

  const float radius = RadiusAt(_progress);
  // Nearly closed, the ring would fold over its own centre, so it is left out from there on. A
  // share beyond 1 gives a negative radius and ends here too.
  if (radius < _bands.Thickness / 2) return;
  DrawBand(list, radius + 50, 8, WithAlpha(Color{}, 0.16f));
  DrawBand(list, radius + 28, 12, WithAlpha(Color{}, 0.3f));
  DrawBand(list, radius, _bands.Thickness + 8, WithAlpha(Dark, 0.3f));
  DrawBand(list, radius, _bands.Thickness + 3, Color{});
  DrawBand(list, radius, _bands.Thickness * 0.62f, _ringColor);
}

void HitCircle::Fields(Engine::FieldList& f) {
  Drawable::Fields(f);
  f("band", _band);
}

// The middle of the best time is where the ring lies on the best band.
float HitCircle::RadiusAt(float share) const {
  // With a best span from 0.7 to 0.9 its middle is 0.8 and 0.2 is left. For a size of 200 the
  // radius is 500 at share 0, 100 at 0.8, which is half the size, and 0 at 1. A middle at 1 or
  // later would divide by zero or less, so it gives 0.
  const float left = 1 - (_bands.PerfectStart + _bands.PerfectEnd) / 2;
  return left > 0 ? _bands.Size / 2 * (1 - share) / left : 0;
}

void HitCircle::DrawBand(Engine::DrawList& list, float radius, float thickness, Color color) const {
  Engine::Paint paint;
  // Multiplied by the drawable's own alpha, so the bands fade with it: 0.42 at half alpha becomes
  // 0.21.
  paint.Tint = WithAlpha(color, color.A * Alpha()).Bytes();
  Engine::Quad quad = Engine::MakeQuad({}, _band->Coordinates, paint);
  const auto& directions = Directions();
  // Kept from going below zero, where the inner corners would cross to the opposite side. Radius 4
  // with thickness 20 gives 0, not -6.
  const float inside = std::max(radius - thickness / 2, 0.0f);
  const float outside = radius + thickness / 2;
  for (int segment = 0; segment < Segments; segment++) {
    // The sprite's left side lies where the segment begins, and its upper one outside.
    quad[0].Position = directions[segment + 1] * inside;
    quad[1].Position = directions[segment] * inside;
    quad[2].Position = directions[segment] * outside;
    quad[3].Position = directions[segment + 1] * outside;
    list.Add({_band->Page}, {&quad, 1});
  }
}

}  // namespace Tovra
