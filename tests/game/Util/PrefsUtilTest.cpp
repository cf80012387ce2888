/*
 * Stores values with the typed setters, reads them back with the getters, and checks that an
 * absent or unreadable key gives the caller's default.
 */
#include <gmock/gmock.h>

#include "engine/Storage/Preferences.h"
#include "engine/Storage/TemporaryFolder.h"
#include "game/Util/PrefsUtil.h"
#include "tests/support/CapturedLog.h"

namespace Tovra::PrefsUtil {
namespace {

TEST(PrefsUtil, KeepsEveryDigitAndGivesTheDefaultForWhatIsUnreadable) {
  const CapturedLog log;
  const Engine::TemporaryFolder folder;
  Engine::Preferences preferences(folder.Path());
  // This is 2^53 + 1, which a double cannot hold, so a detour through one would show.
  SetLong("long", 9'007'199'254'740'993);
  SetDouble("double", 1e300 / 3);
  SetBool("bool", false);
  preferences.SetString("bad", "12x");

  EXPECT_EQ(GetLong("long"), 9'007'199'254'740'993);
  EXPECT_EQ(GetDouble("double"), 1e300 / 3);
  EXPECT_FALSE(GetBool("bool", true));
  EXPECT_TRUE(GetBool("absent", true));
  EXPECT_EQ(GetLong("bad", 4), 4);
  EXPECT_EQ(GetDouble("bad", 4), 4);
  EXPECT_EQ(GetDouble("absent", 4), 4);
  // Only the failed GetDouble reports; the failed GetLong and the absent keys add no line.
  EXPECT_THAT(log.Lines, testing::ElementsAre("Key: bad, failed to parse as a Double"));
}

}  // namespace
}  // namespace Tovra::PrefsUtil
