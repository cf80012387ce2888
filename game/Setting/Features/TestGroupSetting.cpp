/*
 * Reads an A/B test's row and judges its period and minimum version.
 */
#include "game/Setting/Features/TestGroupSetting.h"

#include "engine/Records/FieldList.h"
#include "game/Core/TrustedClock.h"
#include "game/Quelmar/Util/DevLog.h"

namespace Tovra {

void TestGroupSetting::Fields(Engine::FieldList& f) {
  f("k", TestId);
  f("o", Odds);
  f("v", Version);
  f("np", NewPlayerOnly);
  f("sts", StartTimestamp);
  f("ets", EndTimestamp);
  f("mr", MinimumReleaseVersion);
}

Version TestGroupSetting::MinReleaseVersion() const {
  // Qualified, since inside the class Version names the int member.
  if (const auto version = Tovra::Version::Parse(MinimumReleaseVersion)) return *version;
  Quelmar::Dev::LogError("Failed to parse version. Defaulting to 0.0.0");
  return {0, 0, 0};
}

// Both ends count: a test from 100 to 200 is live at 200.
bool TestGroupSetting::IsLive() const { return IsLive(TrustedClock::Time()); }

}  // namespace Tovra
