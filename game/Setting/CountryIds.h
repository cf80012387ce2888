#pragma once

#include <string_view>

// The countries after the garage, in the order in which they open.
namespace Tovra::CountryIds {

inline constexpr std::string_view America = "1";
inline constexpr std::string_view Canada = "2";
inline constexpr std::string_view Europe = "3";
inline constexpr std::string_view Moon = "4";
inline constexpr std::string_view Britain = "5";
inline constexpr std::string_view Australia = "6";
inline constexpr std::string_view Mars = "7";

}  // namespace Tovra::CountryIds
