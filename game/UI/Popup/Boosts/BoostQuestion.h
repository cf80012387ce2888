#pragma once

#include <functional>

#include "game/Setting/Forward.h"

// Asks whether to use a boost that the player holds where another room would let it earn nothing yet.
namespace Tovra::BoostQuestion {

// At once where it helps, and else on a yes, which may come after whoever asked is gone.
void Use(const ConsumableBoostSetting& boost, std::function<void()> use);

}  // namespace Tovra::BoostQuestion
