/*
 * Runs the skill tree through opening nodes, paying for levels, resetting and travelling, and
 * checks points, boosts and cooldowns along the way. Points pay for levels, a learned level may
 * open further nodes, and boosts feed the profit rate and cooldowns. The main game and an event
 * may each have a tree, and the player's place decides which one applies.
 */
#include "game/Core/Events/EconomyEvents.h"
#include "game/Core/Events/LocationEvents.h"
#include "game/Managers/Cards/SkillTreeManager.h"
#include "game/Managers/StateRepairs.h"
#include "game/Setting/ManagerUpgradeSettings.h"
#include "game/Setting/SkillTreeSetting.h"
#include "game/Setting/SkillUpgradeLevelSetting.h"
#include "game/State/Cards/ActiveSkills.h"
#include "game/State/Cards/CurrentSkillTree.h"
#include "game/State/Cards/SkillState.h"
#include "game/State/Locations/CountryState.h"
#include "game/State/Root/SavedBusiness.h"
#include "game/State/Root/SavedTotals.h"
#include "tests/support/CardsTest.h"

using namespace Tovra;
using namespace testing;

namespace {

// In one row: "Start", then "Next", which asks for a level of it, then "Far", which asks for what the test
// says.
class SkillTree : public CardsTest {
 protected:
  SkillTree() {
    GameEvents::OnSkillUnlocked.Subscribe(listener,
                                          [this](const auto& node) { unlocked.push_back(node->Key); });
    ConfigureTree(R"({"Key": "Far", "RequirementType": "Country", "RequirementId": "2"})");
  }

  // Start costs 2 points and then 10, Next costs 1, and Far has no levels. requirementsOfFar may
  // hold several rows, parted by commas.
  static void ConfigureTree(const std::string& requirementsOfFar) {
    ConfigureCards(R"("skills": [
      {"Key": "Start", "Row": 3, "Col": 1, "ConnectedNodeDirections": ["E"], "SkillType": "Profit", "SkillTarget": "All"},
      {"Key": "Next", "Row": 3, "Col": 2, "ConnectedNodeDirections": ["W", "E"], "SkillType": "ManagerCooldown", "SkillTarget": "Common"},
      {"Key": "Far", "Row": 3, "Col": 3, "ConnectedNodeDirections": ["W"], "SkillType": "BeltSpeed"}],
      "skillLevels": [{"Key": "Start", "Level": 1, "BoostValue": 1, "SkillPointCost": 2},
        {"Key": "Start", "Level": 2, "BoostValue": 2, "SkillPointCost": 10},
        {"Key": "Next", "Level": 1, "BoostValue": 0.25, "SkillPointCost": 1}],
      "skillDependencies": [{"Key": "Next", "RequirementType": "Skill", "RequirementId": "Start", "RequiredLevel": 1},)" +
                   requirementsOfFar + ']');
  }

  // This tree reuses the key Start for another skill, which halves cooldowns and costs 4.
  EventState& EnterSkillEvent() {
    EventState& event = StartEvent("SkillTree", R"("eventSkills": [
      {"Key": "Start", "Row": 3, "Col": 1, "SkillType": "ManagerCooldown", "SkillTarget": "All"}],
      "eventSkillLevels": [{"Key": "Start", "Level": 1, "BoostValue": 0.5, "SkillPointCost": 4}])");
    Travel("eventA");
    return event;
  }

  void Travel(std::string_view locationId) {
    StandAt(locationId);
    GameEvents::Trigger_LocationChanged();
  }

  // The same key can give another skill after Travel, since the player's place decides which tree
  // is searched.
  static SkillState& Skill(std::string_view key) { return *SkillTreeManager::FindEventOrMainSkillState(key); }

  std::vector<std::string> unlocked;
};

TEST_F(SkillTree, NodesOpenOnceEachAsTheirRequirementsAndANeighboursAreMet) {
  state->FindOrCreateCountryState("2")->IsUnlocked = true;
  SkillTreeManager::CheckForUnlockedNodes();
  // Far's own requirement is met already, but it has to wait for an open neighbour.
  EXPECT_THAT(unlocked, ElementsAre("Start"));
  SkillTreeManager::AddSkillPoints(2, "test");
  EXPECT_TRUE(Skill("Start").LevelUp());
  // Start opens Next, and Next opens Far at once, though it is itself still at level 0.
  EXPECT_THAT(unlocked, ElementsAre("Start", "Next", "Far"));
  EXPECT_THAT(ValuesOf(Skill("Next").GetConnectedNodes(), &SkillState::Key), ElementsAre("Start", "Far"));
}

