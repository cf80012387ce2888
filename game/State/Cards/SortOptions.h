#pragma once

#include <string_view>

namespace Tovra {

// The orders of the lists of cards, as the saved game spells them.
namespace StrainSortOptions {

inline constexpr std::string_view LowToHigh = "lth";
inline constexpr std::string_view HighToLow = "htl";

}  // namespace StrainSortOptions

namespace ManagerSortOptions = StrainSortOptions;
namespace EventStrainSortOptions = StrainSortOptions;

}  // namespace Tovra
