#pragma once

#include <functional>

#include "engine/Records/Ptr.h"
#include "game/Forward.h"

// Asks whether a seed may leave its town, and tells what would grow there instead.
namespace Tovra::SeedQuestion {

// Fetches it on a yes, and then calls back. Does nothing without an offer.
void Ask(const Engine::Ptr<StrainState>& strain, std::function<void()> onFetched);

}  // namespace Tovra::SeedQuestion
