#pragma once

#include <memory>

#include "game/Managers/Inbox/BaseLinkAction.h"

namespace Tovra {

// All that a link can ask for, in the order in which one link's actions have their turn.
std::vector<std::unique_ptr<BaseLinkAction>> MakeLinkActions();

}  // namespace Tovra
