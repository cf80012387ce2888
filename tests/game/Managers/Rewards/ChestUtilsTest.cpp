/*
 * Checks when free crates become ready, which box each one opens and what the player gets from it.
 * A crate's readiness follows from the time since the last collected stamp and the waits in the
 * schedule, so the tests move the stamp or the clock and then count or claim. Claiming also moves
 * the player along the schedule, which the main game and an event do separately. The later tests
 * cover the rules that make a legendary strain or manager certain after a number of crates or
 * days.
 */
#include "game/Core/TrustedClock.h"
#include "game/Economy/ManagerStateQuery.h"
#include "game/Managers/Rewards/ChestUtils.h"
#include "game/State/Cards/ManagerState.h"
#include "game/State/Cards/StrainState.h"
#include "game/State/Event/EventState.h"
#include "game/State/Locations/CountryState.h"
#include "game/State/Locations/GrowLocationState.h"
#include "game/State/Rewards/InventoryManager.h"
#include "game/State/Root/SavedAccount.h"
#include "game/State/Root/SavedBusiness.h"
#include "tests/support/EconomyTest.h"
#include "tests/support/FakeServices.h"

namespace Tovra {
namespace {

// Each box holds a number of gems of its own.
class ChestUtilsTest : public EconomyTest {
 protected:
  static constexpr std::int64_t Start = 2'000'000'000;

