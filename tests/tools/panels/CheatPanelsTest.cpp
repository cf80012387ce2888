#include "engine/Storage/Preferences.h"
#include "game/Core/Events/AppEvents.h"
#include "game/Economy/GlobalAdBoostManager.h"
#include "game/Managers/LiveOps/TestGroupManager.h"
#include "game/Setting/DefaultSettings.h"
#include "game/State/Root/SavedCommerce.h"
#include "tests/support/CardsTest.h"
#include "tools/panels/EditTestGroupsCheatPanel.h"
#include "tools/panels/PopupCheatHvv.h"
#include "tools/panels/UnBlockStrainCheatPopup.h"

using namespace Tovra;
using namespace testing;
using namespace Tools::Panels;

namespace {

using CheatPanelsTest = CardsTest;

TEST_F(CheatPanelsTest, LevelsStayWithinWhatAGameCanHave) {
  struct Case {
    const char* Strain;
    int Level;
    int Tables;
    bool IsUp;
    int Then;
  };
  for (const auto& [key, level, tables, isUp, then] : {Case{"Mild", 0, 0, true, 0},
                                                       {"Rich", 3, 0, false, 3},
                                                       {"Plain", 1, 0, true, 2},
                                                       {"Plain", 1, 0, false, 0},
                                                       {"Plain", 1, 1, false, 1},
                                                       {"Plain", 2, 2, false, 1},
                                                       {"Plain", 2, 3, false, 2}}) {
    SCOPED_TRACE(Message() << key << " of level " << level << " on " << tables << " tables");
    Strain(key).Level = level;
    for (int table = 1; table <= 3; table++) Plant(*first, table, table <= tables ? key : "", 1);
    EXPECT_EQ(UnBlockStrainCheatPopup::ChangeLevel(state->FindOrCreateStrainState(key), isUp), then != level);
    EXPECT_EQ(Strain(key).Level, then);
  }
}

TEST_F(CheatPanelsTest, AnEventsDeckGetsNoStrainOfTheMainGame) {
  const EventState& event = StartCardEvent();
  StandAt("eventA");
  const std::vector<std::string> deck = event.StrainsInDeck();
  EXPECT_FALSE(UnBlockStrainCheatPopup::UnlockSelectedStrain("Mild"));
  EXPECT_EQ(event.StrainsInDeck(), deck);
  StandAt("1");
  EXPECT_TRUE(UnBlockStrainCheatPopup::UnlockSelectedStrain("Mild"));
  EXPECT_EQ(Strain("Mild").Level, 1);
}

TEST_F(CheatPanelsTest, OnlyAnAmountCountsAsAVideosRevenue) {
  Tunables().IsHighValueViewerEnabled = true;
  Tunables().HighValueViewerThresholdEnter = 0.02f;
  for (const char* text : {"", "five", "0.1 dollars", "-1", "nan", "inf", "1e999", "1e300"})
    EXPECT_FALSE(PopupCheatHvv::AddAdRevenue(text)) << text;
  EXPECT_THAT(state->Commerce->LastAdsRevenue(), IsEmpty());
  EXPECT_TRUE(PopupCheatHvv::AddAdRevenue("0.05"));
  EXPECT_THAT(state->Commerce->LastAdsRevenue(), ElementsAre(0.05));
  EXPECT_THAT(PopupCheatHvv::Listing(), Contains(" is HVV <color=green> True "));
}

TEST_F(CheatPanelsTest, ChosenTestGroupsComeBackInANewGame) {
  ConfigureCards(R"("testGroups": [{"k": "2x_ad_test", "mr": "1.0"}, {"k": "later", "mr": "99.0"}])");
  EditTestGroupsCheatPanel panel;
  EXPECT_THAT(panel.AvailableTestGroups(), ElementsAre("2x_ad_test"));
  panel.KeepOnRestartToggleChanged(true);
  TimerManager::SetTimeLeft(GlobalAdBoostManager::SharedTimerId, 600);
  panel.AddTestGroup("unknown");
  panel.AddTestGroup("2x_ad_test");
  EXPECT_EQ(TimerManager::GetTimeLeft(GlobalAdBoostManager::SharedTimerId), 0);
  EXPECT_THAT(TestGroupManager::GetAllAssignedTestGroups(), ElementsAre("2x_ad_test"));

  // As when all of the player's data is wiped.
  Engine::Preferences::Current().DeleteAll();
  GameEvents::Trigger_SavedGameReplaced();
  GameStateManager::SetState(Engine::MakePtr<GameState>());
  EXPECT_FALSE(TestGroupManager::IsInGroup("2x_ad_test"));
  EditTestGroupsCheatPanel().Step();
  EXPECT_TRUE(TestGroupManager::IsInGroup("2x_ad_test"));
}

}  // namespace
