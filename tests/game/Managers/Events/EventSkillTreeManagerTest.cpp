/*
 * Tests how the nodes of an event's skill tree unlock, what they add and how a reset undoes them.
 * The fixture builds a tree of three nodes: a root without conditions, one that needs the root at
 * level 1 and one that needs a renovation level. Unlocked nodes are noted through OnSkillUnlocked,
 * so the tests see both the order and any repetition.
 */
#include "game/Core/Events/EconomyEvents.h"
#include "game/Managers/Events/EventSkillTreeManager.h"
#include "game/Setting/SkillTreeSetting.h"
#include "game/State/Cards/SkillState.h"
#include "game/State/Event/EventState.h"
#include "tests/support/EconomyTest.h"
#include "tests/support/FakeServices.h"

namespace Tovra {
namespace {

using testing::ElementsAre;

class EventSkillTreeManagerTest : public EconomyTest {
 protected:
  EventSkillTreeManagerTest() {
    Configure(R"("events": [{"k": "event1", "l": "tree"}])");
    // "next" lies east of the root and "late" below it, and their connections point back to it.
    // The root's first level costs 2 points and gives a boost of 0.5.
    PutBalance("tree", R"({"etp": "SkillTree",
        "eventSkills": [{"Key": "root", "Row": 3, "Col": 1, "SkillType": "AdViewProfit"},
                        {"Key": "next", "Row": 3, "Col": 2, "ConnectedNodeDirections": ["W"]},
                        {"Key": "late", "Row": 4, "Col": 1, "ConnectedNodeDirections": ["N"]}],
        "eventSkillLevels": [{"Key": "root", "Level": 1, "SkillPointCost": 2, "BoostValue": 0.5}],
        "eventSkillDependencies": [{"Key": "next", "RequirementType": "Skill", "RequirementId": "root", "RequiredLevel": 1},
                                   {"Key": "late", "RequirementType": "EventRenoLevel", "RequiredLevel": 2}],
        "eventSkillTreeSettings": [{"Key": "skillTreeResetGemCost", "Value": "25"}]})");
    StandAt("event1");
    listening = GameEvents::OnSkillUnlocked.Subscribe(
        *EventSkillTreeManager::Instance(), [this](const auto& node) { unlocked.push_back(node->Key); });
    // Has to come after the subscription, or the root's unlocking would be missed.
    EventSkillTreeManager::CheckForUnlockedNodes();
  }

  EventState& event = JoinEvent("event1");
  std::vector<std::string> unlocked;
  // Declared after the list, so it is destroyed first and its handler cannot write to a list that
  // is gone.
  Engine::Subscription listening;
};

TEST_F(EventSkillTreeManagerTest, BuyingANodeOpensItsNeighbourAndEachIsAnnouncedOnce) {
  EXPECT_THAT(unlocked, ElementsAre("root"));
  EXPECT_FALSE(EventSkillTreeManager::CanAffordNodeUpgrade());
  event.AddSkillPoints(2, "test");
  EXPECT_TRUE(EventSkillTreeManager::CanAffordNodeUpgrade());
  EXPECT_EQ(event.AdViewSkillMultiplierBoost(), 0);

  const auto root = EventSkillTreeManager::FindSkillStateAtAddress(3, 1);
  // The level is set directly, without spending points, so the event has to be raised by hand for
  // the neighbour to be unlocked.
  root->Level = 1;
  GameEvents::Trigger_OnSkillLevelUp(root);

  EXPECT_THAT(unlocked, ElementsAre("root", "next"));
  EXPECT_EQ(event.AdViewSkillMultiplierBoost(), 0.5f);
}

TEST_F(EventSkillTreeManagerTest, ARenovationOpensWhatWaitsForIt) {
  // One renovation meets the required level of 2. The root is still at level 0, so "late" does not
  // wait for its neighbour to be bought.
  event.locationState()->InstantPrestige(true);
  EXPECT_THAT(unlocked, ElementsAre("root", "late"));
}

TEST_F(EventSkillTreeManagerTest, AResetRefundsEveryPointAndLeavesOnlyTheStart) {
  FakeServices services;
  EventSkillTreeManager::FindSkillState("root")->Level = 1;
  EventSkillTreeManager::CheckForUnlockedNodes();
  event.SkillPoints = 3;
  // Far more than the root's cost of 2, which shows that the refund follows this counter and not
  // the levels bought: 3 + 12 = 15.
  event.TotalSkillPointsSpent = 12;

  EventSkillTreeManager::ResetSkillTree();

  EXPECT_EQ(event.SkillPoints, 15);
  EXPECT_EQ(event.TotalSkillPointsSpent, 0);
  EXPECT_EQ(EventSkillTreeManager::FindSkillState("root")->Level, 0);
  // The node's record is removed altogether, while the root keeps its own and goes back to level
  // 0.
  EXPECT_FALSE(EventSkillTreeManager::FindSkillState("next"));
  EXPECT_THAT(services.Calls, ElementsAre("event_skill_tree_reset"));
  EXPECT_EQ(EventSkillTreeManager::SkillTreeResetGemCost(), 25);
  // The balance sets the reset cost of 25 but has no entry for this one, so 40 is the default.
  EXPECT_EQ(EventSkillTreeManager::GemCostPerSkillPoint(), 40);
}

}  // namespace
}  // namespace Tovra