TEST_F(SkillTree, WhatIsLeftOfThePointsBecomesTokinsOnceAllIsLearned) {
  Configure(R"("defaults": {"tokinsPerSpareSkillPoint": 40}, "skills": [{"Key": "Start"}],
      "skillLevels": [{"Key": "Start", "Level": 1, "SkillPointCost": 2},
                      {"Key": "Start", "Level": 2, "SkillPointCost": 3}])");
  SkillTreeManager::CheckForUnlockedNodes();
  const int tokins = state->Tokins();
  SkillTreeManager::AddSkillPoints(9, "test");
  EXPECT_TRUE(Skill("Start").LevelUp());
  EXPECT_EQ(state->Business->SkillPoints, 7);
  EXPECT_TRUE(Skill("Start").LevelUp());
  EXPECT_EQ(state->Business->SkillPoints, 0);
  // The levels took 2 and 3 of the 9 points; the 4 left over give 40 tokins apiece.
  EXPECT_EQ(state->Tokins(), tokins + 160);
  // All that he has paid comes back.
  SkillTreeManager::ResetSkillTree();
  EXPECT_EQ(state->Business->SkillPoints, 5);
}

TEST_F(SkillTree, TheFirstRowSaysWhetherAllRequirementsMustHold) {
  // The second row says AND in each case, so the OR case shows that the first row decides.
  const struct {
    std::string Operator, FirstCountry, SecondCountry;
    bool IsMet;
  } cases[] = {
      {"AND", "1", "1", true}, {"AND", "1", "2", false}, {"OR", "2", "1", true}, {"", "2", "2", false}};
  for (const auto& [op, firstCountry, secondCountry, isMet] : cases) {
    const std::string row = R"({"Key": "Far", "RequirementType": "Country", "RequirementId": ")";
    ConfigureTree(row + firstCountry + R"(", "RequirementOp": ")" + op + "\"}," + row + secondCountry +
                  R"(", "RequirementOp": "AND"})");
    EXPECT_EQ(Lookups::FindSkill("Far")->AreUnlockRequirementsMet(false), isMet) << op;
  }
}

TEST_F(SkillTree, ALevelCostsItsPointsAndAResetGivesAllBack) {
  SetRates(*first, 10, 400, 400);
  std::vector<double> rates{GameStateQuery::Instance()->ProfitPerSecond()};
  GameEvents::OnSkillLevelUp.Subscribe(
      listener, [&](const auto&) { rates.push_back(GameStateQuery::Instance()->ProfitPerSecond()); });
  state->Business->SkillPoints = 11;
  EXPECT_TRUE(Skill("Start").LevelUp());
  EXPECT_FALSE(Skill("Start").LevelUp());
  EXPECT_EQ(state->Business->SkillPoints, 9);

  // The pointer keeps the state alive after the reset drops it; it then refuses a level that the
  // returned points would pay for.
  const Engine::Ptr<SkillState> removed = SkillTreeManager::FindSkillState("Next");
  SkillTreeManager::ResetSkillTree();
  EXPECT_FALSE(removed->LevelUp());
  // A boost of 1 doubles the rate to 20; both later announcements find it back at 10.
  EXPECT_THAT(rates, ElementsAre(10, 20, 10, 10));
  EXPECT_EQ(state->Business->SkillPoints, 11);
  EXPECT_EQ(state->Totals->TotalSkillPointsSpent, 0);
  EXPECT_EQ(state->Business->AllSkills.size(), 1u);
  EXPECT_EQ(Skill("Start").Level, 0);
  EXPECT_EQ(services.Calls.back(), "skill_tree_reset");
}

TEST_F(SkillTree, WhoPaidMoreThanWhatHeLearnedCostsNowGetsTheRestBackOnce) {
  Skill("Start").Level = 2;
  // Start at level 2 cost 2 + 10 = 12, so of 20 spent 8 come back, making 9 with the 1 held. A
  // learned skill without settings has no known cost, so nothing is returned; that case must come
  // last, as its state stays for the rest of the loop.
  const struct {
    int Spent;
    std::string_view UnknownSkill;
    int Points;
  } cases[] = {{20, "", 9}, {12, "", 1}, {5, "", 1}, {20, "Gone", 1}};
  for (const auto& [spent, unknownSkill, points] : cases) {
    if (!unknownSkill.empty()) SkillTreeManager::FindOrCreateSkillState(unknownSkill)->Level = 1;
    state->Business->SkillPoints = 1;
    state->Totals->TotalSkillPointsSpent = spent;
    // The second pass stands for a later start and must give nothing more.
    for (int start = 1; start <= 2; start++) StateRepairs::ReturnOverpaidResearch();
    EXPECT_EQ(state->Business->SkillPoints, points) << spent << unknownSkill;
  }
}

