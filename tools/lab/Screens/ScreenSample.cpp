#include "tools/lab/Screens/ScreenSample.h"

#include <vector>

namespace Tools::Lab {
namespace {

std::vector<ScreenSample>& Samples() {
  static std::vector<ScreenSample> samples;
  return samples;
}

}  // namespace

ScreenSampleRegistration::ScreenSampleRegistration(std::string name, std::function<void(bool)> open,
                                                   std::string feature) {
  Samples().push_back({std::move(name), std::move(open), std::move(feature)});
}

std::span<const ScreenSample> ScreenSamples() { return Samples(); }

}  // namespace Tools::Lab
