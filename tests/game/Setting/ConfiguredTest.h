/*
 * A test fixture whose constructor puts a small settings document in force, so that a derived test
 * can look up these records by key as soon as its own body starts.
 */
#pragma once

#include "engine/Records/Json.h"
#include "tests/support/SettingsTest.h"

// One record of each kind that rewards, events and packages refer to.
class ConfiguredTest : public SettingsTest {
 protected:
  // The text is the inside of a JSON object, without its braces. Keys must agree across sections:
  // item "scHay" points through "s" to strain "Hay".
  ConfiguredTest() {
    Configure(R"(
        "defaults": {"minCashPurchaseValue": 10, "starterEventId": "eventStarter",
                     "defaultRequiredTableUnlockedForEvent": "5"},
        "locationSettings": [{"id": "2", "n": "Foggy Flats", "c3": "plain", "pgs": [], "ps": []}],
        "strains": [{"key": "Hay", "ra": "Rare"}],
        "managers": [{"id": "Ida", "r": "Legendary"}],
        "items": [{"k": "scHay", "s": "Hay"}, {"k": "mc_Ida", "s": "Ida"}],
        "consumableBoosts": [{"k": "double", "t": 0, "m": 2, "d": 3600, "r": "Epic"}],
        "storeChests": [{"k": "big", "c": "Crate3"}],
        "lootTables": [{"tid": "gems", "it": "Gems"}],
        "lootBoxes": [{"i": "plain", "t": "commons"}, {"i": "local", "t": "flats", "s": "Crate2"}])");
  }
};
