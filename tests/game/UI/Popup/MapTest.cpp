/*
 * Plays the map popup inside a whole running game: a scripted finger taps towns, game time runs
 * on, and the tests compare markers with the state of countries and towns. Purchases, country
 * changes and closing take time, so RunFor stands between the steps. The tests share one kind of
 * sum: the country's cash, what the towns have earned but not yet paid in, and the price of town
 * 2. A lighter fixture at the end calls the rules for profit bars and travel directly.
 */
#include <gmock/gmock.h>

#include "bench/samples/Furnishing.h"
#include "bench/samples/PlayedGame.h"
#include "engine/Clips/ClipPlayer.h"
#include "engine/Graphics/SpriteLibrary.h"
#include "engine/Input/ScriptedFinger.h"
#include "engine/Interface/Button.h"
#include "engine/Interface/Image.h"
#include "engine/Scene/Search.h"
#include "engine/Scene/World.h"
#include "game/Economy/Purchases/PlaceOffers.h"
#include "game/Managers/Places/TravelManager.h"
#include "game/Setting/DefaultSettings.h"
#include "game/Setting/GameSettingsManager.h"
#include "game/Setting/LocationGameSettings.h"
#include "game/State/GameState.h"
#include "game/State/Locations/CountryState.h"
#include "game/State/Locations/GrowLocationState.h"
#include "game/UI/Popup/Map/MapCountryWidget.h"
#include "game/UI/Popup/Map/MapLocationWidget.h"
#include "game/UI/Popup/Map/MapProfitBar.h"
#include "game/UI/Popup/Map/MapTravelAnimation.h"
#include "game/UI/Popup/Map/MapVisuals.h"
#include "game/UI/Popup/Map/SingleCountryMapPopup.h"
#include "game/UI/Popup/Purchase/PopupLazyPurchase.h"
#include "tests/support/CapturedLog.h"
#include "tests/support/EconomyTest.h"

namespace Tovra {
namespace {

using namespace Engine;
using testing::ElementsAre;
using testing::IsEmpty;
using enum EMapLocationWidgetView;

// The real game in the first town, which has no plants, so that only the tests change the cash.
struct MapTest : testing::Test {
  // The cash is set last, so that whatever the first second brings is overwritten. Three prices
  // tell one payment from two: one leaves 2 prices, a second would leave less.
  MapTest() {
    Furnish(played, {.LocationId = "1", .Rooms = 2, .EmptyTables = 100});
    RunFor(1);
    Country().SetCash(3 * Price());
  }
  ~MapTest() override { EXPECT_THAT(log.Lines, IsEmpty()); }

  static GameState& State() { return *BaseComponent::gameState(); }
  static CountryState& Country() { return *State().FindCountryState("1"); }
  static GrowLocationState& Town(std::string_view id) { return *State().FindLocationState(id); }
  static double Price() { return GameSettingsManager::FindLocation("2")->UnlockCost(); }
  static SingleCountryMapPopup& Map() { return *SingleCountryMapPopup::Instance(); }
  static MapLocationWidget& Marker(std::string_view id) { return *Map().FindMapLocationWidget(id); }

  void RunFor(double seconds) { played.game.RunFor(seconds); }
  // An empty id leaves the choice to the map, which starts with country 1. The 0.6 seconds let the
  // opening finish.
  void Open(std::string_view countryId = {}) {
    Map().ShowCountry(countryId);
    RunFor(0.6);
  }
  void Tap(std::string_view town) { finger.Tap(Marker(town).Object()); }
  // The town's piece of land.
  void TapArea(const std::string& town) {
    finger.Tap(*FindNamed(Map().Object(), "MapLocationClickableImage_" + town));
  }

