#include "engine/Math/Ease.h"

#include <cmath>
#include <numbers>

namespace Engine {
namespace {

float Sine(float share) { return 1 - std::cos(share * std::numbers::pi_v<float> / 2); }
float Quad(float share) { return share * share; }
float Cubic(float share) { return share * share * share; }

float Back(float share) {
  // Swings out by a tenth of the way.
  constexpr float Swing = 1.70158f;
  return share * share * ((Swing + 1) * share - Swing);
}

// A fall, then three hops, each half as long and a quarter as high as the one before.
float Bounce(float share) {
  const float falls = share * 2.75f;
  if (falls < 1) return Quad(falls);
  if (falls < 2) return Quad(falls - 1.5f) + 0.75f;
  if (falls < 2.5f) return Quad(falls - 2.25f) + 0.9375f;
  return Quad(falls - 2.625f) + 0.984375f;
}

float Out(float (*in)(float), float share) { return 1 - in(1 - share); }
float InOut(float (*in)(float), float share) {
  return share < 0.5f ? in(share * 2) / 2 : 1 - in(2 - share * 2) / 2;
}

}  // namespace

float Eased(Ease ease, float share) {
  if (!(share > 0)) return 0;
  if (share >= 1) return 1;
  switch (ease) {
    case Ease::Linear:
      return share;
    case Ease::InSine:
      return Sine(share);
    case Ease::OutSine:
      return Out(Sine, share);
    case Ease::InOutSine:
      return InOut(Sine, share);
    case Ease::InQuad:
      return Quad(share);
    case Ease::OutQuad:
      return Out(Quad, share);
    case Ease::InOutQuad:
      return InOut(Quad, share);
    case Ease::InCubic:
      return Cubic(share);
    case Ease::OutCubic:
      return Out(Cubic, share);
    case Ease::InOutCubic:
      return InOut(Cubic, share);
    case Ease::InBack:
      return Back(share);
    case Ease::OutBack:
      return Out(Back, share);
    case Ease::OutBounce:
      return Bounce(share);
  }
  return share;
}

}  // namespace Engine
