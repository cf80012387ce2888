/*
 * Parses the balance file of an event at two extremes: a text that uses every key and one that
 * gives a single unusable value. The full text guards the mapping in both directions, since the
 * parser reports keys that it does not know and the field table is walked for keys that the text
 * lacks. Samples of converted values and look-ups follow. The second test pins what a reader gets
 * when keys are absent.
 */
#include <gmock/gmock.h>

#include "engine/Records/Json.h"
#include "game/Setting/Event/EventBalanceSetting.h"
#include "game/Setting/Event/EventOfferRewardSetting.h"
#include "game/Setting/Event/EventOfferSetting.h"
#include "game/Setting/Event/EventRewardSetting.h"
#include "game/Setting/Event/EventStrainLevelSettings.h"
#include "game/Setting/Rewards/CrateScheduleSetting.h"
#include "game/Setting/Rewards/EventStoreChestSetting.h"

namespace Tovra {
namespace {

// A field added to EventBalanceSetting needs its key here too, or the walk over the field table
// fails. Most values need only parse, but the test reads some back, such as "rv", "cpsc", "cr" and
// the "ot" flag, so those can't be changed alone.
constexpr std::string_view FullFile = R"({
  "v": "7", "bk": "harvest", "etp": "Card", "dt": "barn", "di": "barn-icon", "d": 3, "rv": "4.1",
  "cardEventStrains": [{"key": "Hay", "na": "Hay Fever", "ra": "Rare"}],
  "eventStrainLevels": [{"bk": "harvest", "ra": 1, "lv": 2, "cr": 5}],
  "freeEventChestSchedule": [
    {"i": 0, "bk": "harvest", "ct": "EventCrate1", "lb": "welcome", "t": 60, "ot": true, "rab": "early"},
    {"i": 1, "ct": 20, "t": 3600}],
  "eventStoreChests": [{"k": "bale", "c": "EventCrate5", "g": 90, "sl": 2, "is": true, "se": true,
                        "minl": "1", "mxl": "9", "nm": "Golden Bale"}],
  "eventStoreBudOffers": [{"k": "sack", "g": 20, "b": 500, "i": "sack", "se": true}],
  "eventStoreBoosts": [{"k": "rain", "t": "GrowthMultiplier", "m": 2, "d": 600, "gc": 10, "i": "a", "ica": "b",
                        "eui": "c", "moi": "d", "gbi": "e", "ausi": "f", "mai": "g", "fs": "Y", "r": "Epic",
                        "ll": "eventHarvest", "se": true}],
  "eventDailyDeals": [{"k": "deal", "rt": "Chest", "rv": "bale", "qm": 1, "qx": 2, "rtn": 1, "cg": 0.5, "cb": 0,
                       "av": 0, "fs": 1, "ml": "1", "mx": "9", "ed": "Monday", "ms": 1, "w1": 5, "w2": 3,
                       "ico": "bale"}],
  "eventDailyDealSlots": [{"k": 1, "rl": "1"}],
  "cardEventStrainProperties": [{"bk": "harvest", "k": "Hay", "l": 1, "d": 4, "p": 1.5}],
  "eventOffers": [{"k": "offer", "sg": "new", "o": 1, "t": "Head Start", "rp": "", "pl": 3, "rpl": 4, "oo": "t",
                   "co": "Fresh!", "rnr": 1, "gc": 40, "iapc": 1.99, "iapk": "event_offer", "d": 7200,
                   "hico": "Hay", "rws": [{"t": "Tokins", "q": 300, "v": ""}]}],
  "eventAssignedStrains": [{"sk": "Hay", "sc": 2, "sl": 1}],
  "eventAssignedManagers": [{"id": "Scarecrow", "n": "Mr Straw"}],
  "eventAdOffers": [{"k": "ad", "bk": "harvest", "hvv": false, "rt": "Gems", "rv": "5", "ml": "1", "xl": "9",
                     "g": 0, "w": 1, "ico": "", "mxpt": 20, "mipt": 2, "po": "ad"}],
  "prestige": [{"n": 1, "c": 1e6, "m": 3}],
  "cardEventManagerLevels": [{"bk": "harvest", "ra": 0, "lv": 1}],
  "eventManagerUpgrades": [{"id": "Scarecrow", "lvl": 1}],
  "eventSkills": [{"Key": "Rake"}],
  "eventSkillLevels": [{"Key": "Rake", "Level": 1}],
  "eventSkillDependencies": [{"Key": "Rake"}],
  "eventSkillTreeSettings": [{"Key": "gemCostPerSkillPoint", "Value": "30"}],
  "cardEventPlotMilestones": [{"p": 1, "l": 1}],
  "eventRewards": [{"k": "first", "o": 1, "tph": "Trophy1", "gt": 1e9, "mc": 5, "ao": "both", "tr": "1",
                    "r": [{"t": "StrainReward1", "s": "Hay", "v": "3"}], "pr": [{"t": "Gems", "v": "50"}]}],
  "plotGroups": [{"pi": 1, "pc": 3}],
  "plots": [{"pn": 1}],
  "plotMilestones": [{"p": 1, "l": 1}],
  "eventConcentrates": [{"k": "Wax"}],
  "dispensaryItems": [["Wax"], ["Wax", "Oil"]],
  "eventConcentrateLevels": [{"k": "Wax", "lv": 1}],
  "dispensaryMilestones": [{"l": 1}],
  "processingMilestones": [{"l": 1}],
  "eventLootBoxes": [{"i": "e1", "t": "cards", "qm": 1, "qx": 3, "sl": 2, "cr": "rare", "dc": 0, "s": 19}],
  "eventLootTables": [{"eid": "hay", "tid": "cards", "t": "Hay", "it": "StrainCard", "iv": "scHay", "qm": 1,
                       "qx": 2, "w": 0.5}],
  "items": [{"k": "scHay", "name": "Hay", "ik": "hay", "mLvl": 1, "xp": 1, "iv": 1, "s": "Hay",
             "iT": "StrainCard", "pT": "Sativa", "iod": 1, "minOl": 1, "maxOl": 2, "minOq": 1, "d1Max": 1,
             "d2Max": 2, "d3Max": 3}],
  "curves": {"bottlingLevel_harvest": [{"xMin": 1, "xMax": 99, "c": 10, "m": 1.1}]},
  "ec1": "e1", "ec2": "e2", "ec3": "e3", "ec4": "e4", "ec5": "e5",
  "ctcr": 0.1, "ms": 9, "grtm": 2, "prtm": 0.5, "ab": 2, "tb": "rain", "sks": true, "ddr": 14400,
  "trades": [{"k": "swap"}],
  "espr": 40,
  "timeSkipCosts": [{"k": "short", "miS": 0, "maS": 600, "miG": 1, "maG": 5}],
  "eventOfferValues": [{"r": 1, "f": 2, "m": 3, "s": "new"}],
  "dcs": true, "eventHostOfferDuration": 30, "eventHostOfferCooldown": 120, "eventHostOfferMaxPerCycle": 6,
  "eventHostOfferCycle": 3600, "eventHostOfferMinRow": 2,
  "gcplt": 0.2, "lpms": 900, "cpsc": false, "ccgc": 1, "rcgc": 4, "ecgc": 20, "gcpo": 15, "DisableTokins": true,
  "mrp": 2, "mpr": 1, "ppsi": "pass", "ppp": 9.99, "plus": "plus", "plup": 14.99, "bons": "bonus", "bonp": 2.99,
  "foxl": 5, "sfof": true, "sk": 1, "pofs": true, "pfb": "rain", "mep": 2,
  "hudOfferPriorities": [{"Id": "offer", "Priority": 1, "TestGroupId": ""}],
  "ipsc": 30, "psc": 60
})";

