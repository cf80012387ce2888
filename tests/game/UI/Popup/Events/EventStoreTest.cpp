/*
 * Runs the event store, the offer icons and the offer popup against a small economy written out as
 * text in the fixture. The constructor sets up settings and balance, builds the screens from a
 * layout, then moves the clock to the event, joins it and stands the player there, so each test
 * begins inside a running event. Tests act through Screens::Show or clicks and read the outcome
 * from the scene, the player's state or the work counters.
 */
#include "bench/samples/Allocations.h"
#include "engine/Core/Counters.h"
#include "engine/Interface/Button.h"
#include "engine/Layouts/Layouts.h"
#include "engine/Scene/World.h"
#include "game/Core/Events/LocationEvents.h"
#include "game/State/Event/EventOfferState.h"
#include "game/State/Event/EventState.h"
#include "game/State/Locations/CountryState.h"
#include "game/State/Locations/GrowLocationState.h"
#include "game/UI/Hud/Events/EventOfferHUDList.h"
#include "game/UI/Popup/Screens.h"
#include "game/UI/Popup/StoreHere.h"
#include "game/UI/Widgets/ScrollTabController.h"
#include "game/Util/Strings.h"
#include "tests/support/EconomyTest.h"

namespace Tovra {
namespace {

using namespace Engine;

// The same number as event1's sts in the settings text, so the two must change together.
constexpr std::int64_t EventStart = 1'500'000'000;

// Ten offers run, five for each slot.
class EventStoreTest : public EconomyTest {
 protected:
  EventStoreTest() {
    Configure(R"("defaults": {"dealHudShowDelay": 0}, "countries": [{"id": "1", "locations": ["1"]}],
        "locationSettings": [{"id": "1", "c": "1", "o": 1, "pgs": [], "ps": []}],
        "events": [{"k": "event1", "l": "fair", "sts": 1500000000, "dd": 3}],
        "storeGemOffers": )" +
              Ten(R"({"k": "gems{0}", "g": 50, "p": 1, "i": "ui_item_gems_2"})"));
    PutBalance("fair", R"({"etp": "Card", "eventOffers": )" +
                           Ten(R"({"k": "offer{0}", "o": {1}, "t": "Ten tokins", "gc": 30, "pl": 1, "d": 7200,
                                   "hico": "ui_icon_gem", "rws": [{"t": "Tokins", "q": 10}]})") +
                           R"(, "eventStoreBoosts": )" +
                           Ten(R"({"k": "grow{0}", "t": "GrowthMultiplier", "m": 2, "d": 60, "gc": 5,
                                   "i": "Boost-Production", "fs": "Y"})") +
                           "}");
    Layouts::Current().Define("EventScreens", R"(<PopupController><with><ScreenCanvas/></with>
      <Use file="Screens/PopupEventStore"/><Use file="Screens/PopupEventOffer"/>
      <Use file="Screens/PopupLazyPurchase"/><Use file="Hud/EventOffers"/>
      <Use file="Hud/Events/FreeCrate"/></PopupController>)");
    screens = Layouts::Instantiate("EventScreens", World::Current().Root());
    SetNow(EventStart);
    JoinEvent("event1");
    StandAt("event1");
    RunFrames();
    GameEvents::Trigger_LocationChanged();
    RunFrames(60);
  }

  // Rows with numbers of their own, and with 1 and 2 in turns.
  static std::string Ten(std::string_view row) {
    // {0} becomes the row's number and {1} becomes 1 + number % 2: row 4 is offer4 with o 1, row 5
    // is offer5 with o 2. The rows are JSON, so the formatter has to leave their other braces
    // alone.
    std::string rows;
    for (int number = 0; number < 10; number++)
      rows += (number > 0 ? "," : "") +
              Strings::Format(row, {std::to_string(number), std::to_string(1 + number % 2)});
    return '[' + rows + ']';
  }
  // Gives an empty string when no tab is selected. No expected tab is empty, so a lost selection
  // fails the test.
  std::string SelectedTab() const {
    for (const auto& tab : FindAllBelow<ScrollTabButton>(*screens))
      if (tab->CurrentState == ScrollTabButton::States::Selected) return tab->TabId;
    return "";
  }

  Ref<SceneObject> screens;
};

TEST_F(EventStoreTest, WhatOtherStoresCallTheirSectionsLeadsToTheOneThatSellsIt) {
  // The first pair spells out its type because a list of nothing but braces could not be deduced.
  // Nothing hides the store between rounds, so the tab must also follow the key when the store was
  // already open.
  for (const auto& [key, tab] : {std::pair("", "Offers"),
                                 {"Cash", "Resources"},
                                 {"Home", "Offers"},
                                 {"Boosts", "Resources"},
                                 {"Gems", "Gems"}}) {
    Screens::Show(StoreHere(), {.Key = key});
    RunFrames(60);
    EXPECT_EQ(SelectedTab(), tab) << key;
  }
}

TEST_F(EventStoreTest, AnOfferIsBoughtOnceFromItsIcon) {
  // Brings the player to exactly 100 gems whatever the start was. One purchase at gc 30 leaves 70;
  // a second would leave 40.
  state->AddGems(100 - state->Gems(), false, "test");
  const auto icons = FindAllBelow<EventOfferHUDIcon>(*screens);
  ASSERT_EQ(icons.size(), 2u);
  icons[0]->OnClicked();
  RunFrames(30);
  // The Ref keeps hold of the button, as the second click comes after the first has already bought
  // the offer.
  const Ref<Button> buy = FindBelow<Button>(*FindNamed(*FindNamed(*screens, "PopupEventOffer"), "Buy"));
  buy->Click();
  buy->Click();
  EXPECT_EQ(state->Gems(), 70);
  EXPECT_EQ(state->Tokins(), 10);
  EXPECT_FALSE(Screens::IsVisible("PopupEventOffer"));
}

TEST_F(EventStoreTest, TheIconsCostNothingButATextASecond) {
  // Clears what the fixture's own setup has counted, so that only the frames below are measured.
  Counters::Work = {};
  EXPECT_EQ(AllocationsDuring([&] { RunFrames(60); }), 0);
  EXPECT_EQ(Counters::Work.TextMeshes, 0);
  // A new second may change each countdown once. More than three meshes over sixty frames would
  // mean that texts are rebuilt without need.
  SetNow(EventStart + 1);
  RunFrames(60);
  EXPECT_LE(Counters::Work.TextMeshes, 3) << "two offers and the free crate";
}

}  // namespace
}  // namespace Tovra
