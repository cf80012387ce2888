/*
 * Turns elapsed time into a shrinking bar and a count of the cards left, rewriting the text only
 * when the whole number changes.
 */
#include "game/UI/Components/Records/AnimatedStrainCardCountdown.h"

#include <algorithm>

#include "engine/Interface/Image.h"
#include "engine/Interface/Label.h"
#include "engine/Scene/Registration.h"

using namespace Engine;

namespace Tovra {

const ComponentRegistration<AnimatedStrainCardCountdown> RegisteredAnimatedStrainCardCountdown;

void AnimatedStrainCardCountdown::SetCardCount(int count) {
  _startCount = std::max(count, 0);
  // No count is -1, so the text is written even if the number stays the same: after 20/40, a new
  // start of 20 must show 20/20.
  _shownCount = -1;
  SetTime(0);
}

void AnimatedStrainCardCountdown::SetTime(float seconds) {
  const float share = Duration > 0 ? std::clamp(1 - seconds / Duration, 0.0f, 1.0f) : 0;
  _fill->SetFillAmount(share);
  // The fraction is cut off: 7 cards at 0.75 of 1.5 seconds give 3.5 and show 3/7.
  const int count = static_cast<int>(static_cast<double>(share) * _startCount);
  if (std::exchange(_shownCount, count) == count) return;
  _text->SetText(std::to_string(count) + "/" + std::to_string(_startCount));
}

void AnimatedStrainCardCountdown::Fields(FieldList& f) {
  f("duration", Duration);
  f("fill", _fill);
  f("text", _text);
}

}  // namespace Tovra
