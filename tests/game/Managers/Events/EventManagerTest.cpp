/*
 * Checks how EventManager answers questions about events: which one the player stands in, has
 * joined, may join next or still has to collect from. The fixture configures three events, one
 * open at the starting clock of 1500, one that begins at 3000 and one starter event, and gives the
 * first two balance files. Tests then change the clock, the unlocked locations or the event record
 * and ask again. The last test differs in that it changes data, moving items from the main
 * inventory into the event's own.
 */
#include "engine/Records/Json.h"
#include "game/Managers/Events/EventManager.h"
#include "game/Setting/Event/EventSetting.h"
#include "game/Setting/EventBalanceStore.h"
#include "game/State/Event/EventState.h"
#include "game/State/Locations/GrowLocationState.h"
#include "game/State/Root/SavedBusiness.h"
#include "game/State/Root/SavedChallenges.h"
#include "tests/support/EconomyTest.h"

namespace Tovra {
namespace {

class EventManagerTest : public EconomyTest {
 protected:
  EventManagerTest() {
    Configure(R"(
        "defaults": {"starterEventId": "eventStarter", "eventComingSoonLimit": 500,
                     "defaultRequiredTableUnlockedForEvent": "3"},
        "locationSettings": [{"id": "1", "o": 1, "pgs": [], "ps": []}, {"id": "2", "o": 2, "pgs": [], "ps": []}],
        "events": [{"k": "eventCards", "l": "cards", "sts": 1000, "ets": 2000},
                   {"k": "eventTree", "l": "tree", "sts": 3000, "dd": 1}, {"k": "eventStarter"}])");
    // The keys Fig, Ida and box decide which inventory items count as the event's. The rows low
    // and high are the reward tiers that the tier test chooses between.
    PutBalance("cards", R"({"etp": "StrainLock", "cardEventStrains": [{"key": "Fig"}],
        "eventAssignedManagers": [{"id": "Ida"}], "eventStoreChests": [{"k": "box"}],
        "eventRewards": [{"tr": "low", "mc": 1}, {"tr": "high", "mc": 5}]})");
    PutBalance("tree", R"({"etp": "SkillTree"})");
    SetNow(1500);
  }

