/*
 * Operates the controls of the grow room with a simulated finger and checks what the touches do to
 * levels, cash, gems, tables and building time. A test opens the first location with a number of
 * planted tables, brings a control into view, touches it and lets frames run before it reads the
 * saved state. Some tests also call the handlers directly or repeat a purchase, to show that
 * nothing is charged twice. Videos are played by a script whose mishaps can be chosen.
 */
#include "bench/samples/Absence.h"
#include "bench/samples/Allocations.h"
#include "bench/samples/ScriptedAds.h"
#include "engine/Core/RandomGenerator.h"
#include "engine/Drawing/View.h"
#include "engine/Interface/Button.h"
#include "engine/Interface/Image.h"
#include "engine/Interface/Label.h"
#include "game/Ads/AdManager.h"
#include "game/Core/Events/InterfaceEvents.h"
#include "game/Economy/Purchases/FloorPurchases.h"
#include "game/Economy/StrainStateQuery.h"
#include "game/Gameplay/ActionMarkerInScene.h"
#include "game/Gameplay/GrowRoom/Controls/GrowRoomExpandUI.h"
#include "game/Gameplay/GrowRoom/Controls/PlotAutomateButton.h"
#include "game/Gameplay/GrowRoom/Controls/PlotBuyButton.h"
#include "game/Gameplay/GrowRoom/Controls/PlotUpgradeButton.h"
#include "game/Gameplay/GrowRoom/GrowRoomController.h"
#include "game/Gameplay/GrowRoom/PlotGroupComponent.h"
#include "game/Managers/Places/ReplantingModeManager.h"
#include "game/Managers/Places/TravelManager.h"
#include "game/Managers/Rewards/ConsumableBoostManager.h"
#include "game/Managers/Time/TimerManager.h"
#include "game/Setting/DefaultSettings.h"
#include "game/Setting/GameSettingsManager.h"
#include "game/Setting/LocationGameSettings.h"
#include "game/Setting/PlotMilestoneSetting.h"
#include "game/Setting/StrainSetting.h"
#include "game/State/Cards/StrainState.h"
#include "game/State/Locations/DispensaryState.h"
#include "game/State/Locations/GrowRoomState.h"
#include "game/State/Locations/PlotState.h"
#include "game/State/Locations/ProcessingRoomState.h"
#include "game/State/Player/OptionsState.h"
#include "game/State/Root/SavedAccount.h"
#include "game/State/Root/SavedCommerce.h"
#include "game/State/Root/SavedTotals.h"
#include "game/UI/Components/Text/PriceColor.h"
#include "game/UI/Popup/Screens.h"
#include "tests/support/FloorTest.h"

namespace {

using namespace Engine;
using namespace Tovra;

class FloorControlsTest : public FloorTest {
 protected:
  // Hidden parts are found as well, so a test can ask whether a button is inactive.
  static SceneObject& Station(std::string_view part) {
    return *FindNamed(GrowRoomExpandUI::Instance()->Object(), part, Among::All);
  }
  template <class T>
  static SceneObject& ButtonOf(SceneObject& branch) {
    return *FindNamed(FindBelow<T>(branch, Among::All)->Object(), "Button", Among::All);
  }
  template <class T>
  static SceneObject& ButtonOf(int table) {
    return ButtonOf<T>(Table(table).Object());
  }
  // The results are dereferenced unchecked, so the screen has to be open when this is called.
  static SceneObject& OnScreen(std::string_view screen, std::string_view part) {
    return *FindNamed(*FindNamed(World::Current().Root(), screen), part);
  }
  static double SecondsLeft() { return RoomExpansion::SecondsLeft(Here()); }

  // A failed assertion here leaves only this helper, and the calling test carries on. The half
  // second gives the screen time to open before the tap.
  void Answer(std::string_view screen, std::string_view button) {
    ASSERT_TRUE(Screens::IsVisible(screen)) << screen;
    RunFor(0.5);
    finger.Tap(OnScreen(screen, button));
    RunFrames(2);
  }

