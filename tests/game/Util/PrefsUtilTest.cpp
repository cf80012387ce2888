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
  SetDouble("double", 1e300 / 3);
  preferences.SetString("bad", "12x");

  EXPECT_EQ(GetDouble("double"), 1e300 / 3);
  EXPECT_EQ(GetDouble("bad", 4), 4);
  EXPECT_EQ(GetDouble("absent", 4), 4);
  EXPECT_THAT(log.Lines, testing::ElementsAre("Key: bad, failed to parse as a Double"));
}

}  // namespace
}  // namespace Tovra::PrefsUtil
