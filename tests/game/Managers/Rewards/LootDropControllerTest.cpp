/*
 * Tests the way from a loot table to booked loot: which entries are open to the player, how the
 * lines of a box are rolled into drops, and how a drop is awarded. Eligible returns the entry ids
 * left after filtering, and Roll turns JSON lines into a box and rolls it. Rolling and awarding
 * are separate steps: a drop carries its entry id, location and amount, so it can be saved and
 * claimed later.
 */
#include <map>

#include "engine/Core/Random.h"
#include "engine/Records/Json.h"
#include "game/Managers/Rewards/LootDropController.h"
#include "game/Setting/Rewards/LootBoxEntrySetting.h"
#include "game/Setting/Rewards/LootBoxSetting.h"
#include "game/Setting/Rewards/LootTableEntrySetting.h"
#include "game/State/Cards/StrainState.h"
#include "game/State/Event/EventState.h"
#include "game/State/Event/EventStrainState.h"
#include "game/State/Locations/CountryState.h"
#include "game/State/Locations/GrowLocationState.h"
#include "game/State/Rewards/InventoryManager.h"
#include "game/State/Rewards/LootDropData.h"
#include "game/State/Root/SavedBusiness.h"
#include "game/Util/Strings.h"
#include "tests/support/EconomyTest.h"
#include "tests/support/FakeServices.h"

namespace Tovra {
namespace {

using testing::ElementsAre;
using testing::IsEmpty;

class LootDropControllerTest : public EconomyTest {
 protected:
  // Hay and Ida belong to location and country 1, which are unlocked below, while Oat and Bo
  // belong to 2, which stays locked. The table cards names all of them and the unwon Prize, so
  // each filter has an entry to remove.
  LootDropControllerTest() {
    Configure(R"(
        "locationSettings": [{"id": "1", "c": "1", "pgs": [], "ps": []}],
        "events": [{"k": "event1", "l": "lock"}],
        "strains": [{"key": "Hay", "l": "1"}, {"key": "Oat", "l": "2"}, {"key": "Prize", "l": "event"}],
        "managers": [{"id": "Ida", "cty": "1"}, {"id": "Bo", "cty": "2"}],
        "items": [{"k": "scHay", "s": "Hay", "iT": "StrainCard"}, {"k": "scOat", "s": "Oat"}, {"k": "scPrize", "s": "Prize"},
                  {"k": "mc_Ida", "s": "Ida", "iT": "ManagerCard"}, {"k": "mc_Bo", "s": "Bo"}],
        "storeChests": [{"k": "chest-big"}],
        "lootTables": [
          {"eid": "hay", "tid": "cards", "it": "StrainCard", "iv": "scHay", "qm": 2, "qx": 2, "w": 1},
          {"eid": "oat", "tid": "cards", "it": "StrainCard", "iv": "scOat"},
          {"eid": "stray", "tid": "cards", "it": "StrainCard", "iv": "scPrize"},
          {"eid": "ida", "tid": "cards", "it": "ManagerCard", "iv": "mc_Ida", "qm": 2, "qx": 2, "w": 3},
          {"eid": "bo", "tid": "cards", "it": "ManagerCard", "iv": "mc_Bo"},
          {"eid": "prize", "tid": "Prize", "it": "StrainCard", "iv": "scPrize"},
          {"eid": "gems", "tid": "gems", "it": "Gems", "qm": 1, "qx": 1, "w": 1},
          {"eid": "narrow", "tid": "narrow", "it": "Gems", "qm": 4, "qx": 1},
          {"eid": "buds", "it": "Buds"}, {"eid": "points", "it": "SkillPoints"},
          {"eid": "crate", "it": "Crate", "iv": "big"}, {"eid": "boost", "it": "ConsumableBoost", "iv": "x2"}])");
    StandAt("1").IsUnlocked = true;
    state->FindOrCreateCountryState("1")->IsUnlocked = true;
    Engine::Random::Seed(1);
  }

  // Without a location, the place where the player stands decides which tables are searched.
  static std::vector<std::string> Eligible(std::string_view table, std::string_view location = {}) {
    return ValuesOf(LootDropController::FindPlayerLootTable(table, location),
                    &LootTableEntrySetting::EntryId);
  }

