/*
 * Holds the rates that the engine keeps against the plain formulas in PlainEconomy, which work
 * everything out from the state. Random businesses are built, changed, left alone for hours or
 * given new settings, and after that the two have to agree. The engine recalculates only what has
 * been marked as changed, so most of the danger lies in a change that leaves no mark. The last
 * tests cover that case through the audit, and see to it that a time step needs no memory.
 */
#include "bench/rivals/PlainEconomy.h"
#include "bench/samples/Allocations.h"
#include "bench/samples/Furnishing.h"
#include "bench/samples/JoinedEvent.h"
#include "bench/samples/RandomBusiness.h"
#include "engine/Records/Json.h"
#include "game/Core/RateMarks.h"
#include "game/Economy/GameStateQuery.h"
#include "game/Economy/GlobalAdBoostManager.h"
#include "game/Economy/Purchases/ManagerHiring.h"
#include "game/Economy/RateEngine.h"
#include "game/Managers/GameStateManager.h"
#include "game/Managers/Rewards/ConsumableBoostManager.h"
#include "game/Managers/Time/TimerManager.h"
#include "game/Setting/Event/EventBalanceSetting.h"
#include "game/Setting/Event/EventSetting.h"
#include "game/Setting/Features/ConsumableBoostSetting.h"
#include "game/Setting/LocationGameSettings.h"
#include "game/Setting/ManagerSetting.h"
#include "game/Setting/SkillTreeSetting.h"
#include "game/Setting/StrainSetting.h"
#include "game/State/Cards/ManagerLocationState.h"
#include "game/State/Cards/ManagerState.h"
#include "game/State/Cards/SkillState.h"
#include "game/State/Cards/StrainState.h"
#include "game/State/Event/EventState.h"
#include "game/State/Locations/DispensaryState.h"
#include "game/State/Locations/GrowLocationState.h"
#include "game/State/Locations/GrowRoomState.h"
#include "game/State/Locations/PlotGroupState.h"
#include "game/State/Locations/PlotState.h"
#include "game/State/Locations/ProcessingRoomState.h"
#include "game/State/Rewards/InventoryManager.h"
#include "game/State/Root/SavedAccount.h"
#include "game/State/Root/SavedBusiness.h"
#include "tests/support/EconomyTest.h"

using namespace Tovra;

namespace {

class RateEngineTest : public EconomyTest {
 protected:
  // Asked for anew at each use, because a test may replace the whole state, and a reference kept
  // from before would show the old game.
  static GameState& Live() { return *GameStateManager::State(); }

  // Compares exactly, without a tolerance, so the engine has to calculate in the same order as the
  // plain formulas, down to the last bit. It stops at the first location that differs and prints
  // both sets of numbers.
  static testing::AssertionResult MatchesThePlainFormulas() {
    for (const auto& [id, location] : Live().Business->AllGrowLocationsState) {
      const LocationRates plain = Bench::PlainEconomy::RatesOf(*location);
      const LocationRates& kept = GameStateQuery::Instance()->Rates().RatesOf(id);
      if (kept == plain) continue;
      const auto values = [](const LocationRates& rates) {
        return Engine::Json::Write(std::vector{rates.GrowRoom, rates.ProcessingRoom, rates.Dispensary,
                                               rates.Multiplier, rates.Profit});
      };
      return testing::AssertionFailure()
             << "location " << id << ": " << values(kept) << " against " << values(plain);
    }
    return testing::AssertionSuccess();
  }

  template <class Records>
  auto AnyOf(const Records& records) {
    // Steps through from the beginning, so it works for maps as well as lists; from a map it gives
    // a pair, hence the .second at the calls. The records must not be empty.
    return *std::next(records.begin(), random.Range(0, static_cast<int>(records.size())));
  }

  Engine::RandomGenerator random{7};
};

}  // namespace

TEST_F(RateEngineTest, GivesTheTotalsOfThePlainFormulasForThousandsOfRandomGames) {
  for (int game = 0; game < 2000; game++) {
    // One game in fifty has 22 locations and the others 3, which keeps thousands of games
    // affordable. Fullness runs from 0.3 to 1.
    Bench::StartRandomBusiness({.Locations = game % 50 == 0 ? 22 : 3, .Fullness = 0.3 + 0.7 * random.Value()},
                               random);
    ASSERT_TRUE(MatchesThePlainFormulas()) << "game " << game;
  }
}

