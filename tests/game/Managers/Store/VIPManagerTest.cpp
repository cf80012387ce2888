/*
 * Checks how long VIP status lasts and what gems it brings. The tests set an expiry time or add a
 * paid period, move the clock and run frames, on which VIPManager notices the end of a period and
 * gathers the gems of each day. Gathered gems reach the player's balance only through CollectGems.
 */
#include "game/Core/Events/StoreEvents.h"
#include "game/Core/TrustedClock.h"
#include "game/Managers/GameStateManager.h"
#include "game/Managers/Store/VIPManager.h"
#include "game/State/Store/VIPState.h"
#include "tests/support/EconomyTest.h"

namespace Tovra {
namespace {

class VIPManagerTest : public EconomyTest {
 protected:
  VIPManagerTest() {
    state->vipState()->SubscriptionInfo = Engine::MakePtr<SubscriptionStatus>();
    // Only the end is set, so this is a period whose beginning is not known.
    state->vipState()->SubscriptionInfo->ExpireTs = 1000;
  }
};

TEST_F(VIPManagerTest, TheStatusLastsForThePaidPeriodAndAGraceThatIsAllowed) {
  // The end itself no longer counts: 999 is inside and 1000 is not. A grace of 60 seconds moves
  // that limit to 1060.
  const struct {
    std::string AllowsGrace;
    std::int64_t Now;
    bool IsVip;
  } cases[] = {{"false", 999, true}, {"false", 1000, false}, {"true", 1059, true}, {"true", 1060, false}};
  for (const auto& expected : cases) {
    Configure(R"("defaults": {"VIPGracePeriodDuration": 60, "VIPAllowGracePeriod": )" + expected.AllowsGrace +
              "}");
    SetNow(expected.Now);
    EXPECT_EQ(VIPManager::IsVipUser(), expected.IsVip) << expected.Now;
  }
}

TEST_F(VIPManagerTest, ItsEndIsAnnouncedOnce) {
  Configure("");
  SetNow(900);
  // The manager has to see the status running first, or there would be no change to announce.
  RunFrames(2);
  int changes = 0;
  GameEvents::OnVIPSubscriptionChanged.Subscribe(*VIPManager::Instance(), [&] { changes++; });

  SetNow(1000);
  RunFrames(3);
  EXPECT_EQ(changes, 1);
}

TEST_F(VIPManagerTest, EachDayOfThePaidPeriodBringsGemsThatWaitUntilTheyAreCollected) {
  constexpr std::int64_t day = 86'400;
  Configure(R"("vip": [{"k": "vip", "IAPId": "p", "Active": true, "Days": 30, "GemsPerDay": 10}])");
  state->vipState()->SubscriptionInfo->ExpireTs = 90 * day;
  SetNow(80 * day);
  RunFrames();
  EXPECT_EQ(VIPManager::GemsToCollect(), 10) << "of a period whose beginning is unknown";

  // A new state drops the 10 gems above, so the counting starts from nothing.
  state = Engine::MakePtr<GameState>();
  GameStateManager::SetState(state);
  SetNow(2000);
  VIPManager::AddPaidPeriod(*VIPManager::GetActiveVIPSetting());
  // A day counts as soon as it begins: 3.5 days have touched four, which makes 40. After 30 days
  // nothing is added, so 90 days still give 300.
  for (const auto& [time, gems] : {std::pair{0.0, 10}, {0.9, 10}, {3.5, 40}, {29.9, 300}, {90.0, 300}}) {
    SetNow(2000 + static_cast<std::int64_t>(time * day));
    RunFrames();
    EXPECT_EQ(VIPManager::GemsToCollect(), gems) << time;
  }
  VIPManager::CollectGems();
  // The second call finds nothing left to collect.
  VIPManager::CollectGems();
  EXPECT_EQ(state->Gems(), 300);

  // A period that follows on a running one is added to it.
  for (int period = 0; period < 2; period++) VIPManager::AddPaidPeriod(*VIPManager::GetActiveVIPSetting());
  // The first period ran out long ago and adds nothing, so two new ones of 30 days make 60.
  EXPECT_NEAR(VIPManager::StatusSecondsLeft(), 60 * day, 1);
}

TEST_F(VIPManagerTest, ADateThatWasWrongForOneStartBringsNoDaysGemsTwice) {
  constexpr std::int64_t day = 86'400;
  constexpr std::int64_t today = TrustedClock::MinTimeValue + 1000 * day;
  Configure(R"("vip": [{"k": "vip", "IAPId": "p", "Active": true, "Days": 30, "GemsPerDay": 10}])");
  SetNow(today);
  VIPManager::AddPaidPeriod(*VIPManager::GetActiveVIPSetting());
  // The first two starts touch six days, 6 * 10 = 60. Going back a year and returning to the same
  // day must leave that sum alone.
  for (const std::int64_t now : {today, today + 5 * day, today - 365 * day, today + 5 * day}) {
    SetNow(now);
    RunFrames();
  }
  EXPECT_EQ(VIPManager::GemsToCollect(), 60);
}

}  // namespace
}  // namespace Tovra
