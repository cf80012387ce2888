/*
 * Checks the lookups behind the store: products, VIP offers, chests, loot boxes, trades,
 * leaderboard rewards, time skips, prices and prestige rows. Each test configures the few rows it
 * needs, since the fixture adds none of its own, and then often joins an event or moves the player
 * into it. Joining makes an event's offers and boosts available, while standing in it also
 * switches chests, boxes, items and daily deals to the event's tables.
 */
#include "game/Economy/LivePlayerStanding.h"
#include "game/Setting/CountrySetting.h"
#include "game/Setting/Event/EventOfferSetting.h"
#include "game/Setting/Features/ItemSetting.h"
#include "game/Setting/Features/TimeSkipCostSetting.h"
#include "game/Setting/LocationGameSettings.h"
#include "game/Setting/LocationPrestigeSetting.h"
#include "game/Setting/PlotSetting.h"
#include "game/Setting/Rewards/LootBoxEntrySetting.h"
#include "game/Setting/Rewards/LootBoxSetting.h"
#include "game/Setting/Rewards/StoreChestSetting.h"
#include "game/Setting/Store/PremiumPassOfferSetting.h"
#include "game/Setting/Store/StoreDailyDealSetting.h"
#include "game/Setting/Store/StorePackageSetting.h"
#include "game/Setting/Store/VIPSetting.h"
#include "game/Setting/StrainSetting.h"
#include "game/Setting/TradeSetting.h"
#include "game/State/Locations/GrowLocationState.h"
#include "tests/support/SettingsTest.h"

namespace Tovra {
namespace {

using testing::ElementsAre;
using testing::HasSubstr;
using testing::IsEmpty;
using testing::SizeIs;

using StoreLookupsTest = SettingsTest;

TEST_F(StoreLookupsTest, AProductIsFoundInTheFirstListThatSellsIt) {
  // The product id sits in a different field in each list, and gems is sold under its plain key.
  // The second chicken has the key p2, which is the first one's product id, so a search by key
  // would find the wrong one.
  Configure(R"("events": [{"k": "eventA", "l": "a"}],
    "storePackages1": [{"k": "twice"}], "storeGemOffers": [{"k": "twice"}, {"k": "gems"}],
    "permanentOffers": [{"k": "forever", "iapk": "p1", "rnr": -1}],
    "goldenChickens": [{"k": "hen", "InAppId": "p2"}, {"k": "p2"}], "vip": [{"k": "club", "IAPId": "p3"}])");
  PutBalance("a", R"({"eventOffers": [{"k": "deal", "iapk": "p4"}], "plus": "p5", "plup": 3.5})");
  // The offer p4 belongs to the event and is unknown until the player joins it.
  EXPECT_FALSE(Lookups::FindIAPSetting("p4") || Lookups::FindStorePackage1(""));
  JoinEvent("eventA");

  EXPECT_EQ(Lookups::FindIAPSetting("twice"), Lookups::FindStorePackage1("twice"));
  for (const auto& [product, key] :
       {std::pair("gems", "gems"), {"p1", "forever"}, {"p2", "hen"}, {"p3", "club"}, {"p4", "deal"}}) {
    EXPECT_EQ(Lookups::FindIAPSetting(product)->Key, key);
  }
  EXPECT_EQ(Lookups::PremiumPassSettingForProductId("p5")->Price, 3.5f);
  // Neither the configuration nor the balance names this id, yet it is answered with a price of
  // its own beside the event's p5.
  EXPECT_EQ(Lookups::PremiumPassSettingForProductId("com.quelmar.tovra.eventpremiumbonus")->Price, 2.99f);
  // The offer forever, with its rnr of -1, is found by product id above but is not listed.
  EXPECT_THAT(Lookups::GetAllPermanentOffers(), IsEmpty());
}

TEST_F(StoreLookupsTest, OnlyTheVipOffersOfThePlayersFirstGroupCount) {
  Configure(
      R"("vip": [{"k": "a", "TestGroupId": "g"}, {"k": "b", "TestGroupId": "h"}, {"k": "c", "Active": true},
                       {"k": "d", "TestGroupId": "default"}, {"k": "e", "TestGroupId": "g", "Active": true}])");
  // Without a group, the rows with no group or with the group default count. Once the player is in
  // g and h, just those of g do, so the active c gives way to e.
  EXPECT_THAT(ValuesOf(Lookups::FindEligibleVIPSettings(), &VIPSetting::Key), ElementsAre("c", "d"));
  JoinGroup("h");
  JoinGroup("g");
  EXPECT_THAT(ValuesOf(Lookups::FindEligibleVIPSettings(), &VIPSetting::Key), ElementsAre("a", "e"));
  EXPECT_EQ(Lookups::FindActiveVIPSetting()->Key, "e");
  EXPECT_FALSE(Lookups::FindVIPSettingByKey("b"));
}

TEST_F(StoreLookupsTest, ACardEventHasItsOwnStoreAndBoxesButFallsBackForItems) {
  Configure(
      R"("events": [{"k": "eventA", "l": "a"}], "storeChests": [{"k": "big", "g": 1}], "dailyDeals": [{"k": "d"}],
    "items": [{"k": "i", "s": "main"}, {"k": "j"}], "lootBoxes": [{"i": "box", "t": "x"}, {"i": "other"}, {"i": "box", "t": "y"}])");
  PutBalance(
      "a", R"({"etp": "Card", "eventStoreChests": [{"k": "big", "g": 2}], "items": [{"k": "i", "s": "event"}],
                      "eventLootBoxes": [{"i": "box", "t": "z"}], "eventStoreBoosts": [{"k": "rush"}]})");
  // The two rows of box are gathered into one box, though the row of other lies between them.
  const auto tables = [] {
    return ValuesOf(Lookups::FindLootBox("box")->BoxEntries, &LootBoxEntrySetting::TableId);
  };
  JoinEvent("eventA");
  EXPECT_THAT(tables(), ElementsAre("x", "y"));
  EXPECT_EQ(Lookups::FindStoreChest("big")->GemCost, 1);
  EXPECT_EQ(Lookups::FindItem("i")->Source, "main");
  // The boost comes from the event as soon as it is joined, while the deal still comes from the
  // main game.
  EXPECT_TRUE(Lookups::FindDailyDeal("d") && Lookups::FindConsumableBoost("rush"));

