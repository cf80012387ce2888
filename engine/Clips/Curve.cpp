/*
 * Finds the keys around a time and blends between them, or takes the earlier one as it stands.
 */
#include "engine/Clips/Curve.h"

#include <algorithm>

#include "engine/Clips/KeyText.h"
#include "engine/Core/ParseNumber.h"

namespace Engine {

float Curve::Evaluate(float time) const {
  const auto to = FirstAfter(time);
  if (to == _keys.begin() || to == _keys.end()) return EvaluateStepped(time);
  const Key& from = *(to - 1);
  // Linear keys of 0 and 5 at times 0 and 0.4 give 1.25 at 0.1. FirstAfter returns a key strictly
  // later than the time, so the divisor is above 0.
  return from.Value + (to->Value - from.Value) * Eased(to->ease, (time - from.Time) / (to->Time - from.Time));
}

float Curve::EvaluateStepped(float time) const {
  if (_keys.empty()) return 0;
  const auto next = FirstAfter(time);
  return (next == _keys.begin() ? next : next - 1)->Value;
}

std::vector<Curve::Key>::const_iterator Curve::FirstAfter(float time) const {
  // With two keys of one time, that time already belongs to the second.
  return std::ranges::upper_bound(_keys, time, {}, &Key::Time);
}

std::optional<Curve> ParseCurve(std::string_view text) {
  const std::optional<std::vector<KeyText>> texts = SplitKeys(text, Ease::Linear);
  if (!texts) return std::nullopt;
  std::vector<Curve::Key> keys;
  for (const KeyText& key : *texts) {
    const std::optional<float> value = ParseNumber<float>(key.Value);
    if (!value) return std::nullopt;
    keys.push_back({key.Time, *value, key.ease});
  }
  return Curve(std::move(keys));
}

}  // namespace Engine
