/*
 * Takes the game's buy buttons, lists, hold button and tabs through refreshes, taps and scrolling,
 * and checks what is left showing or was reported. The small types at the top supply prices,
 * record purchases and slow down the hiding of a view, and those that the markup names are
 * registered as components. A typical test builds a layout from text, drives it by a finger or
 * direct calls, lets frames pass and then compares active children or recorded events. The last
 * two tests need the economy fixture instead of the touch fixture.
 */
#include "bench/samples/Allocations.h"
#include "bench/samples/CardCollection.h"
#include "engine/Input/ScriptedFinger.h"
#include "engine/Interface/Label.h"
#include "engine/Layouts/Layouts.h"
#include "engine/Tweens/Tweens.h"
#include "game/UI/Widgets/ButtonOptionGrid.h"
#include "game/UI/Widgets/ButtonPressAndHold.h"
#include "game/UI/Widgets/BuyButton.h"
#include "game/UI/Widgets/ScrollTabController.h"
#include "game/UI/Widgets/UITabController.h"
#include "game/UI/Widgets/WidgetListController.h"
#include "tests/support/EconomyTest.h"
#include "tests/support/TouchTest.h"

namespace Tovra {
namespace {

using namespace Engine;
using enum EBuyButtonViewIdentifier;
using testing::ElementsAre;

struct Price final : IBuyButtonModel {
  explicit Price(std::string cost = "25") : Cost(std::move(cost)) {}
  std::string GetCostText() const override { return Cost; }
  const Sprite* GetCurrencySprite() const override { return nullptr; }
  EBuyButtonViewIdentifier GetViewIdentifier() const override { return View; }

