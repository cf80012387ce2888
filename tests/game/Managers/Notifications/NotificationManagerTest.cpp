/*
 * Checks which reminders get scheduled when the player leaves the game, with what delay and text.
 * A test shapes a small game state, pauses the manager through Leave and reads what the scripted
 * driver then holds. The constructor's crate settings supply a baseline reminder, id 1, against
 * which the tests for boosts, unlock prices, the silence option and video ads show their
 * difference. Two paths do not go through Leave: the padding to an hour of the day is called
 * directly, and a pressed notification is picked up while frames run.
 */
#include "bench/samples/ScriptedNotifications.h"
#include "engine/Scene/World.h"
#include "game/Economy/GlobalAdBoostManager.h"
#include "game/Managers/GameStateManager.h"
#include "game/Managers/Notifications/NotificationManager.h"
#include "game/Managers/Time/TimerManager.h"
#include "game/Setting/CountrySetting.h"
#include "game/Setting/DefaultSettings.h"
#include "game/Setting/GameConfigData.h"
#include "game/Setting/LocationGameSettings.h"
#include "game/State/GameState.h"
#include "game/State/Player/OptionsState.h"
#include "game/State/Root/SavedAccount.h"
#include "game/State/Root/SavedBusiness.h"
#include "tests/support/SmallWorldTest.h"

namespace Tovra {
namespace {

using testing::ElementsAre;
using testing::IsEmpty;

constexpr int Hour = 3600;

struct NotificationManagerTest : SmallWorldTest {
  NotificationManagerTest() {
    // The crate falls due 10800 seconds after the stamp set below, which is the "1 in 180"
    // (minutes) the first test expects.
    ConfigureWith(R"("freeChestSchedule": [{"i": 1, "ct": "Crate1", "t": 10800}])");
    Tunables().MaxFreeCratesStacking = 1;
    Tunables().PNMinTime = 60;
    Tunables().MaxSecondsIdleIncome = 12 * Hour;
    state->Account->Options = Engine::MakePtr<OptionsState>();
    state->Business->SetLastFreeCrateCollectedStamp(state->Account->TrackedTs);
  }

  static DefaultSettings& Tunables() { return *GameConfigData::CurrentData()->Settings.Defaults; }
  // Each as its id, its minutes and its text.
  std::vector<std::string> Leave() {
    // A pause replaces what an earlier one scheduled, so Leave can be called repeatedly in one
    // test and come back empty after it held two.
    manager->OnGamePaused();
    std::vector<std::string> all;
    for (const auto& [id, notification] : driver.Scheduled)
      all.push_back(std::to_string(id) + " in " + std::to_string(notification.Seconds / 60) + ": " +
                    notification.Message);
    return all;
  }