  static std::vector<Engine::Ptr<LootDropData>> Roll(std::string_view lines) {
    const auto box = Engine::MakePtr<LootBoxSetting>();
    Engine::Json::Read(lines, box->BoxEntries);
    return LootDropController::ForLootBox(box, {}, false).DropsAvailable;
  }
};

TEST_F(LootDropControllerTest, CardsDropOnlyOnceTheirPlaceIsUnlockedAndPrizesOnlyOnceTheyAreWon) {
  EXPECT_THAT(Eligible("cards"), ElementsAre("hay", "ida"));
  // The table Prize offers the strain before it is won, while the same strain stays out of cards,
  // as the entry stray, until its level is 1.
  EXPECT_THAT(Eligible("Prize"), ElementsAre("prize"));
  state->Business->AllGrowLocationsState.Clear();
  EXPECT_THAT(Eligible("cards"), ElementsAre("hay", "ida")) << "the first location is open from the start";

  state->FindOrCreateLocationState("2")->IsUnlocked = true;
  state->FindOrCreateStrainState("Prize", "1")->Level = 1;
  // bo is still out, because unlocking location 2 does not unlock country 2.
  EXPECT_THAT(Eligible("cards"), ElementsAre("hay", "oat", "stray", "ida"));
}

TEST_F(LootDropControllerTest, AStrainLockEventHasItsOwnTablesAndHoldsBackItsLockedStrains) {
  PutBalance("lock", R"({"etp": "StrainLock", "cardEventStrains": [{"key": "Fig"}, {"key": "Yam", "ru": 1}],
      "items": [{"k": "scFig", "s": "Fig"}, {"k": "scYam", "s": "Yam"}],
      "eventLootTables": [{"eid": "fig", "tid": "cards", "it": "StrainCard", "iv": "scFig"},
                          {"eid": "yam", "tid": "cards", "it": "StrainCard", "iv": "scYam"}]})");
  EventState& event = JoinEvent("event1");
  StandAt("event1");
  event.FindOrCreateStrainState("Fig");
  // Yam has ru set and stays out until its level is 1. Fig has no ru and can drop at once.
  const auto yam = event.FindOrCreateStrainState("Yam");

