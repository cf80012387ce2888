/*
 * Runs the static ConfigValidator three times over one event and compares its log lines, its error
 * count and its event list. That state is shared between the runs, so their order matters: counts
 * of 2, 1 and 0 show that a run starts counting afresh.
 */
#include "game/Setting/Check/ConfigValidator.h"
#include "game/Setting/GameConfigData.h"
#include "tests/game/Setting/Check/EventCheck.h"
#include "tests/support/CapturedLog.h"

namespace Tovra::Check {
namespace {

using testing::HasSubstr;

using ConfigValidatorTest = EventCheck;

TEST_F(ConfigValidatorTest, TheValidatorLogsAndCountsEachErrorOfItsLastRun) {
  // settings refers into this document, which has to live until the last run.
  const auto document = GameConfigData::Parse(Config);
  const GameSettings& settings = document->Settings;
  const CapturedLog log;

  ConfigValidator::InitiateConfigTests(settings, settings.Events,
                                       Files({{"ec3", ""}, {"ec5", R"("x")"}, {"cardEventStrains", ""}}));
  // ElementsAre admits no third line, so the log and the count of 2 must agree.
  EXPECT_THAT(
      log.Lines,
      testing::ElementsAre(
          HasSubstr("ConfigImportTester:: <color=red>Missing Event Crate 3 for event: event1</color>"),
          HasSubstr("Could not find loot box x in event1")));
  EXPECT_EQ(ConfigValidator::totalErrors, 2);
  EXPECT_EQ(ConfigValidator::AllEvents, settings.Events);

  ConfigValidator::InitiateSingleConfigTest(settings, settings.Events[0], BuiltInBalanceFile);
  EXPECT_EQ(ConfigValidator::totalErrors, 1);
  ConfigValidator::InitiateConfigTests(settings, settings.Events, Files({{"etp", R"("StrainLock")"}}));
  EXPECT_EQ(ConfigValidator::totalErrors, 0);
}

}  // namespace
}  // namespace Tovra::Check
