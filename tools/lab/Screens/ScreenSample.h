#pragma once

#include <functional>
#include <string>
#include <string_view>
#include <vector>

namespace Tools::Lab {

// One way of opening a screen for `lab shot screens`. A screen that has none is opened without a request.
struct ScreenSample {
  std::string_view ScreenClass() const { return std::string_view(Name).substr(0, Name.find(' ')); }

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

// Of all screens of a running game, by their names.
std::vector<ScreenSample> ScreenSamples();
// Of all that a player can open by himself who owns nothing yet.
std::vector<ScreenSample> ScreensOfNewcomers();

}  // namespace Tools::Lab
