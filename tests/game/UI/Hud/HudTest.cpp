/*
 * Checks the HUD and what appears along with it: balances and their places on the screen, the
 * icons that carry rewards to them, toasts, messages, tooltips, and the figures of a dispensary
 * and a strain card. The fixture builds the HUD and starts with 500 cash and 100 gems. A test then
 * changes the state or asks a controller for something, runs a number of frames and reads texts
 * and positions of objects found by name. Balances in the state change at once while the labels
 * follow the icons, so the number of frames run is part of what a test expects.
 */
#include "bench/samples/Allocations.h"
#include "engine/Core/Counters.h"
#include "engine/Drawing/Camera.h"
#include "engine/Drawing/Canvas.h"
#include "engine/Drawing/View.h"
#include "engine/Input/ScriptedFinger.h"
#include "engine/Interface/Image.h"
#include "engine/Interface/Label.h"
#include "engine/Layouts/Layouts.h"
#include "engine/Scene/Registration.h"
#include "game/Core/RewardFlight.h"
#include "game/Managers/FeatureManager.h"
#include "game/Managers/Rewards/RewardManager.h"
#include "game/Setting/CountrySetting.h"
#include "game/Setting/LocationGameSettings.h"
#include "game/Setting/StrainLevelSettings.h"
#include "game/Setting/StrainSetting.h"
#include "game/Skins/AssetManager.h"
#include "game/State/Cards/StrainState.h"
#include "game/State/Locations/CountryState.h"
#include "game/State/Locations/DispensaryState.h"
#include "game/State/Player/OptionsState.h"
#include "game/State/Root/SavedAccount.h"
#include "game/State/Root/SavedGuidance.h"
#include "game/UI/Components/Records/DispensaryStatsUI.h"
#include "game/UI/Components/Records/StrainInfoComponent.h"
#include "game/UI/Components/Text/UILabel.h"
#include "game/UI/Doobers/DooberController.h"
#include "game/UI/Hud/BalanceLabels.h"
#include "game/UI/Hud/HUDController.h"
#include "game/UI/Messages/OverlayMessageManager.h"
#include "game/UI/Messages/Toast.h"
#include "game/UI/Messages/ToastManager.h"
#include "game/UI/Messages/TooltipManager.h"
#include "game/UI/Popup/BasePopup.h"
#include "game/UI/Popup/PopupController.h"
#include "game/Util/PoolManager.h"
#include "tests/support/BadTexts.h"
#include "tests/support/SmallBusinessTest.h"

namespace Tovra {
namespace {

using namespace Engine;
using testing::ElementsAre;

struct PopupUnderHud final : BasePopup<PopupUnderHud> {};
const ComponentRegistration<PopupUnderHud> RegisteredPopupUnderHud;

class HudTest : public SmallBusinessTest {
 protected:
  HudTest() {
    state->Account->Options = MakePtr<OptionsState>();
    GameSettingsManager::FindCountry("1")->CashIconName = "ui_icon_cash";
    state->Guidance->HasSeenGoalsPopup = true;
    state->CurrentCountryState()->SetCash(500);
    // AddGems takes a difference, so this gives 100 whatever the business began with. The gem
    // tests count from there.
    state->AddGems(100 - state->Gems(), false, "test");
    SetRates(*first, 5, 5, 5);
    // Lets the labels catch up, so that a test does not begin with changes left over from the
    // setup.
    RunFrames(3);
  }

  static SceneObject& Root() { return World::Current().Root(); }
  // Also finds inactive objects, such as the Settings button that a test expects to be hidden. The
  // result is used without a check, so the name must exist.
  static SceneObject& Named(std::string_view path) { return *FindNamed(Root(), path, Among::All); }
  static const std::string& TextOf(SceneObject& object) {
    return FindBelow<Label>(object, Among::All)->Text();
  }
  static const std::string& Shown(std::string_view name) { return TextOf(Named(name)); }

  // Each layout gets a name of its own, Test0, Test1 and so on, so that a test can build several
  // without defining one name twice.
  SceneObject& Build(std::string layout, SceneObject& parent = Root()) {
    const std::string name = "Test" + std::to_string(_layoutCount++);
    Layouts::Current().Define(name, std::move(layout));
    return Layouts::Instantiate(name, parent);
  }

