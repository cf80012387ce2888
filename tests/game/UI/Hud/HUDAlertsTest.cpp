/*
 * Checks which alerts the HUD shows, which have to wait and how long a tapped one stays away.
 * Sample kinds take their conditions from the global set Ready and note their taps in Tapped, so
 * that a test changes the set, lets Row() run five seconds of frames and compares what is on show.
 * These globals outlive a test, for which reason the fixture clears them before it builds the HUD.
 * The last tests turn to the game's own kinds: their rows in the built config and the conditions
 * of two of them.
 */
#include <map>
#include <set>

#include "bench/samples/Allocations.h"
#include "engine/Input/ScriptedFinger.h"
#include "engine/Interface/Image.h"
#include "engine/Layouts/Layouts.h"
#include "engine/Scene/Registration.h"
#include "engine/Sound/Audio.h"
#include "game/Core/GameEvents.h"
#include "game/Input/FilteredInputModule.h"
#include "game/Managers/Device/SoundManager.h"
#include "game/Managers/Rewards/RewardManager.h"
#include "game/Setting/DefaultSettings.h"
#include "game/Setting/Features/HUDAlertSetting.h"
#include "game/Setting/GameConfigData.h"
#include "game/Skins/AssetManager.h"
#include "game/State/GameState.h"
#include "game/State/Player/OptionsState.h"
#include "game/State/Root/SavedAccount.h"
#include "game/State/Root/SavedGuidance.h"
#include "game/UI/Hud/Alerts/HUDAlertController.h"
#include "game/UI/Hud/Alerts/HUDAlertIcon.h"
#include "game/UI/Popup/BasePopup.h"
#include "game/UI/Popup/PopupController.h"
#include "tests/support/SmallBusinessTest.h"
#include "tests/support/SmallWorldTest.h"

