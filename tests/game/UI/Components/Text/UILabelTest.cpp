/*
 * Changes a label's text and size while its object is inactive, then checks that both arrive once
 * it is shown.
 */
#include "engine/Interface/Label.h"
#include "game/UI/Components/Text/UILabel.h"
#include "tests/support/StageTest.h"

namespace Tovra {
namespace {

using UILabelTest = StageTest;

TEST_F(UILabelTest, AppendsToTheAuthoredTextWhileItsScreenIsStillHidden) {
  Build(R"(<Label name="Level" text="Level " active="false"><with><UILabel/></with></Label>)");
  UILabel& label = Get<UILabel>("Level");
  // The wrapper must already return the authored text here, or only the 7 would remain.
  label.SetText(label.Text() + "7");
  label.SetFontSize(61);
  Object("Level").SetActive(true);
  EXPECT_EQ(Get<Engine::Label>("Level").Text(), "Level 7");
  EXPECT_EQ(Get<Engine::Label>("Level").Style().Size, 61);
}

}  // namespace
}  // namespace Tovra
