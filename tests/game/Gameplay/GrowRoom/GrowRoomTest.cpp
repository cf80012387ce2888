/*
 * Plays a grow floor frame by frame and checks its bookkeeping from the trimmed plant to the bin.
 * Goods go from a table's belt into its basket, then travel on to the bin, and the sums at these
 * stages must agree. Tests set expansions and settings first, then call Plant and Open, and let
 * time pass with RunFor or RunFrames before they compare. LifetimeProduction leaves out what still
 * lies on a table's belt, so totals of what was made add OnBelt to it. Goods under way are
 * credited by raising GoodsInFlight::OnSettle or by the event before a change of location.
 */
#include "tests/support/GrowRoomTest.h"

#include <cmath>
#include <limits>
#include <ranges>
#include <string>

#include "bench/samples/Allocations.h"
#include "engine/Core/Counters.h"
#include "engine/Core/Random.h"
#include "engine/Drawing/ViewCulling.h"
#include "engine/Input/Touch.h"
#include "engine/Interface/Label.h"
#include "game/Core/Events/LocationEvents.h"
#include "game/Core/RateMarks.h"
#include "game/Economy/GameStateQuery.h"
#include "game/Gameplay/GoodsInFlight.h"
#include "game/Gameplay/GrowRoom/ConcentrateEvent/ConcentrateMachine.h"
#include "game/Gameplay/GrowRoom/ConveyorBud.h"
#include "game/Gameplay/GrowRoom/GrowRoomTopConveyor.h"
#include "game/Gameplay/GrowRoom/PlotBasketTouchController.h"
#include "game/Gameplay/GrowRoom/PlotGroupComponent.h"
#include "game/Gameplay/GrowRoom/PlotTouchController.h"
#include "game/Gameplay/GrowRoom/SweeperController.h"
#include "game/Gameplay/GrowRoom/TableConveyor.h"
#include "game/Gameplay/GrowRoom/TopConveyorBud.h"
#include "game/Gameplay/GrowRoom/TouchCadence.h"
#include "game/Gameplay/GrowRoom/WorkerController.h"
#include "game/Managers/PowerStation/PowerStationManager.h"
#include "game/Setting/DefaultSettings.h"
#include "game/Setting/GameConfigData.h"
#include "game/Setting/StrainSetting.h"
#include "game/State/Cards/ManagerLocationState.h"
#include "game/State/GameState.h"
#include "game/State/Locations/ConcentrateState.h"
#include "game/State/Locations/CountryState.h"
#include "game/State/Locations/DispensaryState.h"
#include "game/State/Locations/GrowRoomState.h"
#include "game/State/Locations/ProcessingRoomState.h"
#include "game/State/Root/SavedAccount.h"

using namespace Engine;

using namespace Tovra;

