#pragma once

#include <string>
#include <string_view>

namespace Tovra {

// The orders of the lists of cards, as the saved game spells them.
namespace StrainSortOptions {

inline constexpr std::string_view LowToHigh = "lth";
inline constexpr std::string_view HighToLow = "htl";

// Whatever is neither counts as from high to low.
inline void Toggle(std::string& order) { order = order == LowToHigh ? HighToLow : LowToHigh; }

}  // namespace StrainSortOptions

namespace ManagerSortOptions = StrainSortOptions;
namespace EventStrainSortOptions = StrainSortOptions;

}  // namespace Tovra
