#include <gmock/gmock.h>

#include "tools/panels/BotFPSLogger.h"
#include "tools/panels/FPSLabel.h"
#include "tools/panels/PhoneMask.h"
#include "tools/panels/ProfilerCounter.h"
#include "tools/playtest/BotConfig.h"

using namespace Tools::Panels;
using namespace testing;

namespace {

TEST(Figures, ALabelShowsRealFramesASecondTwiceASecondOfGameTime) {
  FPSLabel label;
  for (int frame = 0; frame < 29; frame++) label.Step(1.0 / 60, 1.0 / 60);
  EXPECT_EQ(label.Text(), "");
  label.Step(1.0 / 50, 1.0 / 60);
  EXPECT_EQ(label.Text(), "60 fps");
  // At double speed.
  for (int frame = 0; frame < 16; frame++) label.Step(2.0 / 30, 1.0 / 30);
  EXPECT_EQ(label.Text(), "30 fps");
}

TEST(Figures, FrameRatesAreLoggedEveryFiveSeconds) {
  BotFPSLogger logger;
  std::vector<std::string> lines;
  for (int frame = 0; frame < 20; frame++) {
    if (const auto line = logger.Step(frame % 2 ? 0.25f : 0.5f, "3", 12)) lines.push_back(*line);
  }
  EXPECT_THAT(
      lines,
      ElementsAre(R"(BotFPSLogger #1@5: {"min":2.0,"max":4.0,"avg":2.9230769,"location":"3","tables":12})"));
}

TEST(Figures, ACounterAveragesOverItsWholeCapacity) {
  static double total;
  total = 100;
  ProfilerCounter counter([] { return std::optional(total); }, ProfilerCounter::Kind::Total, 4);
  for (const double added : {8, 4}) {
    total += added;
    counter.Sample();
  }
  EXPECT_EQ(counter.GetRecorderFrameAverage(), 3);
  for (const double added : {4, 4, 20}) {
    total += added;
    counter.Sample();
  }
  EXPECT_EQ(counter.GetRecorderFrameAverage(), 8);
  EXPECT_EQ(counter.LastValue(), 20);
  EXPECT_FALSE(
      ProfilerCounter([] { return std::optional<double>(); }, ProfilerCounter::Kind::Level, 4).IsValid());
}

TEST(Figures, ABotsTimesAreShortTexts) {
  const auto bot = Tools::Playtest::BotConfig::FromJson(
      R"({"returnIntervals": ["90", "soon", "1d"], "maxSessionLength": "12h", "useManagers": false})");
  EXPECT_THAT(bot->returnInternvalSeconds(), ElementsAre(90, 86'400));
  EXPECT_THAT(Tools::Playtest::BotConfig().returnInternvalSeconds(),
              ElementsAre(600, 3600, 43'200, 7200, 21'600));
  EXPECT_EQ(bot->minSessionLengthSeconds(), 60);
  EXPECT_EQ(bot->maxSessionLengthSeconds(), 43'200);
  EXPECT_FALSE(bot->useManagers);
}

TEST(Figures, APhonesMaskSuitsItsScreenHeldEitherWay) {
  using enum PhoneMask::Device;
  EXPECT_EQ(PhoneMask::DeviceOfScreen(1125), IPHONE_X);
  EXPECT_EQ(PhoneMask::DeviceOfScreen(2688), IPHONE_XS_MAX);
  EXPECT_EQ(PhoneMask::DeviceOfScreen(1080), std::nullopt);
}

}  // namespace