  // Turns a missing event into text, so that a table row can expect "no event" without a null
  // pointer being dereferenced.
  static std::string KeyOf(const auto& event) { return event ? event->Key : ""; }
};

TEST_F(EventManagerTest, KnowsInWhichKindOfEventThePlayerStands) {
  // A location is taken for an event by the start of its name, and case matters: EventCards is
  // none. eventGone is not configured and still counts as an event, but of neither kind.
  const struct {
    const char* Location;
    bool IsEvent, IsCard, IsSkillTree;
  } cases[] = {{"1", false, false, false},
               {"EventCards", false, false, false},
               {"eventCards", true, true, false},
               {"eventTree", true, false, true},
               {"eventGone", true, false, false}};
  for (const auto& expected : cases) {
    SCOPED_TRACE(expected.Location);
    StandAt(expected.Location);
    EXPECT_EQ(EventManager::IsCurrentLocationEvent(), expected.IsEvent);
    EXPECT_EQ(EventManager::CurrentKind().IsCardBased, expected.IsCard);
    EXPECT_EQ(EventManager::CurrentKind().HasOwnSkillTree, expected.IsSkillTree);
    // Fig is live in the card event and at ordinary locations, but not inside another event.
    EXPECT_EQ(EventManager::IsLiveCardEventStrain("Fig"), expected.IsCard || !expected.IsEvent);
    EXPECT_EQ(EventManager::CurrentLocationEventState() != nullptr, expected.IsEvent);
  }
  EXPECT_FALSE(EventManager::ActivePlayerEvent()) << "a record is not yet a joined event";
}

TEST_F(EventManagerTest, AJoinedEventIsLiveUntilItEndsAndActiveUntilItsRewardsAreCollected) {
  EventState& event = JoinEvent("eventCards");
  EXPECT_EQ(KeyOf(EventManager::LivePlayerEvent()), "eventCards");
  EXPECT_FALSE(EventManager::EventWithUncollectedRewards());

  // 2000 is the event's ets. In that very second it is no longer live, and its rewards become
  // collectable.
  SetNow(2000);
  EXPECT_FALSE(EventManager::LivePlayerEvent());
  EXPECT_EQ(KeyOf(EventManager::EventWithUncollectedRewards()), "eventCards");
  EXPECT_EQ(KeyOf(EventManager::ActivePlayerEvent()), "eventCards");

  event.HasCollectedRewards = true;
  EXPECT_FALSE(EventManager::EventWithUncollectedRewards());
  EXPECT_FALSE(EventManager::ActivePlayerEvent());
}

TEST_F(EventManagerTest, OffersTheOpenEventAndAnnouncesTheNextOnlyAfterTheStarterEvent) {
  // eventTree starts at 3000 and is announced 500 earlier, so 2499 shows nothing and 2500 shows
  // it. At 2000 eventCards is still offered, although a joined event is no longer live in that
  // second.
  const struct {
    std::int64_t Now;
    bool HasCompletedStarter;
    const char *Open, *Next;
  } cases[] = {{1500, true, "eventCards", ""},
               {2000, true, "eventCards", ""},
               {2499, true, "", ""},
               {2500, true, "", "eventTree"},
               {2500, false, "eventStarter", ""}};
  // Puts the player in the group that gets the starter event. Until he has completed it, it is the
  // open event and the next one stays unannounced, as the last row shows.
  JoinGroup("starter_event");
  const auto isToCome = [](std::string_view key) {
    const auto events = EventManager::CurrentAndFutureEvents();
    return std::ranges::any_of(events, [&](const auto& event) { return event->Key == key; });
  };
  for (const auto& expected : cases) {
    SCOPED_TRACE(expected.Now);
    SetNow(expected.Now);
    state->Challenges->HasCompletedStarterEvent = expected.HasCompletedStarter;
    EXPECT_EQ(KeyOf(EventManager::FirstOpenEvent()), expected.Open);
    EXPECT_EQ(KeyOf(EventManager::NextAvailableEvent()), expected.Next);
    // Tests the first character of each key, so the island is active when either string is not
    // empty.
    EXPECT_EQ(EventManager::IsIslandActive(), *expected.Open || *expected.Next);
    EXPECT_EQ(isToCome("eventCards"), expected.Now <= 2000);
    EXPECT_TRUE(isToCome("eventTree"));
  }
}

TEST_F(EventManagerTest, AnEventThatNamesNoLocationAsksForTheSecondOnesTablesOrARenovation) {
  EXPECT_FALSE(EventManager::IsPlayerEligible());
  GrowLocationState& second = StandAt("2");
  second.IsUnlocked = true;
  // Unlocking the second location is not enough while it has neither the required table nor a
  // renovation; a single renovation then makes the player eligible.
  EXPECT_FALSE(EventManager::IsPlayerEligible());
  second.PrestigeCount = 1;
  EXPECT_TRUE(EventManager::IsPlayerEligible());
}

TEST_F(EventManagerTest, TheRewardTierFollowsTheHighestLocationUntilThePlayerJoins) {
  StandAt("1").IsUnlocked = true;
  EXPECT_EQ(EventManager::GetPlayerRewardTier("eventCards"), "low");
  // The second location already gives "high", although that row has mc 5, so mc is not a minimum
  // that the location has to reach.
  StandAt("2").IsUnlocked = true;
  EXPECT_EQ(EventManager::GetPlayerRewardTier("eventCards"), "high");
  // A tier assigned on joining is kept: the locations alone would still give "high" here.
  JoinEvent("eventCards").AssignedRewardTier = "low";
  EXPECT_EQ(EventManager::GetPlayerRewardTier("eventCards"), "low");

  // The tree event's balance has no eventRewards, so the tier falls back to "1" and one message is
  // logged.
  EXPECT_EQ(EventManager::GetPlayerRewardTier("eventTree"), "1");
  EXPECT_THAT(TakeLog(), testing::SizeIs(1));
}

TEST_F(EventManagerTest, MovesAnEventsItemsOutOfTheMainInventoryOnceItsBalanceFileIsThere) {
  using Engine::Json::Write;
  EventState& event = JoinEvent("eventTree");
  state->Business->InventoryState = {{"scFig", 2}, {"scHay", 3}, {"mc_Ida", 4}, {"box", 5}};
  event.Inventory().Set("scFig", 10);
  // Without a balance the event's items are unknown, so this first call must move nothing and must
  // not count the move as done, or the call after PutBalance would do nothing either.
  EventBalanceStore::Put("tree", nullptr);
  EventManager::MoveEventsItemsToTheEventInventory();

  PutBalance("tree", R"({"cardEventStrains": [{"key": "Fig"}], "eventAssignedManagers": [{"id": "Ida"}],
                         "eventStoreChests": [{"k": "box"}]})");
  EventManager::MoveEventsItemsToTheEventInventory();
  // A box that arrives after the move stays in the main inventory, which shows that the move
  // happens once per event and not at each call.
  state->Business->InventoryState.Set("box", 1);
  EventManager::MoveEventsItemsToTheEventInventory();

  // scFig is added to what was there, 10 + 2 = 12. Strain cards carry the prefix sc and managers
  // mc_, while chests go by their bare key. scHay is not in the event's balance and stays behind.
  EXPECT_EQ(Write(event.Inventory()), R"({"scFig":12,"mc_Ida":4,"box":5})");
  EXPECT_EQ(Write(state->Business->InventoryState), R"({"scHay":3,"box":1})");
}

}  // namespace
}  // namespace Tovra
