#pragma once

#include <string_view>

// The server on which people meet is somebody's machine, and may be off. Whoever has waited for it in vain
// says so, and then nobody else waits until it answers again.
namespace Tovra::ServerPresence {

// It lies there, and has been silent.
bool IsGoneFrom(std::string_view address);

void SetSilent(bool isSilent);

}  // namespace Tovra::ServerPresence
