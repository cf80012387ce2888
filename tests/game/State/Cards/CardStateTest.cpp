/*
 * Covers the cards of managers and strains: awarding them, paying for levels with cards and
 * tokins, and counting planted seeds. The awards are followed through inventory, totals and
 * reported events, for the current location and for a named one. Other tests subscribe to the
 * game's events to see what a listener finds in the middle of a level-up, which fixes the order of
 * paying, raising the level and notifying.
 */
#include "game/Core/Events/EconomyEvents.h"
#include "game/Core/TrustedClock.h"
#include "game/Managers/Cards/ManagerStateController.h"
#include "game/Managers/Strains/StrainManager.h"
#include "game/Setting/ManagerLevelSettings.h"
#include "game/State/Rewards/InventoryManager.h"
#include "game/State/Root/SavedAccount.h"
#include "game/State/Root/SavedBusiness.h"
#include "game/State/Root/SavedTotals.h"
#include "tests/support/CardsTest.h"

using namespace Tovra;
using namespace testing;

namespace {

using Cards = CardsTest;

TEST_F(Cards, TheFirstAwardUnlocksAndEveryAwardIsCountedAndReported) {
  Manager("Bottler").AwardCards(5, "crate");
  EXPECT_THAT(services.Calls, IsSupersetOf({"unlock_manager", "earn_manager_cards"}));
  EXPECT_EQ(services.LastParameters,
            (FakeServices::Parameters{
                {"manager_id", "Bottler"}, {"cards", 5}, {"rarity", "Rare"}, {"source", "crate"}}));

  services.Calls.clear();
  Manager("Bottler").AwardCards(2, "crate");
  // A negative award changes nothing: the count ends at 5 + 2 = 7 and not at 4, and the total
  // agrees with it.
  Manager("Bottler").AwardCards(-3, "crate");
  Strain("Mild").AwardCards(4, "crate");
  EXPECT_THAT(services.Calls, AllOf(Not(Contains("unlock_manager")), Contains("earn_strain_cards")));
  EXPECT_EQ(Manager("Bottler").Level, 1);
  EXPECT_EQ(Strain("Mild").Level, 1);
  EXPECT_EQ(InventoryManager::CountItem("mc_Bottler"), 7);
  EXPECT_EQ(InventoryManager::CountItem("scMild"), 4);
  EXPECT_EQ(state->Totals->TotalRareManagerCardsCollected, 7);
  EXPECT_EQ(state->Totals->TotalCommonCardsCollected, 4);
}

TEST_F(Cards, AnAwardGoesToTheInventoryAndTotalsOfItsLocation) {
  state->Account->TrackedTs = TrustedClock::MinTimeValue;
  EventState& event = StartCardEvent();
  ManagerStateController::AwardCards("Host", 5, "eventA", "pass");
  StrainManager::AwardCards("Guest", 2, "eventA", "pass");
  // The player is not at the event yet, so the cards awarded there do not show in the inventory of
  // the current place.
  EXPECT_EQ(InventoryManager::CountItem("mc_Host"), 0);
  EXPECT_EQ(ManagerStateController::GetCardCountAtLocation("Host", "eventA"), 5);
  EXPECT_TRUE(ManagerStateController::HasCardsForLevelUpAtLocation("Host", "eventA"));
  EXPECT_FALSE(StrainManager::HasCardsForLevelUpAtLocation("Guest", "eventA"));
  EXPECT_EQ(StrainManager::GetCardsRequiredForNextLevelAtLocation("Guest", "eventA"), 3);

  StandAt("eventA");
  // Without a location the award goes to where the player stands, so the Host now has 5 + 1 = 6
  // cards at the event.
  ManagerStateController::AwardCards("Host", 1, "crate");
  StrainManager::AwardCards("Rich", 7, "1", "crate");
  EXPECT_EQ(StrainManager::GetCardCountAtLocation("Rich", "1"), 7);
  // The event counts only what was awarded there, 6 manager cards and 2 strain cards. The overall
  // totals take in both places, hence 2 + 7 = 9 strain cards.
  EXPECT_EQ(event.EventTotalRareManagerCardsCollected, 6);
  EXPECT_EQ(event.EventTotalRareCardsCollected, 2);
  EXPECT_EQ(state->Totals->TotalRareManagerCardsCollected, 6);
  EXPECT_EQ(state->Totals->TotalRareCardsCollected, 9);
}

TEST_F(Cards, ProgressIsTheShareOfTheNextLevelsCards) {
  // Level 1 needs 10 cards and level 2 needs 20, so 5 held give 0.5 and then 0.25. More than
  // enough is capped at 1, but subtracting may go below zero: (3 - 5) / 10 = -0.2. A card that is
  // still locked or has no further level gives 0.
  const struct {
    int Level, Held, Subtracted;
    float Progress;
  } cases[] = {{0, 5, 0, 0},     {1, 5, 0, 0.5f},  {1, 12, 0, 1},
               {1, 3, 5, -0.2f}, {2, 5, 0, 0.25f}, {3, 99, 0, 0}};
  for (const auto& [level, held, subtracted, progress] : cases) {
    Strain("Plain").Level = level;
    state->Business->InventoryState.Set("scPlain", held);
    EXPECT_EQ(StrainManager::GetCardProgressTowardsUpgradeSubstractingAtLocation("Plain", subtracted, {}),
              progress)
        << level << ' ' << held;
  }
}

TEST_F(Cards, ALevelIsPaidInFullOrNotAtAll) {
  // The price is 10 cards and 30 tokins. With 12 and 31 the level is bought and 2 and 1 remain;
  // one card or one tokin too few, a locked card or the last level must leave everything as it
  // was.
  const struct {
    int Level, Held, Tokins;
    bool IsBought;
  } cases[] = {{1, 12, 31, true},  {1, 10, 30, true},  {1, 9, 99, false},
               {1, 99, 29, false}, {0, 99, 99, false}, {3, 99, 99, false}};
  // Generic because strains and managers are separate types that share the members used here.
  const auto check = [&](auto& card) {
    for (const auto& [level, held, tokins, isBought] : cases) {
      SCOPED_TRACE(Message() << card.Key << ' ' << level << ' ' << held << ' ' << tokins);
      card.Level = level;
      state->Business->InventoryState.Set(card.ItemKey(), held);
      state->SetTokins(tokins);
      EXPECT_EQ(card.LevelUp(), isBought);
      // The bool counts as 0 or 1, so the same line checks a purchase and a refusal.
      EXPECT_EQ(card.Level, level + isBought);
      EXPECT_EQ(card.CardCount(), held - 10 * isBought);
      EXPECT_EQ(state->Tokins(), tokins - 30 * isBought);
    }
  };
  check(Strain("Plain"));
  check(Manager("Grower"));
}

TEST_F(Cards, NoListenerCanSpendWhatALevelIsBeingPaidWith) {
  Strain("Plain").AwardCards(30, "test");
  Manager("Grower").AwardCards(10, "test");
  state->SetTokins(50);
  const auto spend = [&](const auto&...) {
    Strain("Plain").LevelUp();
    Manager("Grower").LevelUp();
  };
  // Subscribed after the awards, since these change the inventory as well and would set off the
  // spending too early.
  GameEvents::OnInventoryChanged.Subscribe(listener, spend);
  EXPECT_TRUE(Strain("Plain").LevelUp());
  EXPECT_EQ(Strain("Plain").Level, 2);
  EXPECT_EQ(Strain("Plain").CardCount(), 20);
  EXPECT_EQ(Manager("Grower").Level, 1);
  EXPECT_EQ(Manager("Grower").CardCount(), 10);
  // 50 - 30 = 20, so only one level was paid for. Had the listener run while the tokins were still
  // there, it could have bought the manager's level with them.
  EXPECT_EQ(state->Tokins(), 20);
}

TEST_F(Cards, WhoeverHearsOfALevelReadsTheNewRate) {
  SetRates(*first, 10, 400, 400);
  Strain("Plain").AwardCards(10, "test");
  Manager("Grower").AwardCards(10, "test");
  // Enough for exactly two levels at 30 each.
  state->SetTokins(60);
  Place(*first, "Grower").ActivateBoost();
  std::vector<double> rates{GameStateQuery::Instance()->ProfitPerSecond()};
  const auto read = [&](const auto&) { rates.push_back(GameStateQuery::Instance()->ProfitPerSecond()); };
  GameEvents::OnStrainUpgraded.Subscribe(listener, read);
  GameEvents::OnManagerUpgraded.Subscribe(listener, read);
  Strain("Plain").LevelUp();
  Manager("Grower").LevelUp();
  // The first rate is read before any level. Each of the others is read inside an event, so a
  // level must already count when its event is raised.
  EXPECT_THAT(rates, ElementsAre(20, 40, 60));
}

TEST_F(Cards, AManagersLevelWithoutAPriceIsNotSoldAndIsNamedOnce) {
  // A price of 0 is treated as a missing setting and not as a free level.
  Lookups::FindManagerLevel(2, "Grower")->TokinCost = 0;
  Manager("Grower").AwardCards(10, "test");
  EXPECT_FALSE(Manager("Grower").CanAffordLevelUp());
  EXPECT_FALSE(Manager("Grower").LevelUp());
  // Two calls have met the missing price, but ElementsAre allows a single line in the log.
  EXPECT_THAT(TakeLog(), ElementsAre(HasSubstr("Manager Upgrade with 0 cost?  Grower, Level: 1")));
}

TEST_F(Cards, SeedsAreSharedByAllLocationsAndNeverNegative) {
  StrainState& plain = Strain("Plain");
  EXPECT_FALSE(Strain("Mild").IsUnderPlacementLimit());
  Plant(*first, 1, "Plain", 1);
  Plant(*first, 2, "Rich", 1);
  // The limit is 2 and one seed is planted; the Rich one does not count against Plain.
  EXPECT_EQ(plain.CurrentSeedsAvailable(), 1);
  Plant(*second, 1, "Plain", 2);
  Plant(*second, 2, "Plain", 2);
  // Three are planted against a limit of 2, and the shortfall of one is given as 0.
  EXPECT_EQ(plain.CurrentSeedsAvailable(), 0);
  EXPECT_EQ(plain.SeedsAvailableAtNextLevel(), 1);
  EXPECT_EQ(plain.CurrentPlacementCountByLocation("2"), 2);
  // The country adds up its locations, 1 + 2 = 3, while production comes to 1 + 6 = 7.
  EXPECT_EQ(plain.CurrentPlacementCountByCountry("1"), 3);
  EXPECT_EQ(plain.CurrentPlacementCountByCountry("2"), 0);
  EXPECT_EQ(plain.CurrentProductionByLocation("2"), 6);
  EXPECT_EQ(plain.CurrentProductionByCountry("1"), 7);
}

}  // namespace
