/*
 * Puts a settings document, event balances and a game state into the game's global stores for the
 * length of one test, and takes them out again when the test ends. A test normally calls Configure
 * first, since the records made afterwards are read against the settings then in force. PutBalance
 * notes its keys so that the destructor can remove them. StandAt, JoinEvent and JoinGroup write
 * into the same state object that GameStateManager hands to the game.
 */
#include "tests/support/SettingsTest.h"

#include "engine/Records/Json.h"
#include "engine/Records/JsonValue.h"
#include "game/Core/BuildInfoManager.h"
#include "game/Managers/GameStateManager.h"
#include "game/Setting/Event/EventSetting.h"
#include "game/Setting/EventBalanceStore.h"
#include "game/Setting/PlayerStanding.h"
#include "game/State/Event/EventState.h"
#include "game/State/Locations/GrowLocationState.h"
#include "game/State/Player/TestGroupData.h"
#include "game/State/Root/SavedAccount.h"
#include "game/State/Root/SavedBusiness.h"
#include "game/State/Root/SavedChallenges.h"

using namespace Tovra;

SettingsTest::SettingsTest() { GameStateManager::SetState(state); }

// The log is checked before the stores are put back, so only lines that came up to this point
// count against the test. _documentBefore was taken while the members were initialised, ahead of
// any Configure.
SettingsTest::~SettingsTest() {
  EXPECT_THAT(log.Lines, testing::IsEmpty());
  PlayerStanding::Replacement = nullptr;
  GameStateManager::SetState(nullptr);
  for (const std::string& key : _balanceKeys) EventBalanceStore::Put(key, nullptr);
  GameConfigData::Replace(_documentBefore);
}

std::string SettingsTest::DocumentWith(std::string_view rootKeys) {
  auto settings = Engine::Json::Parse<Engine::OrderedMap<std::string, Engine::JsonValue>>(R"({
      "defaults": {}, "locationSettings": [], "countries": [], "events": [], "strains": [], "managers": [],
      "managerLevels": [], "consumableBoosts": [], "items": [], "lootBoxes": [], "strainLevels": [],
      "storeGemOffers": [], "tournaments": [], "sideGigs": [], "prestige": {}, "curves": {},
      "timeSkipCosts": [{}]})");
  // The test's keys are read into the map that already holds the required ones, so a key named in
  // both takes the test's value. The keys come without outer braces, and an empty text reads as
  // {}.
  Engine::Json::Read('{' + std::string(rootKeys) + '}', settings);
  return R"({"Settings":)" + Engine::Json::Write(settings) + '}';
}

void SettingsTest::Configure(std::string_view rootKeys) {
  GameConfigData::Replace(GameConfigData::Parse(DocumentWith(rootKeys)));
}

void SettingsTest::PutBalance(std::string_view balanceKey, std::string_view json) {
  EventBalanceStore::Put(_balanceKeys.emplace_back(balanceKey), EventBalanceStore::Parse(json));
}

GrowLocationState& SettingsTest::StandAt(std::string_view locationId) {
  state->CurrentLocationId = locationId;
  auto& location = state->Business->AllGrowLocationsState.FindOrAdd(locationId);
  // The reference from FindOrAdd is the map's own slot, so assigning to it stores the new record
  // there.
  if (!location) location = Engine::MakePtr<GrowLocationState>(locationId);
  return *location;
}

EventState& SettingsTest::JoinEvent(std::string_view key) {
  EventState& event = *state->Challenges->AllEventState.Set(key, Engine::MakePtr<EventState>(key));
  event.StartedTimestamp = 1;
  event.GameVersionWhenEventStarted = BuildInfoManager::VersionString();
  // It goes on, unless the configuration says for how long.
  const auto& setting = event.eventSetting();
  // Only a zero is replaced, so an end that the test configured stays. 1LL << 40 is about 1.1
  // trillion, far beyond the timestamps in use.
  if (setting && setting->EndTimestampDeprecated == 0) setting->EndTimestampDeprecated = 1LL << 40;
  return event;
}

void SettingsTest::JoinGroup(std::string_view testGroupId) {
  TestGroupData& group = *state->Account->TestGroupDatas.emplace_back(Engine::MakePtr<TestGroupData>());
  group.TestId = testGroupId;
  group.IsAssigned = true;
}
