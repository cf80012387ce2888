#pragma once

namespace Tovra {

// How a table came by its levels.
enum class ETableLevelupSource { SingleUpgrade, MaxUpgrade, VipRenovation };

}  // namespace Tovra
