/*
 * Plays a spinning clip through a sequence on a built object and checks where the object stands
 * during, after and back before the turn.
 */
#include "engine/Clips/ClipPlayer.h"
#include "game/Quelmar/QuelmarAnimatonExtensions.h"
#include "tests/support/StageTest.h"

using namespace Engine;
using namespace Quelmar::QuelmarAnimatonExtensions;

using QuelmarAnimatonExtensionsTest = StageTest;

TEST_F(QuelmarAnimatonExtensionsTest, APlayStepTakesTheLengthOfItsClipAndALastFrameStepHoldsItsEnd) {
  SceneObject& spinner = Build(R"(<ClipPlayer clip="Kit/Spin"/>)");
  ClipPlayer& player = *FindOn<ClipPlayer>(spinner);
  Sequence(spinner)
      .Append(DOPlayCurrentAnimationClip(player))
      .Append(DOSetAnimationToLastFrame(player, "Kit/Spin"));
  // The clip lasts about a second: it still plays at 0.9 and has ended at 1.2.
  RunFor(0.9);
  EXPECT_TRUE(player.IsPlaying());
  RunFor(0.3);
  EXPECT_FALSE(player.IsPlaying());
  EXPECT_EQ(spinner.transform().Rotation(), -360);

  JumpToFirstFrame(player);
  EXPECT_EQ(spinner.transform().Rotation(), 0);
}
