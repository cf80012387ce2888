/*
 * Plays events of the shipped content through the whole game, headless and against a scripted
 * server that keeps its files in a temporary folder. The fixture builds platform and game in
 * Start, drives them frame by frame until a condition holds, and can quit and start again on the
 * same folder, so that a test sees what the save has kept. An event is opened by moving its start
 * to the present, begun through EventManager and entered by a travel that has to be waited for.
 * Game state and settings are reached through statics, which the fixture puts back when it ends.
 */
#include <gmock/gmock.h>

#include "engine/Platform/HeadlessPlatform.h"
#include "engine/Scene/Search.h"
#include "engine/Scene/World.h"
#include "engine/Storage/TemporaryFolder.h"
#include "game/Boot/Game.h"
#include "game/Economy/GameStateQuery.h"
#include "game/Gameplay/GameScene.h"
#include "game/Managers/Events/EventManager.h"
#include "game/Managers/GameStateManager.h"
#include "game/Managers/Places/TravelManager.h"
#include "game/Managers/Time/TimeManager.h"
#include "game/Setting/Event/EventRewardSetting.h"
#include "game/Setting/Event/EventSetting.h"
#include "game/Setting/Event/EventTypes.h"
#include "game/Setting/GameConfigData.h"
#include "game/Setting/GameSettingsManager.h"
#include "game/State/Cards/ManagerState.h"
#include "game/State/Event/EventState.h"
#include "game/State/Event/EventStrainState.h"
#include "game/State/GameState.h"
#include "game/State/Locations/CountryState.h"
#include "game/State/Locations/GrowLocationState.h"
#include "game/State/Root/SavedBusiness.h"
#include "game/UI/Popup/Screens.h"
#include "server/Scripted/ScriptedServer.h"
#include "tests/support/CapturedLog.h"

namespace Tovra {
namespace {

constexpr std::string_view Fair = "eventFair";

// The real game on the shipped content, which can be ended and started again on the same files.
struct ShippedEventTest : testing::Test {
  ShippedEventTest() { Start(); }
  ~ShippedEventTest() override {
    // The game goes first, while the state and the settings that it works with are still in place.
    // Both are static and would otherwise reach into the next test.
    Game.reset();
    GameStateManager::SetState(nullptr);
    GameConfigData::Replace(DocumentBefore);
  }

  void Start() {
    // The old game holds on to the platform it was given, so it has to be gone before emplace
    // destroys that platform.
    Game.reset();
    Platform.emplace();
    Game.emplace(*Platform, Folder.Path(), Server.Network, Server::ScriptedServer::Address);
    RunUntil([] { return GameStateManager::State() && GameScene::Instance(); });
  }
  // Its days are long over, so that nobody meets it by himself.
  static void OpenTheFair() { EventManager::FindEventSetting(Fair)->SetStartTimestamp(TimeManager::Time()); }
  void Quit() {
    Platform->RequestQuit();
    Game->RunFrame();
  }
  // Gives up after 60 seconds of the platform's own clock, or as soon as a frame reports that the
  // game has ended. The condition is looked at after a frame, so at least one frame runs even if
  // it holds already.
  void RunUntil(const std::function<bool()>& condition) {
    for (const double end = Platform->RealTime() + 60; Platform->RealTime() < end && Game->RunFrame();) {
      if (condition()) return;
    }
    throw std::runtime_error("the game never came to what is waited for");
  }
  // The place alone is not enough: the travel must have ended too, or the next step would run in
  // the middle of it.
  void Arrive(std::string_view locationId) {
    RunUntil(
        [&] { return Live().CurrentLocationId == locationId && !TravelManager::Instance()->IsTraveling(); });
  }

  // Looked up at each call, because a restart puts another state in its place; a reference kept
  // across Quit and Start would not belong to the new game.
  static GameState& Live() { return *GameStateManager::State(); }
  static EventState& Event() { return *EventManager::FindEventState(Fair); }

