#pragma once

#include <compare>
#include <optional>
#include <string_view>

namespace Tovra {

// A version number. A part that it lacks is -1, so 1.2 comes before 1.2.0.
struct Version {
  // Two to four whole numbers with dots between them.
  static std::optional<Version> Parse(std::string_view text);

  int Major = 0;
  int Minor = 0;
  int Build = -1;
  int Revision = -1;

  friend auto operator<=>(const Version&, const Version&) = default;
};

}  // namespace Tovra
