/*
 * Plays the shipped skill tree through its screens: research, the purchase of missing points, a
 * reset, a country that opens a skill, and the text on locked skills. The fixture furnishes a
 * small business, sets the gems to 1000 and opens the lab. Tests change the saved state or click,
 * let game time pass with Run and compare the nodes on the board with the skill records. Nodes
 * follow the records as the game runs, so a Run belongs between a change and a look at the board.
 */
#include <gmock/gmock.h>

#include "bench/samples/Furnishing.h"
#include "bench/samples/PlayedGame.h"
#include "engine/Interface/Button.h"
#include "engine/Interface/Label.h"
#include "engine/Scene/Search.h"
#include "engine/Scene/World.h"
#include "game/Managers/Cards/SkillTreeManager.h"
#include "game/Managers/Places/CountryManager.h"
#include "game/Setting/SkillTreeSetting.h"
#include "game/Setting/SkillUpgradeLevelSetting.h"
#include "game/State/Cards/CurrentSkillTree.h"
#include "game/State/Cards/SkillState.h"
#include "game/State/GameState.h"
#include "game/State/Locations/CountryState.h"
#include "game/State/Root/SavedBusiness.h"
#include "game/UI/Popup/Skills/PopupSkillDetails.h"
#include "game/UI/Popup/Skills/PopupSkillTree.h"
#include "game/UI/Popup/Skills/SkillTreeBoard.h"
#include "game/UI/Popup/Skills/SkillTreeNode.h"
#include "tests/support/CapturedLog.h"

namespace Tovra {
namespace {

using namespace Engine;
using enum SkillTreeNode::State;

constexpr const char* First = "SkillTapPower";
constexpr const char* Second = "SkillProfit1";

// The shipped tree, with the lab open over a small business.
class SkillScreensTest : public testing::Test {
 protected:
  SkillScreensTest() {
    Bench::Furnish(played, {.Rooms = 1, .Level = 10});
    // Adds the difference, which may be negative, so the purse holds 1000 whatever the furnishing
    // left in it.
    State().AddGems(1000 - State().Gems(), false, "test");
    Screens::Show("PopupSkillTree");
    Run();
  }
  // Fails a test whose game logged a warning or worse. This body runs before the members are
  // destroyed, so it judges what was logged up to the end of the test and not the teardown of the
  // game.
  ~SkillScreensTest() override { EXPECT_THAT(log.Lines, testing::IsEmpty()); }

  static GameState& State() { return *BaseComponent::gameState(); }
  // Needs the lab to be open and the key to be on its board, since the whole chain is dereferenced
  // without a check.
  static SkillTreeNode& Node(std::string_view key) {
    return *PopupSkillTree::Instance()->Lab->Board->FindNodeBySkillId(key);
  }
  // A skill without a record counts as level 0, the same as one that was never researched.
  static int Level(std::string_view key) {
    const auto& skill = SkillTreeManager::FindSkillState(key);
    return skill ? skill->Level : 0;
  }
  static Ref<SceneObject> Part(std::string_view screen, std::string_view name) {
    return FindNamed(*FindNamed(World::Current().Root(), screen), name);
  }
  void Run(double seconds = 0.5) { played.game.RunFor(seconds); }
  // Twice, as an eager finger might.
  void Click(std::string_view screen, std::string_view name) {
    // Looked up once and held, so the second click reaches the same button even if the first has
    // closed its screen. No frame runs between the two, which is what makes a double charge
    // possible to catch.
    const Ref<Button> button = FindBelow<Button>(*Part(screen, name));
    button->Click();
    button->Click();
    Run();
  }