  // Comes before the game, so that warnings from its construction are caught as well.
  CapturedLog log{Log::Level::Warning};
  Bench::PlayedGame played;
  ScriptedFinger finger{played.platform, Application::Current()};
  Lifetime listener;
};

// Of the three taps, one on the land and two on the marker, one pays: 3 - 1 = 2 prices. The state
// unlocks the town at once, but a tap starts no journey until the map has shown the opening, for
// which 4 seconds are allowed.
TEST_F(MapTest, TwoTapsOnAPriceBuyOneTownAndLeadNowhereYet) {
  Open();
  EXPECT_EQ(Marker("2").View(), NEXT_TO_UNLOCK);
  TapArea("2");
  Tap("2");
  RunFor(0.5);
  Tap("2");
  EXPECT_EQ(Country().Cash(), 2 * Price());
  EXPECT_TRUE(Town("2").IsUnlocked);
  EXPECT_FALSE(TravelManager::Instance()->IsTraveling());

  RunFor(4);
  EXPECT_EQ(Marker("2").View(), UNLOCKED);
  EXPECT_EQ(Marker("3").View(), NEXT_TO_UNLOCK);
  EXPECT_TRUE(FindNamed(Marker("2").Object(), "EmptySign")) << "it calls for its owner";
  Tap("2");
  EXPECT_TRUE(TravelManager::Instance()->IsTraveling());
}

TEST_F(MapTest, ATownThatOpensWhileTheMapIsClosedIsOpenTheNextTime) {
  Open();
  Tap("2");
  RunFor(0.5);
  // Half a second after the payment the marker may still be opening. The reopened map must take
  // its view from the state, not from that animation.
  Map().Hide();
  RunFor(0.5);
  Open();
  EXPECT_EQ(Marker("2").View(), UNLOCKED);
  Tap("2");
  EXPECT_TRUE(TravelManager::Instance()->IsTraveling());
}

TEST_F(MapTest, AGameThatIsKilledAfterThePaymentHasTheTown) {
  Open();
  Tap("2");
  // No RunFor stands between the tap and the restart, so the purchase itself must save the town
  // together with the payment.
  played.Restart(0, true);
  EXPECT_TRUE(Town("2").IsUnlocked);
  EXPECT_EQ(Country().Cash(), 2 * Price());
}

// Earnings wait in UncollectedCash while the map is open and go to the country when it closes.
// Hiding twice must pay 700, not 1400. With the map closed, the next 5 go straight to the cash.
TEST_F(MapTest, WhatTheTownEarnsBehindTheMapIsPaidOnceWhenThatCloses) {
  const double before = Country().Cash();
  Open();
  Town("1").AddCash(700);
  RunFor(1);
  EXPECT_EQ(Country().Cash(), before);
  for (int hidden = 0; hidden < 2; hidden++) Map().Hide();
  EXPECT_EQ(Country().Cash(), before + 700);
  EXPECT_EQ(Town("1").UncollectedCash, 0);
  Town("1").AddCash(5);
  EXPECT_EQ(Country().Cash(), before + 705);
}

// In units of the price: cash 1/8, town 3 holds 1/8 and town 1 earns 1/4, so 1/2 is short, and
// after another 1/4 only 1/4. With 5/16 more the sum is 17/16. The purchase uses up cash and town
// 1 (1/8 + 13/16 = 15/16) and takes the last 1/16 from town 3, which keeps 1/16.
TEST_F(MapTest, WhatTheTownsHaveEarnedCountsTowardsThePriceThatIsTapped) {
  Country().SetCash(Price() / 8);
  GrowLocationState& other = *State().FindOrCreateLocationState("3");
  other.IsUnlocked = true;
  other.UncollectedCash = Price() / 8;
  Open();
  Town("1").AddCash(Price() / 4);
  Tap("2");
  RunFor(0.5);
  const PopupLazyPurchase& shortage = *PopupLazyPurchase::Instance();
  EXPECT_EQ(shortage.CurrencyDifference(), Price() / 2);
  Town("1").AddCash(Price() / 4);
  RunFor(0.5);
  EXPECT_EQ(shortage.CurrencyDifference(), Price() / 4);
  Screens::Hide("PopupLazyPurchase");
  RunFor(0.5);
  EXPECT_EQ(other.UncollectedCash, Price() / 8);
  EXPECT_FALSE(PlaceOffers::TownToBuy());

  Town("1").AddCash(Price() * 5 / 16);
  EXPECT_TRUE(PlaceOffers::TownToBuy()) << "the HUD's sign leads there, too";
  Tap("2");
  EXPECT_TRUE(Town("2").IsUnlocked);
  EXPECT_EQ(Town("1").UncollectedCash, 0);
  EXPECT_NEAR(other.UncollectedCash, Price() / 16, 1);
}

// A new request replaces the one in progress, so 2, 3 and 2 again, asked 0.1 seconds apart, give
// one arrival. Opening the map tells of none, though the subscription precedes it.
TEST_F(MapTest, OfTwoCountriesAskedForOnlyTheLastEverShows) {
  std::vector<std::string> arrivals;
  Map().OnChangeToCountry.Subscribe(listener, [&](const std::string& id) { arrivals.push_back(id); });
  Open();
  Map().ShowCountry("2");
  RunFor(0.1);
  Map().ShowCountry("3");
  RunFor(0.1);
  Map().ShowCountry("2");
  RunFor(3);
  EXPECT_THAT(arrivals, ElementsAre("2"));
  EXPECT_EQ(Map().CurrentCountryId(), "2");
  EXPECT_FALSE(Map().IsChangingCountry());
}

TEST_F(MapTest, TheOldAndTheNewCountryMoveInTheStripButNoneDoesAsTheMapOpens) {
  const auto countMoving = [] {
    return std::ranges::count_if(FindAllBelow<MapCountryWidget>(Map().Object()), [](const auto& country) {
      return FindBelow<ClipPlayer>(country->Object())->IsPlaying();
    });
  };
  // Samples each tenth of a second and keeps the highest count, since a look at the end would miss
  // movement that has stopped.
  const auto mostMoving = [&](double seconds) {
    auto most = countMoving();
    for (; seconds > 0; seconds -= 0.1) {
      RunFor(0.1);
      most = std::max(most, countMoving());
    }
    return most;
  };
  Map().ShowCountry("1");
  EXPECT_EQ(mostMoving(0.6), 0);
  Map().ShowCountry("2");
  EXPECT_EQ(mostMoving(3), 2);
  Map().Hide();
  RunFor(1);
  Map().ShowCountry("1");
  EXPECT_EQ(mostMoving(0.6), 0);
}

TEST_F(MapTest, ALandmarksBatteryStaysAwayWhileTheLandmarkFalls) {
  Open();
  MapLocationVisuals& art = *FindBelow<MapLocationVisuals>(Map().Object());
  art.Battery = &art.Object().AddChild("Battery");
  art.HideLandmark();
  EXPECT_FALSE(art.Battery->IsActive());
  art.PlayLandmarkFallingAnimation();
  RunFor(0.1);
  EXPECT_TRUE(art.Landmark->Object().IsActive());
  EXPECT_FALSE(art.Battery->IsActive());
  art.ShowLandmark();
  EXPECT_TRUE(art.Battery->IsActive());
}

TEST_F(MapTest, ACountryWithoutAMapLeavesThePlayerWhereHeWas) {
  Open();
  Map().ShowCountry("Tutorial");
  RunFor(3);
  EXPECT_EQ(Map().CurrentCountryId(), "1");
  Tap("2");
  EXPECT_TRUE(Town("2").IsUnlocked);
}

TEST_F(MapTest, AClosedMapKeepsNothingOfOtherCountries) {
  const auto count = [] {
    int objects = 0;
    // The visitor answers false for each object, so the search does not stop early and the count
    // covers inactive ones, too.
    AnyBelow(World::Current().Root(), Among::All, [&](SceneObject&) { return ++objects < 0; });
    return objects;
  };
  Open();
  Map().Hide();
  RunFor(1);
  // Taken after one round of opening and closing, so that what the map loads once and keeps is
  // part of the comparison. The object count below is taken in the same way.
  const std::vector<std::string> sprites = SpriteLibrary::Current().Names();
  Open("2");
  RunFor(2);
  EXPECT_EQ(Map().CurrentCountryId(), "2");
  Map().Hide();
  RunFor(1);
  EXPECT_EQ(SpriteLibrary::Current().Names(), sprites);
  Open();
  Map().Hide();
  RunFor(1);
  const int objects = count();
  for (const char* country : {"2", "1", "3", "1"}) {
    Open(country);
    RunFor(2);
    Map().Hide();
    RunFor(1);
  }
  EXPECT_EQ(count(), objects);
}

// The shipped world without floor and screens.
struct MapRulesTest : EconomyTest {};

TEST_F(MapRulesTest, TheBarFillsFasterTheMoreATownEarnsAmongItsNeighbours) {
  using enum EMapLocationWidgetBarProfit;
  // The seconds follow 4 - 2 * share, where share is Own's place between Least and Most: 20 of 100
  // gives 3.6, 80 gives 2.4. Earning nothing gives 0. If Least equals Most, the share counts as 1,
  // hence 2 seconds. So does a boosted town's, which at 7 between 7 and 9 would otherwise take 4.
  const struct {
    MapProfitBar::Profits Profits;
    EMapLocationWidgetBarProfit Style;
    float Seconds;
  } cases[] = {{{.Own = 0, .Least = 0, .Most = 100}, LOW, 0},
               {{.Own = 20, .Least = 0, .Most = 100}, LOW, 3.6f},
               {{.Own = 50, .Least = 0, .Most = 100}, MEDIUM, 3},
               {{.Own = 80, .Least = 0, .Most = 100}, HIGH, 2.4f},
               {{.Own = 7, .Least = 7, .Most = 7}, HIGH, 2},
               {{.Own = 7, .Least = 7, .Most = 9, .IsBoosted = true}, BOOSTED, 2}};
  for (const auto& each : cases) {
    SCOPED_TRACE(each.Profits.Own);
    EXPECT_EQ(MapProfitBar::StyleFor(each.Profits), each.Style);
    EXPECT_NEAR(MapProfitBar::FillSeconds(each.Profits), each.Seconds, 1e-4);
  }
}

// One end is enough, be it 4 as destination or 7 as departure. An unknown id falls back to the
// plane.
TEST_F(MapRulesTest, ARocketFliesWhereverOneOfTheCountriesNeedsIt) {
  using enum EMapTravelAnimationType;
  EXPECT_EQ(MapTravelAnimation::TypeBetween("1", "2"), PLANE);
  EXPECT_EQ(MapTravelAnimation::TypeBetween("1", "4"), ROCKET);
  EXPECT_EQ(MapTravelAnimation::TypeBetween("7", "2"), ROCKET);
  EXPECT_EQ(MapTravelAnimation::TypeBetween("1", "Atlantis"), PLANE);
}

}  // namespace
}  // namespace Tovra
