/*
 * Checks that the bar writes its text together with the percentage from its progress method, and
 * 0% as long as none is set.
 */
#include "engine/Interface/Label.h"
#include "game/Boot/ProgressBarUI.h"
#include "tests/support/StageTest.h"

namespace Tovra {
namespace {

using ProgressBarUITest = StageTest;

TEST_F(ProgressBarUITest, ShowsItsTextAndTheWholePercentOfItsSource) {
  Build(R"(<ProgressBarUI name="Bar"><Image bind="Fill"/><Label bind="Text"/></ProgressBarUI>)");
  ProgressBarUI& bar = Get<ProgressBarUI>("Bar");
  bar.SetText("Loading");
  RunFrames();
  EXPECT_EQ(bar.Text->Text(), "Loading 0%");
  // The percentage is cut off, not rounded: 0.379 gives 37.
  bar.SetOnProgressMethod([] { return 0.379f; });
  RunFrames();
  EXPECT_EQ(bar.Text->Text(), "Loading 37%");
}

}  // namespace
}  // namespace Tovra