  StandAt("eventA");
  EXPECT_THAT(tables(), ElementsAre("z"));
  EXPECT_EQ(Lookups::FindStoreChest("big")->GemCost, 2);
  EXPECT_EQ(Lookups::FindItem("i")->Source, "event");
  // Items missing in the event are taken from the main game. Deals are not, and a box the event
  // lacks comes back without entries rather than as null.
  EXPECT_TRUE(Lookups::FindItem("j"));
  EXPECT_FALSE(Lookups::FindDailyDeal("d"));
  EXPECT_THAT(Lookups::FindLootBox("other")->BoxEntries, IsEmpty());
}

TEST_F(StoreLookupsTest, TradesGoByTheHighestUnlockedLocation) {
  Configure(
      R"("locationSettings": [{"id": "1", "o": 1, "ps": [], "pgs": []}, {"id": "3", "o": 3, "ps": [], "pgs": []}],
    "trades": [{"k": "early", "mi": "1", "ma": "2", "sw": 1}, {"k": "late", "mi": "3", "ma": "3", "sw": 1}, {"k": "odd", "ma": "9"}])");
  EXPECT_FALSE(Lookups::GetWeightedTradeSetting());
  // Having stood at 3 does not unlock it, so early, which covers 1 to 2, still applies.
  GrowLocationState& third = StandAt("3");
  StandAt("1");
  EXPECT_THAT(ValuesOf(Lookups::FindTradeSettingsForCurrentLocation(), &TradeSetting::Key),
              ElementsAre("early"));
  // The player still stands at 1, but 3 is now the highest unlocked location. With late as the
  // sole match, the weighted draw has a certain result.
  third.IsUnlocked = true;
  EXPECT_EQ(Lookups::GetWeightedTradeSetting()->Key, "late");
}

TEST_F(StoreLookupsTest, ALeaderboardPaysTheRowOfThePlayersTierAndRank) {
  Configure(
      R"("events": [{"k": "eventA", "lrg": "g"}], "tournamentRewards": [{"g": "g", "t": "1", "lx": -1, "rm": 1, "rmx": 9},
    {"g": "g", "t": "2", "rm": 1, "rmx": 2, "r": [{}]}, {"g": "g", "t": "2", "rm": 3, "rmx": 9, "r": [{}, {}]}])");
  struct : LivePlayerStanding {
    // Rank 3 lies in the first row's range of 1 to 9 and in the third row's 3 to 9. The two
    // rewards found below show that the tier picked the third.
    std::optional<int> UncollectedLeaderboardRank() const override { return 3; }
  } player;
  PlayerStanding::Replacement = &player;
  EXPECT_THAT(Lookups::GetLeaderboardEarnedRewards(), IsEmpty());
  JoinEvent("eventA");
  EXPECT_THAT(Lookups::GetLeaderboardEarnedRewards(), SizeIs(2));
}