namespace {

// One row of the rate test. The defaults stand for a floor without a manager, with unscaled
// durations and the usual walk, so a row names just what it changes.
struct RateCase {
  const char* Name;
  int FramesPerSecond;
  int ExtraWorkers;
  const char* Manager = nullptr;
  double DurationFactor = 1;
  float WalkTime = 0.7f;
};

class GrowRoomRateTest : public GrowRoomTest, public testing::WithParamInterface<RateCase> {};

TEST_P(GrowRoomRateTest, TheBinReceivesTheDisplayedRate) {
  const RateCase& run = GetParam();
  framesPerSecond = run.FramesPerSecond;
  platform.SetFrameLength(1.0 / framesPerSecond);
  // The walk time is written before Plant and Open, so the floor is built with it already in
  // place.
  GameConfigData::CurrentData()->Settings.Defaults->WalkTimeBetweenPlants = run.WalkTime;
  Plant(3, run.ExtraWorkers, run.DurationFactor);
  Open();
  if (run.Manager) Boost(run.Manager);
  // The share is what reached the bin divided by what was promised, so 0.985 to 1.015 passes
  // whatever the frame rate and crew.
  EXPECT_NEAR(DeliveredShareOfRate(), 1, 0.015);
  // Checked after the measurement, so a boosted run counts only if the boost still held at its
  // end, and a plain one only if none had crept in.
  EXPECT_EQ(room->PlotGroups()[0]->Boosts().IsManagerActive, run.Manager != nullptr);
}

// The last two rows shrink the durations to a thousandth and to two thousandths, and the very last
// also drops the walk, so that work must be counted correctly when it ends inside a single frame
// of 1/30 second. The lambda turns Name into the test's suffix, so names must be unique and made
// of letters, digits or underscores.
INSTANTIATE_TEST_SUITE_P(Floors, GrowRoomRateTest,
                         testing::Values(RateCase{"Alone", 30, 0}, RateCase{"Crew", 60, 4},
                                         RateCase{"FastScreen", 120, 1}, RateCase{"Hurried", 30, 3, "Hurry"},
                                         RateCase{"HurriedFastScreen", 120, 1, "Hurry"},
                                         RateCase{"Crowded", 60, 1, "Crowd"},
                                         RateCase{"TrimsWithinAFrame", 30, 3, nullptr, 0.001},
                                         RateCase{"CyclesWithinAFrame", 30, 1, nullptr, 0.002, 0}),
                         [](const auto& run) { return run.param.Name; });

// A warmed-up floor of the largest size used here must run without allocating. Whatever is created
// on first use has to be created before the measurement starts, hence the long run and the first
// sweep.
TEST_F(GrowRoomTest, ALateFloorAllocatesNothingAndSeldomSortsAnew) {
  location->ExpansionsAdded = 7;
  Plant(40, 4);
  Open();
  for (int number = 1; number <= 8; number++) Boost("Crowd", number);
  framesPerSecond = 20;
  platform.SetFrameLength(0.05);
  // Everything comes into view once.
  const auto sweep = [&] {
    // Slides the room past the view in steps of 20, which gives 14000 / 20 + 1 = 701 positions.
    // Eight rows of 1750 and the margin of 250 make 14250, so the far end comes into view too.
    for (float x = -14'000; x <= 0; x += 20) {
      room->transform().SetPosition({x, 0});
      RunFrames();
    }
  };
  RunFor(70);
  sweep();
  // Each table has one worker, four extra ones and two from the Crowd boost: 7 * 40 = 280.
  ASSERT_EQ(FindAllBelow<WorkerController>(room->Object()).size(), 280u);

  // From here on the test counts frames and not seconds, so framesPerSecond may stay at 20; 600
  // frames of 1/60 second are ten seconds of play.
  platform.SetFrameLength(1.0 / 60);
  const double bin = Bin();
  // The counter is a running total, so only its growth during the 600 frames is judged. Fewer than
  // 150 means less than one new order in four frames.
  const std::int64_t sorts = Counters::Work.DrawOrders;
  EXPECT_EQ(AllocationsDuring([&] { RunFrames(600); }), 0);
  EXPECT_LT(Counters::Work.DrawOrders - sorts, 150);
  // Shows that goods kept arriving while allocations were counted; an idle floor would pass the
  // zero check for nothing.
  EXPECT_GT(Bin(), bin);
  EXPECT_EQ(AllocationsDuring(sweep), 0);
}

// Speeds and duration are read before the upgrade and compared as ratios, so the test does not
// depend on the configured base values. The bottler gets twice as quick, which halves its
// duration.
TEST_F(GrowRoomTest, ANewBatteryReachesBeltSweepersAndBottlerAtOnce) {
  Open();
  const float belt = room->TopConveyorSpeed;
  const float sweeper = room->PlotGroups()[0]->Boosts().SweeperSpeed;
  const float bottler = location->ProcessingRoom->Duration();
  ASSERT_EQ(PowerStationManager::TryLevelUpPowerStationGenerator("1", "1"),
            EPowerStationGeneratorLevelUpResult::SUCCESS);
  RunFrames();
  EXPECT_FLOAT_EQ(room->TopConveyorSpeed, belt * 1.5f);
  EXPECT_FLOAT_EQ(room->PlotGroups()[0]->Boosts().SweeperSpeed, sweeper * 2);
  EXPECT_FLOAT_EQ(location->ProcessingRoom->Duration(), bottler / 2);
}

// Keeps one sum through a random course of events: what landed from the belts plus what still lies
// on them must equal the bin plus the baskets once everything has settled.
TEST_F(GrowRoomTest, NothingIsLostOrPaidTwiceThroughSettlingDismissalsAndReplanting) {
  Plant(3, 1);
  Open();
  double landed = 0;
  Lifetime listener;
  for (int index = 1; index <= 3; index++) {
    // The handler adds to a local by reference, so landed is declared before the listener that the
    // subscription is tied to and outlives it.
    Table(index).Conveyor->OnArrived.Subscribe(listener,
                                               [&](ConveyorBud& bud) { landed += bud.ProductionValue; });
  }
  ManagerLocationState* manager = &Boost("Crowd");
  // The turns overlap on purpose: the shift ends on turns 1, 5, 9 and starts again on 2, 6, 10,
  // while taps, replanting and checks follow periods of 3, 11 and 7.
  for (int turn = 0; turn < 120; turn++) {
    RunFrames(Random::Range(1, 150));
    if (turn % 4 == 1) manager->StartCooldown();
    if (turn % 4 == 2) manager = &Boost("Crowd");
    if (turn % 3 == 0) Tap<PlotTouchController>(2);
    // Multiples of 11 are even and odd by turns, so the strain really changes each time: Other on
    // turn 0, Plain on 11, Other on 22.
    if (turn % 11 == 0) Table(1).ReplantStrain(*Lookups::FindStrain(turn % 2 ? "Plain" : "Other"));
    if (turn % 7 != 0) continue;

    // Read before settling, because settling moves the belts' goods on and OnBelt would no longer
    // count them.
    const double expected = landed + OnBelt(1) + OnBelt(2) + OnBelt(3);
    GoodsInFlight::OnSettle.Raise();
    ASSERT_NEAR(Bin() + Sum(&PlotState::ProductionAmount), expected, 0.01) << turn;
  }
  // Guards against a run in which the sums agree because hardly anything was made.
  EXPECT_GT(Bin(), 200'000);
}

TEST_F(GrowRoomTest, TravelCreditsGoodsToTheLocationThatIsLeftAndBuildsTheNext) {
  location->ExpansionsAdded = 2;
  Plant(15, 1);
  Open();
  // Two expansions and the first row make three rows of 1750 behind a margin of 250. With five
  // tables in a row, table 6 is the first of the second row, at 250 + 1750 + 375 = 2375.
  EXPECT_EQ(room->GetGrowRoomWidth(), 250 + 3 * 1750);
  EXPECT_EQ(Table(6).transform().WorldPosition().X, 250 + 1750 + 375);
  RunFor(20);
  // Without loads on the top belt the departure would have nothing under way to credit, and the
  // test would prove little.
  ASSERT_FALSE(room->TopConveyor->Loads().empty());
  double made = Sum(&PlotState::LifetimeProduction);
  for (int index = 1; index <= 15; index++) made += OnBelt(index);

  GameEvents::Trigger_BeforeLocationChange();
  // Compared before Enter, while the bin and the plots are still those of the location being left.
  EXPECT_NEAR(Bin() + Sum(&PlotState::ProductionAmount), made, 0.01);
  Enter("2");
  GameEvents::Trigger_LocationChanged();
  RunFor(30);
  // Half a minute later nothing from the old floor has turned up in the new location's bin.
  EXPECT_EQ(Bin(), 0);
  EXPECT_EQ(room->PlotGroups().size(), 1u);
}

TEST_F(GrowRoomTest, CratesOnTheTopBeltLeaveRoomForTheAmountsAboveThem) {
  GameConfigData::CurrentData()->Settings.Defaults->TopConveyorSpeed = 500;
  location->ExpansionsAdded = 7;
  Plant(40, 4);
  Open();
  for (int number = 1; number <= 8; number += 3) Boost("Hurry", number);
  // Starts at the largest float, so if two crates are never seen together the upper bound below
  // fails instead of passing unnoticed.
  float nearest = std::numeric_limits<float>::max();
  for (int second = 0; second < 90; second++) {
    RunFor(1);
    std::vector<float> seen;
    for (const auto& load : room->TopConveyor->Loads()) {
      if (FindOn<ViewCulling>(load->Object())->IsInView() && !load->HasReachedEndOfConveyor())
        seen.push_back(load->transform().Position().X);
    }
    // Once sorted, the smallest gap between neighbours is the smallest between any two crates.
    std::ranges::sort(seen);
    for (std::size_t index = 1; index < seen.size(); index++)
      nearest = std::min(nearest, seen[index] - seen[index - 1]);
  }
  EXPECT_GT(nearest, GrowRoomTopConveyor::CrateSpacing - 1);
  // Proves that the belt was crowded enough for the lower bound to mean something.
  EXPECT_LT(nearest, GrowRoomTopConveyor::CrateSpacing * 2) << "none were side by side";
  const Ref<Label> amount = FindBelow<Label>(room->TopConveyor->Loads().front()->Object());
  amount->SetText("888.8 aa");
  EXPECT_LT(amount->Bounds().Width(), GrowRoomTopConveyor::CrateSpacing);
}

// The newcomer arrives in the middle of the first worker's trim. The final sum is exactly one
// yield of 1000, so that trim was neither lost nor counted twice.
TEST_F(GrowRoomTest, AMilestoneAddsAPlantAndAWorkerAndLeavesTheTrimUnderWay) {
  Plant(1, 0);
  Open();
  RunFor(3.5);
  const Ref<WorkerController> worker = Table(1).ActiveWorkers()[0];
  ASSERT_EQ(worker->State(), WorkerState::Trimming);
  Table(1).plotState()->ExtraWorkers = 1;
  RateMarks::LocationChanged("1");
  Table(1).ApplyMilestoneVisuals();
  EXPECT_EQ(Table(1).Plants().size(), 2u);
  EXPECT_EQ(Table(1).ActiveWorkers().size(), 2u);
  RunFor(2.1);
  EXPECT_EQ(OnBelt(1) + Sum(&PlotState::LifetimeProduction), 1000);
}

TEST_F(GrowRoomTest, AClearedTableIsEmptyForGoodAndCanBeBoughtAgain) {
  Plant(1, 3);
  Open();
  RunFor(20);
  // Goods must be on the belt when the table is cleared, since the point is that they do not reach
  // the emptied basket later.
  ASSERT_GT(OnBelt(1), 0);
  Table(1).ClearPlot();
  RunFor(20);
  EXPECT_TRUE(Table(1).EmptyPlotRoot->IsActive());
  EXPECT_FALSE(Table(1).HasAddedPlants());
  EXPECT_EQ(FindAllBelow<WorkerController>(room->Object()).size(), 0u);
  EXPECT_EQ(Sum(&PlotState::ProductionAmount), 0);
  // Replanting needs a strain to replace, so a cleared table refuses it and logs why; AssignStrain
  // is the way back.
  EXPECT_FALSE(Table(1).ReplantStrain(*Lookups::FindStrain("Other")));
  EXPECT_THAT(log.Lines, testing::Contains(testing::HasSubstr("strain not assigned")));
  TakeLog();
  location->countryState()->AddCash(100);
  EXPECT_TRUE(Table(1).AssignStrain(*Lookups::FindStrain("Other")));
  // The three extra workers of the old table are not carried over: a table bought again starts
  // with one plant.
  EXPECT_EQ(Table(1).Plants().size(), 1u);
}

TEST_F(GrowRoomTest, ACrewThatIsLargerThanItsTableSpreadsOverAllPlants) {
  Plant(1, 6);
  Open();
  RunFor(10);
  const int plants = static_cast<int>(Table(1).Plants().size());
  // Workers divided by plants, rounded up. Seven workers at four plants would allow (7 + 4 - 1) /
  // 4 = 2 at one plant.
  const auto most = (Table(1).ActiveWorkers().size() + plants - 1) / plants;
  for (int second = 0; second < 30; second++) {
    RunFor(1);
    std::vector<std::size_t> crews(plants);
    for (const auto& worker : Table(1).ActiveWorkers()) {
      if (worker->State() != WorkerState::Trimming) continue;
      // Taking off the worker's own offset gives the height of the plant being trimmed, and the
      // nearest plant is then counted as that worker's. Those who are not trimming are skipped, as
      // they may be anywhere.
      const float y = worker->transform().Position().Y - worker->TrimPositionOffset.Y;
      const auto distance = [&](int plant) { return std::abs(Table(1).PlantPosition(plant).Y - y); };
      crews[std::ranges::min(std::views::iota(0, plants), {}, distance)]++;
    }
    EXPECT_LE(std::ranges::max(crews), most);
  }
}

// The second boost begins soon after the first crew was dismissed. Searching the whole room also
// finds figures that ActiveWorkers leaves out, so one worker plus two helpers must make exactly
// three, without doubles.
TEST_F(GrowRoomTest, ABoostThatStartsAgainAtOnceHasItsWholeCrew) {
  Plant(1, 0);
  Open();
  ManagerLocationState& manager = Boost("Crowd");
  RunFor(1);
  manager.StartCooldown();
  RunFor(1);
  EXPECT_EQ(Table(1).ActiveWorkers().size(), 1u);
  Boost("Crowd");
  RunFor(6);
  EXPECT_EQ(FindAllBelow<WorkerController>(room->Object()).size(), 3u);
  EXPECT_EQ(FindAllBelow<SweeperController>(room->Object()).size(), 2u);
}

TEST_F(GrowRoomTest, ATapCutsAChunkForEachTrimmerAndASuperTapOnEveryTable) {
  Plant(2, 1);
  Open();
  // Nobody is trimming yet right after opening, so this tap cuts nothing.
  Tap<PlotTouchController>(1);
  EXPECT_EQ(OnBelt(1), 0);

  RunFor(3);
  Tap<PlotTouchController>(1);
  // No frame passes between these two taps, and the second adds nothing: two trimmers with a chunk
  // of 250 each give 500.
  Tap<PlotTouchController>(1);
  EXPECT_NEAR(OnBelt(1), 2 * 250, 2);
  EXPECT_EQ(OnBelt(2), 0);

  Boost("Touch");
  RunFor(0.2);
  Tap<PlotTouchController>(1);
  // The boosted tap hits table 1, yet table 2 gets five chunks for each of its two trimmers, 2500
  // in all.
  EXPECT_NEAR(OnBelt(2), 2 * 5 * 250, 2);
}

// Goes from slow to quick tapping, so a sorted list means that tapping faster never costs harvest.
// Refusing whatever comes within 7.5 frames of the last accepted tap would break this: taps 7
// frames apart would count every 14 frames, 18 times in 240, while taps 8 frames apart would count
// 30 times.
TEST_F(GrowRoomTest, QuickFingersHarvestNoLessThanSlowOnes) {
  std::vector<int> accepted;
  for (const int framesBetween : {8, 7, 6, 5, 4, 1}) {
    TouchCadence cadence;
    int count = 0;
    for (int frame = 0; frame < 240; frame++) {
      if (frame % framesBetween == 0) count += cadence.Accept();
      RunFrames();
    }
    accepted.push_back(count);
  }
  EXPECT_TRUE(std::ranges::is_sorted(accepted)) << testing::PrintToString(accepted);
  EXPECT_EQ(accepted.back(), 4 * 8);
}

TEST_F(GrowRoomTest, TheTutorialIsPlayedByHandUntilItIsAutomated) {
  Enter("Tutorial");
  Open();
  PlotGroupComponent& row = *room->PlotGroups()[0];
  EXPECT_FALSE(Table(1).Object().IsActiveInTree());
  row.OnOpenPressed();
  EXPECT_TRUE(Table(1).BuyButtonRoot->IsActiveInTree());
  EXPECT_FALSE(Table(2).BuyButtonRoot->IsActive());

  const StrainSetting& strain = *Lookups::FindStrain("Plain");
  EXPECT_FALSE(Table(1).AssignStrain(strain));
  location->countryState()->AddCash(250);
  EXPECT_TRUE(Table(1).AssignStrain(strain));
  EXPECT_FALSE(Table(1).AssignStrain(strain));
  // One purchase costs 100. The attempt without cash and the second one on a planted table take
  // nothing.
  EXPECT_EQ(location->countryState()->Cash(), 150);

  // Plays two rounds by hand. In the first the basket's goods arrive by themselves between one and
  // two seconds after the tap; in the second, settling credits them at once, without further time.
  for (const bool settles : {false, true}) {
    const double before = Bin();
    Tap<PlotTouchController>(1);
    RunFor(10);
    EXPECT_EQ(Table(1).plotState()->ProductionAmount, 1000);
    Tap<PlotBasketTouchController>(1);
    RunFor(1);
    EXPECT_EQ(Bin(), before);
    if (settles) GoodsInFlight::OnSettle.Raise();
    RunFor(settles ? 0 : 1);
    EXPECT_EQ(Bin(), before + 1000);
  }
  RunFor(2);
  // Waits past the usual arrival, so goods that were settled early would show here if they were
  // paid again.
  EXPECT_EQ(Bin(), 2000);

  EXPECT_FALSE(Table(1).AutomateButtonRoot->IsActive());
  location->Dispensary->SetHasTappedToOpenRoom(true);
  RunFrames();
  EXPECT_TRUE(Table(1).AutomateButtonRoot->IsActive());
  location->GrowRoom->SetIsAutomated(true);
  RunFor(20);
  EXPECT_TRUE(Table(1).UpgradeButtonRoot->IsActive());
  EXPECT_TRUE(Table(2).BuyButtonRoot->IsActive());
  // The bin now grows without a tap, which is what automation adds.
  EXPECT_GT(Bin(), 2000);
}

// An event floor with three plots whose goods pass a concentrate machine. The balance and the
// event must be in place before Enter, and the location before Plant and Open.
class ConcentrateRoomTest : public GrowRoomTest {
 protected:
  ConcentrateRoomTest() {
    PutBalance("oil", R"({"etp": "Concentrate", "plotGroups": [{"pi": 1, "pc": 3, "con": "Concentrate-Jade"}],
        "plots": [{"pn": 1, "ip": 1000}, {"pn": 2, "ip": 1000}, {"pn": 3, "ip": 1000}],
        "curves": {"bottlingProduction_oil": [{"curve": "Linear", "m": 1}], "dispensaryProfit_oil": [{"curve": "Linear", "m": 1}]},
        "eventConcentrates": [{"k": "Concentrate-Jade", "st": "Indica"}],
        "eventConcentrateLevels": [{"k": "Concentrate-Jade", "lv": 1, "cb": 2, "sb": 0.25, "du": 2, "rt": 2}]})");
    state->Account->TrackedTs = 1'700'000'001;
    JoinEvent("eventOil");
    Enter("eventOil");
    Plant(2, 1);
    Open();
  }
};

TEST_F(ConcentrateRoomTest, AllThatIsGrownPassesTheMachineAlsoWithExtraSweepers) {
  Boost("Crowd");
  EXPECT_NEAR(DeliveredShareOfRate(), 1, 0.03);
  EXPECT_EQ(room->PlotGroups()[0]->Sweepers().size(), 2u);
  const auto& stock = location->ProcessingRoom->UnProcessedConcentrates;
  // Stops here if the stock does not have exactly one entry, before the result of Find is
  // dereferenced.
  ASSERT_EQ(stock.size(), 1u);
  EXPECT_EQ(*stock.Find("Concentrate-Jade"), Bin());
}

TEST_F(ConcentrateRoomTest, LeavingAtAnyMomentOfACycleLosesNothing) {
  // Repeats figures of the level entry in the fixture's balance, so both must change together: 2 *
  // (1 + 0.5) = 3 in the bin for one bud.
  constexpr double Yield = 2 * (1 + 2 * 0.25);
  const auto machine = state->FindOrCreateConcentrateState("eventOil_P1");
  // Eight stays from 9 to 15.3 seconds, so the departures fall at different points of the work.
  for (double stay = 9; stay < 16; stay += 0.9) {
    RunFor(stay);
    GameEvents::Trigger_BeforeLocationChange();
    // The bin is divided by the yield to count everything in buds. Belts are missing from the sum
    // because the event before the departure has already credited what lay on them.
    ASSERT_NEAR(Bin() / Yield + machine->ConcentrateBasketBudsAmount + Sum(&PlotState::ProductionAmount),
                Sum(&PlotState::LifetimeProduction), 0.01);
    GameEvents::Trigger_LocationChanged();
  }
  EXPECT_GT(Bin(), 0);
}

}  // namespace