  // Cost and View are open to change, so a test can alter what a widget should show while the
  // widget keeps the same model.
  std::string Cost;
  EBuyButtonViewIdentifier View = AFFORDABLE;
};

struct Buyer final : Mortal, IBuyButtonEventListener {
  void OnBuyButtonClicked(IBuyButtonModel& model) override { Bought.push_back(model.GetCostText()); }
  std::vector<std::string> Bought;
};

// The old view stays active for a second after it is told to hide, which leaves time for another
// refresh to arrive in between.
struct SlowView final : BaseBuyButtonView {
  Sequence Hide() override {
    return Sequence(*this).Wait(1).Call([this] { HideInstantly(); });
  }
};

struct PriceList final : WidgetListenerListController<BuyButton, IBuyButtonModel, IBuyButtonEventListener> {};

struct Section final : Component, IScrollSection {
  std::string_view Id() const override { return Object().Name(); }
};

const ComponentRegistration<SlowView> RegisteredSlowView;
const ComponentRegistration<PriceList> RegisteredPriceList;
const ComponentRegistration<Section> RegisteredSection;

// Looks at direct children and keeps their order, so a comparison with ElementsAre checks the
// order as well.
std::vector<std::string> ActiveChildren(SceneObject& parent) {
  std::vector<std::string> names;
  parent.ForEachChild([&](SceneObject& child) {
    if (child.IsActive()) names.push_back(child.Name());
  });
  return names;
}

using WidgetsTest = TouchTest;

TEST_F(WidgetsTest, AWidgetEndsWithTheOneViewThatItsModelLastCalledFor) {
  SceneObject& object =
      Build(R"(<BuyButton><SlowView name="Yes" view="AFFORDABLE"><Button bind="button"/></SlowView>
    <SlowView name="No" view="CANT_AFFORD"><Button bind="button"/></SlowView></BuyButton>)");
  BuyButton& button = *FindOn<BuyButton>(object);
  const auto price = std::make_shared<Price>();
  button.Initialize();
  button.SetModel(price);
  // A null model does not take the price away: the view for AFFORDABLE still appears. It does so
  // with the next frame, as nothing is active right after Refresh.
  button.SetModel(nullptr);
  button.Refresh();
  EXPECT_THAT(ActiveChildren(object), ElementsAre());
  RunFrames();
  EXPECT_THAT(ActiveChildren(object), ElementsAre("Yes"));

  // With 0 frames the second refresh follows before the first change has had a frame to run; with
  // 10 it comes when that change is under way. Three seconds outlast the waits of both views.
  for (const int framesBetween : {0, 10}) {
    for (const bool isInstant : {false, true}) {
      price->View = CANT_AFFORD;
      button.Refresh();
      RunFrames(framesBetween);
      price->View = AFFORDABLE;
      // The cast makes both branches void, as the conditional operator demands.
      isInstant ? button.RefreshInstantly() : void(button.Refresh());
      RunFor(3);
      EXPECT_THAT(ActiveChildren(object), ElementsAre("Yes")) << framesBetween << isInstant;
    }
  }

  // No view carries FREE. The refresh logs one line and leaves the view that was showing.
  price->View = FREE;
  button.RefreshInstantly();
  EXPECT_THAT(TakeLog(), ElementsAre(testing::HasSubstr("No view found with id FREE")));
  price->View = CANT_AFFORD;
  button.Refresh();
  // Disposing drops the change that Refresh has just begun, so "Yes" is still the active view
  // three seconds later.
  button.Dispose();
  RunFor(3);
  EXPECT_THAT(ActiveChildren(object), ElementsAre("Yes"));
}

TEST_F(WidgetsTest, WidgetsThatAListUsesAgainReportEachClickOnceAndNeverToAListenerThatIsGone) {
  Build(R"(<PriceList name="List" listItemPrefab="Kit/BuyButton"><with><Row/></with></PriceList>)");
  PriceList& list = Get<PriceList>("List");
  std::optional<Buyer> buyer(std::in_place);
  // The same buyer is given twice and must still hear of a click once.
  list.SetListener({*buyer, *buyer});
  // The second round gives new models to a list that already has two widgets. A tap must then
  // report the newer cost, "2", and not also the "9" or "1" of the round before.
  for (const char* cost : {"1", "2"}) {
    list.SetModels({std::make_shared<Price>("9"), std::make_shared<Price>(cost)});
    list.Refresh();
  }
  RunFrames();
  SceneObject& last = list.Object().Child(1);
  EXPECT_EQ(FindOn<Label>(*FindNamed(last, "Price"))->Text(), "2");
  finger.Tap(last);
  EXPECT_THAT(buyer->Bought, ElementsAre("2"));

  // Nothing is left to compare here. The tap must simply not reach the destroyed buyer, although
  // the list was never told that it is gone.
  buyer.reset();
  finger.Tap(last);
}

TEST_F(WidgetsTest, AListEndsWithAnItemForEachDatumEvenWhileItsScreenIsHidden) {
  for (const char* templateIsActive : {"true", "false"}) {
    SceneObject& screen =
        Build(std::string(R"(<Object active="false"><ButtonOptionGrid listItemPrefab="#Item">
      <GenericGridButton id="Item" active=")") +
              templateIsActive + R"("/></ButtonOptionGrid></Object>)");
    // The screen is never activated in this test, so the grid is found among sleeping objects and
    // has to make its items without waiting for a frame.
    ButtonOptionGrid& grid = *FindBelow<ButtonOptionGrid>(screen, Among::All);
    // The cases run on one grid, each starting from the items of the one before: it grows to three
    // and five, shrinks to two, empties and fills again.
    const std::vector<std::string> cases[] = {
        {}, {"a", "b", "c"}, {"a", "b", "c", "d", "e"}, {"x", "y"}, {}, {"z"}};
    for (const std::vector<std::string>& options : cases) {
      const auto before = grid.CurrentDisplayItems();
      grid.SetOptions(options);
      std::vector<std::string> shown;
      grid.Object().ForEachChild(
          [&](SceneObject& item) { shown.push_back(FindOn<GenericGridButton>(item)->Value); });
      EXPECT_EQ(shown, options);
      if (options.size() == 2) {
        // Going from five items to two keeps the last two objects and gives up the first three.
        EXPECT_THAT(grid.CurrentDisplayItems(), ElementsAre(before[3], before[4]));
      }
    }
  }
}

TEST(LimitedListTest, SlotsAreCutAndFilled) {
  struct Slots final : LimitedUIListController<Component, int> {
    std::vector<int> GetDataItems() override { return FillExtraDataItems(ClampDataItems({1, 2, 3, 4, 5})); }
    void RefreshDisplayItem(Component&, const int&) override {}
  };
  // A limit of 0 means no limit, and a limit of 6 for five items adds one 0. Skipping one of five
  // leaves four, which a multiple of 3 fills up to six, while five uncut items stay five. Skipping
  // nine leaves nothing, and nothing is filled in.
  const std::pair<std::array<int, 3>, std::vector<int>> cases[] = {{{0, 0, 3}, {1, 2, 3, 4, 5}},
                                                                   {{4, 0, 0}, {1, 2, 3, 4}},
                                                                   {{6, 0, 0}, {1, 2, 3, 4, 5, 0}},
                                                                   {{0, 1, 3}, {2, 3, 4, 5, 0, 0}},
                                                                   {{0, 9, 3}, {}}};
  for (const auto& [limits, expected] : cases) {
    Slots slots;
    // tuple_cat turns the array into a tuple, which can then be assigned to the three tied fields
    // in this order.
    std::tie(slots.MaxItemCount, slots.IgnoreFirst, slots.FillItemMultiple) = std::tuple_cat(limits);
    EXPECT_EQ(slots.GetDataItems(), expected);
  }
}

TEST_F(WidgetsTest, AHeldButtonRepeatsFromThePressOnAndEverFaster) {
  Build(R"(<ButtonPressAndHold name="Hold" size="200"><with><Image/></with></ButtonPressAndHold>)");
  auto& button = Get<ButtonPressAndHold>("Hold");
  int repeats = 0;
  std::vector<bool> heldAtClick;
  button.OnHoldTriggered.Subscribe(button, [&] { repeats++; });
  button.OnClick.Subscribe(button, [&] { heldAtClick.push_back(button.IsHolding()); });

  finger.Tap(button.Object());
  finger.Tap(button.Object());
  // Of two taps in quick succession, only the first press triggers a repeat and counts as holding
  // during its click.
  EXPECT_EQ(repeats, 1);
  EXPECT_THAT(heldAtClick, ElementsAre(true, false));

  // A pause, so that the next press does not follow closely on the taps.
  RunFor(1);
  finger.Press(button.Object());
  // Repeats are counted anew for each half second of one long press: about 4, then 8, then 14.
  for (const int expected : {4, 8, 14}) {
    repeats = 0;
    RunFor(0.5);
    EXPECT_NEAR(repeats, expected, 1);
  }
  // The finger is still down, so it is the loss of interactability that ends the hold.
  button.SetInteractable(false);
  repeats = 0;
  RunFor(1);
  EXPECT_EQ(repeats, 0);
  EXPECT_FALSE(button.IsHolding());
}

TEST_F(WidgetsTest, TheTabOfTheSectionThatScrollsUnderTheDetectorIsHighlighted) {
  // Both toggles bind as LabelToggle, so they get the names OfA and OfB for the test to tell them
  // apart.
  const auto tab = [](std::string id) {
    return R"(<ScrollTabButton size="200 60" TabId=")" + id +
           R"("><TransformToggle bind="LabelToggle" name="Of)" + id +
           R"("><Object name="Selected"/><Object name="Unselected"/></TransformToggle><Object bind="pip"/></ScrollTabButton>)";
  };
  Build(R"(<ScrollTabController><Object bind="selectImage"/><Row size="400 60">)" + tab("A") + tab("B") +
        R"(</Row>
    <ScrollView bind="scrollRect" size="400" content="#Page"><Object bind="contentDetector"/>
    <Grid id="Page" anchor="top" size="400 1000" cell="400 500"><Section name="A"/><Section name="B"/></Grid>
    </ScrollView></ScrollTabController>)");
  RunFrames();
  // Two tabs of 200 fill a row of 400, so their centres lie at -100 and 100.
  EXPECT_EQ(Object("selectImage").transform().Position().X, -100);