  // Declared before the manager so that it exists when the manager is added and outlives it. The
  // constructor body, and with it the settings, runs after both.
  Bench::ScriptedNotifications driver;
  Engine::Ref<NotificationManager> manager =
      Engine::World::Current().Root().AddChild("Notifications").Add<NotificationManager>();
};

TEST_F(NotificationManagerTest, CallsForACrateAndForABoostThatEnds) {
  EXPECT_THAT(Leave(), ElementsAre("1 in 180: Free Basic Crate is ready to open!"));

  // The reminder comes 20 minutes before the boost ends: 120 - 20 = 100 minutes.
  GlobalAdBoostManager::ExtendLocationBoost("1", 2 * Hour);
  EXPECT_THAT(Leave(),
              ElementsAre(testing::_, testing::MatchesRegex("2 in 100: Your .*x Profit bonus in .* expires "
                                                            "in 20 minutes!")));
  // One second past the crate's 10800, so it is already there to be opened and needs no call.
  PassTime(3 * Hour + 1);
  // Takes 7200 - 1200 - 60 = 5940 seconds off the timers. At most 1260 of the boost remain, so its
  // warning would be no more than 60 seconds away, which PNMinTime = 60 does not let through.
  TimerManager::Instance()->AdvanceTimers(2 * Hour - 20 * 60 - 60);
  EXPECT_THAT(Leave(), IsEmpty()) << "the crate waits, and the boost has a minute too little";
}

TEST_F(NotificationManagerTest, AReminderCanWaitForAnHourOfThePlayersDay) {
  // It is nine in the morning.
  platform.SetUtcNow(Engine::HeadlessPlatform::DefaultStart + std::chrono::hours(9));
  // The result is the whole wait from now to the first AtHour after Seconds have gone by. 20 hours
  // from nine is five the next morning, so eight o'clock is 23 hours away; 50 hours lead to
  // eleven, and 18 is 7 more, 57. An hour that is just striking counts for the next day (24), and
  // a negative wait counts as none.
  const struct {
    int Seconds, AtHour, Hours;
  } cases[] = {{0, 18, 9}, {-5, 18, 9}, {0, 9, 24}, {0, 8, 23}, {20 * Hour, 8, 23}, {50 * Hour, 18, 57}};
  for (const auto& [seconds, atHour, hours] : cases)
    EXPECT_EQ(NotificationManager::PadForTimeZone(seconds, atHour), hours * Hour) << seconds << ' ' << atHour;
}

TEST_F(NotificationManagerTest, CallsForWhatCanBePaidInTime) {
  Tunables().PNAffordCountryEnabled = Tunables().PNAffordLocationEnabled = true;
  Tunables().PNMinTime = 5;
  Plant("1", 1, 3);
  const double rate = state->FindCountryState("1")->BaseProfitPerSecond();
  ASSERT_GT(rate, 0);
  const double townCost = GameSettingsManager::FindLocation("2")->UnlockCost();
  CountrySetting& country = *GameSettingsManager::FindCountry("2");

  // The town alone, both, and what takes longer than anything is earned for.
  const std::pair<double, std::vector<int>> cases[] = {
      {13 * Hour, {1, 4}}, {6 * Hour, {1, 3, 4}}, {3, {1, 4}}};
  // The price is set to what the tables earn in the given time. 13 hours exceed the 12 of
  // MaxSecondsIdleIncome and 3 seconds fall below PNMinTime = 5, so id 3, the country, appears
  // only for 6 hours.
  for (const auto& [seconds, expected] : cases) {
    country.SetUnlockCost(seconds * rate);
    Leave();
    std::vector<int> ids;
    for (const auto& [id, notification] : driver.Scheduled) ids.push_back(id);
    EXPECT_EQ(ids, expected) << seconds;
  }
  EXPECT_EQ(driver.Scheduled[4].Message, "Ready to unlock Town 2!");
  EXPECT_EQ(driver.Scheduled[4].Seconds, static_cast<int>(townCost / rate));
}

TEST_F(NotificationManagerTest, WhoeverSwitchesThemOffGetsNoneOfThoseThatWait) {
  // Schedules the crate first, so the second Leave has to remove something and not merely add
  // nothing.
  Leave();
  state->Account->Options->SilenceNotifications = true;
  EXPECT_THAT(Leave(), IsEmpty());
}

TEST_F(NotificationManagerTest, AVideoIsNoLeaving) {
  GameStateManager::LostFocusReason = GameStateManager::AppBackgroundReason::VideoAd;
  EXPECT_THAT(Leave(), IsEmpty());
  // The reason is static and would otherwise carry over into the tests that run after this one.
  GameStateManager::LostFocusReason = GameStateManager::AppBackgroundReason::Unknown;
}

TEST_F(NotificationManagerTest, AsksOnceForPermissionAndTellsOfAPress) {
  manager->OnBootupCompleted();
  manager->OnBootupCompleted();
  EXPECT_EQ(driver.TimesAsked, 1);
  // Nothing is called on the manager from here on; it has to notice the press by itself in the
  // frames below.
  driver.Pressed = 4;
  platform.JumpClock(2);
  RunFrames(2);
  EXPECT_EQ(CountCalls("push_notification_triggered"), 1);
}

}  // namespace
}  // namespace Tovra
