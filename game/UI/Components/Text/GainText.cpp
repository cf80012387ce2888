/*
 * Writes amounts and gains as short label text. Gains of 100 and more get the shortened form,
 * smaller ones one decimal, so 12.34 reads "12.3". AmountWithGain puts the two together.
 */
#include "game/UI/Components/Text/GainText.h"

#include "engine/Core/NumberText.h"
#include "game/Util/EngineExtensions.h"
#include "game/Util/Strings.h"

namespace Tovra::GainText {
namespace {

std::string Short(double amount) { return std::string(Strings::Trim(EngineExtensions::Readable(amount))); }

std::string Exact(double gain) { return gain >= 100 ? Short(gain) : Engine::FixedText(gain, 1); }

}  // namespace

std::string PerSecond(double gain) { return '+' + Exact(gain) + " /s"; }

std::string Gain(const std::string& amount) { return " <color=green>(+" + amount + ")</color>"; }

std::string AmountWithGain(double now, double next, bool canGain) {
  std::string text = Short(now);
  // An amount that shortens to "0" is written with a decimal instead, so 0.3 does not look like
  // nothing.
  if (text == "0") text = Engine::FixedText(now, 1);
  const double gain = next - now;
  // Negated so that a gain that is not a number is left out too.
  if (!canGain || !(gain > 0.001)) return text;
  return text + Gain(Exact(gain));
}

}  // namespace Tovra::GainText
