#pragma once

#include <string>

namespace Tools::Panels {

// The frame rate, as an average over half a second.
class FPSLabel {
 public:
  const std::string& Text() const { return _text; }
  // Once a frame, which has taken so long in game time and in real time.
  void Step(double gameSeconds, double realSeconds);

 private:
  static constexpr double UpdateInterval = 0.5;

  std::string _text;
  double _sum = 0;
  int _frames = 0;
  double _timeLeft = UpdateInterval;
};

}  // namespace Tools::Panels
