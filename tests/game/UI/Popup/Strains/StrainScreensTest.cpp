/*
 * Plays the screens for strains in a furnished game: picking and replanting, upgrades and their
 * reveal, the details, and the sort that puts strains on their best tables. The fixture plants the
 * strong strain on the first table and the weak one on the other three, adds gems and closes all
 * screens. Tests open a screen with a request, tap items or buttons, let time pass with Run and
 * read tables, cards, gems and the cooldown. The last test works without a played game, on a small
 * event of its own whose numbers are easy to follow.
 */
#include "bench/samples/Furnishing.h"
#include "bench/samples/JoinedEvent.h"
#include "bench/samples/PlayedGame.h"
#include "bench/samples/ScriptedAds.h"
#include "engine/Input/ScriptedFinger.h"
#include "engine/Interface/Button.h"
#include "engine/Interface/Label.h"
#include "engine/Interface/ScrollView.h"
#include "engine/Layouts/Layouts.h"
#include "engine/Scene/World.h"
#include "game/Ads/AdManager.h"
#include "game/Economy/StrainStateQuery.h"
#include "game/Managers/Strains/BestTables.h"
#include "game/Managers/Time/TimerManager.h"
#include "game/Setting/DefaultSettings.h"
#include "game/Setting/PlotSetting.h"
#include "game/Setting/StrainSetting.h"
#include "game/State/Cards/StrainState.h"
#include "game/State/GameState.h"
#include "game/State/Locations/GrowLocationState.h"
#include "game/State/Locations/PlotState.h"
#include "game/State/Root/SavedTotals.h"
#include "game/UI/Components/Text/PriceColor.h"
#include "game/UI/Popup/Strains/PickStrainList.h"
#include "game/UI/Popup/Strains/PopupAutoSort.h"
#include "game/UI/Popup/Strains/PopupPickStrainForPlot.h"
#include "game/UI/Popup/Strains/PopupStrainDetails.h"
#include "game/UI/Popup/Strains/StrainPlaces.h"
#include "game/UI/Popup/Strains/StrainTexts.h"
#include "game/UI/Popup/UpgradeReveal.h"
#include "tests/support/CardsTest.h"

namespace Tovra {
namespace {

using namespace Engine;

constexpr const char* Picker = "PopupPickStrainForPlot";
constexpr const char* Weak = "Strain1";
// An epic one, with some seeds.
constexpr const char* Strong = "Strain9";

// The real game at the first location, whose last of four tables is the best.
class StrainScreensTest : public testing::Test {
 protected:
  StrainScreensTest() {
    Bench::Furnish(played, {.Rooms = 1, .Level = 30});
    // The first level makes the strain a card that is owned and leaves the levels above it for the
    // upgrades to climb.
    Card(Strong).Level = 1;
    PlantBadly();
    State().AddGems(1000, false, "test");
    Screens::HideAll();
    Run();
  }
  ~StrainScreensTest() override { EXPECT_THAT(log.Lines, testing::IsEmpty()); }

  static GameState& State() { return *BaseComponent::gameState(); }
  static StrainState& Card(std::string_view key) { return *State().FindOrCreateStrainState(key); }
  // Means a table of the location where the player stands now, so the same index names another
  // table after a journey.
  static PlotState& Table(int index) { return *State().CurrentLocationState()->FindOrCreatePlot(index); }
  static double Cooldown() { return TimerManager::Instance()->GetTimeLeft(BestTables::CooldownTimer); }
  static void SetCooldown(double seconds) {
    TimerManager::Instance()->SetTimeLeft(BestTables::CooldownTimer, seconds);
  }
  // Looks at the two tables that a sort has to change: strong, weak, weak, weak becomes weak,
  // weak, weak, strong.
  static bool IsSorted() { return Table(4).StrainKey == Strong && Table(1).StrainKey == Weak; }
  static Ref<SceneObject> Part(std::string_view screen, std::string_view name) {
    return FindNamed(*FindNamed(World::Current().Root(), screen), name);
  }
  static std::string Text(std::string_view screen, std::string_view name) {
    return FindOn<Label>(*Part(screen, name))->Text();
  }
  // The picker must be open and must list the key, since the result of the search is dereferenced
  // at once.
  static PickStrainListItem& Item(std::string_view key) {
    const auto items = FindAllBelow<PickStrainListItem>(PopupPickStrainForPlot::Instance()->Object());
    return **std::ranges::find(items, key, [](const auto& item) { return item->Strain()->Key; });
  }