  CapturedLog Log{Engine::Log::Level::Error};
  Engine::TemporaryFolder Folder;
  // One that has quit is of no further use.
  std::optional<Engine::HeadlessPlatform> Platform;
  Server::ScriptedServer Server{Folder.Path()};
  std::optional<Tovra::Game> Game;
  // Member initializers run before the constructor's body, so this is taken before Start lets the
  // game load its own settings.
  Engine::Ptr<GameConfigData> DocumentBefore = GameConfigData::CurrentData();
};

TEST_F(ShippedEventTest, WhatIsWonAtTheFairOutlastsARestartAndStaysApartFromTheMainGame) {
  ASSERT_TRUE(EventManager::FirstOpenEvent());
  EXPECT_NE(EventManager::FirstOpenEvent()->Key, Fair);
  OpenTheFair();
  const std::string home = Live().CurrentLocationId;
  // The purses get different sums, 7 here and 40 at the fair, so that each later check tells which
  // of them it has read. A shared purse would show 47.
  Live().AddTokins(7, "test");
  const double cashAtHome = Live().CurrentCountryState()->Cash();
  EventManager::StartCardEvent(Fair, true);
  Arrive(Fair);
  EXPECT_TRUE(Event().HasEventStrain("FairStrain1"));
  EXPECT_FALSE(Event().HasEventStrain("FairStrain5"));

  // A card, tokins and the first goal.
  Live().FindOrCreateStrainState("FairStrain5", {})->AwardCards(3, "test");
  Live().AddTokins(40, "test");
  // Copied as text, since the cash added next reaches this goal and the call then answers with
  // another one.
  const std::string firstGoal = Event().NextCashGoalReward()->Key;
  Live().CurrentCountryState()->AddCash(2e4);
  const std::string secondGoal = Event().NextCashGoalReward()->Key;
  EXPECT_NE(firstGoal, secondGoal);
  // Won in the main game and never used there: the restart hands it over.
  Live().Business->InventoryState.Set("scFairStrain5", 2);

  Quit();
  Start();
  // The opening was set on the event's setting in memory, so it is made again for the new game.
  OpenTheFair();
  EXPECT_EQ(Live().CurrentLocationId, Fair);
  EXPECT_TRUE(Event().HasEventStrain("FairStrain5"));
  // Three cards were awarded before the restart and two lay in the inventory: 3 + 2 = 5.
  EXPECT_EQ(Live().FindOrCreateStrainState("FairStrain5", {})->CardCount(), 5);
  EXPECT_EQ(Live().Tokins(), 40);
  EXPECT_EQ(Event().NextCashGoalReward()->Key, secondGoal);

  EventManager::StartCardEvent(Fair, true);
  EXPECT_TRUE(Event().HasEventStrain("FairStrain5")) << "a second start deals no new cards";
  TravelManager::Instance()->TravelTo(home, false);
  Arrive(home);
  EXPECT_EQ(Live().Tokins(), 7);
  // Compared exactly: the 20,000 went to the country of the fair, and not the least part of it may
  // show here.
  EXPECT_EQ(Live().CurrentCountryState()->Cash(), cashAtHome);
  EXPECT_FALSE(Live().Business->AllStrains.Contains("FairStrain5"));
  EXPECT_EQ(Event().EventTokins, 40);
  EXPECT_THAT(Log.Lines, testing::IsEmpty());
}

TEST_F(ShippedEventTest, EachKindOfEventBeginsWholeAfterAnotherKindHasEnded) {
  for (const std::string key : {"eventPerfume", "eventCastle", "eventWedding", "eventGoldRush"}) {
    SCOPED_TRACE(key);
    EventSetting& setting = *EventManager::FindEventSetting(key);
    setting.SetStartTimestamp(TimeManager::Time());
    EventManager::StartEvent(key, setting.EventType(), true);
    Arrive(key);
    EventState& event = *EventManager::FindEventState(key);
    // One sum covers both, as long as neither is negative. Gears or points left from the event
    // before would show here.
    EXPECT_EQ(event.Gears() + event.SkillPoints, 0);
    EXPECT_EQ(event.AllSkills.empty(), !setting.Kind().HasOwnSkillTree) << "only a tree has a first skill";
    event.AddGears(3, "test");
    event.AddSkillPoints(3, "test");
    Live().CurrentCountryState()->AddCash(1e6);
    Game->RunFor(2);
    // Among::All finds inactive objects too, so the card counts even while it is hidden.
    EXPECT_EQ(bool(Engine::FindNamed(Engine::World::Current().Root(), "Place card", Engine::Among::All)),
              setting.Kind().Type == EventTypes::StrainLock);

    // Puts the end one second into the past: start + duration = now - 1. The game then has to
    // leave the event's place by itself, which the next line waits for.
    setting.SetStartTimestamp(TimeManager::Time() - setting.DurationSeconds() - 1);
    RunUntil([] { return !EventManager::IsCurrentLocationEvent(); });
    EventManager::CollectRewardsForEvent(event);
    // Clears the screen of what the ending and the rewards have opened, before the next kind
    // begins.
    Screens::HideAll();
  }
  EXPECT_THAT(Log.Lines, testing::IsEmpty());
}

}  // namespace
}  // namespace Tovra
