#pragma once

#include <optional>
#include <span>
#include <string_view>
#include <vector>

#include "engine/Math/Ease.h"
#include "engine/Records/SimpleTypes.h"

namespace Engine {

// A number that changes with time, from key to key.
class Curve {
 public:
  struct Key {
    float Time = 0;
    float Value = 0;
    // How the value travels here from the key before.
    Ease ease = Ease::Linear;
  };

  Curve() = default;
  // In the order of time. Two keys of one time make a jump.
  explicit Curve(std::vector<Key> keys) : _keys(std::move(keys)) {}

  std::span<const Key> Keys() const { return _keys; }
  // The time of the last key.
  float Length() const { return _keys.empty() ? 0 : _keys.back().Time; }
  // Level before the first key and after the last; 0 without keys.
  float Evaluate(float time) const;
  // The value of the latest key that has been reached, or of the first.
  float EvaluateStepped(float time) const;

 private:
  std::vector<Key>::const_iterator FirstAfter(float time) const;

  std::vector<Key> _keys;
};

// "0: 0, 0.2: 1.1 OutQuad, 0.3: 1": each key is a time, a value and, unless it is linear, an ease.
std::optional<Curve> ParseCurve(std::string_view text);

template <>
struct TypeOf<Curve> final : TextFormType<Curve, ParseCurve> {};

}  // namespace Engine