  // The first call also creates the PopupController under which the screens are built. Flags
  // become attributes of the popup, content goes into its frame, and the screen is only built
  // here: the test calls Show() itself.
  Popup& AddScreen(const std::string& flags, const std::string& content = "") {
    if (!PopupController::Instance()) Root().AddChild("Screens").Add<PopupController>();
    return *FindOn<Popup>(
        Build("<PopupUnderHud " + flags + R"(><Use file="Kit/Screen">)" + content + "</Use></PopupUnderHud>",
              PopupController::Instance()->Object()));
  }

  // The gems are booked before their icons start, so the state has the new total at once and the
  // label holds back what is still flying. Without a target the controller picks one.
  void RewardGems(int gems, int icons, Ref<SceneObject> target = {}) {
    state->AddGems(gems, false, "test");
    flights.DropGems(gems, icons, {200, -200}, target);
  }

  // Where the one icon under way was last seen.
  Vector2 FollowIcon() {
    Vector2 place;
    // An icon is gone once it has landed, so the place kept is that of an earlier frame. This is
    // why the callers accept a distance of up to 70 instead of asking for the exact target.
    for (RunFrames(); flights.IconsInFlight() > 0; RunFrames()) {
      for (const Ref<Image>& icon : FindAllBelow<Image>(flights.Object())) {
        if (icon->sprite()) place = icon->transform().WorldPosition();
      }
    }
    return place;
  }

  static std::vector<std::string> ToastsFromTheEdge() {
    auto toasts = FindAllBelow<Toast>(Root());
    // The greatest X comes first, which puts the newest toast ahead of the older ones that have
    // moved on.
    std::ranges::sort(toasts, std::greater(),
                      [](const auto& toast) { return toast->transform().Position().X; });
    std::vector<std::string> texts;
    for (const Ref<Toast>& toast : toasts) texts.push_back(toast->Message->Text());
    return texts;
  }

  // Members are built in this order and before the constructor's body. The HUD thus stands when
  // the references below take their instances, and when the body sets the balances.
  SceneObject& hud = Layouts::Instantiate("Hud/Hud", Root());
  DooberController& flights = *DooberController::Instance();
  ToastManager& toasts = *ToastManager::Instance();
  ScriptedFinger finger{platform, Application::Current()};