  // To where it has seeds for two tables or more, and the next level brings another.
  static void RaiseForSeeds(StrainState& card) {
    // The seeds follow from the level on the card, so asking about a level means setting it for
    // real.
    const auto seedsAt = [&card](int level) {
      card.Level = level;
      return card.MaxSeedsAvailable();
    };
    // If levels 1 to 4 gave 1, 1, 2 and 3 seeds, the search would stop at level 3: two seeds now
    // and a third with the next level.
    int level = 1;
    while (seedsAt(level) < 2 || seedsAt(level + 1) <= seedsAt(level)) level++;
    // The questions above have left the card at whichever level was asked about last.
    card.Level = level;
  }
  static void PlantBadly() {
    for (int index = 1; index <= 4; index++) Table(index).SetStrainKey(index == 1 ? Strong : Weak);
  }
  void Run(double seconds = 0.5) { played.game.RunFor(seconds); }
  void Open(std::string_view screen, const ScreenRequest& request = {}) {
    Screens::Show(screen, request);
    Run();
  }
  // Twice, as an eager finger might.
  void Click(std::string_view screen, std::string_view name) {
    // One lookup for both clicks, with no frame in between, so the second arrives before the
    // screen can react by closing.
    const Ref<Button> button = FindBelow<Button>(*Part(screen, name));
    button->Click();
    button->Click();
    Run(0.1);
  }

