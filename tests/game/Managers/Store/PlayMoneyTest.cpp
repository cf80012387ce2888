/*
 * Checks a purse of play money that grows by a dollar a day and turns payments into open orders.
 * Tests move the clock, pay and then open the purse again from the same data folder, which shows
 * what was really written. A payment counts only once its callback reports that it is on the disk.
 */
#include "engine/Scene/World.h"
#include "engine/Storage/DataFolder.h"
#include "engine/Storage/Files.h"
#include "game/Core/TrustedClock.h"
#include "game/Managers/Store/PlayMoney.h"
#include "tests/support/EconomyTest.h"

namespace Tovra {
namespace {

using testing::IsEmpty;
using testing::SizeIs;

constexpr std::int64_t Day = 86'400;

class PlayMoneyTest : public EconomyTest {
 protected:
  PlayMoneyTest() {
    SetNow(1000);
    Open();
  }

  // As at the next start.
  void Open() {
    // The old purse goes first, so two of them never share the file.
    if (purse) purse->Object().Destroy();
    purse = &Engine::World::Current().Root().AddChild("Purse").Add<PlayMoney>();
    purse->OnBootupCompleted();
    RunFrames(2);
  }
  bool Pay(double dollars) {
    bool isPaid = false;
    // The callback writes to a local variable, so the answer has to come within the two frames
    // below. Without one the payment counts as failed.
    purse->Pay("product", dollars, [&](bool isOnDisk) { isPaid = isOnDisk; });
    RunFrames(2);
    return isPaid;
  }

  Engine::Ref<PlayMoney> purse;
};

TEST_F(PlayMoneyTest, ItStartsWithTenDollarsAndGainsOneADay) {
  const struct {
    std::int64_t Now;
    double Dollars;
  } cases[] = {{1000, 10}, {1000 + Day - 1, 10}, {1000 + Day, 11}, {1000 + 40 * Day, 50}, {0, 10}};
  // Only full days count: a second short of one still gives 10, and 40 days give 10 + 40. A clock
  // before the start takes nothing away.
  for (const auto& [now, dollars] : cases) {
    SetNow(now);
    EXPECT_EQ(purse->Dollars(), dollars) << now;
  }
}

TEST_F(PlayMoneyTest, ADateThatWasWrongOnceNeitherHoldsADollarBackNorPaysOneTwice) {
  constexpr std::int64_t Today = TrustedClock::MinTimeValue + 1000 * Day;
  constexpr std::int64_t Year = 365 * Day;
  const auto openAt = [&](std::int64_t now) {
    SetNow(now);
    Open();
    return purse->Dollars();
  };
  // The file counts in cents, so 1000 are the ten dollars.
  Engine::Files::Write(Engine::DataFolder::Current().PathOf(PlayMoney::FileName),
                       R"({"cents":1000,"counted":)" + std::to_string(Today) + "}");
  EXPECT_EQ(openAt(Today - Year), 10);
  EXPECT_EQ(openAt(Today), 10) << "an empty battery, say";
  EXPECT_EQ(openAt(Today + Year), 375);
  EXPECT_TRUE(Pay(1));
  EXPECT_EQ(openAt(Today), 374);
  EXPECT_EQ(openAt(Today + Day - 1), 374);
  EXPECT_EQ(openAt(Today + Day), 375);
  EXPECT_EQ(openAt(Today + Year), 375);
}

TEST_F(PlayMoneyTest, APaymentTakesNoDayAwayAndOutlivesTheGameUntilItIsClosed) {
  // One cent more than the purse holds.
  EXPECT_FALSE(Pay(10.01));
  SetNow(1000 + Day / 2);
  EXPECT_TRUE(Pay(4.99));
  EXPECT_TRUE(Pay(5));
  // One cent is left, 10 - 4.99 - 5. The day still runs from the start and not from the payments
  // at noon, so the next dollar comes half a day later.
  EXPECT_EQ(purse->DaysUntilCovering(1), 1);
  SetNow(1000 + Day);
  EXPECT_DOUBLE_EQ(purse->Dollars(), 1.01);

  Open();
  const auto orders = purse->OpenOrders();
  ASSERT_THAT(orders, SizeIs(2));
  purse->Close(orders[0].Id, false);
  // Closed with true, the payment comes back: 1.01 + 5 = 6.01. The 4.99 closed with false stay
  // spent.
  purse->Close(orders[1].Id, true);
  EXPECT_THAT(purse->OpenOrders(), IsEmpty()) << "at once, lest it is closed twice";
  // Gives the closing time to reach the disk before the purse is read again.
  RunFrames(3);
  Open();
  EXPECT_THAT(purse->OpenOrders(), IsEmpty());
  EXPECT_DOUBLE_EQ(purse->Dollars(), 6.01);
}

TEST_F(PlayMoneyTest, NothingIsPaidWhileTheDiskFails) {
  const auto file = Engine::DataFolder::Current().PathOf(PlayMoney::FileName);
  std::filesystem::remove(file);
  // A folder under the name of the file makes the writing fail.
  std::filesystem::create_directory(file);
  EXPECT_FALSE(Pay(1));
  EXPECT_EQ(purse->Dollars(), 10);
  EXPECT_THAT(TakeLog(), SizeIs(1));
  std::filesystem::remove(file);
  EXPECT_TRUE(Pay(1));
}

}  // namespace
}  // namespace Tovra
