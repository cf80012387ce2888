#pragma once

#include <string>

// How a figure is written beside what an upgrade would add to it.
namespace Tovra::GainText {

// In green brackets, after a blank.
std::string Gain(const std::string& amount);
// "+1.2 K /s"
std::string PerSecond(double gain);
// A gain too small to be read is left out.
std::string AmountWithGain(double now, double next, bool canGain);

}  // namespace Tovra::GainText
