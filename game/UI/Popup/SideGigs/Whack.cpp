/*
 * Works out the look of one hit from its weight and the time since the tap; Advance moves that
 * clock on, and the other methods just read it. The bat swings down first, then a standstill
 * follows, and SecondsAfter is the base for what moves after that. The functions at the end do the
 * same for the burst and for the next pinata's drop, with the seconds handed in by the caller.
 */
#include "game/UI/Popup/SideGigs/Whack.h"

#include <algorithm>
#include <cmath>
#include <numbers>

#include "engine/Math/Ease.h"

namespace Tovra {
namespace {

using Engine::Ease;
using Engine::Eased;
using Engine::Vector2;

struct Force {
  float Standstill;
  // How far the pinata swings out, and how often back and forth.
  float Angle;
  int Swings;
  Vector2 Squash;
  int Scraps;
  int Sweets;
  // In units, and for how long.
  float Shake;
  float ShakeSeconds;
};

// One row for each WhackWeight in the order of the enum, since Of uses the weight as index. A new
// weight needs its row at the same place.
constexpr Force Forces[] = {{0, 9, 2, {1.04f, 0.97f}, 3, 1, 0, 0},
                            {0.04f, 17, 3, {1.08f, 0.94f}, 8, 3, 0, 0},
                            {0.07f, 28, 4, {1.14f, 0.88f}, 20, 6, 6, 0.12f},
                            {0.12f, 0, 0, {1.2f, 0.82f}, 60, 40, 18, 0.3f}};

constexpr float SecondsToLand = 0.07f;
constexpr float RaisedBat = -34;
constexpr float LandedBat = 40;
constexpr float LoweredBat = 95;
constexpr float SwingOutSeconds = 0.16f;
constexpr float SwingSeconds = 0.3f;
constexpr float KeptSwing = 0.55f;

const Force& Of(WhackWeight weight) { return Forces[static_cast<int>(weight)]; }

// Of the way from a moment on.
float Share(float seconds, float start, float length) {
  // 0 before the start and 1 after the end, so callers need no checks of their own. Share(0.65,
  // 0.6, 0.2) is 0.25.
  return std::clamp((seconds - start) / length, 0.0f, 1.0f);
}

float Between(float from, float to, float share) { return from + (to - from) * share; }

}  // namespace

// For Perfect this is 0 at 0.07 + 0.07 = 0.14 seconds after the tap. A Whack without a hit has a
// huge clock, so it counts as landed and over.
float Whack::SecondsAfter() const { return _seconds - SecondsToLand - Of(_weight).Standstill; }

bool Whack::HasLanded() const { return _seconds >= SecondsToLand; }

bool Whack::IsOver() const {
  // The swing out, the swings and one last way back to rest: 0.16 + 0.3 * 5 = 1.66 seconds for
  // Perfect. Burst would end at 0.46, so 0.8 leaves its word time to fade.
  const float swing = SwingOutSeconds + SwingSeconds * static_cast<float>(Of(_weight).Swings + 1);
  return SecondsAfter() > std::max(swing, 0.8f);
}

bool Whack::Advance(float seconds) {
  // Comparing before and after gives true once for a hit, even if a long frame skips past the
  // landing.
  const bool hadLanded = HasLanded();
  _seconds += seconds;
  return HasLanded() && !hadLanded;
}

int Whack::Scraps() const { return Of(_weight).Scraps; }

int Whack::Sweets() const { return Of(_weight).Sweets; }

float Whack::RingAlpha() const { return 1 - Share(_seconds, 0, 0.12f); }

float Whack::BatAngle() const {
  if (!HasLanded()) return Between(RaisedBat, LandedBat, Eased(Ease::InQuad, _seconds / SecondsToLand));
  if (IsBatGone()) return RaisedBat;
  return Between(LandedBat, LoweredBat, Eased(Ease::OutQuad, Share(SecondsAfter(), 0, 0.16f)));
}

float Whack::BatAlpha() const {
  // Fades out as it follows through, then comes back raised for the next hit.
  return IsBatGone() ? Share(SecondsAfter(), BatReturns, 0.2f) : 1 - Share(SecondsAfter(), 0, 0.16f);
}

float Whack::PinataAngle() const {
  const Force& force = Of(_weight);
  float after = SecondsAfter();
  // Holding the angle that the hit before left keeps the pinata from jumping when a new hit
  // starts.
  if (after <= 0) return _firstAngle;
  // Clockwise, away from the bat.
  float from = -force.Angle;
  if (after < SwingOutSeconds)
    return Between(_firstAngle, from, Eased(Ease::OutQuad, after / SwingOutSeconds));
  after -= SwingOutSeconds;
  for (int swing = 0; swing <= force.Swings; swing++, after -= SwingSeconds) {
    // Each swing goes to the other side with 0.55 of the width, and the last one ends at 0. Ok
    // goes to -9, 4.95, about -2.72 and 0.
    const float to = swing < force.Swings ? -from * KeptSwing : 0;
    if (after < SwingSeconds) return Between(from, to, Eased(Ease::InOutSine, after / SwingSeconds));
    from = to;
  }
  return 0;
}

Vector2 Whack::PinataScale() const {
  if (!HasLanded()) return {1, 1};
  // The share is 0 during the standstill, so the full squash holds until time runs on.
  const float back = Eased(Ease::OutBack, Share(SecondsAfter(), 0, 0.18f));
  const Vector2 squash = Of(_weight).Squash;
  return squash + (Vector2{1, 1} - squash) * back;
}

Vector2 Whack::Shake() const {
  const Force& force = Of(_weight);
  const float after = SecondsAfter();
  // Weights without a shake have 0 ShakeSeconds and leave here, before the division by it.
  if (after < 0 || after >= force.ShakeSeconds) return {};
  // Two beats that never meet, so that it goes in all directions.
  constexpr float Turns = 2 * std::numbers::pi_v<float>;
  const float strength = force.Shake * (1 - after / force.ShakeSeconds);
  return {strength * std::cos(after * 26 * Turns), strength * std::sin(after * 19 * Turns)};
}

float Whack::WordScale() const { return Eased(Ease::OutBack, Share(SecondsAfter(), 0, 0.16f)); }

float Whack::WordAlpha() const { return SecondsAfter() < 0 ? 0 : 1 - Share(SecondsAfter(), 0.6f, 0.2f); }

namespace PinataBurst {

Vector2 PiecePosition(Piece piece, float seconds) {
  constexpr float Speed = 700;
  constexpr float Gravity = 1800;
  // Those to the sides rise a little, so that they are seen.
  constexpr Vector2 Ways[] = {{-0.92f, 0.39f}, {0.92f, 0.39f}, {0, -1}};
  const float time = std::max(seconds, 0.0f);
  // The side pieces start upwards at 0.39 * 700 = 273 units a second and turn after about 0.15
  // seconds.
  return Ways[static_cast<int>(piece)] * (Speed * time) + Vector2{0, -Gravity / 2 * time * time};
}

float PieceAngle(Piece piece, float seconds) {
  constexpr float Turns[] = {220, -220, 60};
  return Turns[static_cast<int>(piece)] * std::max(seconds, 0.0f);
}

float PieceAlpha(float seconds) { return seconds < 0 ? 0 : 1 - Share(seconds, 0.7f, 0.2f); }

float GiftScale(float seconds) {
  constexpr float Start = 0.35f;
  return Eased(Ease::OutBack, Share(seconds, Start, GiftRests - Start));
}

float RibbonScale(float seconds) { return Eased(Ease::OutBack, Share(seconds, 0.45f, 0.25f)); }

}  // namespace PinataBurst

float PinataDropHeight(float seconds) {
  // 1 at the start and 0 once it hangs in its place.
  return 1 - Eased(Ease::OutBounce, Share(seconds, 0, PinataDropSeconds));
}

}  // namespace Tovra
