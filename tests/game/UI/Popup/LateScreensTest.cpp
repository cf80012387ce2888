/*
 * Checks that a screen not yet built already counts as existing, is built at once when shown, and
 * that the rest follow over the next frames until LateScreens switches itself off.
 */
#include "game/UI/Popup/BasePopup.h"
#include "game/UI/Popup/LateScreens.h"
#include "game/UI/Popup/PopupController.h"
#include "tests/support/GameTest.h"

namespace Tovra {
namespace {

using LateScreensTest = GameTest;

TEST_F(LateScreensTest, AScreenThatIsAskedForIsThereAtOnceAndAllOthersFollowInTheNextFrames) {
  RunUntil([] { return static_cast<bool>(LateScreens::Instance()); });
  LateScreens& late = *LateScreens::Instance();
  // A copy, because late.Names is empty by the time the last loop looks up every screen.
  const std::vector<std::string> names = late.Names;
  EXPECT_TRUE(late.IsAwaited("PopupIdleIncome")) << "the HUD's first frame has built it";
  EXPECT_TRUE(Screens::Exists("PopupRateUs"));
  EXPECT_FALSE(Screens::IsVisible("PopupRateUs"));
  EXPECT_TRUE(late.IsAwaited("PopupRateUs"));
  EXPECT_TRUE(Screens::Show("PopupRateUs"));
  EXPECT_TRUE(Screens::IsVisible("PopupRateUs"));
  Screens::HideAll();

  RunUntil([&] { return late.Names.empty(); });
  RunFrames();
  EXPECT_FALSE(late.IsEnabled());
  for (const std::string& name : names) EXPECT_TRUE(PopupController::Instance()->Find(name)) << name;
}

}  // namespace
}  // namespace Tovra
