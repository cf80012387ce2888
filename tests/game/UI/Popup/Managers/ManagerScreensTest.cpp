/*
 * Plays hiring, shifts, rests, reuse and upgrades of managers on a furnished business, chiefly by
 * clicking named buttons and reading the labels of cards and popups. A click on a card may bring
 * up a question, a gem purchase or an offer for what is missing, which Answer, Spend and Cover
 * then settle. Time moves by pushing the timers forward and running frames so that the cards catch
 * up. Gems start at 100 and Tokins at 0, so amounts can be checked exactly.
 */
#include <gmock/gmock.h>

#include "bench/samples/Allocations.h"
#include "bench/samples/Furnishing.h"
#include "bench/samples/PlayedGame.h"
#include "engine/Core/NumberText.h"
#include "engine/Interface/Button.h"
#include "engine/Interface/Label.h"
#include "engine/Interface/ScrollView.h"
#include "engine/Scene/World.h"
#include "game/Economy/GameStateQuery.h"
#include "game/Managers/Time/TimerManager.h"
#include "game/Setting/GameSettingsManager.h"
#include "game/Setting/LocationGameSettings.h"
#include "game/Setting/ManagerSetting.h"
#include "game/Setting/ManagerUpgradeSettings.h"
#include "game/Setting/PlotGroupSetting.h"
#include "game/Setting/QuelmarTimespanExtensions.h"
#include "game/State/Cards/ManagerLocationState.h"
#include "game/State/Cards/ManagerState.h"
#include "game/State/GameState.h"
#include "game/State/Locations/CountryState.h"
#include "game/State/Locations/DispensaryState.h"
#include "game/State/Locations/GrowLocationState.h"
#include "game/State/Locations/GrowRoomState.h"
#include "game/State/Locations/PlotGroupState.h"
#include "game/UI/Components/Arrangement/TransformToggle.h"
#include "game/UI/Components/Records/ManagerInfoComponent.h"
#include "game/UI/Popup/Managers/ManagerTexts.h"
#include "game/UI/Popup/Managers/PopupManagers.h"
#include "game/UI/Popup/Managers/PopupManagersList.h"
#include "game/UI/Popup/PopupController.h"
#include "tests/support/CapturedLog.h"

namespace Tovra {
namespace {

using namespace Engine;
using enum ManagerRoles;
using testing::Contains;
using testing::ElementsAre;
using testing::IsSupersetOf;

// The shipped world, with a small business of two rows at location "1" and 100 gems.
class ManagerScreensTest : public testing::Test, protected CommonServices {
 protected:
  ManagerScreensTest() {
    Bench::Furnish(played, {.Rooms = 2, .Level = 10});
    // Adds the difference, which may be negative, so the player has exactly 100 gems whatever the
    // furnished game gave.
    State().AddGems(100 - State().Gems(), false, "test");
    State().SetTokins(0);
  }
  // Every test built on the fixture also fails if a warning was logged while it ran.
  ~ManagerScreensTest() override { EXPECT_THAT(log.Lines, testing::IsEmpty()); }

  static GameState& State() { return *BaseComponent::gameState(); }
  static PopupManagers& Screen() { return *PopupManagers::Instance(); }
  static CountryState& Country() { return *State().CurrentCountryState(); }
  static std::string RowId(int index) {
    return Screen().locationState()->LocationSetting()->PlotGroups()[index]->PlotGroupId;
  }
  // Gives the manager's state at the screen's current location and leaves the level alone, so the
  // manager need not be owned.
  static Ptr<ManagerLocationState> Placed(std::string_view key) {
    return Screen().locationState()->FindOrCreateManager(*GameSettingsManager::FindManager(key));
  }
  static Ptr<ManagerLocationState> Own(std::string_view key, int level = 1) {
    // The level belongs to the manager as a whole, while the returned state belongs to one
    // location.
    State().FindOrCreateManagerState(key)->Level = level;
    return Placed(key);
  }
  static const auto& Cards() {
    return FindBelow<PopupManagersList>(Screen().Object())->CurrentDisplayItems();
  }
  static SceneObject& Card(std::string_view key) {
    const auto card =
        std::ranges::find(Cards(), key, [](const auto& item) { return item->Manager->ManagerKey; });
    // A key without a card gives the end position, and at() then throws, so the test stops there
    // instead of reading past the list.
    return Cards().at(card - Cards().begin())->Object();
  }
  static SceneObject& Named(std::string_view screen) {
    return PopupController::Instance()->Find(screen)->Object();
  }
  static std::vector<std::string> Texts(SceneObject& object) {
    std::vector<std::string> texts;
    for (const auto& label : FindAllBelow<Label>(object)) texts.push_back(label->Text());
    return texts;
  }

