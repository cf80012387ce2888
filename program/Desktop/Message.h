#pragma once

#include <string>

namespace Desktop {

// Shows it through the desktop's own notification service, and waits until it has gone. True when the player
// has pressed it.
bool ShowMessage(const std::string& text);

}  // namespace Desktop