  Bench::PlayedGame played;
  CapturedLog log{Log::Level::Warning};
};

TEST_F(StrainScreensTest, APickIsHandedOverOnceAndAPickerOpenedFromItKeepsItsOwnCallback) {
  RaiseForSeeds(Card(Strong));
  std::string picks;
  const auto second = [&](std::string_view key) { picks += " then " + std::string(key); };
  // The callback opens the same picker again while the first pick is still being handed over. The
  // new request must not be wiped out by the first one's closing.
  Open(Picker, {.PlotIndex = 2, .OnChosen = [&](std::string_view key) {
                  picks += key;
                  Screens::Show(Picker, {.PlotIndex = 3, .OnChosen = second});
                }});
  Item(Strong).Clicked();
  // Taken after the first pick, so this is an item of the second picker, and its second click must
  // not report another choice.
  PickStrainListItem& item = Item(Weak);
  item.Clicked();
  item.Clicked();
  EXPECT_EQ(picks, "Strain9 then Strain1");
  EXPECT_FALSE(Screens::IsAnyVisible());
  // A picker with a callback hands over the key and plants nothing: the strong strain was picked
  // for table 2, which keeps its weak one.
  EXPECT_EQ(Table(2).StrainKey, Weak);
}

TEST_F(StrainScreensTest, ReplantingGoesAsFarAsTheSeedsAndAnUpgradeBringsMore) {
  RaiseForSeeds(Card(Strong));
  // The first table has one already.
  const int last = Card(Strong).MaxSeedsAvailable() + 1;
  // With 2 seeds, last is 3: table 2 takes the second seed, and for table 3 there is none left, so
  // the pick fails and the picker stays open.
  for (int table = 2; table <= last; table++) {
    Open("PopupReplant", {.PlotIndex = table});
    Item(Strong).Clicked();
  }
  // Both tables in one comparison: the last but one was replanted and the last was not.
  EXPECT_EQ(Table(last - 1).StrainKey + Table(last).StrainKey, "Strain9Strain1");
  ASSERT_TRUE(Screens::IsVisible(Picker));
  EXPECT_TRUE(Part(Picker, "StrainsWithoutSeedsBanner"));

  // A tap on the card opens its details, whereas Clicked would choose the strain.
  Item(Strong).CardClicked();
  Card(Strong).AwardCards(Card(Strong).CardsRequiredForNextLevel(), "test");
  State().SetTokins(10'000);
  Click("PopupStrainDetails", "UpgradeButton");
  // RaiseForSeeds chose a level whose successor brings another seed, so this one upgrade has to
  // clear the banner in the picker that is still open.
  EXPECT_FALSE(Part(Picker, "StrainsWithoutSeedsBanner"));
  Item(Strong).Clicked();
  EXPECT_EQ(Table(last).StrainKey, Strong);
}

TEST_F(StrainScreensTest, CardsAreFilledAsTheyAreScrolledToAndTheListOpensAtItsTop) {
  // Items are there from the start, but their contents come later. A missing name therefore means
  // that the last card has not been filled yet.
  const auto showsLast = [] {
    const auto items =
        FindAllBelow<PickStrainListItem>(PopupPickStrainForPlot::Instance()->Object(), Among::All);
    const Ref<SceneObject> name = FindNamed(items.back()->Object(), "Name");
    return name && FindOn<Label>(*name)->Text() == std::string(items.back()->Strain()->Name);
  };
  Open(Picker, {.PlotIndex = 1});
  EXPECT_FALSE(showsLast());
  // Zero is the far end of the list, where its last card comes into view.
  FindOn<ScrollView>(*Part(Picker, "View"))->SetNormalizedPosition({0, 0});
  Run(0.05);
  EXPECT_TRUE(showsLast());
  Screens::HideAll();
  Open(Picker, {.PlotIndex = 1});
  // The earlier visit ended at the bottom. An unfilled last card shows that the list starts over
  // and has not kept its place.
  EXPECT_FALSE(showsLast());
  EXPECT_TRUE(Part(Picker, "Select"));
}

TEST_F(StrainScreensTest, AnUpgradeOffersWhatIsMissingAndThenBuysOneLevel) {
  State().SetTokins(0);
  Open("PopupStrainDetails", {.Key = Strong});
  EXPECT_EQ(FindOn<Label>(*Part("PopupStrainDetails", "UpgradeBudCost"))->color(), PriceColor(false));
  Click("PopupStrainDetails", "UpgradeButton");
  // Clicked once and not through the helper: the first purchase brings the cards, and the offer
  // then remains for the tokins. The next click on the same button completes the upgrade.
  FindBelow<Button>(*Part("PopupLazyPurchase", "BuyButton"))->Click();
  EXPECT_TRUE(Card(Strong).HasCardsForLevelUp());
  Click("PopupLazyPurchase", "BuyButton");
  EXPECT_EQ(Card(Strong).Level, 2);
  // What was bought is just what the level needed, so neither cards nor tokins are left over.
  EXPECT_EQ(Card(Strong).CardCount() + State().Tokins(), 0);
  EXPECT_EQ(Text("PopupStrainDetails", "NextLevelStatLabel"), "Level 3 Stats");

  Screens::Hide("PopupStrainUpgraded");
  // Enough for more than one level, so that a second click that counted would carry the card to
  // level 4.
  Card(Strong).AwardCards(1000, "test");
  State().SetTokins(1'000'000);
  Click("PopupStrainDetails", "UpgradeButton");
  EXPECT_EQ(Card(Strong).Level, 3);
}

TEST_F(StrainScreensTest, NothingIsOfferedForALegendaryStrainsCardsOrAtTheTopOrWhileLocked) {
  const std::string legendary =
      StrainStateQuery::StrainSettingsByRarity(RarityLevels::Legendary).front()->Key;
  while (!Card(Weak).isMaxLevel()) Card(Weak).Level++;
  // One case for each reason to refuse: a rarity whose cards are not sold, a card at its top
  // level, and one at level 0, which is still locked.
  const std::pair<std::string, int> cases[] = {{legendary, 1}, {Weak, Card(Weak).Level}, {"Strain4", 0}};
  for (const auto& [key, level] : cases) {
    Card(key).Level = level;
    Open("PopupStrainDetails", {.Key = key});
    // Called on the screen itself, so that the refusal does not depend on the button being hidden.
    PopupStrainDetails::Instance()->UpgradeClicked();
    EXPECT_FALSE(Screens::IsVisible("PopupLazyPurchase")) << key;
    EXPECT_EQ(Card(key).Level, level);
    EXPECT_EQ(Text("PopupStrainDetails", "NextLevelStatLabel") == "Max Stats", key == Weak);
    // The weak strain stands on tables 2 to 4, while the other two are planted nowhere.
    EXPECT_EQ(static_cast<bool>(Part("PopupStrainDetails", "NoPlantedSeedsRoot")), key != Weak);
  }
}

TEST_F(StrainScreensTest, TheDetailsListLocationsByTheirTablesAndThenInTheirOrder) {
  // The strong strain already stands on one table of location 1. With 1 table at location 3 and 2
  // at location 2, location 2 comes first and the tie between 1 and 3 follows their order, which
  // gives "213". Location 3 is filled first so that the order of creation cannot give the same
  // result.
  for (const auto& [id, tables] : {std::pair("3", 1), std::pair("2", 2)}) {
    GrowLocationState& location = *State().FindOrCreateLocationState(id);
    location.IsUnlocked = true;
    for (int index = 1; index <= tables; index++) location.FindOrCreatePlot(index)->SetStrainKey(Strong);
  }
  Open("PopupStrainDetails", {.Key = Strong});
  std::string ids;
  for (const auto& row :
       FindAllBelow<PopupStrainDetailsLocationWithSeed>(PopupStrainDetails::Instance()->Object())) {
    ids += row->LocationId();
  }
  EXPECT_EQ(ids, "213");
}

TEST_F(StrainScreensTest, AnEventsPrizeHasItsSeedsFromHomeOnTheCardAndBesideIt) {
  RaiseForSeeds(Card(Strong));
  ASSERT_EQ(Card(Strong).CurrentPlacementCount(), 1);
  // Both numbers are taken at home, before the journey changes what the card answers.
  const std::string seeds = std::to_string(Card(Strong).MaxSeedsAvailable());
  const std::string left = std::to_string(Card(Strong).CurrentSeedsAvailable());
  Bench::JoinEvent("eventFair");
  played.TravelTo("eventFair");
  Screens::HideAll();
  Open("PopupStrainInfo", {.Key = Strong, .Number = 1});
  // Makes sure that the test can fail: asked from the event, the same card gives another number,
  // so a screen that counted there would show it.
  ASSERT_NE(std::to_string(State().FindStrainState(Strong, "1")->MaxSeedsAvailable()), seeds);
  EXPECT_EQ(FindOn<Label>(*FindByPath(*Part("PopupStrainInfo", "Values"), "Value#2"))->Text(), seeds);
  EXPECT_EQ(Text("PopupStrainInfo", "Seeds left"), left + '/' + seeds);
}

TEST_F(StrainScreensTest, EachTapEndsOneStepOfTheRevealAndTheNextRevealStartsAnew) {
  using enum AnimationSteps;
  ScriptedFinger finger{played.platform, Application::Current()};
  // The second showing has to begin at the first step again, although the first one ended at the
  // last.
  for (int showing = 0; showing < 2; showing++) {
    Open("PopupStrainUpgraded", {.Key = Strong});
    const Ref<SceneObject> root = Part("PopupStrainUpgraded", "Root");
    for (const AnimationSteps step : {Appear, CardsDrain, StatsAppear, Finished}) {
      ASSERT_TRUE(Screens::IsVisible("PopupStrainUpgraded"));
      EXPECT_EQ(FindOn<UpgradeReveal>(*root)->CurrentStep(), step);
      // The value is on the screen at the last step and not before.
      EXPECT_EQ(static_cast<bool>(Part("PopupStrainUpgraded", "Value")), step == Finished);
      finger.Tap(*root);
      Run(0.05);
    }
    // The fourth tap falls on the finished reveal and closes it.
    EXPECT_FALSE(Screens::IsAnyVisible());
  }
}

TEST_F(StrainScreensTest, AFreeSortPutsTheStrongestOnTheBestTableAndLeavesNothingToPayFor) {
  Open("PopupAutoSort");
  Click("PopupAutoSort", "Ready");
  EXPECT_TRUE(IsSorted());
  // The tolerance of 2 seconds covers the game time that has passed since the sort started the
  // cooldown.
  EXPECT_NEAR(Cooldown(), BaseComponent::defaultSettings().ReplantAdCooldown, 2);
  Open("PopupAutoSort");
  // The tables are in their best order now, so the screen says so instead of offering another
  // sort.
  EXPECT_TRUE(Part("PopupAutoSort", "Maxed"));
}

TEST_F(StrainScreensTest, GemsAreTakenOnceAndOnlyForASortThatTakesPlace) {
  const int gems = State().Gems();
  // The purchase is asked about with 3 seconds to go. Once they are over the sort is free, so the
  // question has to go away unanswered.
  SetCooldown(3);
  Open("PopupAutoSort");
  Click("PopupAutoSort", "Gems");
  Run(3);
  EXPECT_FALSE(Screens::IsVisible("PopupConfirmPurchase"));

  SetCooldown(600);
  Run();
  const int price = PopupAutoSort::GemCost();
  Click("PopupAutoSort", "Gems");
  Click("PopupConfirmPurchase", "Confirm");
  EXPECT_TRUE(IsSorted());
  // Two buttons were clicked twice each, and a single price is gone.
  EXPECT_EQ(gems - State().Gems(), price);
  // A paid sort starts the wait again and does not merely use up what was left of the 600 seconds.
  EXPECT_GT(Cooldown(), 600);

  // Tables 1 to 3 now demand the weak strain and table 4 already has the strong one, so no sort
  // could change anything and no gems may be asked for.
  for (const int index : {1, 2, 3}) Table(index).plotSetting()->RequiredStrainKey = Weak;
  Open("PopupAutoSort");
  PopupAutoSort::Instance()->SkipWithGemsClicked();
  EXPECT_FALSE(Screens::IsVisible("PopupConfirmPurchase"));
  // The built-in configuration outlives the test.
  for (const int index : {1, 2, 3}) Table(index).plotSetting()->RequiredStrainKey.clear();
}

TEST_F(StrainScreensTest, AVideoSortsOnceAndNeverLeavesTheScreenWaiting) {
  using enum Bench::ScriptedAds::Mishap;
  // The flag says whether the mishap still ends in a sort. A video that fails to open does; one
  // that never closes does not.
  const std::pair<Bench::ScriptedAds::Mishap, bool> cases[] = {
      {RewardsTwice, true}, {RewardsAfterClosing, true}, {FailsToOpen, true}, {NeverCloses, false}};
  for (const auto& [mishap, sorts] : cases) {
    PlantBadly();
    SetCooldown(1000);
    const int replants = State().Totals->TotalReplantCount;
    const Bench::ScriptedAds ads(mishap);
    Open("PopupAutoSort");
    Click("PopupAutoSort", "AdButton");
    // The screen goes away while the video is pending, so the sort cannot rely on it being open.
    Screens::Hide("PopupAutoSort");
    while (AdManager::IsWaitingForRewardedVideo()) Run(1);
    EXPECT_EQ(IsSorted(), sorts);
    // Spoils the order again, so that a reward that arrives a second time would find something to
    // sort and be counted.
    PlantBadly();
    Run(3);
    // A sort replants 2 tables, the first and the fourth; a doubled reward would make it 4.
    // PlantBadly sets the strains directly and adds nothing to this count.
    EXPECT_EQ(State().Totals->TotalReplantCount - replants, sorts ? 2 : 0);
    EXPECT_LT(Cooldown(), 1000);
    Open("PopupAutoSort");
    EXPECT_TRUE(Part("PopupAutoSort", "Cooldown"));
  }
}

using StrainInEventTest = CardsTest;

TEST_F(StrainInEventTest, TheDetailsSayWhatTheStrainEarnsInTheEventNowAndAtItsNextLevel) {
  StartCardEvent(R"("plots": [{"pn": 1, "ip": 10}], "plotGroups": [{"pi": 1, "pc": 1}], "curves": {
    "bottlingProduction_A": [{"curve": "Linear", "m": 1}], "dispensaryProfit_A": [{"curve": "Linear", "m": 1}]})");
  GrowLocationState& location = StandAt("eventA");
  location.CreateBuiltPlotGroups();
  Strain("Guest").Level = 1;
  const double rate = Plant(location, 1, "Guest", 5).ProfitPerSecond();
  // With a rate of zero both labels would read alike and twice the rate would prove nothing.
  ASSERT_GT(rate, 0);
  // The screen has to exist before ShowFor, a static call, can fill it.
  const Ref<SceneObject> screen = Layouts::Instantiate("Screens/PopupStrainDetails", World::Current().Root());
  PopupStrainDetails::ShowFor(Strain("Guest").strainSetting());
  const auto text = [&](std::string_view name) { return FindOn<Label>(*FindNamed(*screen, name))->Text(); };
  EXPECT_EQ(text("CurrentProductionLabel"), StrainTexts::PerSecond(rate));
  // With these straight curves the step from level 1 to level 2 doubles what the table earns.
  EXPECT_EQ(text("NextProductionLabel"), StrainTexts::PerSecond(2 * rate));
}

}  // namespace
}  // namespace Tovra
