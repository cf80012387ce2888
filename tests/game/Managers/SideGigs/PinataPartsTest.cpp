#include <climits>

#include "engine/Core/Clock.h"
#include "game/Managers/SideGigs/Pinata/PinataSideGigBatSubController.h"
#include "game/Managers/SideGigs/Pinata/PinataSideGigPinataSubController.h"
#include "game/Managers/SideGigs/Pinata/PinataSideGigRewardSubController.h"
#include "game/Managers/SideGigs/Pinata/PinataSideGigSetting.h"
#include "game/Managers/SideGigs/Pinata/PinataSideGigWhackSubController.h"
#include "game/Setting/Features/PinataSideGigStatsGameSettings.h"
#include "tests/support/EconomyTest.h"

namespace Tovra {
namespace {

using testing::ElementsAre;
using testing::HasSubstr;

struct PinataPartsTest : EconomyTest {
  static Engine::Ptr<SideGigCharge> Charge(const char* id) {
    auto charge = Engine::MakePtr<SideGigCharge>();
    charge->ChargeId = id;
    return charge;
  }
};

TEST_F(PinataPartsTest, ATapIsGradedByItsOwnTimeAndNotByTheFrameThatHearsOfIt) {
  const PinataSideGigSetting setting = PinataSideGigSettingsProvider::GetConfig("bash").value();
  PinataSideGigWhackSubController whack(setting);
  const auto bat = Engine::MakePtr<PinataBatCharge>();
  bat->Points = {10, 15, 20};
  using enum EPinataMinigameResult;
  // The ring closes within 1.6 seconds, and then begins again.
  const std::pair<double, EPinataMinigameResult> cases[] = {
      {-1, OK},         {0, OK},       {0.959, OK},   {0.961, GOOD}, {1.055, GOOD},       {1.057, PERFECT},
      {1.135, PERFECT}, {1.137, GOOD}, {1.263, GOOD}, {1.265, OK},   {1.6 + 1.1, PERFECT}};
  for (const double frame : {0.01, 0.1, 0.4}) {
    for (const auto& [seconds, grade] : cases) {
      whack.StartSwing(bat);
      const double start = Engine::Clock::Current().RealTime();
      double shown = 0;
      for (; shown + frame < std::min(seconds, 1.6); shown += frame) whack.Tick(frame);
      // Those steps took no time on the clock.
      const auto hit = whack.SubmitWhack(start + seconds - shown);
      EXPECT_EQ(hit->HitQuality, grade) << seconds << " by frames of " << frame;
      EXPECT_EQ(hit->Candy, bat->Points[static_cast<int>(grade)]);
      EXPECT_FALSE(whack.SubmitWhack(0)) << "each ring takes one tap";
    }
  }
}

TEST_F(PinataPartsTest, SumsStopAtTheirEnd) {
  const PinataSideGigSetting setting = PinataSideGigSettingsProvider::GetConfig("bash").value();
  const auto record = Engine::MakePtr<PinataSideGigPinataSubControllerState>();
  record->DamageDone = INT_MAX - 1;
  record->PersonalBustCount = INT_MAX;
  record->CurrentPinataIndex = 4;
  PinataSideGigPinataSubController pinata(record, setting);
  EXPECT_TRUE(pinata.ApplyDamage(60));
  EXPECT_EQ(pinata.GetCurrentHp(), 0);
  pinata.AdvanceToNextPinata();
  EXPECT_EQ(pinata.GetCurrentPinata()->Key, "pot");
  EXPECT_EQ(record->PersonalBustCount, INT_MAX);
}

TEST_F(PinataPartsTest, AnOldListOfBatsTakesNoNewOneAwayAndBringsNoSpentOneBack) {
  const PinataSideGigSetting setting = PinataSideGigSettingsProvider::GetConfig("bash").value();
  const auto record = Engine::MakePtr<PinataSideGigBatSubControllerState>();
  PinataSideGigBatSubController bats("gig", record, setting);
  bats.ApplyServerCharges({Charge("a"), nullptr, Charge(""), Charge("a"), Charge("b")}, 100);
  EXPECT_EQ(bats.TotalBatCount(), 2);
  bats.ConsumeBat(*bats.FindLastCharge(), {});
  EXPECT_EQ(bats.FindLastCharge()->ChargeId, "a");
  bats.ResolveScore("b", true);
  bats.ApplyServerCharges({Charge("a"), Charge("b")}, 110);
  EXPECT_EQ(bats.TotalBatCount(), 1);
}

TEST_F(PinataPartsTest, TheTrackShowsTheNextRewardAndThenTheLast) {
  Configure(R"("pinataSideGigs": [{"k": "gig", "gk": "t", "mpb": 2, "po": ["lost", "pot"]}],
               "pinataSideGigStats": [{"k": "pot", "hp": 9}, {"k": "pot", "hp": 5}],
               "pinataSideGigTeamGoals": [{"k": "3", "gt": "t", "ct": 600}, {"k": "1", "gt": "t", "ct": 100},
                                          {"k": "0", "gt": "other"}, {"k": "2", "gt": "t", "ct": 300}])");
  const PinataSideGigSetting setting = PinataSideGigSettingsProvider::GetConfig("gig").value();
  EXPECT_THAT(TakeLog(), ElementsAre(HasSubstr("no pinata stats for key: lost")));
  ASSERT_EQ(setting.Pinatas.size(), 1u);
  EXPECT_EQ(setting.Pinatas[0]->HitPoints, 9);
  EXPECT_FALSE(PinataSideGigSettingsProvider::GetConfig("none"));
  EXPECT_THAT(TakeLog(), ElementsAre(HasSubstr("no config found for: none")));

  PinataSideGigRewardSubController rewards(Engine::MakePtr<PinataSideGigRewardSubControllerState>(), setting);
  for (const auto& [candy, unlocked, next] : {std::tuple{0, 0, 0}, {99, 0, 0}, {300, 2, 2}, {700, 3, 2}}) {
    EXPECT_EQ(rewards.GetTeamRewardsUnlockedAmount(candy), unlocked) << candy;
    EXPECT_EQ(rewards.GetCurrentRewardSetting(candy), setting.RewardTrack[next]) << candy;
  }
  EXPECT_EQ(rewards.ClaimAll(300).size(), 2u);
  EXPECT_TRUE(rewards.ClaimAll(300).empty());
  EXPECT_EQ(rewards.ClaimAll(600).size(), 1u);
}

TEST(PinataRecordTest, ADamagedOneIsMendedForWhoeverIsInATeam) {
  PinataSideGigState record;
  EXPECT_TRUE(record.Mend());
  record.Pinata = nullptr;
  EXPECT_FALSE(record.Mend());
  record.Team->TeamId = "7";
  EXPECT_TRUE(record.Mend());
  record.Pinata->CurrentPinataIndex = -3;
  record.Bat = nullptr;
  EXPECT_TRUE(record.Mend());
  EXPECT_EQ(record.Pinata->CurrentPinataIndex, 0);
  EXPECT_TRUE(record.Bat && record.Reward);
}

}  // namespace
}  // namespace Tovra