TEST_F(StoreLookupsTest, ATimeTakesTheRowThatEndsWithItOrElseTheNearest) {
  Configure(
      R"("timeSkipCosts": [{"k": "a", "miS": 0, "maS": 60}, {"k": "b", "miS": 60, "maS": 100}, {"k": "c", "miS": 120, "maS": 3600}])");
  // At 60 the rows a and b meet, and a wins because it ends there. In the gap between 100 and 120,
  // 105 is 5 from b and 15 from c, while 115 is nearer to c. Times past the last row take that
  // row.
  for (const auto& [seconds, key] :
       {std::pair(0, "a"), {60, "a"}, {61, "b"}, {105, "b"}, {115, "c"}, {3600, "c"}, {10'000, "c"}}) {
    EXPECT_EQ(Lookups::FindTimeSkipCostBySeconds(seconds)->Key, key) << seconds;
  }
}

TEST_F(StoreLookupsTest, GemPricesComeFromTheTunablesAndStayFinite) {
  Configure(R"("defaults": {"gemCostPerLazyTokin": 4, "lazyPurchaseMaxSeconds": 900, "epicCardGemCost": 30},
               "strains": [{"key": "Hay", "ra": "Legendary"}])");
  EXPECT_EQ(Lookups::FindGemCostForStrainCard(*Lookups::FindStrain("Hay")), 30);
  // 10 tokins at 4 per gem make 2.5. With nothing configured, the last check gets 10, as with a
  // rate of 1.
  EXPECT_EQ(Lookups::FindGemCostFromTokins(10), 2.5);
  EXPECT_EQ(Lookups::FindTimeFromCash(100, 4), 25);
  // 1 divided by 4 would be 0.25, but the time is at least 1. A rate of 0 gives the configured
  // maximum of 900 instead of dividing.
  EXPECT_EQ(Lookups::FindTimeFromCash(1, 4), 1);
  EXPECT_EQ(Lookups::FindTimeFromCash(1, 0), 900);
  Configure("");
  EXPECT_EQ(Lookups::FindGemCostFromTokins(10), 10);
}

TEST_F(StoreLookupsTest, EachPriceIsTheOneInTheConfiguration) {
  // The four prices differ, so a lookup that reads another table's cost cannot pass.
  Configure(R"("countries": [{"id": "2", "unlockCost": 70}],
               "locationSettings": [{"id": "3", "c": "2", "uc": 50, "pgs": [], "ps": [{"key": "l3p1", "lo": "3", "uc": 30}]}],
               "prestige": {"3": [{"l": "3", "n": 1, "c": 90}]})");
  EXPECT_EQ(Lookups::FindCountry("2")->UnlockCost(), 70);
  EXPECT_EQ(Lookups::FindLocation("3")->UnlockCost(), 50);
  EXPECT_EQ(Lookups::FindPlot("l3p1")->UnlockCost(), 30);
  EXPECT_EQ(Lookups::FindLocationPrestige("3", 1)->Cost(), 90);
}

TEST_F(StoreLookupsTest, RenovationsAndCurvesOfAnEventLieInItsBalanceFile) {
  Configure(R"("events": [{"k": "eventA", "l": "a"}], "curves": {"main": []},
               "prestige": {"1": [{"l": "1", "n": 1, "c": 5}, {"l": "9", "n": 2}]})");
  PutBalance("a", R"({"prestige": [{"n": 1, "c": 7}], "curves": {"own": []}})");
  EXPECT_EQ(Lookups::FindLocationPrestige("1", 1)->Cost(), 5);
  EXPECT_EQ(Lookups::FindLocationPrestige("eventA", 1)->Cost(), 7);
  // The row for location 9 stands in the list of location 1 and is left out of it here.
  EXPECT_THAT(Lookups::GetLocationPrestigeSettings("1"), SizeIs(1));
  EXPECT_TRUE(Lookups::FindCurve("main") && Lookups::FindCurve("own", "eventA"));
  // Curves do not fall back in either direction between the main game and an event.
  EXPECT_FALSE(Lookups::FindCurve("main", "eventA") || Lookups::FindCurve("own", "eventB"));

  StandAt("1");
  EXPECT_EQ(Lookups::GetTotalPrestigeCount("1"), 2);
  // The player has no state for eventA, which gives 0 and a log entry.
  EXPECT_EQ(Lookups::GetTotalPrestigeCount("eventA"), 0);
  EXPECT_THAT(TakeLog(), ElementsAre(HasSubstr("locationState for eventA")));
}

}  // namespace
}  // namespace Tovra
