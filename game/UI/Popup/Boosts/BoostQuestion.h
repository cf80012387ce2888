#pragma once

#include <functional>
#include <string>

#include "engine/Records/Ptr.h"
#include "game/Setting/Forward.h"

// For boosts that another room would let earn nothing yet.
namespace Tovra::BoostQuestion {

// Empty where it helps.
std::string Warning(const ConsumableBoostSetting& boost);

// Whatever button uses one that the player holds goes this way: at once where it helps, and else on a yes,
// which may come after whoever asked is gone.
void Use(const Engine::Ptr<ConsumableBoostSetting>& boost, std::function<void()> onUsed = {});

}  // namespace Tovra::BoostQuestion
