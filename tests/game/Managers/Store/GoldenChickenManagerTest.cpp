/*
 * Checks the golden chicken of a country: the profit she adds, the eggs she lays, when she is for
 * sale and when her offer is pointed out. The tests unlock her through GoldenChickenManager and
 * let time pass through GameStateManager, while a subscription counts the eggs that are announced.
 * An egg has to be claimed before its cash reaches the country.
 */
#include "engine/Scene/World.h"
#include "game/Core/Events/StoreEvents.h"
#include "game/Managers/GameStateManager.h"
#include "game/Managers/Store/GoldenChickenManager.h"
#include "game/Managers/Store/IAPManager.h"
#include "game/Setting/DefaultSettings.h"
#include "game/State/GameState.h"
#include "game/State/Locations/CountryState.h"
#include "tests/support/SmallBusinessTest.h"

namespace Tovra {
namespace {

constexpr double Hour = 3600;

// The country earns 10 a second, and 20 with its chicken.
class GoldenChickenManagerTest : public SmallBusinessTest {
 protected:
  GoldenChickenManagerTest() {
    // Only the first has everything she needs. The second belongs to the group "few", the third
    // has no product to buy her by, and country "4" has no entry at all.
    ConfigureWith(R"("goldenChickens": [
      {"k": "1", "InAppId": "hen1", "ProfitBoostMultiplier": 2, "EggHours": 4, "EggIncomeHours": 1},
      {"k": "2", "InAppId": "hen2", "ProfitBoostMultiplier": 4, "TestGroupId": "few"}, {"k": "3"}])");
    Tunables().GoldenChickenEnabled = true;
    state->FindOrCreateCountryState("1");
    SetRates(*first, 10, 10, 10);
    // The second business is silenced, so the whole income is the 10 a second of the first.
    SetRates(*second, 0, 0, 0);
    GameEvents::OnGoldenChickenRewardAvailable.Subscribe(
        listener, [this](const Engine::Ptr<IGoldenChickenController>&) { eggs++; });
  }

  // Ticks stand for single frames, Sync for a longer stretch that passes in one go.
  void Pass(double seconds, TimestepReason reason = TimestepReason::Sync) {
    GameStateManager::Instance()->AddSeconds(seconds, reason);
  }

  int eggs = 0;
  Engine::Lifetime listener;
};

TEST_F(GoldenChickenManagerTest, RaisesProfitOnlyWhereItIsAvailableConfiguredAndUnlocked) {
  // "4" is unlocked without being configured and "2" is configured without being unlocked, so each
  // condition fails on its own.
  for (const std::string_view country : {"1", "4"}) GoldenChickenManager::UnlockGoldenChicken(country);
  for (const auto& [country, multiplier] : {std::pair{"1", 2}, {"2", 1}, {"3", 1}, {"4", 1}})
    EXPECT_EQ(GoldenChickenManager::GetGoldenChickenProfitBoostMultiplier(country), multiplier) << country;
  Tunables().GoldenChickenEnabled = false;
  EXPECT_EQ(GoldenChickenManager::GetGoldenChickenProfitBoostMultiplier("1"), 1);
  // The group switches the feature on although the general switch is still off.
  JoinGroup("golden_chicken");
  EXPECT_EQ(GoldenChickenManager::GetGoldenChickenProfitBoostMultiplier("1"), 2);
}

TEST_F(GoldenChickenManagerTest, PaysTheFirstEggAtOnceAndEachFurtherOneHoursAfterTheLast) {
  GoldenChickenManager::UnlockGoldenChicken("1");
  GoldenChickenManager::UnlockGoldenChicken("1");
  EXPECT_EQ(eggs, 1);
  const auto country = state->FindCountryState("1");
  // Emptied first, so that the cash below is exactly what the claims have paid.
  country->SetCash(0);
  // The first egg is worth two hours, 20 * 7200 = 144,000, while a later one brings the single
  // hour of EggIncomeHours, 72,000.
  EXPECT_EQ(GoldenChickenManager::ClaimReward("1"), 20 * 2 * Hour);
  EXPECT_EQ(GoldenChickenManager::ClaimReward("1"), 0);
  EXPECT_EQ(country->Cash(), 20 * 2 * Hour);

  // Sixty frames are a second, however long the countdown.
  for (int frame = 0; frame < 601; frame++) Pass(1 / 60.0, TimestepReason::Ticks);
  EXPECT_EQ(GoldenChickenManager::SecondsToEgg("1"), 4 * Hour - 10);
  // An absence brings one egg, not a nest full.
  Pass(50 * Hour);
  EXPECT_EQ(eggs, 2);
  EXPECT_EQ(GoldenChickenManager::ClaimReward("1"), 20 * Hour);
  EXPECT_EQ(GoldenChickenManager::GetGoldenChickenController("1")->CashGenerated(), 20 * 3 * Hour);
}

TEST_F(GoldenChickenManagerTest, LaysAsSoonAsAPoorCountryEarnsSomething) {
  // Without income an egg would be worth nothing, so it is held back even after ten hours. Once
  // money flows, one second is enough and the four hours do not start again.
  SetRates(*first, 0, 0, 0);
  GoldenChickenManager::UnlockGoldenChicken("1");
  Pass(10 * Hour);
  EXPECT_FALSE(GoldenChickenManager::IsGoldenChickenRewardReadyToClaim("1"));
  SetRates(*first, 10, 10, 10);
  Pass(1);
  EXPECT_TRUE(GoldenChickenManager::IsGoldenChickenRewardReadyToClaim("1"));
}

TEST_F(GoldenChickenManagerTest, IsOnSaleOnlyWhereSomebodyMaySellHer) {
  // Joins the numbers of the countries where she can be bought, so "12" means the first and the
  // second.
  const auto onSale = [] {
    std::string countries;
    for (const std::string country : {"1", "2", "3", "4"})
      if (GoldenChickenManager::CanPurchaseGoldenChicken(country)) countries += country;
    return countries;
  };
  EXPECT_EQ(onSale(), "");
  Engine::World::Current().Root().AddChild("Shop").Add<IAPManager>();
  EXPECT_EQ(onSale(), "1");
  JoinGroup("few");
  EXPECT_EQ(onSale(), "12");
  GoldenChickenManager::UnlockGoldenChicken("1");
  EXPECT_EQ(onSale(), "2");
  Tunables().GoldenChickenEnabled = false;
  EXPECT_EQ(onSale(), "");
}

TEST_F(GoldenChickenManagerTest, RemindsOfAnOfferOnlyAWhileAfterItWasSeen) {
  EXPECT_TRUE(GoldenChickenManager::ShouldShowOfferHUDAlert());
  GoldenChickenManager::OfferSeen();
  EXPECT_FALSE(GoldenChickenManager::ShouldShowOfferHUDAlert());
  // By a second past the hour the quiet time is over.
  Pass(Hour + 1);
  EXPECT_TRUE(GoldenChickenManager::ShouldShowOfferHUDAlert());
}

}  // namespace
}  // namespace Tovra
