#pragma once

#include <gmock/gmock.h>

#include "engine/Records/Json.h"
#include "game/Managers/GameSettingsManager.h"
#include "game/Managers/GameStateManager.h"
#include "game/Setting/GameConfigData.h"
#include "game/Setting/PlayerStanding.h"
#include "game/State/GameState.h"

// A small configuration and an empty saved game, for records that ask the look-ups.
class ConfiguredTest : public testing::Test {
 protected:
  ConfiguredTest() {
    Tovra::GameConfigData::Replace(Tovra::GameConfigData::Parse(Document));
    Tovra::GameStateManager::SetState(state);
  }
  ~ConfiguredTest() override {
    Tovra::PlayerStanding::Replacement = nullptr;
    Tovra::GameStateManager::SetState(nullptr);
    Tovra::GameConfigData::Replace(_documentBefore);
  }

  Engine::Ptr<Tovra::GameState> state = Engine::MakePtr<Tovra::GameState>();

 private:
  static constexpr std::string_view Document = R"({"Settings": {
    "defaults": {"minCashPurchaseValue": 10, "starterEventId": "eventStarter", "defaultRequiredTableUnlockedForEvent": "5"},
    "locationSettings": [{"id": "2", "n": "Foggy Flats", "pgs": [], "ps": []}],
    "strains": [{"key": "Hay", "ra": "Rare"}],
    "managers": [{"id": "Ida", "r": "Legendary"}],
    "items": [{"k": "scHay", "s": "Hay"}, {"k": "mc_Ida", "s": "Ida"}],
    "consumableBoosts": [{"k": "double", "t": 0, "m": 2, "d": 3600, "r": "Epic"}],
    "storeChests": [{"k": "big", "c": "Crate3"}],
    "lootBoxes": [{"i": "plain", "t": "commons"}, {"i": "local", "t": "flats", "s": "Crate2"}],
    "timeSkipCosts": [{"miS": 0, "maS": 60}],
    "countries": [], "curves": {}, "prestige": {}, "strainLevels": [], "managerLevels": [],
    "storeGemOffers": [], "events": [], "tournaments": [], "sideGigs": []}})";

  Engine::Ptr<Tovra::GameConfigData> _documentBefore = Tovra::GameConfigData::CurrentData();
};
