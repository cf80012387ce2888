/*
 * Checks which packages, permanent offers and sales the store shows, and how purchases, elapsed
 * time and progress change that. One featured deal at a time is held in SavedCommerce and replaced
 * by FeaturedDealManager as timers run out, while standing and town packages are worked out from
 * the saved state when asked for. Purchases are simulated by recording them and raising the
 * purchase event, so no goods are delivered unless a test calls PermanentOffers::Give.
 */
#include "game/Core/Events/EconomyEvents.h"
#include "game/Core/Events/StoreEvents.h"
#include "game/Managers/Cards/SkillTreeManager.h"
#include "game/Managers/Store/FeaturedDealManager.h"
#include "game/Managers/Store/PermanentOffers.h"
#include "game/Managers/Store/Sales.h"
#include "game/Managers/Time/TimerManager.h"
#include "game/Setting/Store/PermanentOfferSetting.h"
#include "game/Setting/Store/SaleSetting.h"
#include "game/Setting/Store/StoreLocationPackageSetting.h"
#include "game/Setting/Store/StorePackageSetting.h"
#include "game/State/Cards/SkillState.h"
#include "game/State/Cards/StrainState.h"
#include "game/State/Locations/GrowLocationState.h"
#include "game/State/Root/SavedCommerce.h"
#include "game/State/Store/PurchaseState.h"
#include "tests/support/EconomyTest.h"

namespace Tovra {
namespace {

using testing::ElementsAre;

class FeaturedDealManagerTest : public EconomyTest {
 protected:
  FeaturedDealManagerTest() {
    // Of the packages with "fis", just the starter pack, "Weekend" and "Grower" can be featured.
    // "Strange" and "Crateless" point to things that do not exist, while "Abroad" and "Early" are
    // for other stages of the game. The town's packages are listed in reverse on purpose, so that
    // the test of their order cannot pass by following the list.
    Configure(
        R"("defaults": {"dealHudPurchaseCooldown": 500, "show4xDealIAP": true, "is4xAdBonusEnabled": true,
                        "enableSlot2Offers": true},
        "countries": [{"id": "1", "locations": ["1"]}],
        "strains": [{"key": "Hay", "l": "1"}],
        "skills": [{"Key": "lab"}], "skillLevels": [{"Key": "lab", "Level": 1, "SkillPointCost": 1}],
        "locationSettings": [{"id": "1", "c": "1", "o": 1, "pgs": [], "ps": []}],
        "storePackages1": [
            {"k": "Starter_Pack_1", "spi": "starter", "g": 1, "d": 1000, "pl": 1, "fis": true},
            {"k": "Weekend", "spi": "weekend", "g": 1, "d": 100, "fis": true},
            {"k": "Grower", "spi": "grower", "g": 1, "d": 100, "fis": true},
            {"k": "Strange", "g": 1, "sk": "missing", "fis": true}, {"k": "Crateless", "sc": "missing", "fis": true},
            {"k": "Abroad", "g": 1, "ml": "2", "fis": true}, {"k": "Early", "g": 1, "mxl": "0", "fis": true}, {"k": "Fans", "g": 1, "po": "True", "so": 2},
            {"k": "Always", "g": 1, "so": 3}, {"k": "Deal_1", "g": 1, "d": 50}],
        "storePackages2": [{"k": "second", "g": 1, "loc": "1", "so": 2}, {"k": "first", "spi": "town", "g": 1, "loc": "1", "pl": 1}],
        "permanentOffers": [{"k": "p", "oid": "p", "iapk": "profit", "rt": "ProfitMult", "rv": "2", "rnr": 1},
                            {"k": "v", "oid": "v", "iapk": "video", "rt": "AdMult", "rv": "4"}],
        "sales": [{"i": "may", "st": "GemsMultiplier", "m": 2, "l": 1, "sts": 100, "ets": 200}])");
    StandAt("1").IsUnlocked = true;
    RunFrames(2);
  }

