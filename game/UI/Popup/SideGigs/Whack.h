#pragma once

#include <limits>

#include "engine/Math/Vector2.h"

namespace Tovra {

// How heavily a bat lands. The first three are the grades of a hit.
enum class WhackWeight { Ok, Good, Perfect, Burst };

// One hit in the course of time: where the bat, the pinata and the word are so many seconds after the tap.
// The bat lands, time stands still, and all else counts from then on. Angles are in degrees,
// counter-clockwise.
class Whack {
 public:
  // None: all hangs and waits.
  Whack() = default;
  // The pinata may still be swinging from the hit before.
  Whack(WhackWeight weight, float pinataAngle) : _weight(weight), _firstAngle(pinataAngle), _seconds(0) {}

  WhackWeight Weight() const { return _weight; }
  // Since the end of the standstill; below zero before that.
  float SecondsAfter() const;
  bool HasLanded() const;
  bool StandsStill() const { return HasLanded() && SecondsAfter() < 0; }
  // Nothing moves any more.
  bool IsOver() const;

  // True in the step in which the bat lands.
  bool Advance(float seconds);

  // For what a hit throws out.
  int Scraps() const;
  int Sweets() const;

  float RingAlpha() const;
  // Another one may take its place.
  bool IsBatGone() const { return SecondsAfter() >= BatReturns; }
  float BatAngle() const;
  float BatAlpha() const;
  float PinataAngle() const;
  Engine::Vector2 PinataScale() const;
  bool IsPinataWhite() const { return _weight == WhackWeight::Burst && StandsStill(); }
  // Of the whole scene.
  Engine::Vector2 Shake() const;
  float WordScale() const;
  float WordAlpha() const;

 private:
  static constexpr float BatReturns = 0.45f;

  WhackWeight _weight = WhackWeight::Ok;
  float _firstAngle = 0;
  // Since the tap.
  float _seconds = std::numeric_limits<float>::max();
};

// What follows on a hit that bursts the pinata, by the same clock.
namespace PinataBurst {

inline constexpr float ArmsUp = 0.1f;
inline constexpr float Rain = 0.25f;
inline constexpr float GiftRests = 0.75f;
inline constexpr float GiftOpens = 1.3f;

enum class Piece { Left, Right, Below };

// From where it hung.
Engine::Vector2 PiecePosition(Piece piece, float seconds);
float PieceAngle(Piece piece, float seconds);
float PieceAlpha(float seconds);
float GiftScale(float seconds);
float RibbonScale(float seconds);

}  // namespace PinataBurst

// How far above its place the next pinata is, as a share of the way that it drops.
float PinataDropHeight(float seconds);
inline constexpr float PinataDropSeconds = 0.5f;

}  // namespace Tovra
