#pragma once

#include <string>

namespace Tovra::Check {

// One thing that is wrong with a configuration.
struct Finding {
  // "locationSettings[2].ps[0].pm"
  std::string Path;
  std::string Reason;

  friend bool operator==(const Finding&, const Finding&) = default;
};

}  // namespace Tovra::Check