TEST_F(SkillTree, AnAffordableLevelAlertsUntilItWasSeenButTheFirstAlways) {
  state->Business->SkillPoints = 10;
  // At level 1 the next is 2, so seen 1 alerts and seen 2 does not. Level 0 alerts even though
  // level 1 was seen; at level 2 nothing is left to buy.
  for (const auto& [level, seen, alerts] :
       {std::tuple{0, 1, true}, {1, 1, true}, {1, 2, false}, {2, 0, false}}) {
    Skill("Start").Level = level;
    Skill("Start").LastUpgradeLevelSeen = seen;
    EXPECT_EQ(Skill("Start").ShouldAlert(), alerts) << level << ' ' << seen;
  }
}

TEST_F(SkillTree, EveryPlaceGoesByTheTreeOfItsOwnWorld) {
  const auto cooldown = [&] { return Manager("Grower").Cooldown(); };
  EXPECT_EQ(ActiveSkills::At("1", "Profit", "All"), std::nullopt);
  state->Business->SkillPoints = 3;
  Skill("Start").LevelUp();
  Skill("Next").LevelUp();
  // 600 less a quarter. Next is aimed at common managers, so Bottler keeps his 600.
  EXPECT_EQ(cooldown(), 450);
  EXPECT_EQ(Manager("Bottler").Cooldown(), 600);

  EventState& event = EnterSkillEvent();
  // Inside the event the main tree's quarter no longer applies.
  EXPECT_EQ(cooldown(), 600);
  EXPECT_EQ(ActiveSkills::At("1", "Profit", "All"), 1);
  SkillTreeManager::AddSkillPoints(5, "test");
  EXPECT_TRUE(Skill("Start").LevelUp());
  EXPECT_EQ(event.SkillPoints, 1);
  EXPECT_EQ(cooldown(), 300);
  EXPECT_EQ(Place(*first, "Grower").Cooldown(), 450);
  EXPECT_EQ(Manager("Grower").NextCooldown(), 300);

  Travel("1");
  EXPECT_EQ(ActiveSkills::At("eventA", "ManagerCooldown", "All"), 0.5f);
  StartCardEvent();
  // An event without a tree does not borrow the Profit boost of the main one.
  EXPECT_EQ(ActiveSkills::At("eventA", "Profit", "All"), std::nullopt);
}

TEST_F(SkillTree, PointsStayWithTheTreeTheyWereBoughtForAlsoInAnEventWithoutOne) {
  state->Business->SkillPoints = 1;
  EventState& cardEvent = StartCardEvent();
  cardEvent.SkillPoints = 50;
  Travel("eventA");
  // Start is the main tree's here, so its price of 2 is weighed against the main tree's single
  // point, not the event's 50.
  EXPECT_FALSE(Skill("Start").CanAffordLevelUp());
  CurrentSkillTree::AddPoints(1, "test");
  EXPECT_EQ(CurrentSkillTree::Points(), 2);
  EXPECT_TRUE(Skill("Start").LevelUp());
  EXPECT_EQ(
      (std::array{state->Business->SkillPoints, state->Totals->TotalSkillPointsSpent, cardEvent.SkillPoints}),
      (std::array{0, 2, 50}));

  EventState& skillEvent = EnterSkillEvent();
  // The event's Start costs just the 4 points added below, so the balance comes back to this
  // value.
  const int before = skillEvent.SkillPoints;
  CurrentSkillTree::AddPoints(4, "test");
  EXPECT_TRUE(Skill("Start").LevelUp());
  EXPECT_EQ((std::array{CurrentSkillTree::Points(), skillEvent.SkillPoints, state->Business->SkillPoints}),
            (std::array{before, before, 0}));
  EXPECT_EQ(CurrentSkillTree::PointsSpent(), 4);
}

TEST_F(SkillTree, ACooldownIsRoundedHalvesToEvenAndNeverNegative) {
  SkillTreeManager::FindOrCreateSkillState("Next")->Level = 1;
  // 600 times 0.7495 is 449.7, so 450; 5 times 0.9 is 4.5, which goes to the even 4; a share of
  // 1.5 would give -300 and is held at 0.
  for (const auto& [base, share, cooldown] : {std::tuple{600, 0.2505f, 450}, {5, 0.1f, 4}, {600, 1.5f, 0}}) {
    FirstUpgradeOf("Grower").Cooldown = base;
    Lookups::FindSkillLevel("Next", 1)->BoostValue = share;
    EXPECT_EQ(Manager("Grower").Cooldown(), cooldown);
  }
}

TEST_F(SkillTree, AGameThatIsLoadedAfterTheStartGetsItsFirstNode) {
  // An empty list imitates a saved game that has no skills yet; Start lies at row 3, column 1.
  state->Business->AllSkills.Clear();
  SkillTreeManager::Instance()->OnBootupCompleted();
  EXPECT_TRUE(SkillTreeManager::FindSkillStateAtAddress(3, 1));
}

}  // namespace
