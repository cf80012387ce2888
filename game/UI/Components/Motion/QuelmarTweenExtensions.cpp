/*
 * Builds sequences that write a counting number into a label. Both public functions hand Count
 * their own way to turn an amount into text; Count makes the tween, rounds the amounts and sets
 * the label when the amount has changed.
 */
#include "game/UI/Components/Motion/QuelmarTweenExtensions.h"

#include <cmath>
#include <optional>

#include "engine/Core/NumberText.h"
#include "engine/Scene/SceneObject.h"
#include "engine/Tweens/Tweens.h"
#include "game/UI/Components/Text/UILabel.h"
#include "game/Util/EngineExtensions.h"

namespace Quelmar::QuelmarTweenExtensions {
namespace {

template <class Format>
Engine::Sequence Count(Tovra::UILabel& label, double from, double to, float duration, bool noDecimals,
                       Format format) {
  // The label is held by reference and has to outlive the tween.
  auto write = [&label, noDecimals, format = std::move(format),
                shown = std::optional<double>()](double amount) mutable {
    if (noDecimals) amount = std::floor(amount);
    // Nothing is shown at first, so the first amount is written in any case. Rounded down, 3.2 and
    // 3.9 are both 3, and the text is made only once.
    if (std::exchange(shown, amount) != amount) label.SetText(format(amount));
  };
  return Engine::Sequence(label.Object())
      .Append(Engine::TweenValue(label, from, to, duration, std::move(write)));
}

// The shortest text of 100000 would be "1e+05".
std::string PlainText(double amount) {
  // Whole amounts below 1e15 are written out in full, as "1250". Others, such as 2.5, take the
  // shortest text.
  const bool isPlainWhole = amount == std::floor(amount) && std::abs(amount) < 1e15;
  return isPlainWhole ? Engine::FixedText(amount, 0) : Engine::ShortestText(amount);
}

}  // namespace

Engine::Sequence DOInitialToFinalValueLabel(Tovra::UILabel& label, double initialAmount, double finalAmount,
                                            float duration, bool noDecimals, std::string suffix) {
  return Count(label, initialAmount, finalAmount, duration, noDecimals,
               [suffix = std::move(suffix)](double amount) { return PlainText(amount) + suffix; });
}

Engine::Sequence DOInitialToFinalValueReadableLabel(Tovra::UILabel& label, double initialAmount,
                                                    double finalAmount, float duration, bool noDecimals,
                                                    std::string suffix, int precision, std::string prefix) {
  // The rounding comes before the shortening, so noDecimals does not keep the decimal out of a
  // text like "1.2 K".
  return Count(label, initialAmount, finalAmount, duration, noDecimals,
               [prefix = std::move(prefix), precision, suffix = std::move(suffix)](double amount) {
                 return prefix + Tovra::EngineExtensions::Readable(amount, precision) + suffix;
               });
}

}  // namespace Quelmar::QuelmarTweenExtensions
