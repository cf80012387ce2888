/*
 * Plays the upgrade screens and the screen for income earned while away, with a scripted finger
 * and with absences, journeys and restarts. A floor without plants keeps the cash still, so
 * amounts can be compared exactly; tests that need income furnish a location themselves. The first
 * group treats shop, processing room and table alike and checks levels against prices. The second
 * keeps apart the cash that is already in the state, the cash that waits at another location and
 * the cash that the display admits to, and checks that their sum is paid once.
 */
#include <gmock/gmock.h>

#include "bench/samples/Absence.h"
#include "bench/samples/Allocations.h"
#include "bench/samples/Furnishing.h"
#include "bench/samples/JoinedEvent.h"
#include "bench/samples/PlayedGame.h"
#include "bench/samples/ScriptedAds.h"
#include "engine/Input/ScriptedFinger.h"
#include "engine/Interface/Label.h"
#include "engine/Scene/Search.h"
#include "engine/Scene/World.h"
#include "game/Ads/AdManager.h"
#include "game/Boot/PreloaderScene.h"
#include "game/Core/GameEvents.h"
#include "game/Core/RateMarks.h"
#include "game/Gameplay/GameScene.h"
#include "game/Managers/Events/EventManager.h"
#include "game/Managers/GameStateManager.h"
#include "game/Managers/Places/CountryManager.h"
#include "game/Managers/Places/ReplantingModeManager.h"
#include "game/Managers/Places/TravelManager.h"
#include "game/Managers/Time/TimerManager.h"
#include "game/Saving/GameStateSaveManager.h"
#include "game/Setting/DefaultSettings.h"
#include "game/Setting/Event/EventSetting.h"
#include "game/Setting/GameConfigData.h"
#include "game/Setting/GameSettingsManager.h"
#include "game/Setting/ManagerSetting.h"
#include "game/Setting/PlotMilestoneSetting.h"
#include "game/Setting/StrainSetting.h"
#include "game/State/Cards/ManagerLocationState.h"
#include "game/State/Cards/ManagerState.h"
#include "game/State/Countdowns.h"
#include "game/State/GameState.h"
#include "game/State/Locations/CountryState.h"
#include "game/State/Locations/DispensaryState.h"
#include "game/State/Locations/GrowLocationState.h"
#include "game/State/Locations/PlotState.h"
#include "game/State/Locations/ProcessingRoomState.h"
#include "game/State/Player/OptionsState.h"
#include "game/State/Root/SavedAccount.h"
#include "game/State/Root/SavedCommerce.h"
#include "game/UI/Components/Text/PriceColor.h"
#include "game/UI/Hud/BalanceLabels.h"
#include "game/UI/Popup/Details/UpgradeScreen.h"
#include "game/UI/Popup/IdleIncome/PopupIdleIncome.h"
#include "game/UI/Popup/PopupController.h"
#include "game/Util/NumberFormat.h"
#include "tests/support/CapturedLog.h"

namespace {

using namespace Engine;
using namespace Tovra;

// The real game at a location without plants, so that only the screens change the cash.
struct QuietFloorTest : testing::Test {
  QuietFloorTest() {
    // Location 1 comes last, as the tests go on from there; location 2 is the other one, where
    // cash may wait.
    for (const char* id : {"2", "1"}) Furnish(played, {.LocationId = id, .Rooms = 1, .EmptyTables = 100});
    RunFor(1);
  }
  ~QuietFloorTest() override { EXPECT_THAT(log.Lines, testing::IsEmpty()); }

  static GameState& State() { return *BaseComponent::gameState(); }
  static GrowLocationState& Here() { return *State().CurrentLocationState(); }
  // Tied to location 1 and not to the player's place, so it stays the same country while a test
  // travels.
  static CountryState& Country() { return *State().FindLocationState("1")->countryState(); }
  static SceneObject& Part(std::string_view name) {
    // Looks only on the popup on top. When a question opens above a screen, the same call finds
    // the parts of the question.
    return *FindNamed(PopupController::Instance()->TopMostPopup()->PopupGameObject(), name);
  }
  static std::string TextOf(std::string_view name) { return FindOn<Label>(Part(name))->Text(); }
  void RunFor(double seconds) { played.game.RunFor(seconds); }
  // The default of 0.05 seconds is a tap; more time makes it a hold. The run after lifting lets
  // the screen act on the release.
  void Press(std::string_view name, double seconds = 0.05) {
    finger.Press(Part(name));
    RunFor(seconds);
    finger.Release();
    RunFor(0.2);
  }

