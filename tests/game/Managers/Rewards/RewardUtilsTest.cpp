/*
 * Tests how configured names become reward kinds and how texts and shop items become rewards.
 * RewardKind::Find is checked over whole enumerations and single names, without an economy.
 * RewardUtils is checked on a small one, where a text such as "3:Strains_E" asks for three cards
 * from a table, and TextOf writes the results as type, id and amount.
 */
#include "engine/Core/Random.h"
#include "engine/Records/EnumNames.h"
#include "game/Managers/Rewards/RewardKind.h"
#include "game/Managers/Rewards/RewardUtils.h"
#include "game/Setting/Event/EventOfferRewardTypes.h"
#include "game/Setting/Rewards/LootDropTypes.h"
#include "game/Setting/Rewards/MilestoneDropTypes.h"
#include "game/Setting/Rewards/RewardDropTypes.h"
#include "game/Setting/Store/DailyDealRewardType.h"
#include "game/Setting/Store/WebShopItemSetting.h"
#include "game/State/Cards/StrainState.h"
#include "game/State/Locations/GrowLocationState.h"
#include "game/State/Root/SavedBusiness.h"
#include "tests/support/EconomyTest.h"

namespace Tovra {
namespace {

using testing::ElementsAre;
using testing::IsEmpty;
using enum ERewardType;

// "Gems Tokins -", for the values of an enumeration in their order.
template <class Enum>
std::string KindsOf(Enum last) {
  // Runs from 0 to last inclusive, so the enumeration must have no gaps and last must be its final
  // value. A dash marks a value for which no kind is found.
  std::string kinds;
  for (int value = 0; value <= static_cast<int>(last); value++) {
    const RewardKind* kind = RewardKind::Find(Engine::EnumName(static_cast<Enum>(value)));
    kinds += (value ? " " : "") + std::string(kind ? Engine::EnumName(kind->Type) : "-");
  }
  return kinds;
}

TEST(RewardKind, AllThatIsConfiguredOrSavedTranslatesIntoOneVocabulary) {
  EXPECT_EQ(KindsOf(LootDropTypes::Avatar),
            "Gems Boost StrainCard Tokins Gears Boost Crate ManagerCard SkillPoints Tokins Avatar");
  // Two of the values an offer can hold have no reward kind, and their dashes keep the positions
  // of the rest.
  EXPECT_EQ(KindsOf(EventOfferRewardTypes::Manager),
            "Boost - Gems Tokins - SkillPoints Crate StrainCard Gears ManagerCard");
  EXPECT_EQ(KindsOf(DailyDealRewardType::ManagerCard),
            "StrainCard Gems Tokins Crate Gears Boost ManagerCard");
  EXPECT_EQ(KindsOf(InventoryManagerCard),
            "Gems Tokins SkillPoints Gears Crate Boost Avatar StrainCard InventoryStrainCard ManagerCard "
            "InventoryManagerCard");
  const std::pair<std::string_view, ERewardType> texts[] = {
      {RewardDropTypes::Buds, Tokins},       {RewardDropTypes::Gear, Gears},
      {RewardDropTypes::Cards2, StrainCard}, {RewardDropTypes::StrainReward1, StrainCard},
      {MilestoneDropTypes::Gem, Gems},       {MilestoneDropTypes::Tokin, Tokins},
      {MilestoneDropTypes::Gear, Gears},     {MilestoneDropTypes::EventSkillPoint, SkillPoints}};
  for (const auto& [text, type] : texts) EXPECT_EQ(RewardKind::Find(text)->Type, type) << text;
  // Names are matched by case, so gems is not found while Gems is.
  for (const std::string_view text : {"", "gems", "LootTable"}) EXPECT_EQ(RewardKind::Find(text), nullptr);
}

class RewardUtilsTest : public EconomyTest {
 protected:
  RewardUtilsTest() {
    // Far belongs to location 9, which is not unlocked, so the table Strains_L has nothing for the
    // player.
    Configure(R"(
        "locationSettings": [{"id": "1", "pgs": [], "ps": []}],
        "strains": [{"key": "Hay", "l": "1", "ra": "Rare"}, {"key": "Far", "l": "9"}],
        "items": [{"k": "scHay", "s": "Hay", "iT": "StrainCard"}, {"k": "scFar", "s": "Far", "iT": "StrainCard"}],
        "lootTables": [{"eid": "far", "tid": "Strains_L", "it": "StrainCard", "iv": "scFar", "w": 1},
                       {"eid": "hay", "tid": "Strains_E", "it": "StrainCard", "iv": "scHay", "qm": 1, "qx": 1, "w": 1}])");
    StandAt("1").IsUnlocked = true;
  }

  static std::vector<std::string> TextOf(const RewardModels& rewards) {
    std::vector<std::string> texts;
    for (const auto& reward : rewards)
      texts.push_back(std::string(Engine::EnumName(reward->RewardType)) + " " + reward->Id + " " +
                      std::to_string(static_cast<int>(reward->Amount)));
    return texts;
  }
};

TEST_F(RewardUtilsTest, ATableThatHoldsNothingYetGivesWayToTheNextCommonerOne) {
  // Strains_L gives way to Strains_E, which yields Hay. A count that is not a number becomes 1,
  // and the second argument, if given, replaces the count in the text. Strains_C is not
  // configured, and the search does not turn back to Strains_E, hence nothing.
  EXPECT_THAT(TextOf(RewardUtils::CreateCardRewards("3:Strains_L", {}, "1")),
              ElementsAre("StrainCard Hay 3"));
  EXPECT_THAT(TextOf(RewardUtils::CreateCardRewards("x:Strains_E", {}, "1")),
              ElementsAre("StrainCard Hay 1"));
  EXPECT_THAT(TextOf(RewardUtils::CreateCardRewards("3:Strains_E", 5, "1")), ElementsAre("StrainCard Hay 5"));
  EXPECT_THAT(RewardUtils::CreateCardRewards("3:Strains_C", {}, "1"), IsEmpty());
}

TEST_F(RewardUtilsTest, AnItemOfTheShopGivesEachOfItsRowsForEveryPieceBought) {
  // Types and values are paired by position. Amounts are multiplied by the 2 pieces bought, so 25
  // gems become 50. Fame is logged and skipped without stopping the rows after it, and Boost,
  // which has no partner in the second list, gives nothing and logs nothing.
  const WebShopItemSetting item{
      "pack", {"gems", "Crate", "Fame", "StrainCard", "Boost"}, {"25", "chest", "1", "1:Strains_E"}};
  EXPECT_THAT(TextOf(RewardUtils::CreateRewardsFromWebShopSetting(item, 2)),
              ElementsAre("Gems Gems 50", "Crate chest 2", "StrainCard Hay 2"));
  EXPECT_THAT(TakeLog(), ElementsAre("Couldnt parse reward type Fame"));
}

TEST_F(RewardUtilsTest, ThePictureOfAnItemDrawsNothing) {
  Engine::Random::Seed(1);
  RewardUtils::GetSpriteForWebShopItemSetting({"pack", {"StrainCard"}, {"3:Strains_E"}});
  EXPECT_THAT(state->Business->AllStrains, IsEmpty());
  // If the picture had drawn a number, this would be a later value of the sequence after seed 1
  // and would differ from the first one, taken below.
  const double next = Engine::Random::Value();
  Engine::Random::Seed(1);
  EXPECT_EQ(next, Engine::Random::Value());
}

}  // namespace
}  // namespace Tovra
