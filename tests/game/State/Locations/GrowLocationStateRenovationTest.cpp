/*
 * Checks the two ways of renovating a location: Prestige starts afresh, while InstantPrestige can
 * keep the layout. Service calls and events are gathered in one list, so their order relative to
 * each other is tested too. Each event is stored with the renovation count and profit at that
 * moment, which shows how far the renovation had come when the listener ran.
 */
#include "game/Core/Events/LocationEvents.h"
#include "game/Economy/GameStateQuery.h"
#include "game/Managers/Time/TimerManager.h"
#include "game/State/Cards/ManagerLocationState.h"
#include "game/State/Root/SavedTotals.h"
#include "tests/support/PlacesTest.h"

using namespace Tovra;
using namespace testing;

namespace {

class RenovatingTest : public PlacesTest {
 protected:
  RenovatingTest() {
    Plant(1, "Plain", 12);
    location.Dispensary->AddLevels(11);
    location.Dispensary->SetManagerId(Activate("Seller"));
    location.ExpansionsAdded = 1;
    location.UncollectedCash = 8;
    TimerManager::Instance()->SetTimeLeft("1_Expansion", 40);
    GameEvents::OnBeforeLocationChange.Subscribe(listener, [this] { Hear("before"); });
    GameEvents::OnLocationChanged.Subscribe(listener, [this] { Hear("changed"); });
    GameEvents::OnPrestige.Subscribe(listener, [this](const auto&) { Hear("renovated"); });
    // Drops what the setup itself caused, so that the lists below begin with the renovation.
    services.Calls.clear();
  }

  // With the count of renovations and the profit that a listener sees.
  void Hear(const std::string& event) {
    const int profit = static_cast<int>(GameStateQuery::Instance()->LocationProfitPerSecond("1"));
    services.Calls.push_back(event + ' ' + std::to_string(location.PrestigeCount) + ' ' +
                             std::to_string(profit));
  }
};

TEST_F(RenovatingTest, StartingAfreshKeepsOnlyThePlacedManagers) {
  EXPECT_EQ(GameStateQuery::Instance()->LocationProfitPerSecond("1"), 2);
  EXPECT_EQ(location.GetMaxAvailableRooms(), 1);

  location.Prestige();

  // The count is raised before the first event, when the tables still stand, so the profit is
  // already up from 2 to 5. By the time of "changed" the layout is gone and the profit is 0.
  EXPECT_THAT(services.Calls, ElementsAre("before 1 5", "prestige", "changed 1 0", "renovated 1 0"));
  EXPECT_THAT(location.Plots, IsEmpty());
  EXPECT_EQ(std::tuple(location.GrowRoomCount(), location.ExpansionsAdded, location.UncollectedCash),
            std::tuple(0, 0, 0));
  EXPECT_EQ(std::tuple(location.Dispensary->Level, location.Dispensary->ProfitMultiplier,
                       location.Dispensary->ManagerId),
            std::tuple(1, 1, -1));
  EXPECT_FALSE(TimerManager::Instance()->HasTimer("1_Expansion"));
  EXPECT_EQ(state->Totals->TotalRenovationCount, 1);
  EXPECT_EQ(location.GetMaxAvailableRooms(), 2);
  EXPECT_TRUE(location.IsMaxPrestigeLevel());

  // The dispensary forgets its manager but the location keeps his placement, so activating him
  // again gives the same number. Once he is removed he gets a new one, and the old 1 is not used
  // again.
  EXPECT_TRUE(location.FindManager(1, ManagerRoles::Dispensary));
  EXPECT_FALSE(location.FindManager(1, ManagerRoles::StockRoom));
  EXPECT_EQ(Activate("Seller"), 1);
  location.RemoveManager(1);
  EXPECT_EQ(Activate("Seller"), 2);
}

TEST_F(RenovatingTest, KeepingTheLayoutKeepsTheRoomThatIsBeingBuilt) {
  location.InstantPrestige(true);
  EXPECT_THAT(services.Calls, ElementsAre("instant-prestige", "renovated 1 5"));
  EXPECT_EQ(TimerManager::Instance()->GetTimeLeft("1_Expansion"), 40);

  services.Calls.clear();
  // Without the layout the tables go and the profit falls to 0. Unlike Prestige, it leaves the
  // expansion and the uncollected cash alone.
  location.InstantPrestige(false);
  EXPECT_THAT(services.Calls, ElementsAre("instant-prestige-new", "changed 2 0", "renovated 2 0"));
  EXPECT_EQ(std::tuple(location.ExpansionsAdded, location.UncollectedCash), std::tuple(1, 8));
}

TEST_F(RenovatingTest, AFailingListenerDoesNotLeaveItHalfDone) {
  // The exception is logged and does not reach Prestige, which still clears the tables.
  GameEvents::OnBeforeLocationChange.Subscribe(listener, [] { throw std::runtime_error("belt jammed"); });
  location.Prestige();
  EXPECT_THAT(location.Plots, IsEmpty());
  EXPECT_THAT(TakeLog(), ElementsAre(HasSubstr("belt jammed")));
}

}  // namespace
