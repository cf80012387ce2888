#pragma once

namespace Tovra {

// m * c^x, m * x + c and x^m + c.
enum class CurveType { Exponential, Linear, ExpXtoMPlusC };
constexpr auto EnumNames(CurveType) { return "Exponential, Linear, ExpXtoMPlusC"; }

}  // namespace Tovra