  void Frame() {
    played.RunUntil([] { return true; });
  }
  void Pass(double seconds) {
    // The timers jump over the whole span at once, so hours pass in two frames.
    TimerManager::Instance()->AdvanceTimers(seconds);
    Frame();
    Frame();
  }
  void Open(ManagerRoles role, int row = 0) {
    // Only grow rooms have rows. The other roles pass an empty id, and the row argument has no
    // effect on them.
    Screen().ShowForRole(role, role == GrowRoom ? RowId(row) : "");
    Frame();
  }
  // Twice, as an eager finger might.
  static void Click(SceneObject& scope, std::string_view name) {
    // Found once and pressed twice, so the second press hits the same button even if the first has
    // closed its popup or changed the card.
    const Ref<Button> button = FindBelow<Button>(*FindNamed(scope, name));
    button->Click();
    button->Click();
  }
  static void Answer(std::string_view name) { Click(Named("PopupManagers"), name); }
  static void Spend() { Click(Named("PopupConfirmPurchase"), "Confirm"); }
  // Pressed once, unlike the others, as one purchase can lead straight to the next offer. In the
  // upgrade test cards are followed by Tokins, and each needs its own press.
  static void Cover() { FindBelow<Button>(*FindNamed(Named("PopupLazyPurchase"), "BuyButton"))->Click(); }