  // Stands before the game, so warnings during its construction are caught as well.
  CapturedLog log{Log::Level::Warning};
  Bench::PlayedGame played;
  // Needs the platform of the game and therefore has to be declared after it.
  ScriptedFinger finger{played.platform, Application::Current()};
  Lifetime listener;
};

struct DetailsTest : QuietFloorTest {
  struct Subject {
    const char* Screen;
    // A reference into the state: reading gives the present level, and writing sets it without
    // paying.
    int& Level;
    std::function<double(int levels)> PriceOf;
    std::function<int()> LevelsToMilestone;
  };

  // Also plants the first strain on table 1 at every call. A test that wants the table empty must
  // clear it after the last call.
  std::vector<Subject> Subjects() {
    PlotState& table = *Here().FindOrCreatePlot(1);
    table.SetStrainKey(FirstStrain());
    // The functions refer to the room in the state, so they may outlive this call. Rooms are asked
    // for the price up to an absolute level, the table for a number of further levels, and PriceOf
    // hides the difference.
    const auto of = [](const char* screen, RoomState& room) {
      return Subject{screen, room.Level,
                     [&room](int levels) { return room.GetUpgradeCostToLevel(room.Level + levels); },
                     [&room] { return room.LevelsToNextMilestone(); }};
    };
    return {of("PopupDispensaryDetails", *Here().Dispensary),
            of("PopupProcessingRoomDetails", *Here().ProcessingRoom),
            {"PopupTableDetails", table.Level,
             [&table](int levels) { return table.GetUpgradePriceForNextLevels(levels); },
             [&table] { return table.NextLevelMilestone()->Level - table.Level; }}};
  }
  // So that its levels bring something.
  void MakeSlowest(const Subject& subject) {
    // Compares addresses, since Level refers to the same number in both lists. The chosen one gets
    // level 1 and the others 400, so it is what holds the income back.
    for (const Subject& each : Subjects()) each.Level = &each.Level == &subject.Level ? 1 : 400;
    // The levels were written directly, so the rates have to be told of the change.
    RateMarks::LocationChanged("1");
  }
  static std::string FirstStrain() { return GameSettingsManager::Settings().Strains.front()->Key; }
  void Open(const char* screen) {
    // Closes the screens first, so the one opened is on top, where Part looks for it.
    Screens::HideAll();
    Screens::Show(screen, {.PlotIndex = 1});
    RunFor(0.6);
  }
};

TEST_F(DetailsTest, ATapBuysOneLevelAndAHoldBuysFromItsFirstRepeatOn) {
  for (const Subject& subject : Subjects()) {
    SCOPED_TRACE(subject.Screen);
    Country().SetCash(1e30);
    MakeSlowest(subject);
    // Showing it twice must not double what a press does.
    Screens::Show(subject.Screen, {.PlotIndex = 1});
    Open(subject.Screen);
    // A hold that has repeated buys one more level on lifting, except at the dispensary. There
    // 0.45 seconds buy 1 level and elsewhere 2; 0.7 seconds buy 3 or 4.
    const int onLifting = subject.Screen == std::string("PopupDispensaryDetails") ? 0 : 1;
    // A press of 0.3 seconds is still a tap and buys on lifting. The first repeat comes between
    // 0.3 and 0.45 seconds. The short press after a hold shows that the hold leaves nothing
    // behind.
    const std::pair<double, int> presses[] = {
        {0.05, 1}, {0.3, 1}, {0.45, 1 + onLifting}, {0.05, 1}, {0.7, 3 + onLifting}};
    for (const auto& [seconds, levels] : presses) {
      const int before = subject.Level;
      Press("UpgradeButton", seconds);
      EXPECT_EQ(subject.Level - before, levels) << seconds;
    }
  }
}

TEST_F(DetailsTest, MaxBuysWhatTheCashAllowsUpToTheMilestoneOnceHoweverLongItIsHeld) {
  // Each kind counts in its own decimal place, so 111 at the end means that each was reached
  // exactly once.
  int milestones = 0;
  GameEvents::OnDispensaryMilestoneReached.Subscribe(listener, [&] { milestones += 1; });
  GameEvents::OnProcessingMilestoneReached.Subscribe(listener, [&] { milestones += 10; });
  GameEvents::OnPlotMilestoneReached.Subscribe(listener, [&](const std::string&) { milestones += 100; });
  Open("PopupDispensaryDetails");
  // Chosen on one screen, the option holds for the other two as well.
  Press("Max");
  for (const Subject& subject : Subjects()) {
    SCOPED_TRACE(subject.Screen);
    Country().SetCash(0);
    Open(subject.Screen);
    const int first = subject.Level;
    const int milestone = first + subject.LevelsToMilestone();
    // The milestone must lie beyond three levels, or it and not the cash would limit the purchase
    // below.
    ASSERT_GT(milestone, first + 3);

    Press("UpgradeButton");
    EXPECT_EQ(subject.Level, first);
    EXPECT_EQ(FindOn<Label>(Part("CostLabel"))->color(), PriceColor(false));

    const double price = subject.PriceOf(3);
    // One more than the price of three levels, so rounding cannot cost the third. Less than 3 may
    // remain after the purchase.
    Country().AddCash(price + 1);
    RunFor(0.05);
    EXPECT_THAT(TextOf("LevelCountLabel"), testing::HasSubstr("x3"));
    // Held for a whole second, in which single levels would repeat; here one purchase is all.
    Press("UpgradeButton", 1);
    EXPECT_EQ(subject.Level, first + 3);
    EXPECT_LT(Country().Cash(), 3);

    // Now the cash would pay for far more, and the milestone sets the limit.
    Country().SetCash(1e30);
    Press("UpgradeButton");
    EXPECT_EQ(subject.Level, milestone);
  }
  EXPECT_EQ(milestones, 111);
}

TEST_F(DetailsTest, WhoeverInsistsOnLevelsThatBringNothingPaysWhatHeHasRead) {
  const Subject shop = Subjects().front();
  // Takes away the plant that Subjects() has just set, so further levels of the shop bring
  // nothing.
  Here().FindPlot(1)->SetStrainKey({});
  Open(shop.Screen);
  Press("Max");
  const int before = shop.Level;
  Country().SetCash(shop.PriceOf(3) + 1);
  Press("UpgradeButton");
  RunFor(0.6);
  // The press has bought nothing so far but opened a question, on which "Buy" is found.
  EXPECT_EQ(shop.Level, before);
  // The cash grows while the question is open. It has named three levels, so three are bought and
  // not as many as the cash would now allow.
  Country().SetCash(1e30);
  Press("Buy");
  EXPECT_EQ(shop.Level, before + 3);
}

TEST_F(DetailsTest, NothingIsSoldAtTheLastMilestone) {
  for (const Subject& subject : Subjects()) {
    // Writes through the reference to the state, far beyond the last milestone. Neither a long
    // press nor plenty of cash may then change level or cash.
    const int top = subject.Level = 100'000;
    Country().SetCash(1e200);
    Open(subject.Screen);
    Press("UpgradeButton", 1);
    EXPECT_EQ(subject.Level, top) << subject.Screen;
    EXPECT_EQ(Country().Cash(), 1e200);
    EXPECT_EQ(TextOf("CostLabel"), "Maxed!");
  }
}

TEST_F(DetailsTest, CashThatLeavesTheOfferAsItIsAllocatesNothing) {
  State().Account->Options->LevelUpgradeOption = LevelUpgradeOptions::Max;
  for (const Subject& subject : Subjects()) {
    // The cash is set before the screen opens, so its labels are already written. The extra 0.01
    // does not reach a fourth level, and the step has nothing new to show.
    Country().SetCash(subject.PriceOf(3) + 0.1);
    Open(subject.Screen);
    Popup& screen = *PopupController::Instance()->Find(subject.Screen);
    Country().AddCash(0.01);
    // Steps this screen alone, so allocations elsewhere in the game are not counted.
    EXPECT_EQ(AllocationsDuring([&] { screen.StepShowing(); }), 0) << subject.Screen;
  }
}

TEST_F(DetailsTest, ADiscountManagerLowersTheOpenOfferAndWhatItSavesIsCounted) {
  MakeSlowest(Subjects().front());
  Here().Dispensary->AddLevels(30);
  Open("PopupDispensaryDetails");
  const double full = Here().Dispensary->GetUpgradeCost();
  const std::string fullText = TextOf("CostLabel");
  for (const auto& setting : GameSettingsManager::Settings().Managers) {
    // Once a manager has lowered the price, the others are passed over, so the first one that has
    // an effect stays.
    if (setting->Role != ManagerRoles::Dispensary || Here().Dispensary->GetUpgradeCost() < full) continue;
    const ManagerLocationState& manager = *Here().FindOrCreateManager(*setting);
    manager.managerState()->Level = 1;
    // The timer keeps the manager active for longer than the test runs.
    TimerManager::Instance()->SetTimeLeft(manager.ActiveTimerId(), 1000);
    Here().Dispensary->SetManagerId(manager.ManagerId);
  }
  const double price = Here().Dispensary->GetUpgradeCost();
  ASSERT_LT(price, full);
  // The screen is not opened again; a short run must be enough for the new price to appear.
  RunFor(0.05);
  EXPECT_NE(TextOf("CostLabel"), fullText);

  double announced = 0;
  GameEvents::OnCashSaved.Subscribe(listener, [&](const std::string&, double saved) { announced += saved; });
  // There is enough for the full price, but only the lowered one may be spent. With 1000 and 900,
  // for example, 100 would count as saved, in the total and in the event alike.
  Country().SetCash(full);
  Press("UpgradeButton");
  EXPECT_EQ(Here().CashSpentUpgradingDispensary, price);
  EXPECT_NEAR(Here().TotalCashSavedFromDiscountManagers, full - price, full * 1e-5);
  EXPECT_EQ(announced, Here().TotalCashSavedFromDiscountManagers);
}

TEST_F(DetailsTest, TheReplantingModeEndsWithAJourney) {
  finger.Tap(*FindNamed(*FindNamed(World::Current().Root(), "Replanting"), "Begin"));
  EXPECT_TRUE(ReplantingModeManager::Instance()->IsReplanting());
  played.TravelTo("2");
  EXPECT_FALSE(ReplantingModeManager::Instance()->IsReplanting());
}

struct IdleIncomeTest : QuietFloorTest {
  // Puts back the configuration kept when the fixture was built, so changes to it do not reach the
  // next test.
  ~IdleIncomeTest() override { GameConfigData::Replace(world); }

