/*
 * Lists the plant types, with their names in the same order.
 */
#pragma once

namespace Tovra {

enum class PlantTypes { Indica, Sativa, Hybrid };
constexpr auto EnumNames(PlantTypes) { return "Indica, Sativa, Hybrid"; }

}  // namespace Tovra