  // Declared before played, so it is already listening while the game is being set up.
  CapturedLog log{Log::Level::Warning};
  Bench::PlayedGame played;
};

TEST_F(ManagerScreensTest, ANewPlayerFillsEveryRoomWithTheFirstCardAndCash) {
  struct Case {
    ManagerRoles Role;
    const char *Key, *ButtonName;
    double Price;
  };
  for (const Case& room : {Case{GrowRoom, "Manager01", "Assign", 0},
                           {StockRoom, "Manager03", "Buy", 8000},
                           {Dispensary, "Manager04", "Buy", 25000}}) {
    Open(room.Role);
    // The price in the table only tells free from paid. What is really charged comes from the
    // setting for location 1.
    const double price = room.Price > 0 ? Placed(room.Key)->Setting()->CostAtLocation("1") : 0;
    // Enough for two hires and one more. The double click must leave price + 1, which proves that
    // a single hire was paid. For the free card, 1 remains.
    Country().SetCash(2 * price + 1);
    Click(Card(room.Key), room.ButtonName);

    EXPECT_EQ(Country().Cash(), price + 1) << room.Key;
    EXPECT_EQ(Screen().AssignedManager(), Placed(room.Key));
    EXPECT_EQ(Placed(room.Key)->ActiveTimeLeft(), 3600);
    EXPECT_EQ(Placed(room.Key)->managerState()->Level, 1);
    EXPECT_EQ(Screen().locationState()->ManagerPurchaseCountByRole(room.Role), 1);
    EXPECT_FALSE(Screen().IsVisible());
  }
}

TEST_F(ManagerScreensTest, TheListHasTheUnlockedFirstByRarityOrOnlyTheOneThatARowAsksFor) {
  const auto keys = [] {
    std::vector<std::string> found;
    for (const auto& card : Cards()) found.push_back(card->Manager->ManagerKey);
    return found;
  };
  const auto position = [] { return FindBelow<ScrollView>(Screen().Object())->NormalizedPosition().X; };
  Own("Manager11");
  // The third argument names the card to bring into view. Manager08 is the last in the list, so
  // the view must end up fully scrolled, at 1.
  Screen().ShowForRole(GrowRoom, RowId(0), Placed("Manager08"));
  played.game.RunFor(1.5);
  EXPECT_THAT(keys(), ElementsAre("Manager01", "Manager11", "Manager02", "Manager05", "Manager08"));
  EXPECT_FLOAT_EQ(position(), 1);

  GameSettingsManager::FindPlotGroup(RowId(1))->RequiredItemId = "Manager05";
  Screen().ShowForRole(GrowRoom, RowId(1), Placed("Manager05"));
  played.game.RunFor(1.5);
  EXPECT_THAT(keys(), ElementsAre("Manager05"));
  // A single card leaves nothing to scroll, a case where dividing by the spare width would give a
  // position that is not finite.
  EXPECT_TRUE(std::isfinite(Card("Manager05").transform().WorldPosition().X));
  GameSettingsManager::FindPlotGroup(RowId(1))->RequiredItemId.clear();
}

TEST_F(ManagerScreensTest, ACardOutOfSightSleepsAndCatchesUpWhenItScrollsIn) {
  Open(GrowRoom);
  ScrollView& view = *FindBelow<ScrollView>(Screen().Object());
  // Narrowed so that the cards don't all fit and Manager11 can be out of sight at the left end.
  view.transform().SetWidth(400);
  // The rest begins while the card is out of view, so its texts can only be right later if the
  // card catches up.
  Own("Manager11")->StartCooldown();
  view.SetNormalizedPosition({0, 0});
  Frame();
  EXPECT_THAT(Texts(Card("Manager11")), testing::IsEmpty());
  view.SetNormalizedPosition({1, 0});
  Frame();
  Frame();
  EXPECT_THAT(Texts(Card("Manager11")), IsSupersetOf({"Skip rest", "45m"}));
}

TEST_F(ManagerScreensTest, AnOpenCardFollowsTheShiftAndTheRestWithoutAllocating) {
  const auto lou = Own("Manager06", 2);
  Open(StockRoom);
  EXPECT_THAT(Texts(Card("Manager06")),
              IsSupersetOf({"NEW", "2.22x Bottling Rate", "x1.6 Belt Speed", "Start shift"}));
  Screen().HireManager(lou, false);
  Pass(60);
  EXPECT_THAT(Texts(Card("Manager06")), IsSupersetOf({"Working", "1h 59m"}));
  // After the first minute 1h 59m was left, about 7140 seconds. Another 7260 outlast the shift,
  // and the card has to show a rest with 18 minutes, or 1080 seconds, to go.
  Pass(7260);
  const std::string price = std::to_string(TimerManager::Instance()->GemCostToSkip(1080));
  EXPECT_THAT(Texts(Card("Manager06")), IsSupersetOf<std::string>({"Skip rest", "18m", price}));
  // Steps the screen and its cards directly, so that only their own work is counted and not that
  // of a whole frame.
  EXPECT_EQ(AllocationsDuring([] {
              Screen().StepShowing();
              for (const auto& card : Cards()) FindBelow<ManagerInfoComponent>(card->Object())->Step();
            }),
            0);
  Pass(1080);
  EXPECT_THAT(Texts(Card("Manager06")), Contains("Start shift"));
}

TEST_F(ManagerScreensTest, ACardNamesItsRoomOnlyWhileTheManagerWorksThere) {
  const auto fern = Own("Manager01");
  Open(GrowRoom, 1);
  Screen().HireManager(fern, false);
  Frame();
  EXPECT_THAT(Texts(Card("Manager01")), Contains(testing::StartsWith("Room")));
  // One second more than a shift of 3600, so the manager is resting and the room name must be
  // gone.
  Pass(3601);
  EXPECT_THAT(Texts(Card("Manager01")), Contains("Skip rest"));
  EXPECT_THAT(Texts(Card("Manager01")), testing::Not(Contains(testing::StartsWith("Room"))));
}

TEST_F(ManagerScreensTest, ACardBeckonsAsSoonAsTokinsForItsUpgradeArrive) {
  // Four cards are what level 2 asks for, so only Tokins are missing and the card must not shine
  // yet.
  Own("Manager01")->managerState()->AwardCards(4, "test");
  Open(GrowRoom);
  const auto info = FindBelow<ManagerInfoComponent>(Card("Manager01"));
  EXPECT_FALSE(info->ShineRoot->IsActive());
  State().SetTokins(50);
  Frame();
  EXPECT_TRUE(info->ShineRoot->IsActive());
}

TEST_F(ManagerScreensTest, AShiftIsCutShortOnlyForAReplacementThatIsConfirmedAndPaid) {
  const auto sunny = Own("Manager07");
  const auto hal = Placed("Manager04");
  const double price = hal->Setting()->CostAtLocation("1");
  Open(Dispensary);
  Screen().HireManager(sunny, false);
  Country().SetCash(price);
  Click(Card("Manager04"), "Buy");
  Answer("No");
  Click(Card("Manager04"), "Buy");
  // The cash drops below the price while the question is open. Yes must check it again, and must
  // neither end the running shift nor unlock the new manager.
  Country().SetCash(price - 1);
  Answer("Yes");
  EXPECT_TRUE(sunny->IsBoostActive());
  EXPECT_FALSE(hal->HasUnlocked);

  // Enough for two hires, so that a double Yes would show. One price must be left.
  Country().SetCash(2 * price);
  Answer("Yes");
  EXPECT_EQ(Country().Cash(), price);
  EXPECT_TRUE(sunny->IsCooldownActive());
  EXPECT_TRUE(hal->IsBoostActive());
  EXPECT_EQ(Screen().AssignedManager(), hal);
}

TEST_F(ManagerScreensTest, NobodyGetsAFreshShiftByReplacingThemselvesChangingRowsOrWhileResting) {
  const auto fern = Own("Manager01");
  Open(GrowRoom);
  Screen().HireManager(fern, false);
  TimerManager::Instance()->AdvanceTimers(100);
  Screen().HireManager(fern, false);
  // Of 3600 seconds 100 have passed. Hiring the same manager again must leave 3500 and not start a
  // new shift.
  EXPECT_EQ(fern->ActiveTimeLeft(), 3500);

  Open(GrowRoom, 1);
  Click(Card("Manager01"), "Move");
  // A tolerance of one second, because frames have run since the timers were moved.
  EXPECT_NEAR(fern->ActiveTimeLeft(), 3500, 1);
  EXPECT_EQ(Screen().AssignedManager(), fern);
  // An id of 0 means that the old row has been vacated, so one manager never holds two rows.
  EXPECT_EQ(Screen().locationState()->GrowRoom->FindPlotGroup(RowId(0))->ManagerId, 0);

  Pass(3501);
  // The shift has just run out. Hiring during the rest must be refused and leave the rest running.
  Screen().HireManager(fern, false);
  EXPECT_TRUE(fern->IsCooldownActive());
  EXPECT_FALSE(fern->IsBoostActive());
}

TEST_F(ManagerScreensTest, ARestIsSkippedForGemsOnceAndOnlyWhileItLasts) {
  const auto fern = Own("Manager01");
  fern->StartCooldown();
  Open(GrowRoom);
  Click(Card("Manager01"), "Skip");
  // The rest ends while the purchase is waiting for its answer. Confirming then must cost nothing,
  // as there is nothing left to skip.
  TimerManager::Instance()->AdvanceTimers(600);
  Spend();
  EXPECT_EQ(State().Gems(), 100);

  fern->StartCooldown();
  Frame();
  // Taken right before the click, since the price depends on the time left. Spend confirms twice,
  // and the gems must still fall by one price only.
  const int price = TimerManager::Instance()->GemCostToSkip(fern->CooldownTimeLeft());
  Click(Card("Manager01"), "Skip");
  Spend();
  EXPECT_EQ(State().Gems(), 100 - price);
  EXPECT_TRUE(fern->IsReady());
}

TEST_F(ManagerScreensTest, WhoeverPaysGemsForAShiftIsToldBeforeWhereAnotherRoomHoldsItUp) {
  Own("Manager07")->StartCooldown();
  // Only the dispensary is raised, so the other rooms can't keep up with it and the purchase has
  // to say so before gems are spent.
  Screen().locationState()->Dispensary->AddLevels(200);
  Open(Dispensary);
  Click(Card("Manager07"), "Skip");
  EXPECT_THAT(Texts(Named("PopupConfirmPurchase")), Contains(testing::HasSubstr("too slow")));
}

TEST_F(ManagerScreensTest, AReuseCostsRisingGemsOnlyWhenItHappensAndIsFreeAgainAfterItsWindow) {
  Bench::Furnish(played, {.LocationId = "6", .Rooms = 1, .Level = 10});
  const auto mayor = Own("Manager20");
  const auto tim = Own("Manager18");
  Open(Dispensary);
  Screen().HireManager(mayor, false);
  // Tim takes the mayor's place, which ends the mayor's shift and makes the card offer a paid
  // reuse, at 10 gems.
  Screen().HireManager(tim, false);
  Frame();
  Frame();
  EXPECT_THAT(Texts(Card("Manager20")), IsSupersetOf({"Use again", "10"}));

  Click(Card("Manager20"), "Again");
  Answer("No");
  Click(Card("Manager20"), "Again");
  Answer("Yes");
  // Agreeing to the replacement isn't enough. With the purchase closed unpaid, the gems stay at
  // 100 and Tim stays at work.
  Screens::Hide("PopupConfirmPurchase");
  EXPECT_EQ(State().Gems(), 100);
  EXPECT_TRUE(tim->IsBoostActive());

  Click(Card("Manager20"), "Again");
  Answer("Yes");
  // Only the payment carries out the reuse: 10 gems are gone, the mayor works and Tim rests.
  Spend();
  EXPECT_EQ(State().Gems(), 90);
  EXPECT_TRUE(mayor->IsBoostActive());
  EXPECT_TRUE(tim->IsCooldownActive());

  // The window runs on without a rest, as after an upgrade or at another location.
  TimerManager::Instance()->RemoveTimer(mayor->ActiveTimerId());
  Open(Dispensary);
  Pass(60);
  // The expected text is made by the same function from the remaining time, and the price has now
  // risen from 10 to 20.
  const auto left = ManagerReuseLogic::UpdateTimerText(mayor->managerReuseLogic().GetRemainReuseCoolDown());
  EXPECT_THAT(Texts(Card("Manager20")), IsSupersetOf<std::string>({"20", left}));

  // Waits out the window. The mayor can then be assigned for no gems, the step is back at 0 and
  // the reuse timer no longer runs.
  Pass(mayor->Cooldown());
  Click(Card("Manager20"), "Assign");
  EXPECT_EQ(State().Gems(), 90);
  EXPECT_TRUE(mayor->IsBoostActive());
  EXPECT_EQ(mayor->managerReuseLogic().GetCurrentReuseStep(), 0);
  EXPECT_FALSE(mayor->managerReuseLogic().CheckReuseTimer());
}

TEST_F(ManagerScreensTest, MissingCashIsBoughtWithGemsAndTheHireGoesOn) {
  Open(StockRoom);
  // More than the business earns at once.
  ManagerSetting& wanted = *Placed("Manager03")->Setting();
  // Scales the cost so that the price here equals 60 seconds of profit. If the price were 8000 and
  // the business earned 500 a second, the factor would be 60 * 500 / 8000 = 3.75 and the new price
  // 30,000.
  wanted.Cost *= 60 * GameStateQuery::Instance()->ProfitPerSecond() / wanted.CostAtLocation("1");
  Country().SetCash(0);
  Click(Card("Manager03"), "Buy");
  EXPECT_FALSE(Placed("Manager03")->HasUnlocked);
  // Buy isn't clicked again: once the gems have covered the missing cash, the hire must go on by
  // itself.
  Cover();
  EXPECT_LT(State().Gems(), 100);
  EXPECT_TRUE(Placed("Manager03")->IsBoostActive());
}

TEST_F(ManagerScreensTest, AnUpgradeOffersCardsThenTokinsAndRevealsOneLevel) {
  // Expected numbers are read from the upgrade settings, so they follow the shipped values for
  // each level.
  const auto effectAt = [](int level) {
    const auto& upgrade = GameSettingsManager::FindManagerUpgradeLevel(level, "Manager01");
    return Engine::FloatText(upgrade->Boost->BoosterEffect) + "x";
  };
  const std::string shift = Quelmar::QuelmarTimespanExtensions::ToReadableString(
      Quelmar::Duration(GameSettingsManager::FindManagerUpgradeLevel(2, "Manager01")->Duration));
  const auto fern = Own("Manager01");
  // Starts a rest so that the later check for readiness shows that an upgrade ends it.
  fern->StartCooldown();
  Open(GrowRoom);
  Click(Card("Manager01"), "Details");
  SceneObject& details = Named("PopupManagerDetails");
  EXPECT_THAT(Texts(details), IsSupersetOf<std::vector<std::string>>({"0 / 4", "10", effectAt(1), effectAt(2),
                                                                      "Level 2 Stats", "Cooldown: 10m"}));
  Click(details, "Upgrade");
  // The first offer supplies the four missing cards and the second the Tokins, after which the
  // upgrade goes through without another click on it.
  Cover();
  EXPECT_EQ(fern->managerState()->CardCount(), 4);
  Cover();
  ASSERT_TRUE(Screens::IsVisible("PopupManagerUpgrade"));

  // Cards and Tokins for level 3 are given while the level 2 screen is up. The clicks on Upgrade
  // must not use them, so the level stays 2 and the details still show 8 / 8.
  fern->managerState()->AwardCards(8, "test");
  State().SetTokins(50);
  Click(details, "Upgrade");
  played.game.RunFor(3);
  EXPECT_EQ(fern->managerState()->Level, 2);
  EXPECT_TRUE(fern->IsReady());
  EXPECT_THAT(Texts(Named("PopupManagerUpgrade")),
              IsSupersetOf<std::vector<std::string>>({"Duration", shift, "Bud Production", effectAt(2)}));
  EXPECT_THAT(Texts(details), IsSupersetOf<std::vector<std::string>>({"8 / 8", "50", effectAt(3)}));
  EXPECT_THAT(Texts(Card("Manager01")), Contains(effectAt(2) + " Bud Production"));
}

TEST_F(ManagerScreensTest, AnUpgradeThatGemsCannotBuyIsExplained) {
  struct Case {
    const char* Key;
    int Level;
    const char* Message;
  };
  // Three reasons to refuse: a card is missing that gems don't supply, the highest level is
  // reached, or the manager hasn't been found yet, given here as level 0.
  for (const Case& test : {Case{"Manager20", 1, "To upgrade you need 1 more Mayor Moosejaw cards!"},
                           {"Manager01", 8, "Fern Underwood is upgraded to the Maximum level."},
                           {"Manager05", 0, "Find a card to unlock"}}) {
    Own(test.Key, test.Level);
    Screens::Show("PopupManagerDetails", {.Key = test.Key});
    Click(Named("PopupManagerDetails"), "Upgrade");
    // Searched from the root of the world, so it doesn't matter which object shows the message.
    EXPECT_THAT(Texts(World::Current().Root()), Contains(test.Message));
    EXPECT_FALSE(Screens::IsVisible("PopupLazyPurchase")) << test.Key;
  }
}

TEST(ManagerTextsTest, ABoostsValueIsWordedForItsKindAndRoom) {
  using enum BoosterTypes;
  // A Duration is worded by room: a share taken off in a grow room, a speed in the stock room,
  // where 1 / 0.45 gives 2.22x, and a plain time in the dispensary, where 90 seconds read 1m 30s.
  // SuperTap shows words instead of its number, and None and the bare value 18 give an empty text.
  const std::tuple<BoosterTypes, float, ManagerRoles, const char*> cases[] = {
      {Duration, 0.125f, GrowRoom, "-12%"},  {Duration, 0.45f, StockRoom, "2.22x"},
      {Duration, 90, Dispensary, "1m 30s"},  {UpgradeCost, 0.15f, GrowRoom, "-15%"},
      {AddWorker, 2, GrowRoom, "2"},         {SuperTap, 1, GrowRoom, "Whole row"},
      {Restock, 20, StockRoom, "20x"},       {Profit, 3.25f, Dispensary, "3.25x"},
      {BoosterTypes::None, 2, GrowRoom, ""}, {static_cast<BoosterTypes>(18), 2, GrowRoom, ""}};
  for (const auto& [type, effect, role, text] : cases)
    EXPECT_EQ(ManagerTexts::GetBoostValueLabel({type, effect}, role), text);
}

}  // namespace
}  // namespace Tovra