// Every cause changes the state directly, and the rates are compared after each one, so a failure
// names the change whose mark is missing. Whoever adds something that affects a rate should add it
// to the list.
TEST_F(RateEngineTest, HearsOfEveryCauseWithoutBeingToldByAnEvent) {
  using Place = GrowLocationState&;
  const GameSettings& world = Lookups::Settings();
  const auto anyTable = [&](Place at) {
    return at.FindOrCreatePlot(AnyOf(at.LocationSetting()->Plots())->Index);
  };
  const auto anyRow = [&](Place at) {
    return at.GrowRoom->FindOrCreatePlotGroup(AnyOf(at.LocationSetting()->PlotGroups())->PlotGroupId);
  };
  const auto anyManager = [&](Place at) { return at.FindOrCreateManager(*AnyOf(world.Managers)); };
  // The cards come first, so that a lack of them does not stop the level from rising.
  const auto promote = [&](auto card) {
    card->AwardCards(100'000, "test");
    card->LevelUp();
  };
  // Without cash at once, which changes no rate.
  auto boosts = world.ConsumableBoosts;
  std::erase_if(boosts, [](const auto& boost) { return boost->IsInstantIncome(); });
  // An ad boost lasts one to two seconds here and a frame up to one, so boosts also run out
  // between changes. The long frame, of up to 700 seconds, lets several things end within a single
  // step.
  const std::pair<const char*, std::function<void(Place)>> causes[] = {
      {"table level", [&](Place at) { anyTable(at)->AddLevel(); }},
      {"table levels", [&](Place at) { anyTable(at)->AddLevels(30); }},
      {"planting", [&](Place at) { anyTable(at)->SetStrainKey(AnyOf(world.Strains)->Key); }},
      {"new row", [&](Place at) { anyRow(at); }},
      {"bottler level", [&](Place at) { at.ProcessingRoom->AddLevel(); }},
      {"dispensary levels", [&](Place at) { at.Dispensary->AddLevels(3); }},
      {"grow automation", [&](Place at) { at.GrowRoom->SetIsAutomated(random.Value() < 0.5); }},
      {"room automation", [&](Place at) { at.Dispensary->SetIsAutomated(random.Value() < 0.5); }},
      {"row manager", [&](Place at) { anyRow(at)->SetManagerId(anyManager(at)->ManagerId); }},
      {"room manager", [&](Place at) { at.ProcessingRoom->SetManagerId(anyManager(at)->ManagerId); }},
      {"manager leaves", [&](Place at) { at.RemoveManager(anyManager(at)->ManagerId); }},
      {"boost starts", [&](Place at) { anyManager(at)->ActivateBoost(); }},
      {"boost is cut short", [&](Place at) { anyManager(at)->StartCooldown(); }},
      {"manager level", [&](Place) { promote(Live().FindOrCreateManagerState(AnyOf(world.Managers)->Key)); }},
      {"strain level", [&](Place) { promote(Live().FindOrCreateStrainState(AnyOf(world.Strains)->Key)); }},
      {"skill level", [&](Place) { AnyOf(Live().Business->AllSkills).second->LevelUp(); }},
      {"renovation", [&](Place at) { random.Value() < 0.2 ? at.Prestige() : at.InstantPrestige(true); }},
      {"ad boost",
       [&](Place at) { GlobalAdBoostManager::ExtendLocationBoost(at.LocationId, 1 + random.Value()); }},
      {"bought boost", [&](Place) { ConsumableBoostManager::ActivateBoost(*AnyOf(boosts)); }},
      {"frames",
       [&](Place) { GameStateManager::Instance()->AddSeconds(random.Value(), TimestepReason::Ticks); }},
      {"a long frame",
       [&](Place) { GameStateManager::Instance()->AddSeconds(700 * random.Value(), TimestepReason::Ticks); }},
      {"travel", [&](Place at) { Live().SetCurrentLocationId(at.LocationId); }},
  };

  for (int game = 0; game < 20; game++) {
    Bench::StartRandomBusiness({.Locations = 3, .Fullness = 0.8}, random);
    // Ample means, so that causes which have to be paid for really change something.
    Live().AddTokins(100'000'000, "test");
    Live().Business->SkillPoints = 1'000'000;
    for (int change = 0; change < 200; change++) {
      const auto& [name, cause] = causes[random.Range(0, std::ssize(causes))];
      cause(*AnyOf(Live().Business->AllGrowLocationsState).second);
      ASSERT_TRUE(MatchesThePlainFormulas()) << "after: " << name;
    }
  }
}

// Events bring skills and managers of their own. A place must be rated by the cards that belong to
// it, wherever the player happens to be, so the trip goes to the event twice with an ordinary
// location before each visit.
TEST_F(RateEngineTest, TravellingChangesNoPlacesRateNorAnyCard) {
  for (const auto& configured : Lookups::Settings().Events) {
    SCOPED_TRACE(configured->Key);
    Bench::StartRandomBusiness({.Locations = 3, .Fullness = 1}, random);
    Live().Account->TrackedTs = 1'700'000'000;
    EventState& event = Bench::JoinEvent(configured->Key);
    const EventBalanceSetting& balance = *event.eventSetting()->BalanceSettings();
    for (const auto& skill : balance.EventSkills)
      event.AllSkills.Set(skill->Key, Engine::MakePtr<SkillState>(skill->Key))->Level = 1;
    Bench::BuildBusiness({.LocationId = event.Key});
    const auto place = event.locationState();
    for (const auto& manager : balance.EventAssignedManagers) {
      const auto placed = place->FindOrCreateManager(*manager);
      // Managers at work with running boosts make the event's cards count; without them a mix-up
      // of cards could leave the rates as they were.
      placed->managerState()->Level = 5;
      placed->ActivateBoost();
      ManagerHiring::Place({place, manager->Role, place->GrowRoom->AllPlotGroups().begin()->first}, *placed);
    }

    std::vector<LocationRates> before;
    const std::size_t cards = Live().Business->AllManagers.size();
    for (const std::string& stop : std::initializer_list<std::string>{"1", event.Key, "2", event.Key}) {
      Live().SetCurrentLocationId(stop);
      std::vector<LocationRates> rates;
      for (const auto& [id, location] : Live().Business->AllGrowLocationsState)
        rates.push_back(GameStateQuery::Instance()->Rates().RatesOf(id));
      // The first stop only supplies the numbers that the three later ones are compared with.
      if (before.empty()) before = rates;
      EXPECT_TRUE(rates == before) << "at " << stop;
    }
    // Asking for rates must not create cards for managers whom the player never had.
    EXPECT_EQ(Live().Business->AllManagers.size(), cards);
  }
}

TEST_F(RateEngineTest, PaysAnAbsenceInWhichManyBoostsEndAsThePlainFormulasDo) {
  Bench::StartRandomBusiness({.Locations = 6}, random);
  const std::string save = Engine::Json::Write(GameStateManager::State());
  // Keeps the first game alive after SetState has put the restored one in its place, as its
  // results are read further down.
  const auto away = GameStateManager::State();
  GameStateManager::Instance()->AddSeconds(50'000, TimestepReason::Sync);
  // Read at once, because it belongs to the step just made.
  const double income = GameStateManager::Instance()->CurrentTimeStep.Income;

  // The same saved game is played again by the plain formulas, so both start from the same boosts
  // and timers.
  GameStateManager::SetState(Engine::Json::Parse<Engine::Ptr<GameState>>(save));
  Bench::PlainEconomy::AddSeconds(50'000);
  for (const auto& [id, location] : Live().Business->AllGrowLocationsState) {
    // Two games that earned nothing would agree as well, so there has to be an income.
    EXPECT_GT(location->UncollectedCash, 0) << id;
    // The engine reports the income of the place where the player stands in the time step, and
    // that of other places as uncollected cash. The plain version leaves all of it uncollected.
    EXPECT_EQ(id == away->CurrentLocationId ? income : away->FindLocationState(id)->UncollectedCash,
              location->UncollectedCash)
        << id;
  }
}

// The rate is read inside the listener. Read after Replace, it would show only that the engine
// catches up at some point, while listeners could still be given rates from the old settings.
TEST_F(RateEngineTest, TakesUpANewDocumentBeforeAnybodyHearsOfIt) {
  Bench::StartRandomBusiness({.Locations = 2}, random);
  const double before = GameStateQuery::Instance()->Rates().RatesOf("1").GrowRoom;
  const auto richer = GameConfigData::ConfigDataFromBuild();
  for (const auto& plot : richer->Settings.LocationSettings[1]->AllPlots) plot->InitialProfit *= 3;
  double heard = 0;
  const Engine::Lifetime listener;
  GameEvents::OnGameConfigReloaded.Subscribe(
      listener, [&] { heard = GameStateQuery::Instance()->Rates().RatesOf("1").GrowRoom; });
  GameConfigData::Replace(richer);
  EXPECT_NEAR(heard / before, 3, 0.001);
}

TEST_F(RateEngineTest, ATimeStepAllocatesNothingWhateverHasChanged) {
  Bench::StartRandomBusiness({.Locations = 12}, random);
  const auto step = [] { GameStateManager::Instance()->AddSeconds(0.016, TimestepReason::Ticks); };
  // A first step gets the allocations that happen once out of the way.
  step();
  GrowLocationState& location = *Live().FindLocationState("11");
  // The changes are made outside the measured step, so only the work of taking them up is counted,
  // here for single marks and further down for a mark on everything.
  location.FindPlot(3)->AddLevel();
  location.Dispensary->AddLevel();
  Live().FindLocationState(Live().CurrentLocationId)->AddCash(100);
  EXPECT_EQ(AllocationsDuring(step), 0);
  RateMarks::EverythingChanged();
  EXPECT_EQ(AllocationsDuring(step), 0);
}

TEST_F(RateEngineTest, AnAuditNamesTheLocationThatChangedWithoutAMark) {
  Bench::StartRandomBusiness({.Locations = 3}, random);
  // Also makes the engine calculate and keep its rates. Without that, the change below would
  // simply be included in the first calculation, and the audit would find nothing.
  ASSERT_TRUE(MatchesThePlainFormulas());
  // Written straight to the field, past the methods that leave a mark.
  Live().FindLocationState("2")->FindPlot(32)->ProfitMultiplier *= 2;
  GameStateQuery::Instance()->Rates().Audit();
  EXPECT_THAT(TakeLog(), testing::ElementsAre(testing::HasSubstr("location 2 ")));
  // The audit does more than report: afterwards the rates kept are right again.
  EXPECT_TRUE(MatchesThePlainFormulas());
}
