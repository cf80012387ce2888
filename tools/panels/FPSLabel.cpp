/*
 * Averages the rates of single frames in real time until half a second of game time has passed,
 * then starts a new sum.
 */
#include "tools/panels/FPSLabel.h"

#include "engine/Core/NumberText.h"

namespace Tools::Panels {

void FPSLabel::Step(double gameSeconds, double realSeconds) {
  if (!(realSeconds > 0)) return;
  _timeLeft -= gameSeconds;
  _sum += 1 / realSeconds;
  _frames++;
  if (_timeLeft > 0) return;
  _text = Engine::FixedText(_sum / _frames, 0) + " fps";
  _sum = 0;
  _frames = 0;
  _timeLeft = UpdateInterval;
}

}  // namespace Tools::Panels
