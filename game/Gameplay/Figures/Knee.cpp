/*
 * Cuts the sprite of a leg into five slices from bottom to top and lays them along a bent middle
 * line. The vertical scale of the object says how long the leg is meant to look: if thigh and shin
 * are longer than that the leg leans, otherwise it is straight and stretched.
 */
#include "game/Gameplay/Figures/Knee.h"

#include <algorithm>
#include <array>
#include <cmath>

#include "engine/Drawing/SpriteRenderer.h"
#include "engine/Graphics/Sprite.h"
#include "engine/Scene/Registration.h"
#include "engine/Scene/Search.h"

namespace Tovra {

using namespace Engine;

namespace {

const ComponentRegistration<Knee> RegisteredKnee;

// From the ankle, in units of the leg.
constexpr float KneeHeight = 48;
// Thigh and shin are a little longer than a standing figure is high, so it never stands like a post.
constexpr float RelaxedReach = 0.992f;
// How far above and below the knee the leg is round.
constexpr float Softness = 13;
// At 35, about 43.7, about 52.3 and 61: the bend is spread over the slices between them.
constexpr std::array Cuts{KneeHeight - Softness, KneeHeight - Softness / 3, KneeHeight + Softness / 3,
                          KneeHeight + Softness};

}  // namespace

void Knee::Created() { _leg = FindOn<SpriteRenderer>(Object()); }

Rect Knee::Bounds() const {
  constexpr float Farthest = KneeHeight;
  return _leg ? _leg->Bounds().Inset({.Left = -Farthest, .Right = -Farthest}) : Rect{};
}

void Knee::Draw(DrawList& list) {
  const Sprite* const sprite = _leg ? _leg->sprite() : nullptr;
  const float scale = transform().Scale().Y;
  if (!sprite || scale <= 0) return;
  const Rect area = sprite->AreaAroundPivot().PartAt(sprite->Visible);
  const float reach = scale * RelaxedReach;
  // At scale 1 the reach is 0.992 and the lean about 0.127 radians; at 0.9 they are 0.8928 and
  // about 0.467. Beyond a reach of 1 acos has no result, so the stretch takes over.
  const float lean = reach < 1 ? std::acos(reach) : 0;
  const float stretch = std::max(reach, 1.0f);

  // Forward below the knee, back above it.
  const auto along = [&](float height) {
    const float angle = lean * std::clamp((KneeHeight - height) / Softness, -1.0f, 1.0f);
    return Vector2{std::sin(angle), std::cos(angle) * stretch};
  };
  // Divides out the vertical scale, which the bent shape already contains and the object's
  // transform applies once more.
  const auto placed = [&](Vector2 point) { return Vector2{point.X, point.Y / scale}; };

  std::array<Quad, Cuts.size() + 1> quads;
  float height = area.Min.Y;
  Vector2 middle = along(height) * height;
  for (std::size_t part = 0; part < quads.size(); part++) {
    // A cut outside the sprite gives an empty slice, so the number of quads stays fixed and the
    // heights never run backwards.
    const float next = part < Cuts.size() ? std::clamp(Cuts[part], height, area.Max.Y) : area.Max.Y;
    const Rect slice{{area.Min.X, height}, {area.Max.X, next}};
    const Rect shares{{0, area.ShareOf(slice.Min).Y}, {1, area.ShareOf(slice.Max).Y}};
    Quad& quad = quads[part] = MakeQuad(slice, sprite->Coordinates.PartAt(shares), paint());
    const auto across = [&](float at, float x) {
      const Vector2 up = along(at);
      // At right angles to the middle line and without the stretch, so that a stretched leg keeps
      // its width.
      return Vector2{up.Y / stretch, -up.X} * x;
    };
    const Vector2 nextMiddle = middle + along((height + next) / 2) * (next - height);
    quad[0].Position = placed(middle + across(height, area.Min.X));
    quad[1].Position = placed(middle + across(height, area.Max.X));
    quad[2].Position = placed(nextMiddle + across(next, area.Max.X));
    quad[3].Position = placed(nextMiddle + across(next, area.Min.X));
    height = next;
    middle = nextMiddle;
  }
  list.Add({sprite->Page}, quads);
}

}  // namespace Tovra
