#include <gtest/gtest.h>

#include "bench/samples/PlayedGame.h"
#include "game/Core/PlayedGame.h"
#include "game/Managers/SideGigs/Pinata/PinataSideGigTypeHandler.h"
#include "game/Managers/Time/TimeManager.h"
#include "game/Setting/Features/PinataSideGigStatsGameSettings.h"
#include "game/Setting/Features/SideGigSetting.h"
#include "tools/panels/PinataCheatUI.h"

using namespace Tovra;
using Tools::Panels::PinataCheatUI;

TEST(PinataCheatUITest, PutsARunningPinataIntoAnyState) {
  const ::Bench::PlayedGame played;
  const auto isBash = [](const auto& row) { return row->Key == "backyard-bash"; };
  SideGigSetting& bash = **std::ranges::find_if(SideGigSetting::Scheduled(), isBash);
  const SideGigSetting before = bash;
  bash.StartTimestamp = TimeManager::Time() - 60;
  bash.EndTimestamp = TimeManager::Time() + 86400;
  PinataSideGigTypeHandler::Instance()->EnsureController(bash);
  const auto gig = PinataSideGigTypeHandler::Instance()->FindController(bash.Key);

  PinataCheatUI::SetCurrentPinataIndex(5);
  PinataCheatUI::ForceBustCurrentPinata();
  EXPECT_EQ(gig->GetCurrentPinataSetting()->Key, "hen");
  EXPECT_EQ(gig->TeamCandies(), 25);
  EXPECT_EQ(gig->GetPlayerPinataBustCount(), 1);
  PinataCheatUI::SetCurrentPinataIndex(-1);
  EXPECT_EQ(gig->GetCurrentPinataSetting()->Key, "star");

  PinataCheatUI::TestSetTeamCandies(600);
  EXPECT_FALSE(gig->HasRewardsToClaim());
  PinataCheatUI::TestSetMinPinatasBusted();
  EXPECT_TRUE(gig->HasRewardsToClaim());
  PinataCheatUI::StartGoldenBatCooldown();
  EXPECT_GT(gig->GetGoldenBatAdCooldownRemaining(), 0);
  PinataCheatUI::RemoveGoldenBatAdCooldown();
  EXPECT_EQ(gig->GetGoldenBatAdCooldownRemaining(), 0);
  PinataCheatUI::ForceExpire();
  EXPECT_TRUE(gig->HasEnded());
  EXPECT_LT(bash.EndTimestamp, TimeManager::Time()) << "or the calendar would begin it again";
  bash = before;
  // There is none to change any more.
  PinataCheatUI::TestSetTeamCandies(0);
  EXPECT_EQ(gig->TeamCandies(), 600);
}