  // The purchase is recorded before the event is raised, since whoever listens looks it up to
  // decide what is still for sale.
  void Buy(const std::string& productId) {
    const auto purchase = state->Commerce->Purchases.emplace_back(Engine::MakePtr<PurchaseState>());
    purchase->ProductId = productId;
    purchase->Timestamp = 1;
    GameEvents::Trigger_OnPurchase(true, productId);
  }
  void Pass(double seconds) {
    TimerManager::Instance()->AdvanceTimers(seconds);
    RunFrames(1);
  }
  static std::string Featured() {
    const auto deal = FeaturedDealManager::FeaturedStorePackage();
    return deal ? deal->Key : "";
  }
};

TEST_F(FeaturedDealManagerTest, TheStarterPackComesFirstAndThenTheOthersTakeTurns) {
  EXPECT_EQ(Featured(), "Starter_Pack_1");
  EXPECT_EQ(FeaturedDealManager::SecondsLeft(), 1000);
  Buy("weekend");
  EXPECT_EQ(Featured(), "Starter_Pack_1") << "that was another one";
  Buy("starter");
  // Buying the featured deal starts the pause of 500 seconds from dealHudPurchaseCooldown, during
  // which nothing is featured.
  EXPECT_EQ(Featured(), "");
  Pass(499);
  EXPECT_EQ(Featured(), "");
  Pass(1);
  // With two candidates of 100 seconds each, no deal may follow itself. "Weekend" returns although
  // it was bought, as it has no limit like the starter pack's "pl" of 1.
  for (int turn = 0; turn < 6; turn++) {
    const std::string before = Featured();
    EXPECT_THAT(before, testing::AnyOf("Weekend", "Grower"));
    Pass(100);
    EXPECT_NE(Featured(), before);
  }
}

TEST_F(FeaturedDealManagerTest, APackageThatCouldNotBeDeliveredIsNotOnOffer) {
  const auto isOnOffer = [](const char* key) {
    return FeaturedDealManager::IsOnOffer(*Lookups::FindStorePackage1(key));
  };
  for (const char* key : {"Strange", "Crateless", "Abroad", "Early", "Fans"})
    EXPECT_FALSE(isOnOffer(key)) << key;
  EXPECT_TRUE(isOnOffer("Always"));
  EXPECT_THAT(ValuesOf(FeaturedDealManager::StandingPackages(), &StorePackageSetting::Key),
              ElementsAre("Always"));
  // Any purchase opens "Fans", which is for players who have paid before. It then stands ahead of
  // "Always" because its "so" is 2 and not 3.
  Buy("weekend");
  EXPECT_THAT(ValuesOf(FeaturedDealManager::StandingPackages(), &StorePackageSetting::Key),
              ElementsAre("Fans", "Always"));

  // An unknown key shows nothing and stays that way until the configuration is reloaded and a
  // frame has passed.
  state->Commerce->CurrentFeaturedDeal = "discontinued";
  EXPECT_EQ(Featured(), "");
  FeaturedDealManager::Instance()->OnConfigReloaded();
  RunFrames(1);
  EXPECT_EQ(Featured(), "Starter_Pack_1");
}

TEST_F(FeaturedDealManagerTest, NobodyIsSoldResearchPointsThatHeCannotSpend) {
  const auto deal = Lookups::FindStorePackage1("Always");
  // Changes the package in the loaded configuration itself, so the manager sees the points too.
  deal->SkillPoints = 5;
  EXPECT_TRUE(FeaturedDealManager::IsOnOffer(*deal));
  state->Commerce->CurrentFeaturedDeal = deal->Key;
  const auto& skill = SkillTreeManager::FindOrCreateSkillState("lab");
  // The one level of "lab" is now learned and no skill is left to spend points on. Setting the
  // field tells nobody, so the event has to be raised by hand below.
  skill->Level = 1;
  EXPECT_FALSE(FeaturedDealManager::IsOnOffer(*deal));
  GameEvents::Trigger_OnSkillLevelUp(skill);
  RunFrames(1);
  EXPECT_EQ(Featured(), "Starter_Pack_1") << "another one takes the place of today's";
}

TEST_F(FeaturedDealManagerTest, ADealStaysForItsTimeWhenThePlayerGrowsOutOfIt) {
  const auto deal = Lookups::FindStorePackage1("Early");
  // "Early" would not be on offer by itself, as the town is past its limit of 0. Being the current
  // featured deal is what keeps it for sale.
  state->Commerce->CurrentFeaturedDeal = deal->Key;
  EXPECT_EQ(Featured(), deal->Key);
  EXPECT_TRUE(FeaturedDealManager::IsOnOffer(*deal));
  // The timer still runs from the starter pack that the fixture drew, hence 1000 seconds. When the
  // next deal takes over, the exception for "Early" ends.
  Pass(1000);
  EXPECT_FALSE(FeaturedDealManager::IsOnOffer(*deal));
}

TEST_F(FeaturedDealManagerTest, EachTownSellsItsPackagesOneAfterTheOther) {
  EXPECT_EQ(FeaturedDealManager::LocationPackage()->Key, "first");
  // "first" may be bought once, so the next by order follows. Without an "so" of its own it came
  // before the 2 of "second".
  Buy("town");
  EXPECT_EQ(FeaturedDealManager::LocationPackage()->Key, "second");
  GameConfigData::CurrentData()->Settings.Defaults->EnableSlot2Offers = false;
  EXPECT_FALSE(FeaturedDealManager::LocationPackage());
}

TEST_F(FeaturedDealManagerTest, ATownWhoseStrainsHaveReachedTheirTopLevelSellsNoPackage) {
  EXPECT_TRUE(FeaturedDealManager::LocationPackage());
  // Hay is the only strain here, and one raise brings it to its top level, so the town's cards
  // would be of no use.
  state->FindOrCreateStrainState("Hay")->RaiseLevel();
  EXPECT_FALSE(FeaturedDealManager::LocationPackage());
}

TEST_F(FeaturedDealManagerTest, WhatWorksForGoodIsSoldOnce) {
  EXPECT_THAT(PermanentOffers::OnOffer(), testing::IsEmpty()) << "it asks for a renovation";
  StandAt("1").PrestigeCount = 1;
  const auto profit = PermanentOffers::OnOffer().at(0);
  PermanentOffers::Give(*profit);
  EXPECT_TRUE(state->Commerce->HasPurchasedPermanentProfitMult);
  // The video offer is not in this list even now; it is reached through Current4xDeal alone.
  EXPECT_THAT(PermanentOffers::OnOffer(), testing::IsEmpty());

  EXPECT_FALSE(PermanentOffers::Current4xDeal());
  // The deal waits until the player has watched some ads: none has been seen before, and three are
  // enough.
  state->Commerce->TotalAdsViewed = 3;
  RunFrames(1);
  const auto deal = PermanentOffers::Current4xDeal();
  EXPECT_EQ(deal->InAppProductId(), "video");
  Pass(2 * 86'400);
  EXPECT_FALSE(PermanentOffers::Current4xDeal()) << "a pause";
  // Seven days after the deal first appeared it is back, so showing and pausing alternate until it
  // is bought.
  Pass(5 * 86'400);
  EXPECT_TRUE(PermanentOffers::Current4xDeal());

  int heard = 0;
  GameEvents::On4xDealPurchased.Subscribe(*TimerManager::Instance(), [&] { heard++; });
  PermanentOffers::Give(*deal);
  // Giving it again must be harmless, since the event may be heard just once per purchase.
  PermanentOffers::Give(*deal);
  EXPECT_EQ(heard, 1);
  EXPECT_FALSE(PermanentOffers::Current4xDeal());
}

TEST_F(FeaturedDealManagerTest, ASaleEndsWithItsTimeOrWithItsLimit) {
  const struct {
    std::int64_t Now;
    int Multiplier;
  } cases[] = {{99, 1}, {100, 2}, {200, 2}, {201, 1}};
  for (const auto& [now, multiplier] : cases) {
    SetNow(now);
    EXPECT_EQ(Sales::GemsMultiplier(), multiplier) << now;
  }
  SetNow(150);
  // The sale's limit is one purchase, so this one ends it although 150 lies well within its time.
  Sales::CountPurchase(150);
  EXPECT_EQ(Sales::GemsMultiplier(), 1);
}

}  // namespace
}  // namespace Tovra
