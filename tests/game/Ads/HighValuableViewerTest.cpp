/*
 * Feeds a series of video revenues to the viewer and checks after each one whether the saved state
 * carries the mark. Entering and leaving follow different rules, so the mark neither comes nor
 * goes at one single limit.
 */
#include <limits>

#include "game/Ads/HighValuableViewer.h"
#include "game/Setting/DefaultSettings.h"
#include "game/Setting/GameConfigData.h"
#include "game/State/GameState.h"
#include "game/State/Root/SavedCommerce.h"
#include "tests/support/SmallWorldTest.h"

namespace Tovra {
namespace {

using HighValuableViewerTest = SmallWorldTest;

TEST_F(HighValuableViewerTest, OneGoodVideoGivesTheMarkAndALowAverageTakesIt) {
  DefaultSettings& settings = *GameConfigData::CurrentData()->Settings.Defaults;
  settings.IsHighValueViewerEnabled = true;
  settings.HighValueViewerThresholdEnter = 0.05f;
  settings.HighValueViewerThresholdExit = 0.02f;
  settings.HighValueViewerMinAdsCount = 5;
  // 0.06 gives the mark on the second view, before five are there. After the fifth the average is
  // 0.103 / 5 = 0.0206, still above 0.02; after the sixth the last five average 0.064 / 5 = 0.0128
  // and the mark goes. At the end 0.11 / 5 = 0.022 keeps it and 0.09 / 5 = 0.018 takes it.
  const std::pair<double, bool> views[] = {{0.04, false}, {0.06, true},   {0.001, true}, {0.001, true},
                                           {0.001, true}, {0.001, false}, {0.04, false}, {0.07, true},
                                           {0.03, true},  {0.03, true},   {0.03, true},  {0.01, true},
                                           {0.01, true},  {0.01, false}};
  HighValuableViewer viewer;
  for (const auto& [revenue, isMarked] : views) {
    viewer.UpdateLastFiveAdsRevenueHistory(revenue);
    EXPECT_EQ(state->Commerce->IsHighValueViewer, isMarked) << "view " << &revenue - &views[0].first;
  }

  viewer.UpdateLastFiveAdsRevenueHistory(1);
  for (const double senseless :
       {std::numeric_limits<double>::quiet_NaN(), std::numeric_limits<double>::infinity(), -1.0}) {
    viewer.UpdateLastFiveAdsRevenueHistory(senseless);
    // Just the 1.0 is there: no senseless value has been added, and none of the fourteen earlier
    // views is left.
    EXPECT_EQ(state->Commerce->LastAdsRevenue(), std::vector{1.0});
  }
  EXPECT_EQ(TakeLog().size(), 3u);

  settings.IsHighValueViewerEnabled = false;
  viewer.CheckConditionsChanged();
  EXPECT_FALSE(state->Commerce->IsHighValueViewer);
  EXPECT_EQ(services.UserProperties["is_hvv"], FakeServices::Value("false"));
}

}  // namespace
}  // namespace Tovra
