/*
 * Answers from DEV_BUILD and TOVRA_VERSION whether this is a development build and which version
 * it is.
 */
#include "game/Managers/BuildInfoManager.h"

namespace Tovra::BuildInfoManager {

bool DevelopmentMode() {
#ifdef DEV_BUILD
  return true;
#else
  return false;
#endif
}

std::string_view VersionString() { return TOVRA_VERSION; }

Version version() { return Version::Parse(VersionString()).value(); }

}  // namespace Tovra::BuildInfoManager
