/*
 * Gives the tests of the checks a world to run in: a headless platform with a sandbox on it, then
 * a configuration with one event and a balance file for that event. A test passes Config and Files
 * with its edits to a check; the event's "l" names "fair", the one key under which Files returns a
 * text. Edits given to Files reach the balance file alone, since Config stays as it was built.
 */
#pragma once

#include <gmock/gmock.h>

#include "bench/samples/Sandbox.h"
#include "engine/Platform/HeadlessPlatform.h"
#include "game/Setting/Check/BalanceFiles.h"
#include "tests/support/JsonEdits.h"

namespace Tovra::Check {

struct WorldCheck : testing::Test {
  Engine::HeadlessPlatform platform;
  // Built from platform, so it must be declared after it: members are constructed in order of
  // declaration and destroyed in reverse.
  Bench::Sandbox sandbox{platform};
};

// The shipped world with one event, and a balance file for it in which nothing is wrong.
struct EventCheck : WorldCheck {
  // The edits are applied once, here, and the returned function owns the resulting text, so the
  // edits may go out of scope before it is called.
  static BalanceFiles Files(const std::vector<JsonEdit>& edits) {
    return [text = Edited(SoundBalance, edits)](std::string_view key) {
      return key == "fair" ? std::optional(text) : std::nullopt;
    };
  }

  // The manager Cy has no "pfab" here because Config supplies one in eventManagerVisuals, under
  // the "fun" that the event names as its "mvk".
  static constexpr std::string_view SoundBalance = R"({
    "etp": "Card", "dt": "Barn", "ab": 2, "tb": "fast", "ec1": "box", "ec2": "box", "ec3": "box", "ec4": "box", "ec5": "box",
    "plotGroups": [{"pi": 1, "pc": 1}], "plots": [{"pn": 1, "pm": 1.1, "ip": 1}],
    "cardEventPlotMilestones": [{"l": 1}], "processingMilestones": [{"l": 1}], "dispensaryMilestones": [{"l": 1}],
    "cardEventStrains": [{"key": "Fair1", "d": 4, "sl": 1}], "eventAssignedStrains": [{"sk": "Unknown"}],
    "eventStrainLevels": [{"lv": 1}], "cardEventStrainProperties": [{"k": "Fair1", "l": 1, "p": 1}],
    "cardEventManagerLevels": [{"lv": 1}], "eventManagerUpgrades": [{"id": "Bo", "lvl": 1}, {"id": "Cy", "lvl": 1}],
    "eventLootBoxes": [{"i": "box", "t": "gems"}], "eventStoreBoosts": [{"k": "fast"}], "eventStoreChests": [{"k": "chest"}],
    "eventLootTables": [{"eid": "a", "tid": "gems", "qm": 1, "qx": 1}, {"eid": "b", "tid": "buds", "qm": 1, "qx": 1},
                        {"eid": "c", "tid": "gears", "qm": 1, "qx": 1}, {"eid": "d", "tid": "gear", "qm": 1, "qx": 1},
                        {"eid": "e", "tid": "skillpoints", "qm": 1, "qx": 1},
                        {"eid": "f", "tid": "event_to_main_tokins", "qm": 1, "qx": 1}],
    "eventConcentrates": [{"k": "wax"}],
    "eventRewards": [{"k": "1", "tr": "1", "gt": 5}, {"k": "2", "tr": "2", "gt": 5}, {"k": "3", "tr": "3", "gt": 5},
                     {"k": "4", "tr": "4", "gt": 5, "mc": 999}],
    "hudOfferPriorities": [{"Id": "b"}],
    "eventOffers": [{"k": "a", "iapk": "pack", "hico": "Tray", "pl": 1, "d": 60,
                     "rws": [{"t": "Boost", "v": "fast"}, {"t": "Chest", "v": "chest"}]},
                    {"k": "b", "gc": 5, "hico": "Bo", "pl": 1, "d": 60},
                    {"k": "c", "gc": 9, "hico": "Strain1", "pl": 1, "d": 60}],
    "eventAssignedManagers": [{"id": "Bo", "pfab": "Outfit-Manager01"}, {"id": "Cy"}],
    "curves": {"dispensaryLevel_fair": [{"xMax": 9, "c": 1, "m": 1}], "dispensaryProfit_fair": [{"xMax": 9, "c": 1, "m": 1}],
               "bottlingLevel_fair": [{"xMax": 9, "c": 1, "m": 1}], "bottlingProduction_fair": [{"xMax": 9, "c": 1, "m": 1}]}})";
  // As a member of the derived fixture it is built after the platform and sandbox of the base
  // class.
  const std::string Config =
      EditedConfig({{"events", R"([{"k": "event1", "l": "fair", "erl": "1", "mvk": "fun"}])"},
                    {"defaults.starterEventId", ""},
                    {"eventManagerVisuals", R"([{"id": "Cy", "vk": "fun", "pfab": "Outfit-Manager02"}])"}});
};

}  // namespace Tovra::Check