  // A reference, so tests can also write what waits at location 2.
  static double& Waiting() { return State().FindLocationState("2")->UncollectedCash; }
  static std::string CashOnHud() {
    return FindOn<Label>(FindBelow<CashBalanceLabel>(World::Current().Root())->Object())->Text();
  }
  static PopupIdleIncome& Screen() { return *PopupIdleIncome::Instance(); }
  // As the button says.
  static int Price() { return std::stoi(FindBelow<Label>(Part("Multiply"))->Text()); }
  // The player had 7. This location has added 1000 to that, and 500 wait at the other.
  void Welcome() {
    Country().SetCash(1007);
    Waiting() = 500;
    // The income given here is already in the cash; it only tells the screen how much of the 1007
    // is new. With true, hiding the screen collects.
    Screen().ShowForTimestep({.Seconds = 7200, .Income = 1000}, {}, true);
    RunFor(0.6);
  }

  Ptr<GameConfigData> world = GameConfigData::CurrentData();
};

TEST_F(IdleIncomeTest, EachWayPaysItsMultipleOnceAndLeavesWhatWasEarnedMeanwhile) {
  // The VIP stands last because that status lasts, and the other ways must go through a video or
  // gems.
  const struct {
    const char* Button;
    bool AsVip;
    int Factor;
    bool CostsGems = false;
  } ways[] = {{"Collect", false, 1},
              {"Close", false, 1},
              {"Double", false, 2},
              {"Multiply", false, 3, true},
              {"Double", true, 2}};
  // Just enough for the night's price, so "Multiply" can be paid.
  State().AddGems(GameSettingsManager::Defaults().IdleIncomeGemCost, false, "test");
  for (const auto& way : ways) {
    SCOPED_TRACE(way.Button);
    if (way.AsVip) Bench::BecomeVip();
    Welcome();
    // The state already holds 1007, but the display holds back what the screen has yet to pay out.
    EXPECT_THAT(CashOnHud(), testing::StartsWith("7"));
    const int gems = State().Gems();
    const int price = way.CostsGems ? Price() : 0;
    Waiting() += 30;
    Press(way.Button);
    // Others get time for the video to end; for a VIP the payment must be there without one.
    RunFor(way.AsVip ? 0 : 5);
    EXPECT_FALSE(Screen().IsVisible());

    // Late calls to a closed screen, which must not pay a second time.
    Screen().Hide();
    Screen().DoubleClicked();
    Screen().VIPClicked();
    Screen().GemTripleClicked();
    RunFor(5);
    // 1500 is the 1000 already in the cash and the 500 waiting: 1507 once, 3007 doubled, 4507
    // tripled. The 30 earned since the screen opened stay where they are.
    EXPECT_EQ(Country().Cash(), 7 + 1500 * way.Factor);
    EXPECT_NEAR(NumberFormat::Parse(CashOnHud()), Country().Cash(), 50);
    EXPECT_EQ(Waiting(), 30);
    EXPECT_EQ(gems - State().Gems(), price);
  }
  // The late call of VIPClicked in every round must not count; only the one press by the VIP does.
  EXPECT_EQ(State().Commerce->VipAdsSkipped, 1);
}

TEST_F(IdleIncomeTest, TheTimeBesideTheCashIsWhatIsPaid) {
  constexpr double Hour = 3600;
  ASSERT_EQ(GameSettingsManager::Defaults().MaxSecondsIdleIncome, 24 * Hour);
  Timestep timeAway;
  // Absences add up while none is collected, each counted for 24 hours at most: 16.01, then 40.01,
  // then 64.01 hours instead of 70.01, which is 2 days and 16 hours. The extra hundredth keeps the
  // sum from falling just below a full hour.
  const struct {
    double Hours;
    const char* Text;
  } absences[] = {{16.01, "16h"}, {24, "1d 16h"}, {30, "2d 16h (max)"}};
  for (const auto& [hours, text] : absences) {
    GameStateManager::Instance()->AddSeconds(hours * Hour, TimestepReason::Sync);
    timeAway += GameStateManager::Instance()->CurrentTimeStep;
    Screen().ShowForTimestep(timeAway, {}, true);
    EXPECT_EQ(TextOf("TimeLabel"), text);
    Screens::HideAll();
  }
}

TEST_F(IdleIncomeTest, AnEventThatEndsMeanwhileIsPaidUntilThen) {
  constexpr int Hour = 3600;
  const std::int64_t duration = EventManager::FindEventSetting("eventCastle")->DurationSeconds();
  // The event has three hours left when the player goes away for twelve. The few seconds played
  // before that bring the time paid to just under three hours.
  Bench::JoinEvent("eventCastle", duration - 3 * Hour);
  Furnish(played, {.LocationId = "eventCastle", .Rooms = 1});
  Bench::StayAway(played, 12 * Hour);
  ASSERT_TRUE(Screen().IsVisible());
  EXPECT_THAT(TextOf("TimeLabel"), testing::StartsWith("2h 59m"));
}

TEST_F(IdleIncomeTest, TheCashOfAbsencesBehindTheOpenScreenIsSeenOnceEachIsCollected) {
  Furnish(played, {.LocationId = "1", .Rooms = 1, .Level = 30});
  Country().SetCash(0);
  // The first absence opens the screen, and the other two happen behind it.
  for (int absence = 0; absence < 3; absence++) Bench::StayAway(played, 3600);
  const double hour = Country().Cash() / 3;
  ASSERT_GT(hour, 0);
  // The display starts at 0. Hiding the first screen lets it show one hour, and the next covers
  // the two remaining absences together, so it goes on to three.
  for (const double collected : {0.0, hour, 3 * hour}) {
    EXPECT_NEAR(NumberFormat::Parse(CashOnHud()), collected, hour * 0.1);
    Screens::Hide("PopupIdleIncome");
    RunFor(5);
  }
}

TEST_F(IdleIncomeTest, TheCashOfAnEventCostsNoGemsOnceItHasEndedBehindTheOpenScreen) {
  constexpr int Hour = 3600;
  const std::int64_t duration = EventManager::FindEventSetting("eventCastle")->DurationSeconds();
  Bench::JoinEvent("eventCastle", duration - 3 * Hour);
  Furnish(played, {.LocationId = "eventCastle", .Rooms = 1});
  // After one hour the event still has two left, and gems may multiply its cash. The twelve hours
  // that follow end it, and the button must be gone.
  for (const int hours : {1, 12}) {
    Bench::StayAway(played, hours * Hour);
    ASSERT_TRUE(Screen().IsVisible());
    EXPECT_EQ(static_cast<bool>(FindNamed(Screen().Object(), "Multiply")), hours == 1);
  }
}

TEST_F(IdleIncomeTest, AShortAbsenceIsMultipliedForLessThanANight) {
  Furnish(played, {.LocationId = "2", .Rooms = 1});
  const double income = Country().BaseProfitPerSecond();
  ASSERT_GT(income, 0);
  // Nothing waits elsewhere, so the price depends only on the income handed over below.
  Waiting() = 0;
  int last = 0;
  for (const double hours : {0.1, 1.0, 4.0, 9.0}) {
    const double seconds = 3600 * hours;
    Screen().ShowForTimestep({.Seconds = seconds, .Income = income * seconds}, {}, true);
    EXPECT_GT(Price(), last) << hours;
    // Tripling adds the income twice more, so it is worth skipping twice the time away.
    EXPECT_EQ(Price(), Countdowns::GemCostToSkip(2 * seconds)) << "as much as the same cash costs elsewhere";
    last = Price();
    Screens::HideAll();
  }
  const auto& settings = GameSettingsManager::Defaults();
  for (const int nights : {1, 3}) {
    const double seconds = nights * settings.MaxSecondsIdleIncome;
    // From a full night on, the price goes by nights: three cost three times the fixed price. The
    // thousandth on top must not raise it.
    Screen().ShowForTimestep({.Seconds = seconds, .Income = income * seconds * 1.001}, {}, true);
    EXPECT_EQ(Price(), nights * settings.IdleIncomeGemCost);
    Screens::HideAll();
  }
}

TEST_F(IdleIncomeTest, WhatManagersMakeOfAShortAbsenceCostsNoMoreThanItsHours) {
  Furnish(played, {.LocationId = "2", .Rooms = 1, .HasBoosts = true});
  const double rate = CountryManager::CalculateCountryGenerationPerSecond(Country().CountryId);
  // Managers make more than twice the plain income here, so a price by cash alone would come out
  // well above that of the hours.
  ASSERT_GT(rate, 2 * Country().BaseProfitPerSecond());
  Waiting() = 0;
  constexpr double Seconds = 3 * 3600;
  Screen().ShowForTimestep({.Seconds = Seconds, .Income = rate * Seconds}, {}, true);
  EXPECT_NEAR(Price(), Countdowns::GemCostToSkip(2 * Seconds), 1);
}

TEST_F(IdleIncomeTest, AVideoThatGoesWrongNeitherPaysTwiceNorLeavesTheButtonDead) {
  using enum Bench::ScriptedAds::Mishap;
  const struct {
    Bench::ScriptedAds::Mishap Mishap;
    bool IsClosedMeanwhile;
    double Seconds;
    // 0 when the screen must still be open.
    int Factor;
  } cases[] = {{RewardsTwice, false, 3, 2},
               {RewardsAfterClosing, false, 3, 2},
               {RewardsAfterClosing, true, 3, 1},
               {NeverRewards, false, 4, 0},
               {NeverCloses, false, 121, 0}};
  for (const auto& [mishap, isClosedMeanwhile, seconds, factor] : cases) {
    SCOPED_TRACE(static_cast<int>(mishap));
    Bench::ScriptedAds ads(mishap);
    Welcome();
    Press("Double");
    RunFor(4.5);
    if (isClosedMeanwhile) {
      // Pays 1500 once while the video is still open, so a reward after it comes too late.
      Press("Collect");
      // The late answer must not double the next welcome either.
      Screen().ShowForTimestep({.Seconds = 7200, .Income = 1}, {}, true);
    }
    RunFor(seconds);
    if (factor == 0) {
      // Nothing was paid and nothing taken: the cash is as Welcome() left it.
      EXPECT_EQ(Country().Cash(), 1007);
      EXPECT_TRUE(Part("RetryLabel").IsActiveInTree());
      // The same ads now behave, so the second press must work and pay double.
      ads.mishap = None;
      Press("Double");
      RunFor(4.5);
    }
    // Paid out, the screen is closed; it is open only where a second welcome was shown after
    // "Collect".
    EXPECT_EQ(Screen().IsVisible(), isClosedMeanwhile);
    EXPECT_EQ(Country().Cash(), 7 + 1500 * (factor == 0 ? 2 : factor));
    Screens::HideAll();
  }
}

TEST_F(IdleIncomeTest, WithoutGemsOrWithoutCollectingOnHideNothingIsPaid) {
  State().DeductGems(State().Gems(), "test", "test");
  Welcome();
  Press("Multiply");
  EXPECT_TRUE(Screens::IsVisible("PopupLazyPurchase"));
  EXPECT_TRUE(Screen().IsVisible());

  // Shown by its key and not by ShowForTimestep, the screen does not collect when it is hidden.
  Screens::Show("PopupIdleIncome", {.Key = Country().CountryId});
  Screens::HideAll();
  EXPECT_EQ(Country().Cash(), 1007);
  EXPECT_EQ(Waiting(), 500);
}

TEST_F(IdleIncomeTest, WhatThePlaceOfThePlayerEarnsBehindTheMapIsNotMultiplied) {
  double& here = State().CurrentLocationState()->UncollectedCash;
  Bench::BecomeVip();
  Country().SetCash(7);
  here = 1000;
  Waiting() = 500;
  Screens::Show("PopupIdleIncome", {.Key = Country().CountryId});
  RunFor(0.6);
  Press("Double");
  // Only the 500 at the other location are doubled: 7 + 1000. What the present place has earned
  // stays uncollected.
  EXPECT_EQ(Country().Cash(), 7 + 2 * 500);
  EXPECT_EQ(here, 1000);
}

TEST_F(IdleIncomeTest, ComingHomeFromAbroadWelcomesThePlayerWithWhatHasWaited) {
  Furnish(played, {.LocationId = "6", .Rooms = 1, .EmptyTables = 100});
  Bench::StayAway(played, 7200);
  Country().SetCash(7);
  State().FindLocationState("1")->UncollectedCash = 1000;
  Waiting() = 500;
  played.TravelTo("1");
  RunFor(1);
  ASSERT_TRUE(Screen().IsVisible());
  EXPECT_THAT(CashOnHud(), testing::StartsWith("7"));
  constexpr bool IsKilled = true;
  // The game is ended without warning before anything was collected, and the welcome must come
  // again with the same 7 on display.
  played.Restart(0, IsKilled);
  RunFor(1);
  ASSERT_TRUE(Screen().IsVisible());
  EXPECT_THAT(CashOnHud(), testing::StartsWith("7"));
  Press("Collect");
  // Now the payment must have been kept. Otherwise the screen would return or the cash would not
  // be 1507.
  played.Restart(0, IsKilled);
  RunFor(1);
  EXPECT_FALSE(Screens::IsVisible("PopupIdleIncome"));
  EXPECT_EQ(Country().Cash(), 1507);
  EXPECT_EQ(Waiting(), 0);
}

TEST_F(IdleIncomeTest, WhoLeavesTheGameOnAFlightIsNotOfferedTheCashOfOneCountryInAnother) {
  Furnish(played, {.LocationId = "6", .Rooms = 1, .EmptyTables = 100});
  Furnish(played, {.LocationId = "1", .Rooms = 1, .Level = 30});
  // Location 2 lies in the same country as the start and location 6 abroad, so only the first
  // arrival may offer the cash.
  for (const auto& [destination, isWelcomed] : {std::pair("2", true), {"6", false}}) {
    TravelManager::Instance()->TravelTo(destination, false);
    // Waits for the loading screen, so the absence falls into the middle of the journey.
    played.RunUntil([] { return Screens::IsVisible("PopupLocationLoading"); });
    Bench::StayAway(played, 7200);
    RunFor(10);
    EXPECT_EQ(State().CurrentLocationId, destination);
    EXPECT_EQ(Screens::IsVisible("PopupIdleIncome"), isWelcomed);
    Screens::HideAll();
    played.TravelTo("1");
  }
  // Nor is he told of it at home, where he may have spent it since.
  played.Restart(0);
  RunFor(1);
  EXPECT_FALSE(Screens::IsVisible("PopupIdleIncome"));
}

TEST_F(IdleIncomeTest, WhoLeavesTheGameOnAJourneyIsWelcomedAtItsEnd) {
  TravelManager::Instance()->TravelTo("2", false);
  played.RunUntil([] { return Screens::IsVisible("PopupLocationLoading"); });
  // Reports two hours gone by during the journey. The welcome has to wait: a moment later the
  // loading screen must still be there.
  GameStateManager::Instance()->OnTimeSync.Raise({7200, 5, TimestepReason::Sync});
  RunFor(0.1);
  EXPECT_TRUE(Screens::IsVisible("PopupLocationLoading"));
  RunFor(5);
  EXPECT_EQ(State().CurrentLocationId, "2");
  EXPECT_TRUE(Screens::IsVisible("PopupIdleIncome"));
}

TEST_F(IdleIncomeTest, WhoHasQuitIsWelcomedWithTheTimeAndTheCashOfOneAbsence) {
  Furnish(played, {.Rooms = 1, .Level = 5});
  // From an empty purse, all cash after the restart comes from the absence. Had it been paid
  // twice, the ratio below would be near 0.5.
  Country().SetCash(0);
  played.Restart(7200);
  played.RunUntil([] { return Screens::IsVisible("PopupIdleIncome"); });
  EXPECT_EQ(TextOf("TimeLabel"), "2h");
  EXPECT_NEAR(NumberFormat::Parse(TextOf("ProfitLabel")) / Country().Cash(), 1, 0.01);
}

TEST_F(IdleIncomeTest, NothingIsLostOrDoubledByAPauseAJourneyOrTheEndOfTheGame) {
  const std::pair<const char*, std::function<void()>> interruptions[] = {
      {"pause", [&] { Bench::StayAway(played, 7200); }},
      {"journey", [&] { played.TravelTo("2"); }},
      {"end", [&] {
         GameStateSaveManager::Instance()->Save();
         PreloaderScene::Restart();
         // First the old scene has to go. Otherwise the next wait would be met at once by the
         // scene that is about to end.
         played.RunUntil([] { return !GameScene::Instance(); });
         played.RunUntil([] { return GameScene::Instance() && PopupIdleIncome::Instance(); });
         RunFor(3);
       }}};
  for (const auto& [name, interrupt] : interruptions) {
    played.TravelTo("1");
    Welcome();
    interrupt();
    Screens::HideAll();
    // Whether the interruption has collected or not, 1007 in the cash and 500 waiting must still
    // add up to 1507.
    EXPECT_EQ(Country().Cash() + Waiting(), 1507) << name;
  }
}

TEST_F(IdleIncomeTest, AVideoIsPaidAlsoAfterALongCallInTheMiddleOfIt) {
  // The video has to be loaded before the press, so that it is already playing when the call comes
  // a second later.
  played.RunUntil(AdManager::HasRewardedVideoAd);
  Welcome();
  Press("Double");
  RunFor(1);
  Bench::StayAway(played, 7200);
  RunFor(10);
  Screens::HideAll();
  // Doubled as if there had been no call, 7 + 3000, and the long absence adds nothing on this
  // floor without plants.
  EXPECT_EQ(Country().Cash(), 7 + 1500 * 2);
  EXPECT_EQ(Waiting(), 0);
}

}  // namespace
