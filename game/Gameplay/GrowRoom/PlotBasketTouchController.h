#pragma once

#include <vector>

#include "game/Core/TutorialGates.h"
#include "game/Gameplay/GrowRoom/TouchCadence.h"
#include "game/Input/TouchableObject.h"

namespace Tovra {

// The touch area of a basket, by which the player empties it until the grow room is automated.
class PlotBasketTouchController final : public TouchableObject {
 public:
  static constexpr float FlightSeconds = 1.5f;

  double TimeSinceTouch() const { return _cadence.TimeSinceTouch(); }

  // What is flying to the bin arrives at once.
  void Settle();

  void TouchStarted(const Engine::Touch& touch) override;
  void Step() override;
  void Fields(Engine::FieldList& f);

  TutorialGates::LessonStep EnableAfterTutorialStep = TutorialGates::LessonStep::Deliver;

 private:
  struct Flight {
    double Amount = 0;
    double Arrival = 0;
  };

  void DeliverUpTo(double gameTime);

  TouchCadence _cadence;
  // The oldest first.
  std::vector<Flight> _flights;
};

}  // namespace Tovra