TEST(EventBalanceSetting, ReadsAFileThatUsesEveryKey) {
  std::vector<std::string> unknown;
  // The callback collects the path of each key that no field takes, so a misspelt key appears by
  // name in the failure instead of being passed over.
  const auto balance = Engine::Json::Parse<EventBalanceSetting>(
      FullFile, [&](std::string_view path) { unknown.emplace_back(path); });

  EXPECT_THAT(unknown, testing::IsEmpty());
  // This is the reverse check: a field whose key is not in the text would just keep its default
  // and go unnoticed. It walks the fields of the outermost record, not those of the nested ones.
  for (const Engine::Field& field : Engine::TableOf<EventBalanceSetting>().Fields()) {
    // The quotes and the colon make this match a key rather than a value with the same text, so
    // FullFile must have no space before its colons.
    EXPECT_NE(FullFile.find('"' + std::string(field.Key) + "\":"), std::string_view::npos) << field.Key;
  }
  EXPECT_EQ(balance.RequiredVersion(), (Version{4, 1}));
  // The field is optional, and an empty optional does not equal false, so this also proves that
  // "cpsc" was read.
  EXPECT_EQ(balance.CanPurchaseStrainCardOverride, false);
  EXPECT_EQ(balance.eventStrainLevelSettings.at(0)->CardsRequired, 5);
  // The file gives the crate by name, and "EventCrate5" has to arrive as the number 23.
  EXPECT_EQ(balance.StoreEventChests.at(0)->CrateType, static_cast<CrateSkinType>(23));
  EXPECT_EQ(balance.EventOffers.at(0)->Key, "offer");
  EXPECT_EQ(balance.EventOffers.at(0)->Rewards.at(0)->Type, EventOfferRewardTypes::Tokins);
  // The value "both" matches BOTH although the case differs, whereas the look-up by key is exact:
  // "First" does not find the reward "first".
  EXPECT_EQ(balance.FindEventReward("first")->AutoOpenBehaviour(), EEventRewardAutoOpenBehaviour::BOTH);
  EXPECT_FALSE(balance.FindEventReward("First"));
  EXPECT_EQ(balance.FindCurve("bottlingLevel_harvest")->at(0).xMax, 99);
  // The second pass shows that reading the list neither adds to it nor empties it. Entry 0 has
  // "ot": true, while entry 1 leaves the flag out and must not appear.
  for (int read = 0; read < 2; ++read) {
    EXPECT_THAT(balance.OneTimeFreeEventChestSchedule(),
                testing::ElementsAre(balance.FreeEventChestSchedule[0]));
  }
}

