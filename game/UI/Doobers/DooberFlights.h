#pragma once

#include <string_view>
#include <vector>

#include "engine/Core/RandomGenerator.h"
#include "engine/Math/Vector2.h"
#include "game/UI/Doobers/DooberSettings.h"
#include "game/UI/Doobers/DooberTarget.h"

namespace Tovra {

// What one call sends on its way. What is left empty comes from the settings, which outlive the flight.
struct DooberDrop {
  const DooberSettings* Settings = nullptr;
  DooberKind Kind = DooberKind::Store;
  const Engine::Sprite* sprite = nullptr;
  double Total = 0;
  int Count = 0;
  Engine::Vector2 From{};
  Engine::Ref<Engine::SceneObject> Target{};
  float Delay = 0;
  float Scale = 1;
  float Radius = 0;
  std::string_view Sound{};
};

// Moves all icons that are under way and pulses what they land on. It runs on plain timers, so that a burst
// allocates nothing.
class DooberFlights {
 public:
  // More would only hide the floor.
  static constexpr int LargestBurst = 40;

  DooberFlights(const RadialDooberSettings& defaults, const float& speed);

  int Count() const { return static_cast<int>(_flights.size()); }
  double Amount(DooberKind kind) const;

  void Start(const DooberDrop& drop);
  // The object shows while it waits, flies straight, and is destroyed when it lands.
  void Carry(Engine::SceneObject& object, const DooberDrop& drop);
  void Advance(float seconds);
  // The icons fly on, but bring nothing any more.
  void ReleaseAmounts();
  void EndAll();

 private:
  struct Flight {
    DooberDrop Drop;
    // Negative until it sets out.
    float Age = 0;
    Engine::Ref<Engine::SceneObject> Icon{};
    // These three count from the middle of the view, so that scrolling bends no flight.
    Engine::Vector2 Start{};
    Engine::Vector2 Spread{};
    Engine::Vector2 Goal{};
    float Length = 0;
    float Spin = 0;
    bool IsCarried = false;
    bool HasSetOut = false;
    bool HasLanded = false;
  };

  struct Pulse {
    Engine::Ref<Engine::SceneObject> Target;
    float Age = 0;
    float From = 1;
  };

  // These answer false when the flight is over.
  bool SetOut(Flight& flight);
  bool Fly(Flight& flight, float seconds);
  void Aim(Flight& flight);
  void Land(Flight& flight);
  void End(Flight& flight);
  void AdvancePulses(float seconds);
  float NumberOf(const Flight& flight, float RadialDooberSettings::*number) const;
  const Engine::Curve& CurveOf(const Flight& flight, Engine::Curve RadialDooberSettings::*curve) const;

  const RadialDooberSettings& _defaults;
  const float& _speed;
  std::vector<Flight> _flights;
  std::vector<Pulse> _pulses;
  // Apart from the game's generator: what flies over the screen must not change what a crate holds.
  Engine::RandomGenerator _random{1};
};

}  // namespace Tovra