  // Sets up the same four boxes for the main game and for the event, so the gems gained by a claim
  // tell which box it opened: 1, 10, 100 or 1000. Place 1 is unlocked and the clock stands at
  // Start, so a stamp of 0 makes a crate long overdue.
  void ConfigureWith(int mostCrates) {
    Configure(R"("defaults": {"maxFreeCrates": )" + std::to_string(mostCrates) + R"(},
        "events": [{"k": "event1", "l": "cards"}],
        "lootTables": [{"eid": "gems", "tid": "gems", "it": "Gems", "qm": 1, "qx": 1, "w": 1}],
        "lootBoxes": [{"i": "welcome", "t": "gems", "qm": 1, "qx": 1}, {"i": "again", "t": "gems", "qm": 10, "qx": 10},
                      {"i": "a", "t": "gems", "qm": 100, "qx": 100}, {"i": "b", "t": "gems", "qm": 1000, "qx": 1000}],
        "freeChestSchedule": [{"i": 1, "ot": true, "lb": "welcome", "t": 300}, {"i": 3, "ot": true, "lb": "again", "t": 300},
                              {"lb": "a", "t": 300}, {"lb": "b", "t": 900}])");
    PutBalance(
        "cards",
        R"({"etp": "Card", "eventLootTables": [{"eid": "e", "tid": "gems", "it": "Gems", "qm": 1, "qx": 1, "w": 1}],
        "eventLootBoxes": [{"i": "welcome", "t": "gems", "qm": 1, "qx": 1}, {"i": "again", "t": "gems", "qm": 10, "qx": 10},
                           {"i": "a", "t": "gems", "qm": 100, "qx": 100}, {"i": "b", "t": "gems", "qm": 1000, "qx": 1000}],
        "freeEventChestSchedule": [{"ot": true, "lb": "welcome", "t": 300}, {"ot": true, "lb": "again", "t": 300},
                                   {"lb": "a", "t": 300}, {"lb": "b", "t": 300}]})");
    StandAt("1").IsUnlocked = true;
    SetNow(Start);
  }
};

TEST_F(ChestUtilsTest, CratesPileUpToTheLimitAndThoseThatAreReadyStayReady) {
  using ChestUtils::GetCrateCountReadyToCollect;
  ConfigureWith(5);
  // A wait of 300 has to be exceeded, so 300 gives none and 301 gives one. The first three crates
  // need 300 each, 900 in all, and the fourth 900 more, so 1000 seconds give three. The last case
  // runs into the limit of five.
  for (const auto& [waited, ready] : {std::pair(0, 0), {300, 0}, {301, 1}, {1000, 3}, {9999, 5}}) {
    state->Business->SetLastFreeCrateCollectedStamp(Start - waited);
    EXPECT_EQ(GetCrateCountReadyToCollect(), ready) << waited;
  }
  // A claim takes one crate off the pile and leaves the others ready, without any new wait.
  for (int left = 5; left > 0; left--) {
    EXPECT_EQ(GetCrateCountReadyToCollect(), left);
    EXPECT_TRUE(ChestUtils::ClaimFreeCrate());
  }
  EXPECT_FALSE(ChestUtils::ClaimFreeCrate());
  ConfigureWith(2);
  state->Business->SetLastFreeCrateCollectedStamp(0);
  EXPECT_EQ(GetCrateCountReadyToCollect(), 2);
}

TEST_F(ChestUtilsTest, TheWelcomeRowsComeOnceAndAllOthersRepeatInOrderHereAndInAnEvent) {
  ConfigureWith(1);
  EventState& event = JoinEvent("event1");
  for (const std::string_view place : {"1", "event1"}) {
    StandAt(place);
    FakeServices services;
    // The two welcome rows give 1 and 10 once, then 100 and 1000 take turns. The event starts
    // again at 1, because its progress is its own.
    for (const int gems : {1, 10, 100, 1000, 100, 1000, 100}) {
      const int before = state->Gems();
      // Both stamps are reset since the place decides which one counts; without this the second
      // claim would find no crate ready.
      state->Business->SetLastFreeCrateCollectedStamp(0);
      event.SetLastFreeEventCrateCollectedStamp(0);
      EXPECT_TRUE(ChestUtils::ClaimFreeCrate());
      EXPECT_EQ(state->Gems() - before, gems) << place;
      EXPECT_EQ(services.Calls.back(), "full save");
    }
  }
}

TEST_F(ChestUtilsTest, AtAnEventWithoutCratesTheMainGamesComeAndWhatTheyHoldStaysThere) {
  ConfigureWith(1);
  Configure(R"("defaults": {"maxFreeCrates": 1}, "events": [{"k": "event1", "l": "skills"}],
        "strains": [{"key": "Hay", "l": "1"}], "items": [{"k": "scHay", "s": "Hay", "iT": "StrainCard"}],
        "lootTables": [{"eid": "hay", "tid": "hay", "it": "StrainCard", "iv": "scHay", "qm": 1, "qx": 1, "w": 1}],
        "lootBoxes": [{"i": "a", "t": "hay", "qm": 4, "qx": 4}], "freeChestSchedule": [{"lb": "a", "t": 300}])");
  // The event's balance has no crate schedule, so the claim falls back on the main game's. The
  // cards are then looked for at place 1, although the player stands in the event.
  PutBalance("skills", R"({"etp": "SkillTree"})");
  JoinEvent("event1");
  StandAt("event1");
  EXPECT_TRUE(ChestUtils::ClaimFreeCrate());
  EXPECT_EQ(InventoryManager::CountItemAtLocation("scHay", "1"), 4);
}

TEST_F(ChestUtilsTest, TheNextCrateIsReadyWhenItWasAnnounced) {
  ConfigureWith(3);
  state->Business->SetLastFreeCrateCollectedStamp(Start - 10);
  for (int ready = 0; ready < 3; ready++) {
    const auto wait = static_cast<std::int64_t>(ChestUtils::SecondsToNextCrate());
    // One second before the announced moment the count must not have changed yet.
    SetNow(static_cast<std::int64_t>(state->Account->TrackedTs) + wait - 1);
    EXPECT_EQ(ChestUtils::CountReadyHere(), ready);
    // TrackedTs has moved with the line above, so adding 1 lands exactly on the announced moment.
    SetNow(static_cast<std::int64_t>(state->Account->TrackedTs) + 1);
    EXPECT_EQ(ChestUtils::CountReadyHere(), ready + 1);
  }
  EXPECT_EQ(ChestUtils::SecondsToNextCrate(), 0) << "no more pile up";
}

TEST_F(ChestUtilsTest, ACrateThatWouldGiveNothingStaysReady) {
  ConfigureWith(1);
  // The box points to a loot table that does not exist. The claim fails and must not use up the
  // crate or its wait.
  Configure(R"("defaults": {"maxFreeCrates": 1}, "freeChestSchedule": [{"lb": "bare", "t": 300}],
      "lootBoxes": [{"i": "bare", "t": "unknown", "qm": 1, "qx": 1}])");
  state->Business->SetLastFreeCrateCollectedStamp(0);
  EXPECT_FALSE(ChestUtils::ClaimFreeCrate());
  EXPECT_EQ(ChestUtils::CountReadyHere(), 1);
}

TEST_F(ChestUtilsTest, ALegendaryStrainComesWithinAKnownNumberOfCratesOnceOneCanDrop) {
  ConfigureWith(1);
  Configure(R"("defaults": {"maxFreeCrates": 1, "legendaryWithinFreeCrates": 3},
      "strains": [{"key": "Hay", "l": "1"}, {"key": "Gold", "l": "2", "ra": "Legendary"}],
      "items": [{"k": "scHay", "s": "Hay", "iT": "StrainCard"}, {"k": "scGold", "s": "Gold", "iT": "StrainCard"}],
      "lootTables": [{"eid": "hay", "tid": "hay", "it": "StrainCard", "iv": "scHay", "qm": 1, "qx": 1, "w": 1},
                     {"eid": "gold", "tid": "Strains_L", "it": "StrainCard", "iv": "scGold", "qm": 1, "qx": 1, "w": 1}],
      "lootBoxes": [{"i": "plain", "t": "hay", "qm": 1, "qx": 1}, {"i": "rare", "t": "hay", "qm": 1, "qx": 1},
                    {"i": "rare", "t": "Strains_L", "qm": 1, "qx": 1, "cr": "legendary"},
                    {"i": "lucky", "t": "hay", "qm": 1, "qx": 1}, {"i": "lucky", "t": "Strains_L", "qm": 1, "qx": 1}],
      "freeChestSchedule": [{"lb": "plain", "t": 1}, {"lb": "rare", "t": 1}, {"lb": "rare", "t": 1},
                            {"lb": "plain", "t": 1}, {"lb": "lucky", "t": 1}, {"lb": "plain", "t": 1}])");
  // Returns the running total of Gold cards after each crate, not the gain of each. The strain may
  // have no state until its first card, which counts as 0.
  const auto cardsAfterEachOf = [&](int crates) {
    std::vector<int> cards;
    while (crates-- > 0) {
      state->Business->SetLastFreeCrateCollectedStamp(0);
      EXPECT_TRUE(ChestUtils::ClaimFreeCrate());
      const auto& gold = state->FindStrainState("Gold");
      cards.push_back(gold ? gold->CardCount() : 0);
    }
    return cards;
  };
  // These six crates go once through the schedule, so the next part starts at its first row again.
  // They do not count towards the certain card, or the rare box at crate 2 below would already
  // give it.
  EXPECT_THAT(cardsAfterEachOf(6), testing::Each(0)) << "its home is closed";
  StandAt("2").IsUnlocked = true;
  // The rare box gives its card only when one is due. Crate 3 is the third without a card and
  // gives the first, and the lucky box at crate 5 gives one by itself and restarts the count.
  // Crate 8 is the third after that; crate 9 is also a rare box, but nothing is due.
  EXPECT_THAT(cardsAfterEachOf(12), testing::ElementsAre(0, 0, 1, 1, 2, 2, 2, 3, 3, 3, 4, 4));
}

// Gives two managers to country 1 and one to country 2, with only country 1 open. The days are
// counted from InstallTimestamp, which is set to Start, and one legendary manager is due for every
// 10 of them.
class LegendaryManagersTest : public ChestUtilsTest {
 protected:
  LegendaryManagersTest() {
    ConfigureWith(1);
    Configure(R"("defaults": {"maxFreeCrates": 1, "daysPerLegendaryManager": 10},
        "countries": [{"id": "1"}, {"id": "2"}],
        "managers": [{"id": "Ida", "cty": "1", "r": "Legendary", "pfab": "Outfit-Manager01"}, {"id": "Bo", "cty": "1", "r": "Legendary", "pfab": "Outfit-Manager01"},
                     {"id": "Cy", "cty": "2", "r": "Legendary", "pfab": "Outfit-Manager01"}],
        "items": [{"k": "mc_Ida", "s": "Ida", "iT": "ManagerCard"}, {"k": "mc_Bo", "s": "Bo", "iT": "ManagerCard"},
                  {"k": "mc_Cy", "s": "Cy", "iT": "ManagerCard"}],
        "lootTables": [{"eid": "gems", "tid": "gems", "it": "Gems", "qm": 1, "qx": 1, "w": 1},
                       {"eid": "Ida", "tid": "Managers_L", "it": "ManagerCard", "iv": "mc_Ida", "qm": 1, "qx": 1, "w": 1},
                       {"eid": "Bo", "tid": "Managers_L", "it": "ManagerCard", "iv": "mc_Bo", "qm": 1, "qx": 1, "w": 1},
                       {"eid": "Cy", "tid": "Managers_L", "it": "ManagerCard", "iv": "mc_Cy", "qm": 1, "qx": 1, "w": 1}],
        "lootBoxes": [{"i": "strains", "t": "gems", "qm": 1, "qx": 1}, {"i": "managers", "t": "gems", "qm": 1, "qx": 1},
                      {"i": "managers", "t": "Managers_L", "qm": 1, "qx": 1, "cr": "legendary"}],
        "freeChestSchedule": [{"lb": "strains", "t": 1}, {"lb": "managers", "t": 1}])");
    state->FindOrCreateCountryState("1")->IsUnlocked = true;
    state->Account->InstallTimestamp = Start;
  }

