/*
 * Runs a label from one number to another and reads its text halfway, at the end and after a
 * forced finish.
 */
#include "engine/Scene/SceneObject.h"
#include "game/UI/Components/Motion/QuelmarTweenExtensions.h"
#include "game/UI/Components/Text/UILabel.h"
#include "tests/support/StageTest.h"

namespace Quelmar::QuelmarTweenExtensions {
namespace {

using CountingLabel = StageTest;

TEST_F(CountingLabel, RoundsDownOnTheWayAndEndsOnTheFinalAmount) {
  auto& label = Root().AddChild("Total").Add<Tovra::UILabel>();
  DOInitialToFinalValueLabel(label, 99'990, 100'000, 1, true, "/5");
  RunFrames(30);
  // An even pace would stand at 99995 here; the eased one is past 99997 and rounds down.
  EXPECT_EQ(label.Text(), "99997/5");
  RunFrames(30);
  EXPECT_EQ(label.Text(), "100000/5");

  DOInitialToFinalValueReadableLabel(label, 0, 1'250'000, 1, false, "!", 2, "+").Complete();
  EXPECT_EQ(label.Text(), "+1.25 M!");
}

}  // namespace
}  // namespace Quelmar::QuelmarTweenExtensions