  // Declared before the log and therefore built before it; the furnishing in the constructor body
  // comes after both and is captured.
  Bench::PlayedGame played;
  CapturedLog log{Log::Level::Warning};
};

TEST_F(SkillScreensTest, ResearchSpendsItsPointsOnceAndThenItsNeighboursOpen) {
  State().Business->SkillPoints = 3;
  Run();
  EXPECT_EQ(Node(Second).CurrentState(), Locked);
  Node(First).OnClicked();
  Run();
  EXPECT_THAT(FindOn<Label>(*Part("PopupSkillDetails", "NextLevelDescription"))->Text(),
              testing::HasSubstr(
                  SkillTreeManager::FindSkillState(First)->SettingsOfLevel(2)->BoostValueFormatted("2F9349")))
      << "What the first level brings stands above.";
  Click("PopupSkillDetails", "Research");
  EXPECT_EQ(Level(First), 1);
  // The first level costs 1 point: 3 - 1 = 2, where paying for both clicks would leave 1.
  EXPECT_EQ(State().Business->SkillPoints, 2);
  EXPECT_FALSE(Screens::IsVisible("PopupSkillDetails"));
  Run(1);
  EXPECT_EQ(Node(Second).CurrentState(), Open);
}

TEST_F(SkillScreensTest, MissingPointsAreBoughtOnceAndForTheTreeOnTheBoard) {
  const int price = CurrentSkillTree::PricePerPoint();
  Node(First).OnClicked();
  Run();
  // There are no points to spend yet, so the level stays at 0 and the same screen goes on to offer
  // them.
  Click("PopupSkillDetails", "Research");
  EXPECT_EQ(Level(First), 0);
  Click("PopupSkillDetails", "Buy");
  EXPECT_EQ(State().Business->SkillPoints, 1);
  // One point for one price; had both clicks bought, the purse would hold 2 points and 1000 - 2 *
  // price gems.
  EXPECT_EQ(State().Gems(), 1000 - price);
  Click("PopupSkillDetails", "Research");
  EXPECT_EQ(Level(First), 1);
}

TEST_F(SkillScreensTest, AResetIsPaidOnceAndRedrawsTheTreeOnce) {
  State().Business->SkillPoints = 1000;
  // Raising one skill can unlock another that stands earlier in the list, so a single pass would
  // miss some. Twelve passes carry the second skill to its top, which the assertion below
  // confirms.
  for (int round = 0; round < 12; round++) {
    for (const auto& skill : CurrentSkillTree::Skills()) {
      const Ptr<SkillState> record = SkillTreeManager::FindSkillState(skill->Key);
      if (record && record->IsUnlocked()) record->LevelUp();
    }
  }
  Run(2);
  ASSERT_EQ(Node(Second).CurrentState(), Max);
  const int gems = State().Gems();
  // Clicked directly, because the Click helper lets half a second pass and the board has to be
  // seen before its next frame.
  FindBelow<Button>(*Part("PopupSkillTree", "Reset"))->Click();
  const Ref<Button> yes = FindBelow<Button>(*Part("PopupSkillTree", "Yes"));
  yes->Click();
  yes->Click();
  // Each of the many records has been announced, and none was worth a drawing of its own.
  EXPECT_EQ(Node(Second).CurrentState(), Max);
  EXPECT_EQ(Level(Second), 0);
  // A fiftieth of a second is enough for the board to catch up with all the records together.
  Run(0.02);
  EXPECT_EQ(Node(Second).CurrentState(), Locked);
  EXPECT_EQ(State().Business->SkillPoints, 1000);
  EXPECT_EQ(State().Gems(), gems - CurrentSkillTree::ResetPrice());
}

TEST_F(SkillScreensTest, ACountryOpensItsSkillAsSoonAsItIsBought) {
  State().Business->SkillPoints = 10;
  for (const char* key : {First, Second}) SkillTreeManager::FindSkillState(key)->LevelUp();
  Run();
  // The skills before it are researched, so the country is all that still holds this one back.
  ASSERT_EQ(Node("SkillProfit2").CurrentState(), Locked);
  // So much cash that the price of the country cannot decide the outcome.
  State().CurrentCountryState()->SetCash(1e30);
  ASSERT_EQ(CountryManager::Instance()->UnlockCountry("2"), ECountryUnlockResult::SUCCESS);
  Run(1);
  EXPECT_EQ(Node("SkillProfit2").CurrentState(), Open);
}

TEST_F(SkillScreensTest, ALockedSkillTellsWhatItAsksForAndLeavesTheSavedGameAlone) {
  // Starts without any country records, so that one created by merely reading a requirement would
  // be noticed at the end.
  State().Business->AllCountriesState.Clear();
  const auto requirement = [this](const char* key) {
    Screens::Show("PopupSkillLabInfo", {.Key = key});
    Run(0.1);
    return FindOn<Label>(*Part("PopupSkillLabInfo", "RequiredDescription"))->Text();
  };
  EXPECT_EQ(requirement("SkillProfit2"),
            "This skill is not available yet! Unlock Canada before we can continue researching it.");
  EXPECT_EQ(requirement("SkillRestCommon"), "Upgrade Measure Once to level 2 to unlock.");
  EXPECT_EQ(requirement("SkillProfitAll"), "Upgrade Warm Welcome to level 2 to unlock.");
  // These are the tails of the three keys asked for above, as "2" is of "SkillProfit2". Looking
  // for a country by such a tail must not leave a record of it in the saved game.
  for (const char* junk : {"2", "Common", "All"}) EXPECT_FALSE(State().FindCountryState(junk)) << junk;
}

}  // namespace
}  // namespace Tovra