  // Building starts only when the tables of the newest room are planted, which is why callers open
  // the location with four. The timer is then overwritten, so the wait does not depend on the
  // settings.
  void StartBuilding(double seconds) {
    Tap(Station("Buy"));
    ASSERT_TRUE(RoomExpansion::HasStarted(Here()));
    TimerManager::Instance()->SetTimeLeft(Here().ExpansionTimerKey(), seconds);
    RunFrames(2);
  }
};

TEST_F(FloorControlsTest, ATapBuysOneLevelAHoldManyAndAScrollNone) {
  OpenFirstLocation(1);
  // Neither holds the table up.
  Here().ProcessingRoom->AddLevels(300);
  Here().Dispensary->AddLevels(300);
  // The rows separate taps from scrolls by distance and single purchases from repeated ones by
  // time. A drift of 12 is still a tap, while 100 spread over 50 frames is a scroll although the
  // finger moves just 2 a frame. The tap after the flick shows that a scroll leaves nothing behind
  // that blocks the next touch.
  const struct {
    const char* Name;
    double HeldSeconds;
    float Way;
    // None: the finger moves and is lifted within one frame.
    int MoveFrames;
    int Least, Most;
  } gestures[] = {
      {"tap", 0, 0, 1, 1, 1},
      {"slow tap", 0.3, 0, 1, 1, 1},
      {"tap that just repeats", 0.45, 0, 1, 1, 1},
      {"shaky tap", 0.1, 12, 2, 1, 1},
      {"scroll", 0, 90, 6, 0, 0},
      {"slow scroll", 0, 100, 50, 0, 0},
      {"flick", 0, 80, 0, 0, 0},
      {"tap after it", 0, 0, 1, 1, 1},
      {"hold", 1.5, 0, 1, 15, 40},
  };
  for (const auto& gesture : gestures) {
    SCOPED_TRACE(gesture.Name);
    RunFor(1);
    const SceneObject& button = ButtonOf<PlotUpgradeButton>(1);
    LookAt(button);
    const int before = Table(1).plotState()->Level;
    finger.Press(button);
    if (gesture.HeldSeconds > 0) RunFor(gesture.HeldSeconds);
    const Vector2 end = button.transform().WorldPosition() + Vector2{gesture.Way, 0};
    if (gesture.MoveFrames > 0) {
      finger.MoveTo(end, gesture.MoveFrames);
      finger.Release();
    } else {
      // The finger is lifted far away without any movement being reported first, so the distance
      // can be noticed only on release. The platform expects pixels, hence the conversion.
      platform.Events().Fingers().Release(Finger{0}, View::WorldToPixel(end));
    }
    // Purchases that come after the release are counted too, so a repeat that failed to stop would
    // show up.
    RunFor(0.5);
    EXPECT_GE(Table(1).plotState()->Level - before, gesture.Least);
    EXPECT_LE(Table(1).plotState()->Level - before, gesture.Most);
  }
}

TEST_F(FloorControlsTest, TheMaxOptionBuysOnReleaseAndStopsAtTheMilestone) {
  OpenFirstLocation(1);
  State().Account->Options->LevelUpgradeOption = LevelUpgradeOptions::Max;
  const PlotState& table = *Table(1).plotState();
  // This is read before buying, because the next milestone moves on once the level is reached.
  const int milestone = table.NextLevelMilestone()->Level;
  LookAt(ButtonOf<PlotUpgradeButton>(1));
  finger.Press(ButtonOf<PlotUpgradeButton>(1));
  RunFor(1);
  // With this option holding does not buy, since the amount is settled when the finger is lifted.
  EXPECT_EQ(table.Level, 1);
  finger.Release();
  RunFor(2);
  EXPECT_EQ(table.Level, milestone);
  EXPECT_EQ(FindBelow<Label>(*FindNamed(ButtonOf<PlotUpgradeButton>(1), "Title"))->Text(),
            "Level " + std::to_string(milestone));
}

TEST_F(FloorControlsTest, TheGainFollowsTheSwitchForMaxAndAProfitBoost) {
  OpenFirstLocation(1);
  Here().ProcessingRoom->AddLevels(300);
  Here().Dispensary->AddLevels(300);
  LookAt(ButtonOf<PlotUpgradeButton>(1));
  RunFor(1);
  const auto gain = [] { return FindBelow<Label>(*FindNamed(Table(1).Object(), "GainRoot"))->Text(); };
  const std::string ofOneLevel = gain();
  State().Account->Options->LevelUpgradeOption = LevelUpgradeOptions::Max;
  // The option was written straight into the saved state, so the event that announces the change
  // has to be raised by hand.
  GameEvents::Trigger_GrowRoomUpgradeOptionChanged();
  RunFrames(2);
  const std::string ofMax = gain();
  EXPECT_NE(ofMax, ofOneLevel);
  ConsumableBoostManager::ActivateBoost(*GameSettingsManager::FindConsumableBoost("boost_profit_3x_1h"));
  RunFrames(2);
  EXPECT_NE(gain(), ofMax);
}

TEST_F(FloorControlsTest, TheNextMilestonesMarkIsDimUntilItCanBePaid) {
  OpenFirstLocation(1);
  LookAt(ButtonOf<PlotUpgradeButton>(1));
  const auto mark = FindOn<Image>(*FindNamed(Table(1).Object(), "MilestoneMarker"));
  // Going back to payable at the end shows that the mark recovers its colour and does not just
  // lose it.
  for (const bool isPayable : {true, false, true}) {
    SetCash(isPayable ? 1e9 : 1);
    RunFrames(3);
    EXPECT_EQ(mark->IsGreyscale(), !isPayable);
  }
  // Behind a screen it follows, too, if not in every frame.
  Screens::Show("PopupManagers");
  SetCash(1);
  RunFor(0.2);
  EXPECT_TRUE(mark->IsGreyscale());
}

TEST_F(FloorControlsTest, ATableIsBoughtInTurnAndGemsCoverItsPriceOnce) {
  OpenFirstLocation(1);
  // Table 2 is next in turn, so a tap on table 3 neither plants it nor opens a screen.
  Tap(ButtonOf<PlotBuyButton>(3));
  EXPECT_FALSE(Table(3).IsAssigned() || Screens::IsAnyVisible());

  State().AddGems(1000, false, "test");
  const int gems = State().Gems();
  const double spent = Country().LifeTimeSpend;
  const int tables = State().Totals->TotalTablesPurchased;
  // Without cash the purchase has to go through the screen that offers gems.
  SetCash(0);
  const auto strain = StrainStateQuery::UnlockedStrainsWithSeeds().front()->strainSetting();
  const auto button = FindBelow<PlotBuyButton>(Table(2).Object());
  button->AssignSelectedStrain(strain);
  Answer("PopupLazyPurchase", "BuyButton");
  EXPECT_TRUE(Table(2).IsAssigned());
  EXPECT_LT(State().Gems(), gems);

  SetCash(1e6);
  // The table is already taken, so a second attempt with plenty of cash must cost nothing. The
  // spending still grows by the price once, which means that a purchase covered by gems counts as
  // cash spent.
  button->AssignSelectedStrain(strain);
  EXPECT_EQ(Country().LifeTimeSpend - spent, Table(2).plotSetting()->UnlockCost());
  EXPECT_EQ(State().Totals->TotalTablesPurchased - tables, 1);
}

TEST_F(FloorControlsTest, AnEmptyTableHasItsDotOnlyWhileNoMarkPointsThere) {
  OpenFirstLocation(1);
  LookAt(ButtonOf<PlotBuyButton>(2));
  SceneObject& button = *Table(2).BuyButtonRoot;
  const auto dot = FindNamed(button, "red_notification", Among::All);
  // The dot and the mark exclude each other, so the mark must have appeared before the dot is
  // expected to be gone.
  RunUntil([&] { return ActionMarkerInScene::IsShownAt(button); });
  RunFrames(2);
  EXPECT_FALSE(dot->IsActive());
  // No mark leads away from the tables then.
  ReplantingModeManager::Instance()->SetIsReplanting(true);
  RunUntil([&] { return !ActionMarkerInScene::IsShownAt(button); });
  RunFrames(2);
  EXPECT_TRUE(dot->IsActive());
}

TEST_F(FloorControlsTest, ANewPlayerPlantsAutomatesAndRenovatesIntoTheFirstLocation) {
  // The screen for choosing a strain does not have to appear, so it is answered only when it is
  // visible. The table is looked up by its number on each call, which lets the same helper work
  // after the move to the next location.
  const auto plant = [this](int index) {
    Tap(ButtonOf<PlotBuyButton>(index));
    if (Screens::IsVisible("PopupPickStrainForPlot")) {
      RunFor(0.5);
      finger.Tap(OnScreen("PopupPickStrainForPlot", "Select"));
      RunFor(0.5);
    }
    EXPECT_TRUE(Table(index).IsAssigned()) << index;
  };
  Table(1).plotGroupComponent()->OnOpenPressed();
  plant(1);
  Here().Dispensary->SetHasTappedToOpenRoom(true);
  // The dispensary was opened by writing to its state, so the table is refreshed before its
  // automation button is used.
  Table(1).Refresh();
  LookAt(ButtonOf<PlotAutomateButton>(1));
  const auto price = FindOn<Label>(*FindNamed(ButtonOf<PlotAutomateButton>(1), "Price"));
  EXPECT_EQ(price->color(), PriceColor(false));
  SetCash(1e4);
  RunFrames(2);
  EXPECT_EQ(price->color(), PriceColor(true));
  Tap(ButtonOf<PlotAutomateButton>(1));
  EXPECT_TRUE(Here().GrowRoom->IsAutomated());
  // A room that is already automated refuses to be sold again.
  EXPECT_FALSE(FloorPurchases::Automate(Here(), ManagerRoles::GrowRoom));
  plant(2);
  LookAt(Station("RenovateNow"));
  // Renovation is not offered until the third table is planted.
  EXPECT_FALSE(Station("RenovateNow").IsActiveInTree());
  plant(3);

  Tap(Station("RenovateNow"));
  // Closing the question must leave the location as it was, so the first round counts no prestige.
  Answer("PopupPrestige", "Close");
  EXPECT_EQ(Here().PrestigeCount, 0);
  Tap(Station("RenovateNow"));
  Answer("PopupPrestige", "Renovate");
  // The location's key alone is not enough, as the journey must be over before the new floor is
  // touched.
  RunUntil([] { return State().CurrentLocationId == "1" && !TravelManager::Instance()->IsTraveling(); });
  EXPECT_GT(Country().Cash(), 5000);
  RunFor(1);
  Screens::HideAll();
  // The place is introduced.
  RunFor(5);
  plant(1);
}

TEST_F(FloorControlsTest, ARoomIsPaidOnceBuiltAndOpened) {
  OpenFirstLocation(3);
  // Three planted tables are too few, and the tap starts nothing until the fourth is filled.
  Tap(Station("Buy"));
  EXPECT_FALSE(RoomExpansion::HasStarted(Here()));

  Table(4).AssignStrain(*StrainStateQuery::UnlockedStrainsWithSeeds().front()->strainSetting());
  const double spent = Country().LifeTimeSpend;
  const double price = RoomExpansion::Price(Here());
  Tap(Station("Buy"));
  // These calls arrive while the room is being built. They must neither charge the price again nor
  // finish or shorten the work, so the spending equals one price and time is still left.
  GrowRoomExpandUI::Instance()->OnPurchaseClicked();
  GrowRoomExpandUI::Instance()->OnFinishExpansionClick();
  GrowRoomExpandUI::Instance()->OnVIPClick();
  EXPECT_EQ(Country().LifeTimeSpend - spent, price);
  EXPECT_GT(SecondsLeft(), 0);

  RunFor(SecondsLeft() + 0.1);
  Tap(Station("Open"));
  // The room is already open, so finishing again must not add a second one.
  GrowRoomExpandUI::Instance()->OnFinishExpansionClick();
  EXPECT_EQ(Here().ExpansionsAdded, 1);
  EXPECT_EQ(GameScene::Instance()->GrowRoom->PlotGroups().size(), 2u);
  EXPECT_EQ(GrowRoomExpandUI::CalculateUIState(), ExpandUIState::PurchaseCannotAfford);
}

TEST_F(FloorControlsTest, GemsSkipTheWaitButAreKeptWhenItEndsDuringTheQuestion) {
  OpenFirstLocation(4);
  State().AddGems(1000, false, "test");
  const int gems = State().Gems();
  StartBuilding(60);
  Tap(Station("GemSkipButton"));
  EXPECT_TRUE(Screens::IsVisible("PopupConfirmPurchase"));
  // The question is open when the wait drops to 2 seconds. After 1 second the gem button is gone,
  // and after 2.5 the building is done, so the question closes by itself and the gems stay.
  TimerManager::Instance()->SetTimeLeft(Here().ExpansionTimerKey(), 2);
  RunFor(1);
  EXPECT_FALSE(Station("GemSkipButton").IsActiveInTree()) << "nothing is sold for so short a wait";
  RunFor(1.5);
  EXPECT_FALSE(Screens::IsVisible("PopupConfirmPurchase"));
  EXPECT_EQ(State().Gems(), gems);

  // Nobody has opened the finished room, so setting the timer again puts it back under
  // construction.
  TimerManager::Instance()->SetTimeLeft(Here().ExpansionTimerKey(), 3600);
  RunFrames(2);
  const int price = RoomExpansion::GemCost(Here());
  Tap(Station("GemSkipButton"));
  Answer("PopupConfirmPurchase", "Confirm");
  EXPECT_EQ(State().Gems(), gems - price);
  // Paying with gems also opens the room, with no tap on the station in between.
  EXPECT_EQ(Here().ExpansionsAdded, 1);
  EXPECT_FALSE(RoomExpansion::HasStarted(Here()));
}

TEST_F(FloorControlsTest, AVideoShortensTheWaitOnceOrNotAtAllAndNeverLeavesTheStationLoading) {
  using enum Bench::ScriptedAds::Mishap;
  OpenFirstLocation(4);
  // The wait is long enough to last through all the rows, since they share one building site.
  StartBuilding(1e6);
  const struct {
    const char* Name;
    Bench::ScriptedAds::Mishap Mishap;
    // This is both the number of time cuts and the number of views counted. A video that fails to
    // open or is not there still earns the cut, one closed early or never closed earns none, and a
    // double reward counts once.
    int Cuts;
  } videos[] = {{"sound", None, 1},         {"closed", IsClosedEarly, 0},
                {"fails", FailsToOpen, 1},  {"late", RewardsAfterClosing, 1},
                {"twice", RewardsTwice, 1}, {"never", NeverCloses, 0},
                {"no video", HasNoVideo, 1}};
  for (const auto& video : videos) {
    SCOPED_TRACE(video.Name);
    Bench::ScriptedAds ads(video.Mishap);
    ads.VideoSeconds = 1;
    RunFor(0.1);
    const double skipped = State().Totals->TotalGroomRoomExpandTimeSkipped;
    const int views = State().Commerce->TotalAdsViewed;
    Tap(Station("Watch"));
    EXPECT_EQ(Station("GemSkipButton").IsActiveInTree(), !AdManager::IsWaitingForRewardedVideo());
    // The limit of 130 seconds keeps the video that never closes from hanging the loop. By then
    // the waiting must have been given up, or the buttons checked below would still be hidden.
    for (int seconds = 0; seconds < 130 && AdManager::IsWaitingForRewardedVideo(); seconds++) RunFor(1);
    RunFor(3);
    Screens::HideAll();
    EXPECT_EQ(State().Totals->TotalGroomRoomExpandTimeSkipped - skipped,
              video.Cuts * RoomExpansion::AdCutSeconds(Here()));
    EXPECT_EQ(State().Commerce->TotalAdsViewed - views, video.Cuts);
    EXPECT_TRUE(Station("Watch").IsActiveInTree() && Station("GemSkipButton").IsActiveInTree());
  }
}

TEST_F(FloorControlsTest, AVipSkipsTheVideoAndItCountsAsOne) {
  OpenFirstLocation(4);
  StartBuilding(1e6);
  Bench::BecomeVip();
  RunFor(1.1);
  const double seconds = SecondsLeft();
  Tap(Station("VIPButton"));
  // The clock keeps running during the tap, so the difference may be off by up to a second.
  EXPECT_NEAR(seconds - SecondsLeft(), RoomExpansion::AdCutSeconds(Here()), 1);
  EXPECT_EQ(State().Commerce->VipAdsSkipped, 1);
  EXPECT_EQ(State().Commerce->TotalAdsViewed, 0);
}

TEST_F(FloorControlsTest, AVideoThatAnswersAfterItsRoomWasOpenedDoesNothingForTheNext) {
  OpenFirstLocation(4);
  StartBuilding(60);
  Bench::ScriptedAds ads(Bench::ScriptedAds::Mishap::RewardsAfterClosing);
  ads.VideoSeconds = 10;
  Tap(Station("Watch"));
  // The room is ready after 5 seconds but the video lasts 10, so its reward arrives when the next
  // room is already being built.
  TimerManager::Instance()->SetTimeLeft(Here().ExpansionTimerKey(), 5);
  RunFor(6);
  Tap(Station("Open"));
  // The second room's four tables have to be planted before a third room can be started.
  for (int index = 5; index <= 8; index++)
    Table(index).AssignStrain(*StrainStateQuery::UnlockedStrainsWithSeeds().front()->strainSetting());
  RunFor(1);
  StartBuilding(100);
  RunUntil([] { return !AdManager::IsWaitingForRewardedVideo(); });
  EXPECT_EQ(State().Commerce->TotalAdsViewed, 1);
  // A few seconds of the 100 pass before the video answers, so more than 80 must remain. The view
  // itself is still counted.
  EXPECT_GT(SecondsLeft(), 80);
}

TEST_F(FloorControlsTest, WhateverTheTouchesTheCashSpentIsThePriceOfWhatWasGot) {
  OpenFirstLocation(0);
  SetCash(3e7);
  const double spent = Country().LifeTimeSpend;
  Bench::ScriptedAds ads;
  ads.VideoSeconds = 0.3;
  // Works out from the present state what everything bought should have cost. Room 0 comes with
  // the location and is left out, while a room under construction counts as paid. A table at level
  // 3 adds its unlock cost, the price from level 1 to 2 and the price from 2 to 3.
  const auto worth = [] {
    const auto& rooms = Here().LocationSetting()->PlotGroups();
    double sum = 0;
    for (int room = 1; room <= Here().ExpansionsAdded + RoomExpansion::HasStarted(Here()); room++)
      sum += rooms[room]->Cost;
    for (const auto& table : Here().AssignedPlots()) {
      sum += table->plotSetting()->UnlockCost();
      for (PlotState fresh("1", table->Index); fresh.Level < table->Level; fresh.Level++)
        sum += fresh.GetUpgradePriceForNextLevels(1);
    }
    return sum;
  };
  // The fixed seed makes the sequence of touches repeatable, so a failing touch number can be
  // reached again.
  RandomGenerator dice(7);
  for (int touch = 0; touch < 3000; touch++) {
    ads.mishap = static_cast<Bench::ScriptedAds::Mishap>(dice.Range(0, 15));
    const int tables = static_cast<int>(GameScene::Instance()->GetPlotComponents().size());
    // Numbers beyond the last table choose the station, which leaves it a share of the touches
    // however many tables there are.
    const int target = dice.Range(1, tables + 3);
    const SceneObject& place = target <= tables ? ButtonOf<PlotUpgradeButton>(target) : Station("Buy");
    if (Screens::IsVisible("PopupPickStrainForPlot"))
      FindOn<Button>(OnScreen("PopupPickStrainForPlot", "Select"))->Click();
    if (Screens::IsAnyVisible() && dice.Range(0, 3) == 0) Screens::HideAll();
    LookAt(place);
    const Vector2 point = place.transform().WorldPosition() + Vector2{dice.Range(-110.0f, 110.0f), 0};
    finger.Press(point);
    if (dice.Range(0, 30) == 0) RunFor(0.6);
    if (dice.Range(0, 6) == 0) finger.MoveTo(point + Vector2{dice.Range(-80.0f, 80.0f), 0}, 2);
    finger.Release();
    // Comparing after each touch stops the run at the first one that charges a wrong sum. The
    // tolerance absorbs rounding among large amounts.
    ASSERT_NEAR(Country().LifeTimeSpend - spent, worth(), 1) << "after touch " << touch;
  }
  // The comparison would mean little if no room had been bought along the way.
  EXPECT_GE(Here().ExpansionsAdded, 1);
}

TEST_F(FloorControlsTest, ASaleMakesNoControlAllocate) {
  OpenFirstLocation(3);
  State().Account->Options->LevelUpgradeOption = LevelUpgradeOptions::Max;
  SetCash(1e9);
  LookAt(Table(4).Object());
  const auto controls = FindAllBelow<FloorControl>(World::Current().Root());
  // Without enough controls the measurement would pass while stepping almost nothing.
  ASSERT_GT(controls.size(), 6u);
  const auto sell = [&] {
    SetCash(Country().Cash() + 1);
    for (const auto& control : controls) control->Step();
    GrowRoomExpandUI::Instance()->Step();
  };
  // The first sale may still allocate, for instance to fill buffers, so it runs before the one
  // that is measured.
  sell();
  EXPECT_EQ(AllocationsDuring(sell), 0);
}

}  // namespace