  std::ptrdiff_t ManagersAfter(int days) {
    SetNow(Start + days * TrustedClock::SecondsOfDay);
    // Two claims are one full round of the schedule, so each call opens the managers box exactly
    // once, whatever was opened before. The result is the total of unlocked managers, not the
    // gain.
    for (int crate = 0; crate < 2; crate++) {
      state->Business->SetLastFreeCrateCollectedStamp(0);
      EXPECT_TRUE(ChestUtils::ClaimFreeCrate());
    }
    return std::ssize(ManagerStateQuery::UnlockedManagers());
  }
};

TEST_F(LegendaryManagersTest, EverySoManyDaysOneWhomThePlayerLacksIsCertain) {
  // Day 9 is one short of the first manager, and day 19 one short of the second. Opening another
  // managers box before the next is due adds nobody.
  EXPECT_EQ(ManagersAfter(9), 0);
  EXPECT_EQ(ManagersAfter(10), 1);
  EXPECT_EQ(ManagersAfter(19), 1);
  EXPECT_EQ(ManagersAfter(20), 2);
  EXPECT_EQ(ManagersAfter(50), 2) << "the country of the last one is closed";
  state->FindOrCreateCountryState("2")->IsUnlocked = true;
  EXPECT_EQ(ManagersAfter(50), 3);
}

// Ida and Bo of country 1 are missing too, so the choice of Cy shows that country 2 goes first.
TEST_F(LegendaryManagersTest, TheCertainOneComesFromTheNewestCountry) {
  state->FindOrCreateCountryState("2")->IsUnlocked = true;
  EXPECT_EQ(ManagersAfter(10), 1);
  EXPECT_TRUE(state->FindOrCreateManagerState("Cy")->IsUnlocked());
}

TEST_F(ChestUtilsTest, WithoutAScheduleNothingIsReady) {
  ConfigureWith(1);
  Configure(R"("defaults": {"maxFreeCrates": 3}, "freeChestSchedule": [])");
  EXPECT_EQ(ChestUtils::GetCrateCountReadyToCollect(), 0);
  EXPECT_FALSE(ChestUtils::ClaimFreeCrate());

  // The only row is one that does not repeat, so after its crate there is nothing left to wait
  // for.
  Configure(
      R"("defaults": {"maxFreeCrates": 3}, "freeChestSchedule": [{"i": 2, "ot": true, "lb": "welcome", "t": 1}],
        "lootBoxes": [{"i": "welcome", "t": "gems", "qm": 5, "qx": 5}],
        "lootTables": [{"eid": "gems", "tid": "gems", "it": "Gems", "qm": 1, "qx": 1, "w": 1}])");
  EXPECT_TRUE(ChestUtils::ClaimFreeCrate());
  EXPECT_EQ(state->Gems(), 5);
  EXPECT_FALSE(ChestUtils::ClaimFreeCrate()) << "only newcomers get any";
}

}  // namespace
}  // namespace Tovra
