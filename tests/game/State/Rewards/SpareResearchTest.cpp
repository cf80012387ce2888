/*
 * Checks that research points turn into tokins once there is no skill left to spend them on, at 40
 * tokins a point. The same prize is asked for its label, its picture and its payout, before and
 * after Learn, because what is shown and what is paid must agree. Events with a skill tree of
 * their own are the exception and keep their points.
 */
#include "game/Managers/Rewards/RewardKind.h"
#include "game/Managers/Rewards/RewardUtils.h"
#include "game/Managers/Rewards/RewardsSource.h"
#include "game/Setting/Features/TournamentEventRewardSetting.h"
#include "game/Setting/Rewards/EventRewardDrop.h"
#include "game/Setting/Rewards/LootBoxEntrySetting.h"
#include "game/Setting/Rewards/LootBoxSetting.h"
#include "game/Setting/Store/WebShopItemSetting.h"
#include "game/State/Cards/SkillState.h"
#include "game/State/Event/EventState.h"
#include "game/State/Root/SavedBusiness.h"
#include "tests/support/EconomyTest.h"

namespace Tovra {
namespace {

using testing::ElementsAre;

// Thrift has one level, for two points.
struct SpareResearchTest : EconomyTest {
  SpareResearchTest() {
    Configure(R"("defaults": {"tokinsPerSpareSkillPoint": 40},
        "skills": [{"Key": "Thrift"}], "skillLevels": [{"Key": "Thrift", "Level": 1, "SkillPointCost": 2}],
        "events": [{"k": "eventA", "l": "tree", "sts": 100, "ets": 200}],
        "lootTables": [{"eid": "points", "tid": "skillpoints", "it": "SkillPoints", "qm": 1, "qx": 1, "w": 1},
                       {"eid": "point", "tid": "any", "it": "SkillPoints", "qm": 1, "qx": 1, "w": 1},
                       {"eid": "buds", "tid": "buds", "it": "Buds", "qm": 1, "qx": 1, "w": 1}])");
    PutBalance("tree", R"({"etp": "SkillTree"})");
    SetNow(150);
    StandAt("1");
  }

  // Level 1 is the only level of the only skill, so from here on each main game point is spare.
  void Learn() { state->Business->AllSkills.Set("Thrift", Engine::MakePtr<SkillState>("Thrift"))->Level = 1; }

  static Engine::Ptr<EventRewardDrop> Drop(const char* type, const char* value) {
    const auto drop = Engine::MakePtr<EventRewardDrop>();
    drop->mRewardType = type;
    drop->mRewardValue = value;
    return drop;
  }

  static std::vector<std::string> Rewards(const RewardsSource& source) {
    std::vector<std::string> texts;
    // Id and amount are joined in the order of the source's list, so the expectations also fix
    // which rewards are merged and which come first.
    for (const auto& reward : source.Rewards)
      texts.push_back(reward->Id + ' ' + std::to_string(static_cast<int>(reward->Amount)));
    return texts;
  }

  // A prize and a gift as they are paid, with a crate of points from two tables, and of tokins.
  static std::vector<std::string> Paid(const EventRewardDrop& prize, std::string_view locationId) {
    const auto box = Engine::MakePtr<LootBoxSetting>();
    // Two lines draw points from the same table and one from another, which shows how payouts are
    // merged: by table while they are points, in one sum once they are tokins.
    box->BoxEntries = {LootBoxEntrySetting::Create("crate", "skillpoints", 1, CrateSkinType::Crate1),
                       LootBoxEntrySetting::CreateFromEventReward(prize, "crate", CrateSkinType::Crate1),
                       LootBoxEntrySetting::Create("crate", "any", 1, CrateSkinType::Crate1),
                       LootBoxEntrySetting::Create("crate", "buds", 5, CrateSkinType::Crate1)};
    return Rewards(RewardsSource(ERewardSourceType::UNKNOWN, "test", ERewardDisplayType::NONE, locationId)
                       .Add(ERewardType::SkillPoints, 2)
                       .OpenLootBox(box, false));
  }
};

TEST_F(SpareResearchTest, WhoHasLearnedEverythingIsPromisedAndGivenTokins) {
  const auto prize = Drop("SkillPoints", "3");
  EXPECT_EQ(prize->Label(), "3 Research Points");
  // The 2 were added directly and stay apart from the crate. Inside it the table's 1 and the
  // prize's 3 make 4, and the other table's point is listed alone.
  EXPECT_THAT(Paid(*prize, "1"), ElementsAre("SkillPoints 2", "SkillPoints 4", "SkillPoints 1", "Tokins 5"));
  const WebShopItemSetting gift{"research", {"SkillPoints"}, {"1"}};
  const Engine::Sprite* research = RewardUtils::GetSpriteForWebShopItemSetting(gift);
  // Between seeing it and claiming it.
  Learn();
  EXPECT_EQ(prize->Label(), "120 Tokins");
  // The direct points give 2 * 40 = 80. The crate gives (1 + 3 + 1) * 40 + 5 = 205, its own tokins
  // included.
  EXPECT_THAT(Paid(*prize, "1"), ElementsAre("Tokins 80", "Tokins 205"));
  EXPECT_NE(RewardUtils::GetSpriteForWebShopItemSetting(gift), research);
}

TEST_F(SpareResearchTest, AnEventsOwnPointsStayWhatTheyAre) {
  // The main game's skills are complete, so without the event's exception these 2 points would
  // become 80 tokins.
  Learn();
  JoinEvent("eventA");
  EXPECT_THAT(Rewards(RewardsSource(ERewardSourceType::UNKNOWN, "test", ERewardDisplayType::NONE, "eventA")
                          .Add(ERewardType::SkillPoints, 2)),
              ElementsAre("SkillPoints 2"));
}

TEST_F(SpareResearchTest, TokinsOfOnePrizeAreShownAsOneSum) {
  TournamentEventRewardSetting place;
  place.Rewards = {Drop("Gems", "5"), Drop("SkillPoints", "1"), Drop("Buds", "70")};
  const auto labels = [&] {
    std::vector<std::string> texts;
    for (const auto& drop : place.RewardsForPlayer()) texts.push_back(drop->Label());
    return texts;
  };
  EXPECT_THAT(labels(), ElementsAre("5 Gems", "1 Research Point", "70 Tokins"));
  Learn();
  // The spare point's 40 joins the 70 of the other drop. The sum is made when the rewards are
  // asked for, so the same setting gives three lines before and two after.
  EXPECT_THAT(labels(), ElementsAre("5 Gems", "110 Tokins"));
}

}  // namespace
}  // namespace Tovra