namespace Tovra {
namespace {

using namespace Engine;
using testing::ElementsAre;

struct PopupOverAlerts final : BasePopup<PopupOverAlerts> {};
const ComponentRegistration<PopupOverAlerts> RegisteredPopupOverAlerts;

std::set<std::string, std::less<>> Ready;
std::vector<std::string> Tapped;
const Sprite* PictureOfOffer = nullptr;

// The letter is a template argument because the lambdas capture nothing. Sample<'B'> looks for "B"
// in Ready and adds "B" to Tapped.
template <char Name>
HUDAlertKind Sample(std::string_view type, bool isGlobal) {
  return {.Type = type,
          .Id = type,
          .Name = {"test", "Test"},
          .IsGlobal = isGlobal,
          .Condition = [] { return Ready.contains(std::string(1, Name)); },
          .OnTapped = [] { Tapped.emplace_back(1, Name); }};
}

// D gets no row in the fixture's hudAlerts, and Nowhere names a screen that does not exist.
// Nowhere is ready all the time, so that each row the tests expect also checks that it stays out.
const HUDAlertRegistration Samples{
    Sample<'A'>("A", true),
    Sample<'B'>("B", false),
    Sample<'C'>("C", false),
    Sample<'D'>("D", false),
    {.Type = "Offer",
     .Id = "Offer",
     .Name = {"test", "Test"},
     .IsGlobal = true,
     .IsOffer = true,
     .Condition = [] { return Ready.contains("Offer"); },
     .OwnIcon = [] { return PictureOfOffer; }},
    {.Type = "Nowhere", .Id = "Nowhere", .Name = {"test", "Test"}, .Screen = "PopupStore", .Condition = [] {
       return true;
     }}};

class HUDAlertsTest : public SmallBusinessTest {
 protected:
  HUDAlertsTest() {
    // A lower Priority goes first: with all four ready and two places, B (1) and C (2) show while
    // A (3) and Offer (4) wait.
    ConfigureWith(R"("tutorials": [{"id": "HUDAlerts", "l": "1", "t": 1, "m": 0}],
        "hudAlerts": [{"Id": "A", "Cooldown": 60, "Priority": 3, "IconSprite": "ui_icon_gem"},
                      {"Id": "B", "Cooldown": 60, "Priority": 1, "IconSprite": "ui_icon_gem"},
                      {"Id": "C", "Cooldown": 60, "Priority": 2, "IconSprite": "ui_icon_gem"},
                      {"Id": "Offer", "Cooldown": 60, "Priority": 4, "IconSprite": "ui_icon_gem"},
                      {"Id": "Nowhere", "IconSprite": "ui_icon_gem"}])");
    state->Account->Options = MakePtr<OptionsState>();
    Tunables().MaxHUDAlerts = 2;
    // Alerts need a business that has got going. Emptying the strain of plot 1 takes them away
    // again, as a test below shows.
    SetRates(*first, 5, 5, 5);
    SetNow(1'800'000'000);
    Ready.clear();
    Tapped.clear();
    PictureOfOffer = nullptr;
    Layouts::Instantiate("Hud/Hud", World::Current().Root());
  }

  // Five seconds of frames give alerts time to leave and others time to take their places.
  // Priority decides who gets a place, but a newcomer stands behind those already there, so that
  // the result need not be sorted by priority.
  std::vector<std::string> Row() {
    RunFrames(60 * 5);
    std::vector<std::string> types;
    for (const auto& icon : FindAllBelow<HUDAlertIcon>(HUDAlertController::Instance()->Object()))
      types.emplace_back(icon->Kind->Type);
    return types;
  }
  // The icon is used without a check, so the alert must be on show already. Call Row() first.
  void Tap(std::string_view type) {
    finger.Tap(HUDAlertController::Instance()->FindUIForAlert(type)->Object());
  }
  // Moves only the clock by which cooldowns are measured. No frame runs, so that the row changes
  // at the next Row() at the earliest.
  void PassSeconds(int seconds) { state->Account->TrackedTs += seconds; }

  ScriptedFinger finger{platform, Application::Current()};
};

TEST_F(HUDAlertsTest, TheMostImportantOnesShowAndTheOthersWaitForTheirPlace) {
  Ready = {"A", "B", "C", "D"};
  EXPECT_THAT(Row(), ElementsAre("B", "C")) << "D has no row, and the store does not exist";
  Tap("B");
  EXPECT_THAT(Tapped, ElementsAre("B"));
  // B now rests for its cooldown, and A gets the free place behind C.
  EXPECT_THAT(Row(), ElementsAre("C", "A"));
  Ready = {"A"};
  EXPECT_THAT(Row(), ElementsAre("A"));
}

TEST_F(HUDAlertsTest, OneThatNobodyTapsKeepsNothingMoreImportantWaiting) {
  Ready = {"A", "Offer"};
  EXPECT_THAT(Row(), ElementsAre("A", "Offer"));
  // B needs a place, and Offer has the higher number of the two on show, so it gives way although
  // nobody tapped it.
  Ready = {"A", "B", "Offer"};
  EXPECT_THAT(Row(), ElementsAre("A", "B"));
  // Being pushed out starts no cooldown: Offer is back within seconds, not after its 60.
  Ready = {"B", "Offer"};
  EXPECT_THAT(Row(), ElementsAre("B", "Offer")) << "it has only waited";
}

TEST_F(HUDAlertsTest, ASignHasThePictureOfTheDealThatItLeadsTo) {
  Ready = {"Offer"};
  // Neither picture is the gem of the config row, so a match proves that OwnIcon wins. The second
  // one comes while the alert may already be on show, so an icon that kept its first picture would
  // fail.
  for (const char* name : {"ui_icon_cash", "Tab-Offers"}) {
    PictureOfOffer = AssetManager::FindSprite(name);
    ASSERT_THAT(Row(), ElementsAre("Offer"));
    const auto images =
        FindAllBelow<Image>(HUDAlertController::Instance()->FindUIForAlert("Offer")->Object());
    EXPECT_TRUE(std::ranges::any_of(images, [](const auto& image) {
      return image->sprite() == PictureOfOffer;
    })) << name;
  }
}

TEST_F(HUDAlertsTest, ANewPlayerIsOfferedSomethingOnlyAfterAGift) {
  state->Account->InstallTimestamp = state->Account->TrackedTs;
  Ready = {"Offer"};
  EXPECT_THAT(Row(), ElementsAre());
  // Even a gift without contents opens the time for offers. 200 seconds later it is over, and
  // three days after the install no gift is needed any more.
  RewardManager::GiveRewards(RewardsSource(ERewardSourceType::UNKNOWN, {}, ERewardDisplayType::NONE));
  EXPECT_THAT(Row(), ElementsAre("Offer"));
  PassSeconds(200);
  EXPECT_THAT(Row(), ElementsAre());
  PassSeconds(3 * 86400);
  EXPECT_THAT(Row(), ElementsAre("Offer"));
}

TEST_F(HUDAlertsTest, ATappedOneStaysAwayForItsCooldown) {
  Ready = {"B"};
  Row();
  Tap("B");
  // 50 seconds lie within B's cooldown of 60, and the 11 below bring it to 61.
  PassSeconds(50);
  EXPECT_THAT(Row(), ElementsAre());
  PassSeconds(11);
  EXPECT_THAT(Row(), ElementsAre("B"));
}

TEST_F(HUDAlertsTest, ACooldownHoldsWhereItBeganAndAGlobalOneEverywhere) {
  Ready = {"A", "B", "C"};
  Row();
  // Both places have to be emptied before A, third in priority, can come in and be tapped as well.
  for (const char* type : {"B", "C"}) Tap(type);
  Row();
  Tap("A");
  // All three are resting in the first town. In the second B and C are free, while the global A
  // still rests.
  StandAt("2");
  GameEvents::Trigger_LocationChanged();
  EXPECT_THAT(Row(), ElementsAre("B", "C"));

  // What was left behind has not ended, so that it is not missing at the next place.
  Ready.clear();
  GameEvents::Trigger_LocationChanged();
  Ready = {"B"};
  EXPECT_THAT(Row(), ElementsAre("B"));
}

TEST_F(HUDAlertsTest, NoneShowsBehindAScreenNorBeforeThePlayerHasComeSoFar) {
  first->FindOrCreatePlot(1)->SetStrainKey("");
  Ready = {"B"};
  EXPECT_THAT(Row(), ElementsAre());
  SetRates(*first, 5, 5, 5);

  Layouts::Current().Define("PopupOverAlerts",
                            R"(<PopupOverAlerts><Use file="Kit/Screen"/></PopupOverAlerts>)");
  SceneObject& screens = World::Current().Root().AddChild("Screens");
  screens.Add<PopupController>();
  Popup& screen = *FindOn<Popup>(Layouts::Instantiate("PopupOverAlerts", screens));
  screen.Show();
  EXPECT_THAT(Row(), ElementsAre());
  screen.Hide();
  EXPECT_THAT(Row(), ElementsAre("B"));
  // The second round checks that hiding and coming back work repeatedly, not just for the first
  // screen.
  screen.Show();
  EXPECT_THAT(Row(), ElementsAre());
  screen.Hide();
  EXPECT_THAT(Row(), ElementsAre("B"));

  first->FindOrCreatePlot(1)->SetStrainKey("");
  EXPECT_THAT(Row(), ElementsAre()) << "he begins anew";
}

TEST_F(HUDAlertsTest, FurtherTapsDoNotReachTheOneThatTakesItsPlace) {
  SceneObject& screens = World::Current().Root().AddChild("Screens");
  screens.Add<PopupController>();
  screens.Add<FilteredInputModule>();
  Ready = {"A", "B", "C"};
  EXPECT_THAT(Row(), ElementsAre("B", "C"));
  // Taken before the first tap, since B's icon is gone afterwards and C moves to this place.
  const Vector2 place = HUDAlertController::Instance()->FindUIForAlert("B")->transform().WorldPosition();
  // Eight taps, a quarter of a second apart, go on for two seconds. C receives one only after a
  // further second without any.
  for (int tap = 0; tap < 8; tap++) {
    finger.Tap(place);
    RunFrames(15);
  }
  EXPECT_THAT(Tapped, ElementsAre("B"));
  RunFrames(60);
  finger.Tap(place);
  EXPECT_THAT(Tapped, ElementsAre("B", "C"));
}

TEST_F(HUDAlertsTest, OneIsHeardAsItComesAndAsItIsTapped) {
  World::Current().Root().AddChild("Sounds").Add<SoundManager>();
  Ready = {"B"};
  int frames = 0;
  // Going frame by frame pins the sound to the frame in which the icon appears. The limit ends the
  // loop if it never does, and the check below then fails.
  while (!HUDAlertController::Instance()->FindUIForAlert("B") && frames++ < 60 * 5) {
    EXPECT_FALSE(Audio::Current().IsPlaying("Hud-Alert"));
    RunFrames(1);
  }
  EXPECT_TRUE(Audio::Current().IsPlaying("Hud-Alert"));
  RunFrames(60);
  Tap("B");
  EXPECT_TRUE(Audio::Current().IsPlaying("UI-Button"));
}

// Buttons of the HUD say the same. Whoever runs a world of his own may want them as signs, too.
constexpr std::string_view SwitchedOff[] = {"dailyReward", "goalReady", "eventCollect"};

TEST_F(HUDAlertsTest, TheWorldHasARowForEachKindAndNoTwoOfThemCompete) {
  std::map<std::string, int, std::less<>> rows;
  std::set<int> priorities, ofOffers;
  const auto world = GameConfigData::ConfigDataFromBuild();
  for (const auto& row : world->Settings.HUDAlertSettings) {
    rows.emplace(row->Id, row->Priority);
    // The insert fails for a priority that is already taken, which would leave the order of two
    // alerts open.
    EXPECT_TRUE(priorities.insert(row->Priority).second) << row->Id;
  }
  std::size_t kinds = 0;
  for (const HUDAlertKind& kind : HUDAlertKinds()) {
    if (kind.Name.Key == "test" || std::ranges::count(SwitchedOff, kind.Id) > 0) continue;
    kinds++;
    ASSERT_TRUE(rows.contains(kind.Id)) << kind.Id;
    if (kind.IsOffer) ofOffers.insert(rows.find(kind.Id)->second);
  }
  // Each kind counted has its row, so equal numbers mean that no row is left without a kind.
  EXPECT_EQ(kinds, rows.size());
  // Holds if the offers fill the end of the list without a gap. With priorities 1 to 10 and offers
  // at 8, 9 and 10 it is 10 - 8 + 1 = 3; an offer at 7 instead of 8 would give 4.
  EXPECT_EQ(*priorities.rbegin() - *ofOffers.begin() + 1, std::ssize(ofOffers)) << "offers come last";
}

TEST_F(HUDAlertsTest, AskingForThemAllocatesNothing) {
  Ready = {"A", "B"};
  // Icons are made here, before the measuring starts.
  Row();
  state->Guidance->HasCompletedHUDAlertTutorial = true;
  EXPECT_EQ(AllocationsDuring([&] { RunFrames(60 * 11); }), 0);
}

TEST_F(HUDAlertsTest, OneThatHasBeenDealtWithStaysAwayForItsCooldown) {
  Ready = {"A", "B"};
  Row();
  HUDAlertController::Instance()->ClearAlert("B");
  HUDAlertController::Instance()->ClearAlert("Unknown");
  EXPECT_THAT(Row(), ElementsAre("A"));
  PassSeconds(61);
  // B has the better priority but comes back later, so it stands behind A.
  EXPECT_THAT(Row(), ElementsAre("A", "B"));
}

// These tests ask a kind's Condition directly, without a HUD, so that places, priorities and
// cooldowns play no part.
struct PlaceAlertsTest : SmallWorldTest {};

TEST_F(PlaceAlertsTest, EmptyTablesAreNotCalledSlow) {
  const auto slowTables = std::ranges::find(HUDAlertKinds(), "GrowRoomBottleneck", &HUDAlertKind::Type);
  ConfigureWith(R"("strainLevels": [{"ra": "Common", "lv": 1, "pl": 5}])");
  state->FindOrCreateStrainState("Basil", "1")->Level = 1;
  SetCash("1", 1e6);
  // The plot exists but nothing grows on it. Strain level and cash are set before the first check,
  // so that planting alone turns the answer.
  Location("1").FindOrCreatePlot(1);
  EXPECT_FALSE(slowTables->Condition());
  Plant("1", 1);
  EXPECT_TRUE(slowTables->Condition());
}

TEST_F(PlaceAlertsTest, WhatEarnsInTownsAloneIsNotOfferedAtAnEvent) {
  const auto lastingProfit = std::ranges::find(HUDAlertKinds(), "PermanentProfit", &HUDAlertKind::Type);
  ConfigureWith(R"("permanentOffers": [{"oid": "profit", "rt": "ProfitMult", "rv": "2"}])");
  GameConfigData::CurrentData()->Settings.Defaults->ShowProfitBoostIAP = true;
  // The condition has to hold in town first, or the false below would prove nothing about the
  // event.
  EXPECT_TRUE(lastingProfit->Condition());
  EnterEvent("Card");
  EXPECT_FALSE(lastingProfit->Condition());
}

}  // namespace
}  // namespace Tovra
