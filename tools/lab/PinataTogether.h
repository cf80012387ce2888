#pragma once

namespace Tools::Lab {

// Two games run side by side against one server, each in a process of its own, as on two phones. Each player
// bursts a pinata, and must see and grab the other's within moments. Nothing else may run yet, as both begin
// as copies of this process.
void PlayPinataTogether();

}  // namespace Tools::Lab
