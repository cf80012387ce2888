#pragma once

#include <functional>
#include <string>

#include "game/Setting/Forward.h"

// For boosts that another room would let earn nothing yet.
namespace Tovra::BoostQuestion {

// Empty where it helps.
std::string Warning(const ConsumableBoostSetting& boost);

// Of one that the player holds: at once where it helps, and else on a yes, which may come after whoever asked
// is gone.
void Use(const ConsumableBoostSetting& boost, std::function<void()> use);

}  // namespace Tovra::BoostQuestion
