/*
 * Scatters sweets with random starts, sizes and spins, and moves them by a single number, their
 * age in seconds. Drop appends them to a list, Step ages them, removes those that have arrived and
 * raises the event, and Draw works out positions from the age without changing anything.
 */
#include "game/UI/Popup/SideGigs/SweetShower.h"

#include <numbers>

#include "engine/Core/Clock.h"
#include "engine/Core/Random.h"
#include "engine/Graphics/Sprite.h"
#include "engine/Math/Ease.h"
#include "engine/Scene/Registration.h"

namespace Tovra {
namespace {

using Engine::Ease;
using Engine::Eased;
using Engine::Vector2;
using Engine::Random::Range;

const Engine::ComponentRegistration<SweetShower> RegisteredSweetShower;

// A sweet falls from 0 to 0.5, lies until 0.65 and flies until 1.05, when Step removes it.
constexpr float FallSeconds = 0.5f;
constexpr float FlightStart = 0.65f;
constexpr float FlightSeconds = 0.4f;

}  // namespace

void SweetShower::Drop(const Fall& fall) {
  if (_pictures.empty()) return;
  // Sweets beyond Limit are left out, so fewer may be collected than Count asks for.
  for (int index = 0; index < fall.Count && _sweets.size() < Limit; index++) {
    // Runs from 0 for the first to 1 for the last; a single sweet would divide by zero. With Count
    // 3, Delay 0.2 and Seconds 1 the ages start at -0.2, -0.7 and -1.2.
    const float share = fall.Count > 1 ? static_cast<float>(index) / static_cast<float>(fall.Count - 1) : 0;
    // Start and resting place share this number, so a sweet that starts on the left also lands on
    // the left.
    const float side = Range(-1.0f, 1.0f);
    _sweets.push_back({.From = fall.From + Vector2{side * fall.Width, Range(-60.0f, 60.0f)},
                       .Rest = {fall.From.X + side * fall.Spread, fall.Ground + Range(-34.0f, 34.0f)},
                       .Jar = fall.Jar,
                       .Leap = fall.Leap * Range(0.4f, 1.0f),
                       .Age = -fall.Delay - share * fall.Seconds,
                       .Scale = Range(1.1f, 1.9f),
                       .Angle = Range(0.0f, 360.0f),
                       .Spin = Range(-420.0f, 420.0f),
                       .Picture = _pictures[Range(0, static_cast<int>(_pictures.size()))]});
  }
}

void SweetShower::Step() {
  if (_sweets.empty()) return;
  const float seconds = Engine::Clock::Current().FrameSeconds();
  for (std::size_t index = 0; index < _sweets.size();) {
    Sweet& sweet = _sweets[index];
    sweet.Age += seconds;
    // It rolls to a halt.
    if (sweet.Age > 0 && sweet.Age < FallSeconds) sweet.Angle += sweet.Spin * seconds;
    if (sweet.Age < FlightStart + FlightSeconds) {
      index++;
      continue;
    }
    // The next sweet moves into this slot, so index stays. The event comes after the removal, so
    // Count no longer includes this sweet.
    _sweets.erase(_sweets.begin() + static_cast<std::ptrdiff_t>(index));
    OnCollected.Raise();
  }
}

void SweetShower::Draw(Engine::DrawList& list) {
  for (const Sweet& sweet : _sweets) {
    if (sweet.Age < 0) continue;
    const float flight = (sweet.Age - FlightStart) / FlightSeconds;
    const float scale = sweet.Scale * (1 - 0.4f * Eased(Ease::InQuad, flight));
    const float radians = sweet.Angle * std::numbers::pi_v<float> / 180;
    const Vector2 right{std::cos(radians) * scale, std::sin(radians) * scale};
    const Engine::Sprite& picture = *sweet.Picture;
    Engine::Quad quad =
        Engine::MakeQuad(picture.AreaAroundPivot().PartAt(picture.Visible), picture.Coordinates, paint());
    const Vector2 position = PositionOf(sweet);
    for (Engine::Vertex& corner : quad) {
      // Turns and scales the corner: right is the picture's x axis, and the vector at a right
      // angle to it is the y axis.
      corner.Position = position + right * corner.Position.X + Vector2{-right.Y, right.X} * corner.Position.Y;
    }
    list.Add({picture.Page}, {&quad, 1});
  }
}

void SweetShower::Fields(Engine::FieldList& f) {
  Drawable::Fields(f);
  f("pictures", _pictures);
}

Vector2 SweetShower::PositionOf(const Sweet& sweet) {
  if (sweet.Age < FlightStart) {
    const float time = std::min(sweet.Age / FallSeconds, 1.0f);
    const Vector2 way = sweet.Rest - sweet.From;
    // 4t(1 - t) is 0 at both ends and 1 half way, so the leap leaves both end points alone. With a
    // fall of 400 and a Leap of 100, half the time gives -100 + 100: it is level with its start
    // again.
    return sweet.From +
           Vector2{way.X * time, way.Y * Eased(Ease::InQuad, time) + sweet.Leap * 4 * time * (1 - time)};
  }
  const float share = Eased(Ease::InOutQuad, (sweet.Age - FlightStart) / FlightSeconds);
  // In a bow over the heads.
  constexpr float Bow = 120;
  return sweet.Rest + (sweet.Jar - sweet.Rest) * share + Vector2{0, Bow * 4 * share * (1 - share)};
}

}  // namespace Tovra
