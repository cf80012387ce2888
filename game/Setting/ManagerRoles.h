#pragma once

namespace Tovra {

// The area that a manager runs. The stock room is the processing room.
enum class ManagerRoles { GrowRoom, StockRoom, Dispensary, None };
constexpr auto EnumNames(ManagerRoles) { return "GrowRoom, StockRoom, Dispensary, None"; }

}  // namespace Tovra
