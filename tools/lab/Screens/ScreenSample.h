#pragma once

#include <functional>
#include <span>
#include <string>

namespace Tools::Lab {

// One way of opening a screen for `lab shot screens`. A screen that has none is opened without a request.
struct ScreenSample {
  // The screen's class, and after a blank whatever tells this sample from its others.
  std::string Name;
  // In a new game that has booted. Fixed texts are lengthened for it; those that it passes are its own
  // affair.
  // Empty for a screen without a picture of its own.
  std::function<void(bool withLongestTexts)> Open;
  // `lab shot FEATURE` draws all samples of one.
  std::string Feature{};
};

// A constant of this type makes a sample known.
struct ScreenSampleRegistration {
  ScreenSampleRegistration(std::string name, std::function<void(bool withLongestTexts)> open,
                           std::string feature = {});
};

std::span<const ScreenSample> ScreenSamples();

}  // namespace Tools::Lab
