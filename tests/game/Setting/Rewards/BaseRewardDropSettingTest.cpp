/*
 * Checks how a reward's type and value text yield a count, cards, boosts and a loot table, and how
 * a card reward is adapted to what the player can win. The second part asks goals, labels, an
 * actual roll and a team gift the same question, before and after a location is unlocked, so that
 * they cannot disagree about the rarity.
 */
#include <gmock/gmock.h>

#include "engine/Records/EnumNames.h"
#include "game/Managers/Goals/GoalKind.h"
#include "game/Managers/Rewards/LootDropController.h"
#include "game/Setting/Features/GoalSetting.h"
#include "game/Setting/Features/PinataSideGigTeamGoalsGameSettings.h"
#include "game/Setting/Rewards/BaseRewardDropSetting.h"
#include "game/Setting/Rewards/EventRewardDrop.h"
#include "game/Setting/Rewards/LootBoxEntrySetting.h"
#include "game/Setting/Rewards/LootBoxSetting.h"
#include "game/Setting/Rewards/LootTableEntrySetting.h"
#include "game/State/Locations/GrowLocationState.h"
#include "game/State/Rewards/LootDropData.h"
#include "tests/support/EconomyTest.h"

namespace Tovra {
namespace {

TEST(BaseRewardDropSetting, TakesItsValueApartByType) {
  const struct {
    const char* Type;
    const char* Value;
    int Count;
    int Cards;
    int Boosts;
    const char* Table;
  } cases[] = {
      {"Card", "3:rare", 3, 3, 0, "rare"},  {"Card", "rare", 7, 1, 0, ""},
      {"Card", ":rare", 7, 1, 0, "rare"},   {"ManagerCard", "x:rare", 7, 1, 0, "rare"},
      {"Card2", "2:a:b", 2, 2, 0, "a:b"},   {"StrainReward2", "12", 12, 12, 0, "12"},
      {"Boost", "4:double", 4, 0, 4, ""},   {"Boost", "double", 7, 0, 1, ""},
      {"Gems", "2.5", 2, 0, 0, ""},         {"Buds", " +3.5 ", 4, 0, 0, ""},
      {"SkillPoints", "many", 0, 0, 0, ""}, {"Gems", "16777217", 16777216, 0, 0, ""},
  };
  for (const auto& expected : cases) {
    SCOPED_TRACE(std::string(expected.Type) + " " + expected.Value);
    EventRewardDrop drop;
    drop.mRewardType = expected.Type;
    drop.mRewardValue = expected.Value;
    EXPECT_EQ(drop.CountFromReward(7), expected.Count);
    EXPECT_EQ(drop.CardCount(), expected.Cards);
    EXPECT_EQ(drop.BoostCount(), expected.Boosts);
    EXPECT_EQ(drop.CardLootTable(), expected.Table);
  }
}

using RewardForPlayer = EconomyTest;

TEST_F(RewardForPlayer, CardsOfARarityThatHeCannotWinYetAreCommonOnes) {
  StandAt("1");
  EventRewardDrop prize;
  prize.mRewardType = "Card";
  prize.mRewardValue = "4:Strains_R";
  // Puts the prize into a box of its own and rolls it for location 1, then returns the amount and
  // rarity as one text to compare with the label.
  const auto paid = [&] {
    const auto box = Engine::MakePtr<LootBoxSetting>();
    box->BoxEntries = {LootBoxEntrySetting::CreateFromEventReward(prize, "prize", CrateSkinType::Crate1)};
    const auto roll = LootDropController::ForLootBox(box, "1", false);
    if (roll.DropsAvailable.size() != 1) return std::string("nothing");
    const LootDropData& cards = *roll.DropsAvailable.front();
    return std::to_string(cards.DroppedValueCeil()) + " " +
           std::string(Engine::EnumName(cards.LootEntry()->CardRarityForLocation("1")));
  };
  PinataSideGigTeamGoalsGameSettings teamGift;
  teamGift.RewardValues = {"240", "8:Strains_R"};
  const auto isGoal = [](const char* rarity) {
    GoalSetting goal;
    goal.GoalTarget = rarity;
    return GoalKind::Find("CollectStrainCard")->IsFor(goal);
  };
  EXPECT_TRUE(isGoal("Any") && isGoal("Common") && !isGoal("Rare"));
  EXPECT_EQ(prize.Label(), "4 Common strain cards");
  EXPECT_EQ(paid(), "4 Common");
  // Strains_R turns into Strains_C, while 240, which names no table, stays as it is.
  EXPECT_THAT(teamGift.ValuesForPlayer(), testing::ElementsAre("240", "8:Strains_C"));
  // Where the first Rare one grows.
  StandAt("2").IsUnlocked = true;
  EXPECT_TRUE(isGoal("Rare") && !isGoal("Legendary"));
  EXPECT_EQ(prize.Label(), "4 Rare strain cards");
  // The roll is still made for location 1, so it is the unlocking of 2 that lets Rare cards
  // through.
  EXPECT_EQ(paid(), "4 Rare");
  EXPECT_EQ(teamGift.ValuesForPlayer(), teamGift.RewardValues);
}

}  // namespace
}  // namespace Tovra
