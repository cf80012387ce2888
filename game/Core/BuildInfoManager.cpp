/*
 * Answers with facts fixed when the program is built, except for the platform name, which the
 * local config can change.
 */
#include "game/Core/BuildInfoManager.h"

#include "game/LocalConfig.h"

namespace Tovra::BuildInfoManager {

bool DevelopmentMode() {
#ifdef DEV_BUILD
  return true;
#else
  return false;
#endif
}

std::string_view VersionString() { return TOVRA_VERSION; }

std::string_view BundleId() { return "com.quelmar.tovra"; }

// TOVRA_VERSION has to parse, as value() is taken without asking first.
Version version() { return Version::Parse(VersionString()).value(); }

std::string Platform() {
  constexpr const char* Usual = "Android";
  return LocalConfig::Instance() ? LocalConfig::Instance()->GetString("platform", Usual) : Usual;
}

}  // namespace Tovra::BuildInfoManager