  // At the bottom, a view of 400 on a page of 1000 shows 600 to 1000, which lies wholly in section
  // B, from 500 on.
  Get<ScrollView>("scrollRect").SetNormalizedPosition({0, 0});
  RunFor(0.3);
  EXPECT_EQ(Object("selectImage").transform().Position().X, 100);
  EXPECT_THAT(ActiveChildren(Object("OfA")), ElementsAre("Unselected"));
  EXPECT_THAT(ActiveChildren(Object("OfB")), ElementsAre("Selected"));
}

using WidgetsInGameTest = EconomyTest;

TEST_F(WidgetsInGameTest, ATabChangesThePageOnlyWhenItIsAnotherOrIsForced) {
  Layouts::Current().Define("Tabs",
                            R"(<UITabController><Use file="Kit/Tab" tab="A"/><Use file="Kit/Tab" tab="B"/>
    <TransformToggle bind="TabContentToggle"><Object name="A"/><Object name="B"/></TransformToggle></UITabController>)");
  // Children 0 and 1 are the tabs A and B, and child 2 is the toggle with their pages; the checks
  // below rely on this order.
  SceneObject& object = Layouts::Instantiate("Tabs", World::Current().Root());
  UITabController& tabs = *FindOn<UITabController>(object);
  std::vector<std::string> changes;
  tabs.OnTabChanged.Subscribe(tabs, [&](const std::string& id) { changes.push_back(id); });

  tabs.SelectTab("A");
  tabs.SelectTab("A");
  tabs.SelectTab("A", true);
  FindOn<Button>(object.Child(1))->Click();
  // The first choice of A and the forced one are reported, the plain repeat between them is not,
  // and the click adds B.
  EXPECT_THAT(changes, ElementsAre("A", "A", "B"));
  EXPECT_THAT(ActiveChildren(object.Child(2)), ElementsAre("B"));
  EXPECT_NE(FindBelow<Label>(object.Child(0))->color(), FindBelow<Label>(object.Child(1))->color());
}

