#include "game/Gameplay/Rooms/LevelPress.h"
#include "game/State/Locations/CountryState.h"
#include "tests/support/SmallBusinessTest.h"

namespace Tovra {
namespace {

struct LevelPressTest : SmallBusinessTest {
  LevelPressTest() { first->countryState()->SetCash(1000); }

  // Whether a held button buys a level of the first table, whose room makes that much. The bottler makes 5.
  bool Holds(int growRoom, double price = 30, int milestone = 10) {
    SetRates(*first, growRoom, 5, 60);
    const LevelPress::Offer offer{Prospect::OfTableLevels(*first->FindPlot(1), 1), price, milestone};
    return press.GoesOn(offer, [this] { timesTold++; });
  }

  LevelPress press;
  int timesTold = 0;
};

TEST_F(LevelPressTest, AHoldEndsWithTheLevelsThatBringSomethingAndGoesOnForWhoPressesAgain) {
  EXPECT_TRUE(Holds(4) && Holds(5));
  EXPECT_FALSE(Holds(6) || Holds(6));
  // Though a manager's shift has ended meanwhile.
  EXPECT_FALSE(Holds(4));
  EXPECT_EQ(timesTold, 1);
  EXPECT_TRUE(press.HasBought());

  press.Begin();
  EXPECT_TRUE(Holds(6) && Holds(7));
  // Much cash for nothing, and the next milestone, stop him again.
  EXPECT_FALSE(Holds(8, 400));
  press.Begin();
  EXPECT_FALSE(Holds(10, 30, 25));
  EXPECT_EQ(timesTold, 3);

  // That was not said of levels which have helped since.
  press.Begin();
  EXPECT_TRUE(Holds(10, 30, 25) && Holds(4, 30, 25));
  EXPECT_FALSE(Holds(6, 30, 25));
}

TEST_F(LevelPressTest, AHoldTakesALeadThatIsSoonEarned) {
  EXPECT_TRUE(Holds(5, 10) && Holds(6, 10) && Holds(7, 10));
  EXPECT_FALSE(Holds(8, 10));
}

TEST_F(LevelPressTest, LiftingTheFingerIsATapWhereNothingWasBought) {
  EXPECT_FALSE(Holds(6));
  EXPECT_FALSE(press.HasBought());
  EXPECT_EQ(timesTold, 1);

  // That tap asks already.
  press = {};
  EXPECT_FALSE(Holds(6, 400));
  EXPECT_FALSE(press.HasBought());
  EXPECT_EQ(timesTold, 1);

  SetRates(*first, 6, 5, 60);
  const LevelPress::Offer offer{Prospect::OfTableLevels(*first->FindPlot(1), 1), 400, 10};
  EXPECT_TRUE(press.MustAsk(offer));
  press.Believe(offer);
  press.Begin();
  EXPECT_TRUE(!press.MustAsk(offer) && Holds(6, 400));
}

}  // namespace
}  // namespace Tovra
