/*
 * Checks that a manager at work is shown by exactly one figure, standing in the walk area of the
 * assigned row. One test writes the assignment straight into the state and starts boosts there or
 * by the room's button; the other moves a manager between rows through ManagerHiring. Figures are
 * searched from the scene's root, so a leftover anywhere counts.
 */
#include "engine/Input/BoxCollider.h"
#include "game/Core/GameEvents.h"
#include "game/Economy/Purchases/ManagerHiring.h"
#include "game/Gameplay/GrowRoom/GrowRoomController.h"
#include "game/Gameplay/GrowRoom/PlotGroupComponent.h"
#include "game/Gameplay/Managers/ManagerCharacter.h"
#include "game/Gameplay/Managers/RoomManagerController.h"
#include "game/Managers/Time/TimerManager.h"
#include "game/Setting/GameSettingsManager.h"
#include "game/Setting/ManagerSetting.h"
#include "game/State/Cards/ManagerLocationState.h"
#include "game/State/Cards/ManagerState.h"
#include "game/State/Locations/PlotGroupState.h"
#include "game/State/Locations/ProcessingRoomState.h"
#include "tests/support/FloorTest.h"

namespace {

using namespace Engine;
using namespace Tovra;

using ManagerCharacterControllerTest = FloorTest;

TEST_F(ManagerCharacterControllerTest, AWorkingManagerHasOneFigureAndARowLetsGoOfThemAfterwards) {
  OpenFirstLocation(1);
  const auto figures = [] { return FindAllBelow<ManagerCharacter>(World::Current().Root()); };
  // Takes the first manager of the role and assigns the id directly, without a purchase. The place
  // is a template parameter, so a row's state and the processing room can both be passed; the role
  // must have at least one manager.
  const auto hire = [](auto& place, ManagerRoles role) {
    const auto manager =
        Here().FindOrCreateManager(*GameSettingsManager::FindManagersForCountry(role).front());
    manager->HasUnlocked = true;
    manager->managerState()->Level = 1;
    place.SetManagerId(manager->ManagerId);
    return manager;
  };
  PlotGroupComponent& row = *Table(1).plotGroupComponent();
  const auto grower = hire(*row.State(), ManagerRoles::GrowRoom);
  grower->ActivateBoost();
  // Activating twice must not bring a second figure.
  grower->ActivateBoost();
  RunFor(5);
  ASSERT_EQ(figures().size(), 1u);
  EXPECT_TRUE(row.ManagerWalkArea->Contains(figures()[0]->transform().WorldPosition()));

  // Shortens the running shift to a tenth of a second, so its end is reached without waiting for
  // the full time.
  TimerManager::Instance()->SetTimeLeft(grower->ActiveTimerId(), 0.1);
  RunUntil([&] { return figures().empty(); });
  // The row lets go of the manager when the shift is over, not just of the figure.
  EXPECT_FALSE(row.State()->HasAssignedManager());

  const auto bottler = hire(*Here().ProcessingRoom, ManagerRoles::StockRoom);
  // Taps the button in the stock room's panel and passes over other rooms' panels. Among::All lets
  // the search find a button that is not active at the moment.
  for (const auto& panel : FindAllBelow<RoomManagerController>(World::Current().Root())) {
    if (panel->Room == ManagerRoles::StockRoom)
      Tap(*FindNamed(panel->Object(), "ActivateBoostButton", Among::All));
  }
  EXPECT_TRUE(bottler->IsBoostActive());
  EXPECT_EQ(figures().size(), 1u);
}

TEST_F(ManagerCharacterControllerTest, AManagerWhoIsMovedToAnotherRowIsSeenThere) {
  OpenFirstLocation(1);
  Here().ExpansionsAdded = 1;
  // The expansion is only a number in the state until this event makes the floor build its second
  // row.
  GameEvents::Trigger_LocationChanged();
  const auto manager = Here().FindOrCreateManager(
      *GameSettingsManager::FindManagersForCountry(ManagerRoles::GrowRoom).front());
  manager->HasUnlocked = true;
  manager->managerState()->Level = 1;
  // The last one is where he works already, and stays as he is.
  for (const int room : {1, 2, 1, 1}) {
    const PlotGroupComponent& row = *GameScene::Instance()->GrowRoom->FindPlotGroupByRoomNumber(room);
    ManagerHiring::Hire({State().CurrentLocationState(), ManagerRoles::GrowRoom, row.PlotGroupId}, *manager);
    RunFrames(3);
    const auto figures = FindAllBelow<ManagerCharacter>(World::Current().Root());
    // Exactly one figure after each move: the one in the former row must be gone when the new one
    // stands.
    ASSERT_EQ(figures.size(), 1u);
    EXPECT_TRUE(row.ManagerWalkArea->Contains(figures[0]->transform().WorldPosition())) << room;
  }
}

}  // namespace