TEST_F(WidgetsInGameTest, AHundredAndFiftyCardsScrollFromEndToEndWithoutAllocatingAndOpenAtTheTopAgain) {
  state->LoadDefaults();
  Bench::CardCollection& screen = Bench::CardCollection::Make();
  screen.Open({.Number = 150});
  RunFrames(90);
  ASSERT_EQ(screen.View().NormalizedPosition().Y, 1);

  ScriptedFinger finger(platform, Application::Current());
  std::int64_t allocations = 0;
  for (int flick = 0; flick < 8; flick++) {
    // The press stays outside the measurement, which covers the drag, the release and 40 frames of
    // coasting.
    finger.Press({0, -200});
    allocations += AllocationsDuring([&] {
      finger.MoveTo({0, 300}, 5);
      finger.Release();
      RunFrames(40);
    });
  }
  EXPECT_EQ(allocations, 0);
  // The flicks must have reached the end, or the count of zero would not stand for the whole list.
  EXPECT_NEAR(screen.View().NormalizedPosition().Y, 0, 0.01);

  screen.Hide();
  // The view was left at the end, so a position of 1 shows that opening resets it.
  screen.Open({.Number = 150});
  RunFrames();
  EXPECT_EQ(screen.View().NormalizedPosition().Y, 1);
}

}  // namespace
}  // namespace Tovra