  EXPECT_THAT(Eligible("gems"), IsEmpty());
  EXPECT_THAT(Eligible("gems", "1"), ElementsAre("gems"));
  EXPECT_THAT(Eligible("cards"), ElementsAre("fig"));
  yam->Level = 1;
  EXPECT_THAT(Eligible("cards"), ElementsAre("fig", "yam"));
}

TEST_F(LootDropControllerTest, ALineDrawsAsOftenAsItSaysAndEqualDrawsBecomeOneDrop) {
  // Each case pairs the lines with the amounts of the expected drops. qx is not reached, so 1 to 2
  // is one draw, and where qx is not above qm, qm holds: 3 to 1 is three draws. sl 1 keeps a line
  // to one entry; both open entries of cards give 2, so 50 draws make a single drop of 100. In
  // narrow the entry gives 4 a draw, and two draws make 8.
  const std::pair<const char*, std::vector<double>> cases[] = {
      {R"([{"t": "gems", "qm": 1, "qx": 2}])", {1}},
      {R"([{"t": "gems", "qm": 2, "qx": 2}, {"t": "gems", "qm": 3, "qx": 3}])", {5}},
      {R"([{"t": "gems", "qm": 1, "qx": 1, "cr": "legendary", "dc": 0}])", {}},
      {R"([{"t": "gems", "qm": 1, "qx": 1, "cr": "legendary", "dc": 100}])", {1}},
      {R"([{"t": "cards", "qm": 50, "qx": 50, "sl": 1}])", {100}},
      {R"([{"t": "gems", "qm": 3, "qx": 1}])", {3}},
      {R"([{"t": "narrow", "qm": 2, "qx": 2}])", {8}},
      {R"([{"t": "unknown", "qm": 1, "qx": 1}])", {}}};
  for (const auto& [lines, values] : cases) {
    // Repeated so that a result that depends on chance would show up as a mismatch in one of the
    // rolls.
    for (int roll = 0; roll < 300; roll++)
      ASSERT_EQ(ValuesOf(Roll(lines), &LootDropData::DroppedValue), values) << lines;
  }
  EXPECT_EQ(state->Gems(), 0) << "a roll books nothing";
}

TEST_F(LootDropControllerTest, EntriesComeAsOftenAsTheyWeigh) {
  std::map<std::string, double> cards;
  // Equal draws are merged, so an entry appears in one drop at most and the assignment overwrites
  // nothing.
  for (const auto& drop : Roll(R"([{"t": "cards", "qm": 2000, "qx": 2000}])"))
    cards[drop->LootTableEntryId] = drop->DroppedValue;

  // hay weighs 1 of 4, which is about 500 of 2000 draws with 2 cards each. The standard deviation
  // is about 39 cards, so 150 leaves nearly four of them. The sum below is exact, as both entries
  // give 2.
  EXPECT_NEAR(cards["hay"], 1000, 150);
  EXPECT_EQ(cards["hay"] + cards["ida"], 4000);
}

TEST_F(LootDropControllerTest, ADropIsBookedWhereItWasDrawnWhereverItIsClaimed) {
  PutBalance("lock", R"({"etp": "Card", "eventLootTables": [{"eid": "prizes", "it": "Buds"}]})");
  JoinEvent("event1");
  const auto claim = [](std::string_view entry, std::string_view location) {
    Engine::Json::Parse<LootDropData>(Strings::Format(R"({"leid": "{0}", "lic": "{1}", "dv": 5})",
                                                      {std::string(entry), std::string(location)}))
        .Award();
  };
  // The player stands elsewhere at each claim. The entry prizes exists in the event's table alone,
  // so the claim made from location 1 also shows that the entry is looked up by the drop's own
  // location.
  StandAt("event1");
  claim("buds", "1");
  StandAt("1");
  claim("prizes", "event1");
  EXPECT_EQ(state->GetTokinsAtLocation("1"), 5);
  EXPECT_EQ(state->GetTokinsAtLocation("event1"), 5);
}

TEST_F(LootDropControllerTest, ASavedDropFindsItsEntryAgainAndIsBookedByItsType) {
  FakeServices services;
  int amount = 0;
  for (const std::string entry : {"gems", "buds", "points", "crate", "boost", "hay", "ida"}) {
    Engine::Json::Parse<LootDropData>(R"({"lic": "1", "leid": ")" + entry + R"(", "dv": )" +
                                      std::to_string(++amount) + "}")
        .Award();
  }

  EXPECT_THAT((std::array{state->Gems(), state->Tokins(), state->Business->SkillPoints}),
              ElementsAre(1, 2, 3));
  // The entry says big, but the crate is held under the store chest's key, chest-big.
  EXPECT_EQ(InventoryManager::CountItem("chest-big"), 4);
  EXPECT_EQ(InventoryManager::CountItem("x2"), 5);
  EXPECT_TRUE(state->FindStrainState("Hay", "1")->IsUnlocked());
  EXPECT_THAT(services.Calls, testing::Contains("unlock_manager"));
}

TEST_F(LootDropControllerTest, ALineStandsInForATableOnlyWhileThatHoldsNothingForThePlayer) {
  const std::string_view lines = R"([{"t": "Oats", "qm": 1, "qx": 1},
                                     {"t": "gems", "qm": 5, "qx": 5, "sf": "Oats"}])";
  Configure(
      R"("strains": [{"key": "Oat", "l": "2"}], "items": [{"k": "scOat", "s": "Oat", "iT": "StrainCard"}],
      "lootTables": [{"eid": "oat", "tid": "Oats", "it": "StrainCard", "iv": "scOat", "qm": 1, "qx": 1, "w": 1},
                     {"eid": "gems", "tid": "gems", "it": "Gems", "qm": 1, "qx": 1, "w": 1}])");
  // Oat's location 2 is locked, so the first line gives nothing and the second steps in with 5
  // draws. Once it is unlocked, the second line gives nothing, though its own table is still open.
  EXPECT_THAT(ValuesOf(Roll(lines), &LootDropData::LootTableEntryId), ElementsAre("gems"));
  StandAt("2").IsUnlocked = true;
  EXPECT_THAT(ValuesOf(Roll(lines), &LootDropData::LootTableEntryId), ElementsAre("oat"));
}

}  // namespace
}  // namespace Tovra