TEST(EventBalanceSetting, AnAlmostEmptyFileKeepsWorkingValuesAndSuitsEveryApp) {
  // "rv" is the one key given, so all the other values checked below come from defaults or empty
  // tables.
  const auto balance = Engine::Json::Parse<EventBalanceSetting>(R"({"rv": "abc"})");

  // Text that is no version does not fail the parse but becomes 0.0, the lowest requirement
  // possible.
  EXPECT_EQ(balance.RequiredVersion(), (Version{0, 0}));
  EXPECT_EQ(balance.GrowRoomTapMultiplier, 1);
  // The suffix matters: 0.2 as a double is not equal to the float nearest to it.
  EXPECT_EQ(balance.ProcessingTapMultiplier, 0.2f);
  EXPECT_EQ(balance.InitialPurchaseScreenCooldown, 300);
  EXPECT_EQ(balance.PurchaseScreenCooldown, 600);
  // Absent is distinct from false here, so a caller can tell "no override" from the "cpsc": false
  // of the full file.
  EXPECT_EQ(balance.CanPurchaseStrainCardOverride, std::nullopt);
  // An unknown curve name gives a null pointer, which a caller must test before use.
  EXPECT_EQ(balance.FindCurve("any"), nullptr);
}

}  // namespace
}  // namespace Tovra
