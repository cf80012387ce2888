#pragma once

#include <string>
#include <string_view>

#include "game/Core/Version.h"

// The facts of this build.
namespace Tovra::BuildInfoManager {

bool DevelopmentMode();
std::string_view VersionString();
// By which stores and partners know the game.
std::string_view BundleId();
Version version();
// The name by which the servers know this client, on whatever machine it runs: the local config's "platform",
// or "Android".
std::string Platform();

}  // namespace Tovra::BuildInfoManager