 private:
  int _layoutCount = 0;
};

TEST_F(HudTest, ItShowsEachChangeOfABalanceInTheNextFrame) {
  state->CurrentCountryState()->SetCash(48.61e6);
  state->AddGems(1150, true, "test");
  state->SetTokins(250000);
  // The smallest of the three values, here the 3 in the middle, is what the rate shows.
  SetRates(*first, 400, 3, 400);
  RunFrames();
  EXPECT_EQ(Shown("Cash"), "48.6 M");
  EXPECT_EQ(Shown("Gems"), "1250");
  EXPECT_EQ(Shown("Tokins"), "250.0 K");
  EXPECT_EQ(Shown("Rate"), "3 /s");
}

TEST_F(HudTest, ItsGroupsKeepApartAndWithinTheSafeAreaOnEveryShape) {
  // A narrow and a wide screen are tried with insets, since these leave the groups the least room.
  for (const auto& [size, insets] : {std::pair<PixelSize, Edges>{{1440, 1080}, {}},
                                     {{1440, 1080}, {50, 20, 50, 0}},
                                     {{1920, 1080}, {}},
                                     {{2400, 1080}, {130, 50, 130, 0}}}) {
    platform.SetScreenSize(size);
    platform.SetSafeAreaInsets(insets);
    RunFrames(2);
    // The right edge of the group before, at first the left edge of the safe area. Each group must
    // begin at least 20 beyond it, so a wrong order fails as well as an overlap.
    float free = View::SafeArea().Min.X;
    for (const char* group : {"Cash", "Gems", "Tokins", "Rate", "Location"}) {
      const Rect bounds = Named(group).transform().WorldBounds();
      EXPECT_GE(bounds.Min.X, free + 20) << group << " at " << size.Width;
      EXPECT_GE(bounds.Min.Y, View::Area().Max.Y - 110);
      free = bounds.Max.X;
    }
    EXPECT_LT(free, View::SafeArea().Max.X);
    // With all its buttons, the corner reaches as high as the alerts, whose tags are 124 wide.
    EXPECT_GT(Named("Alerts").transform().WorldPosition().X - 62,
              Named("Corner").transform().WorldBounds().Max.X);
  }
}

TEST_F(HudTest, AnIdleFrameRebuildsNothingAndChangingCashOnlyItsOwnLabel) {
  // The visitor's first offer is chosen after a second.
  RunFrames(90);
  Counters::Work = {};
  EXPECT_EQ(AllocationsDuring([&] { RunFrames(60); }), 0);
  // Steps is copied from the actual counts and so always matches; every other counter must be
  // zero.
  EXPECT_EQ(Counters::Work, (Counters::WorkCounts{.Steps = Counters::Work.Steps}));

  const auto earn = [&] {
    for (int frame = 1; frame <= 60; frame++) {
      // Each step of 1.1 million changes the text, from 101.1 million to 166 million, so that
      // every frame needs one new text.
      state->CurrentCountryState()->SetCash(100e6 + frame * 1.1e6);
      RunFrames();
    }
  };
  // The first run may allocate whatever the label needs. The second is measured and must do with
  // that.
  earn();
  Counters::Work = {};
  EXPECT_EQ(AllocationsDuring(earn), 0);
  EXPECT_EQ(Counters::Work, (Counters::WorkCounts{.Steps = Counters::Work.Steps, .TextMeshes = 60}));
}

TEST_F(HudTest, TheTopScreenAloneLiftsTheGroupsThatItAsksFor) {
  const auto lifted = [] {
    std::vector<std::string> names;
    for (const char* group : {"Cash", "Gems", "Tokins", "Rate", "Location"}) {
      // Above order 1000 of the popups' layer a group is drawn over the screens.
      if (FindOn<Canvas>(Named(group))->Key() > SortKey{SortingLayer::Named("UI [Popups]"), 1000}) {
        names.emplace_back(group);
      }
    }
    return names;
  };
  Popup& lower = AddScreen(R"(ShowGemsHUD="true")");
  Popup& upper = AddScreen(R"(ShowCashHUD="true" ShowBudsHUD="true")");
  lower.Show();
  upper.Show();
  // The lower screen is still open, yet its wish for gems does not count while the other lies on
  // top. ShowBudsHUD is the flag that lifts Tokins.
  EXPECT_THAT(lifted(), ElementsAre("Cash", "Tokins"));
  upper.Hide();
  EXPECT_THAT(lifted(), ElementsAre("Gems"));
  lower.Hide();
  EXPECT_THAT(lifted(), ElementsAre());
}

TEST_F(HudTest, AButtonWithoutItsScreenIsHiddenAndTheOtherSwitchesTheLevelsBought) {
  EXPECT_FALSE(Named("Settings").IsActive());
  EXPECT_EQ(Shown("Levels at a time"), "1x");
  finger.Tap(Named("Levels at a time"));
  EXPECT_EQ(state->Account->Options->LevelUpgradeOption, LevelUpgradeOptions::Max);
  EXPECT_EQ(Shown("Levels at a time"), "Max");
}

TEST_F(HudTest, ABalanceCountsUpAsItsIconsLand) {
  RewardGems(10, 4);
  std::vector<std::string> shown;
  for (int frame = 0; frame < 120; frame++) {
    RunFrames();
    // Only changes are noted, so that the list shows the steps whatever their frames.
    if (shown.empty() || shown.back() != Shown("Gems")) shown.push_back(Shown("Gems"));
  }
  // Four icons carry 2.5 gems each. The sums 102.5, 105, 107.5 and 110 are shown rounded down.
  EXPECT_THAT(shown, ElementsAre("100", "102", "105", "107", "110"));
  EXPECT_EQ(flights.IconsInFlight(), 0);
  EXPECT_EQ(DooberTarget::Find(DooberKind::Gems)->transform().Squeeze(), 1);
}

TEST_F(HudTest, ALostIconNeverHidesAReward) {
  PoolManager& pool = *flights.MassSpriteSetting.poolManager;
  // These run in turn on the same HUD, and what one breaks stays broken for the next. The last
  // does nothing itself: it relies on the flights still being off from the one before, so the
  // order matters.
  const std::pair<const char*, std::function<void(SceneObject&)>> mishaps[] = {
      {"the target is destroyed", [](SceneObject& target) { target.Destroy(); }},
      {"the icons never count as landed", [&](auto&) { flights.RadialDooberDefaults.TargetHitTime = 99; }},
      {"the icons are destroyed and the pool is empty",
       [&](auto&) {
         pool.ExtendPool = false;
         pool.Object().ForEachChild([](SceneObject& icon) { icon.Destroy(); });
       }},
      {"the flights are switched off", [&](auto&) { flights.Object().SetActive(false); }},
      {"a reward comes while they are off", [](auto&) {}}};
  for (const auto& [name, mishap] : mishaps) {
    // A new target for each round, as the first mishap destroys its own.
    SceneObject& target = Root().AddChild("Target");
    RewardGems(1000, 500, target);
    // After ten frames icons are on their way, so the mishap hits them in flight. 90 frames later
    // the label must agree with the state, whether they landed or not.
    RunFrames(10);
    mishap(target);
    RunFrames(90);
    EXPECT_EQ(Shown("Gems"), std::to_string(state->Gems())) << name;
  }
}

TEST_F(HudTest, SpendingWhatIsStillInFlightShowsZero) {
  RewardGems(50, 5);
  // 100 + 50 - 140 leaves 10 in the state. With 50 still held back for the icons the label would
  // come to -40, so it stops at 0 until they land.
  state->DeductGems(140, "test", "test");
  RunFrames();
  EXPECT_EQ(Shown("Gems"), "0");
  RunFrames(90);
  EXPECT_EQ(Shown("Gems"), "10");
}

TEST_F(HudTest, ABalanceLeavesOutWhatIsBookedButNotYetRevealed) {
  const auto reward = MakePtr<RewardModel>("Gems", ERewardType::Gems, 30.0);
  // The 30 are held back until their release: the state has 130 by the next frame, but 100 are
  // shown.
  RewardManager::Instance()->AddCacheForReward(reward);
  state->AddGems(30, false, "test");
  RunFrames();
  EXPECT_EQ(Shown("Gems"), "100");
  RewardManager::Instance()->ReleaseCacheForReward(reward);
  RunFrames();
  EXPECT_EQ(Shown("Gems"), "130");
}

TEST_F(HudTest, EveryKindOfRewardHasAWayToFly) {
  int rewards = 0;
  for (const DooberKind kind :
       {DooberKind::Gems, DooberKind::Tokins, DooberKind::Gears, DooberKind::SkillPoints, DooberKind::Store,
        DooberKind::Boosts, DooberKind::Inventory, DooberKind::Managers}) {
    flights.DropReward({.Kind = kind,
                        .Icon = AssetManager::FindSprite("ui_icon_gem"),
                        .Amount = 1,
                        .Target = &Root().AddChild("Target")});
    // No frame runs between the drops, so no icon can land and the count must rise by one for each
    // kind.
    EXPECT_EQ(flights.IconsInFlight(), ++rewards);
  }
}

TEST_F(HudTest, IconsFlyToAnOpenScreensMarkerAndElseToTheHudWhereverTheCameraGoes) {
  const auto missBy = [&](SceneObject& target) {
    const Vector2 last = FollowIcon();
    return (last - target.transform().WorldPosition()).Length();
  };
  // Looked up while there is no screen yet, so that it is surely the marker of the HUD and not the
  // one added below.
  SceneObject& balance = *DooberTarget::Find(DooberKind::Gems);
  Popup& screen = AddScreen("", R"(<GemsDooberTarget name="Marker" position="300 100"/>)");
  screen.Show();
  RewardGems(1, 1);
  EXPECT_LT(missBy(Named("Marker")), 70);

  RewardGems(1, 1);
  RunFrames(10);
  // The icon set out for the screen's marker, which goes away under it. It must turn to the
  // balance instead.
  screen.Hide();
  SceneObject& camera = Root().AddChild("Camera");
  camera.Add<Camera>();
  // Moving the camera far aside must not shift the icons against the HUD.
  camera.transform().SetPosition({5000, 0});
  EXPECT_LT(missBy(balance), 70);
}

TEST_F(HudTest, WhatIsKeptElsewhereFliesToTheWayThere) {
  FeatureManager::OpenAll();
  // Gives the buttons that have just been opened time to take their places.
  RunFrames(60);
  const auto missBy = [&](std::string_view place) {
    // A button's position need not be its middle, so the centre of its bounds is compared.
    return (FollowIcon() - Named(place).transform().WorldBounds().Center()).Length();
  };
  flights.DropSkillPoints(1, 1, {300, 100});
  EXPECT_LT(missBy("Map"), 70) << "research points";
  const Sprite* gem = AssetManager::FindSprite("ui_icon_gem");
  for (const auto& [kind, place] :
       {std::pair{DooberKind::ExitEvent, "Map"}, {DooberKind::EventGoals, "Live event"}}) {
    // No Target is given, so the controller must find the button from the kind alone.
    flights.DropReward({.Kind = kind, .Icon = gem, .Amount = 1, .From = {300, 100}});
    EXPECT_LT(missBy(place), 70) << place;
  }
}

TEST_F(HudTest, AButtonBehindAScreenComesUpForTheIconsThatFlyToItAndGoesAgain) {
  FeatureManager::OpenAll();
  Popup& screen = AddScreen("");
  const auto isOverScreens = [](std::string_view button) {
    const Ref<Canvas> canvas = FindBelow<Canvas>(Named(button));
    // A button without a canvas counts as not lifted.
    return canvas && canvas->Key() > SortKey{SortingLayer::Named("UI [Popups]"), 1000};
  };
  for (const auto& [kind, button] :
       {std::pair{DooberKind::Store, "Store"}, {DooberKind::Inventory, "Inventory"}}) {
    screen.Show();
    RunFrames(2);
    flights.DropReward({.Kind = kind, .Icon = AssetManager::FindSprite("ui_icon_gem"), .Amount = 1});
    // Half a second on, the icon is still on its way and the button must be up. Two more seconds
    // leave time for it to land and the button to go back.
    RunFrames(30);
    EXPECT_TRUE(isOverScreens(button));
    RunFrames(120);
    EXPECT_FALSE(isOverScreens(button));

    flights.DropReward({.Kind = kind, .Icon = AssetManager::FindSprite("ui_icon_gem"), .Amount = 1});
    RunFrames(5);
    // Now the screen closes during the flight. The button must go back within two frames and keep
    // nothing of the scale it had while coming up.
    screen.Hide();
    RunFrames(2);
    EXPECT_FALSE(isOverScreens(button));
    EXPECT_EQ(FindBelow<Canvas>(Named(button))->transform().Scale(), (Vector2{1, 1}));
  }
}

TEST_F(HudTest, AMilestoneCardWaitsFliesToItsOwnKindsTargetAndIsFreed) {
  SceneObject& target = Build(R"(<DooberTarget kind="EventStrains" position="600 300"/>)");
  flights.DropStrainCards(*Lookups::FindStrain("Rich"), 3);
  // The card just dropped is the last child. The Ref turns false once the card is destroyed, which
  // ends the loop below and proves that it is freed.
  const Ref<SceneObject> card = flights.Object().Child(flights.Object().ChildCount() - 1);
  // Nearly a second later the card still waits in the middle, at the origin.
  RunFrames(55);
  EXPECT_EQ(TextOf(*card), "x3");
  EXPECT_EQ(card->transform().WorldPosition(), Vector2());
  Vector2 last;
  // The place is read before each frame runs, so the last one read is from just before the card
  // disappears. 100 frames are the limit if it never does.
  for (int frame = 0; card && frame < 100; frame++, RunFrames()) last = card->transform().WorldPosition();
  EXPECT_LT((last - target.transform().WorldPosition()).Length(), 10);
  EXPECT_FALSE(card);
}

TEST_F(HudTest, TenBurstsOfFifteenIconsASecondAllocateNothingAndSortNothing) {
  // 30 bursts of 15 icons within 180 frames, which is 150 icons a second.
  const auto threeSeconds = [&] {
    for (int burst = 0; burst < 10; burst++) {
      flights.DropGems(15, 15, {100, 100});
      RunFrames(6);
      flights.DropCash(15, 15, {100, 100});
      RunFrames(6);
      flights.DropTokins(15, 15, {100, 100});
      RunFrames(6);
    }
  };
  // Fills the pool, so that the measured round can take its icons from there.
  threeSeconds();
  Counters::Work = {};
  EXPECT_EQ(AllocationsDuring(threeSeconds), 0);
  // Makes sure that the round measured had a real load and did not pass because nothing flew.
  EXPECT_GT(flights.IconsInFlight(), 120);
  EXPECT_EQ(Counters::Work.DrawOrders, 0);
}

TEST_F(HudTest, ToastsEnterOneAFrameTheOldestMakesWayAndAllLeaveAfterThreeSeconds) {
  // A text that cannot be resolved is dropped and does not even wait in the queue.
  toasts.CreateToast(nullptr, "!Missing.Token");
  EXPECT_FALSE(toasts.IsToastActiveOrPending());
  for (const char* text : {"A", "B", "C", "D"}) toasts.CreateToast(nullptr, text);
  RunFrames();
  EXPECT_THAT(ToastsFromTheEdge(), ElementsAre("A"));
  // At frame 176 D has pushed A out, as no more than three stay. B came in frame 2 and would end
  // about frame 182.
  RunFrames(175);
  EXPECT_THAT(ToastsFromTheEdge(), ElementsAre("D", "C", "B"));
  // Frame 191 lies beyond the 180 frames of D, which entered in frame 4.
  RunFrames(15);
  EXPECT_THAT(ToastsFromTheEdge(), ElementsAre());
  EXPECT_FALSE(toasts.IsToastActiveOrPending());
}

TEST_F(HudTest, NoTextBreaksOutOfAToastAMessageOrATooltip) {
  SceneObject& messages = OverlayMessageManager::Instance()->Object();
  for (const std::string& text : BadTexts()) {
    toasts.CreateToast(nullptr, text);
    OverlayMessageManager::Instance()->Show(text);
    // Far up to the right, so that a long text would leave the view unless the tooltip is moved
    // inwards.
    TooltipManager::Instance()->ShowTooltip({.Message = text, .Position = {940, 500}});
    RunFrames(40);
    for (SceneObject* notice : {&toasts.Object(), &messages, &TooltipManager::Instance()->Object()}) {
      const Label& label = *FindBelow<Label>(*notice);
      const Rect plate = label.Object().Parent()->transform().WorldBounds();
      // A union equal to the plate means that the text lies wholly within it. The next check holds
      // the plate within the view in the same way.
      EXPECT_EQ(plate.Union(label.WorldBounds()), plate) << notice->Name() << ": " << text;
      EXPECT_EQ(View::Area().Union(plate), View::Area()) << notice->Name() << ": " << text;
    }
    // Together with the 40 frames above this is longer than a toast lasts, so each text starts
    // with nothing on show.
    RunFrames(150);
    EXPECT_FALSE(toasts.IsToastActiveOrPending());
    EXPECT_EQ(messages.ChildCount(), 0);
  }
}

TEST_F(HudTest, AMessageLeavesWhatGrandmaSaysToBeRead) {
  SceneObject& speech = Build(R"(<Object anchor="fill"><with><ScreenCanvas layer="UI [HUD]"/></with>
      <Use file="Tutorial/Speech" text="Tap one, dear."/></Object>)");
  // The speech must be in its place before the message comes, as the message has to avoid it.
  RunFrames(30);
  OverlayMessageManager::Instance()->Show("Not enough cash");
  RunFrames(30);
  const Rect message = FindBelow<Label>(OverlayMessageManager::Instance()->Object())->WorldBounds();
  EXPECT_TRUE(message.Intersection(FindBelow<Label>(speech)->WorldBounds()).IsEmpty());
}

TEST_F(HudTest, ATooltipClosesByTapOrByItsOwnTimerAsItWasAsked) {
  TooltipManager& tooltips = *TooltipManager::Instance();
  const auto shows = [&] { return static_cast<bool>(FindBelow<Label>(tooltips.Object())); };
  tooltips.ShowTooltip({.Message = "First", .HideWithTimer = true, .HideTimer = 1});
  // Replaces the first tooltip, whose timer of one second must go with it. After 90 frames it
  // would otherwise have closed the second.
  tooltips.ShowTooltip({.Message = "Second"});
  RunFrames(90);
  EXPECT_TRUE(shows());
  finger.Tap(Vector2{-300, -300});
  EXPECT_FALSE(shows());

  // The reverse case: the tap must leave the tooltip open, and only its timer closes it.
  tooltips.ShowTooltip({.Message = "Third", .HideOnClick = false, .HideWithTimer = true, .HideTimer = 1});
  finger.Tap(Vector2{-300, -300});
  EXPECT_TRUE(shows());
  RunFrames(65);
  EXPECT_FALSE(shows());

  // Nothing is left that would swallow the next tap.
  tooltips.ShowTooltip({.Message = "Fourth", .HideWithTimer = true, .HideTimer = 1});
  RunFrames(75);
  EXPECT_FALSE(shows() || FindNamed(tooltips.Object(), "Close"));
}

TEST_F(HudTest, TheDispensarysFiguresShowWhatFurtherLevelsAdd) {
  SceneObject& block = Build(R"(<DispensaryStatsUI>
      <Label bind="CustomerRateLabel"><with><UILabel/></with></Label>
      <Label bind="ProfitPerSecondLabel"><with><UILabel/></with></Label></DispensaryStatsUI>)");
  DispensaryStatsUI& stats = *FindOn<DispensaryStatsUI>(block);
  // Without levels ahead nothing is added. Two levels add 2.0 and 200 add 200, shown without a
  // decimal. At 500 nothing is added although two levels are asked for.
  const struct {
    int Level, Ahead;
    const char* Profit;
  } cases[] = {{5, 0, "5"},
               {5, 2, "5 <color=green>(+2.0)</color>"},
               {5, 200, "5 <color=green>(+200)</color>"},
               {500, 2, "500"}};
  for (const auto& [level, ahead, profit] : cases) {
    SetRates(*first, 5, 5, level);
    stats.NumberOfLevels = ahead;
    stats.Refresh();
    EXPECT_EQ(TextOf(block.Child(0)), "60");
    EXPECT_EQ(TextOf(block.Child(1)), profit);
  }
}

TEST_F(HudTest, OneStrainCardShowsEachStateOfAStrainInTurn) {
  ConfigureWith(R"("strains": [{"key": "Plain", "d": 8, "pt": "Indica"}],
      "strainProperties": [{"k": "Plain", "l": 1, "d": 8, "p": 1}, {"k": "Plain", "l": 2, "d": 8, "p": 2}],
      "strainLevels": [{"ra": "Common", "lv": 1, "pl": 2}, {"ra": "Common", "lv": 2, "pl": 2}])");
  StrainState& strain = *state->FindOrCreateStrainState("Plain");
  // The step to level 2 costs 4 cards and 10 tokins; the checks below miss or meet each of the two
  // in turn.
  strain.NextLevelSettings()->CardsRequired = 4;
  strain.NextLevelSettings()->TokinCost = 10;
  auto& card = *FindOn<StrainInfoComponent>(Layouts::Instantiate("Cards/StrainCard", Root()));
  card.strainSetting = Lookups::FindStrain("Plain");
  // The strain belongs to the second town, so that locking this town in the last step changes the
  // card.
  card.strainSetting->LocationId = "2";
  card.strainSetting->LocationSetting()->Name.English = "Harbour";
  // Puts all that the card shows into one string: "grey" for a grey plant, "ready" if that sign is
  // visible, then each label that is not empty after a bar.
  const auto look = [&] {
    card.Refresh();
    RunFrames();
    std::string text = FindOn<Image>(Named("Plant"))->IsGreyscale() ? "grey" : "";
    if (Named("Ready").IsActiveInTree()) text += "ready";
    for (const Ref<Label>& label : FindAllBelow<Label>(card.Object())) {
      if (!label->Text().empty()) text += "|" + label->Text();
    }
    return text;
  };

  EXPECT_EQ(look(), "|1|1/2|0 / 4");
  strain.AwardCards(5, "test");
  state->SetTokins(9);
  // 5 cards are enough for 4, but 9 tokins are one too few, so the card is not ready until the
  // tenth.
  EXPECT_EQ(look(), "|1|1/2|5 / 4");
  state->SetTokins(10);
  EXPECT_EQ(look(), "ready|1|1/2|5 / 4");
  // Level 2 is the last in strainLevels, so Max replaces the count of cards. The second plant uses
  // up the two that pl allows, and 0/2 turns red.
  strain.Level = 2;
  Plant(*first, 2, "Plain", 1);
  EXPECT_EQ(look(), R"(|2|<color="red">0/2</color>|Max)");
  // Level 0 stands for a strain not yet found. What the card then says depends on whether its town
  // is open.
  strain.Level = 0;
  EXPECT_EQ(look(), "grey|Open <color=green>Crates</color>\nTo Discover");
  second->IsUnlocked = false;
  EXPECT_EQ(look(), "grey|Unlock in\nHarbour");
}

}  // namespace
}  // namespace Tovra
