#pragma once

#include "engine/Platform/HeadlessPlatform.h"

namespace Tools::Lab {

// With toasts, a message, tooltips, the cards and a customer's badge.
Engine::Picture DrawHud(Engine::HeadlessPlatform& platform);
// Gems and cash fly to their balances, which it prints. Throws unless those count up to what was credited.
Engine::Picture DrawRewardFilm(Engine::HeadlessPlatform& platform);

}  // namespace Tools::Lab
