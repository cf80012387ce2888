/*
 * Tests three parts that live operations steer: tags that describe the player, actions that are
 * processed for him, and news pages that lead to screens. Tags are built from a layout and the
 * action manager is added to the scene by hand, while pages are checked through the screens that a
 * fake records.
 */
#include "engine/Layouts/Layouts.h"
#include "engine/Scene/World.h"
#include "game/Managers/LiveOps/LiveOpsActionManager.h"
#include "game/Managers/LiveOps/NewsManager.h"
#include "game/Managers/LiveOps/PlayerTagManager.h"
#include "game/State/Root/SavedCommerce.h"
#include "game/State/Store/PurchaseState.h"
#include "tests/support/EconomyTest.h"
#include "tests/support/FakeScreens.h"

namespace Tovra {
namespace {

using testing::ElementsAre;
using testing::HasSubstr;

struct LiveOpsTest : EconomyTest {
  static Engine::SceneObject& Build(std::string layout) {
    // The same name is defined anew with the given text, so a test can build its own layout
    // without a file.
    Engine::Layouts::Current().Define("LiveOpsTest", std::move(layout));
    return Engine::Layouts::Instantiate("LiveOpsTest", Engine::World::Current().Root());
  }
};

TEST_F(LiveOpsTest, TagsTellWhatIsTrueOfThePlayerNow) {
  // Two checkers claim the tag android. The second is refused with a log entry and the first stays
  // in force. The guest checker is inactive in the scene but still answers.
  Build(R"(<PlayerTagManager>
      <AndroidPlayerTagChecker playerTag="android"/><IOSPlayerTagChecker playerTag="ios"/>
      <PayerPlayerTagChecker playerTag="payer"/><NonPayerPlayerTagChecker playerTag="guest" active="false"/>
      <IOSPlayerTagChecker playerTag="android"/></PlayerTagManager>)");
  EXPECT_THAT(TakeLog(), ElementsAre(HasSubstr("Tried to include repeated player tag android")));
  const PlayerTagManager& tags = *PlayerTagManager::Instance();
  EXPECT_TRUE(tags.HasAllTags({"android", "guest"}));
  EXPECT_FALSE(tags.HasTag("payer"));
  // No tag is refreshed by hand: one purchase turns payer on and guest off at the next question.
  state->Commerce->Purchases.push_back(Engine::MakePtr<PurchaseState>());
  EXPECT_TRUE(tags.HasTag("payer"));
  EXPECT_FALSE(tags.HasAllTags({"android", "guest"}));
  // A tag that no checker knows counts as not held, so it fails the whole list.
  EXPECT_FALSE(tags.HasAllTags({"payer", "unheard"}));
  EXPECT_TRUE(tags.HasAnyTag({"unheard", "payer"}));
  // An empty list asks for nothing, so all of it is held, but there is none in it to be found.
  EXPECT_TRUE(tags.HasAllTags({}));
  EXPECT_FALSE(tags.HasAnyTag({}));
}

TEST_F(LiveOpsTest, ThePlayersSegmentHasAnActionWithoutAnEffect) {
  auto& manager = Engine::World::Current().Root().AddChild("Actions").Add<LiveOpsActionManager>();
  // Started twice, the manager must not register its action a second time.
  for (int boots = 0; boots < 2; boots++) manager.OnBootupStarted();
  ASSERT_THAT(manager.ActionProcessors(), testing::SizeIs(1));
  const BaseLiveOpsAction& action = *manager.ActionProcessors().front();
  // The key is compared by case, so a capital letter makes it another action.
  EXPECT_TRUE(action.ShouldProcess({{"assignSegment", 1}}));
  EXPECT_FALSE(action.ShouldProcess({{"AssignSegment", 1}}));
}

TEST_F(LiveOpsTest, APageLeadsToTheScreenThatItNames) {
  // Messages are compared by case too, so Shop opens nothing. The space at the end belongs to the
  // recorded text.
  const std::pair<const char*, const char*> cases[] = {{"shop", "PopupStore "},
                                                       {"strains", "PopupStrains "},
                                                       {"map", "SingleCountryMapPopup "},
                                                       {"Shop", ""},
                                                       {"close", ""}};
  for (const auto& [message, screen] : cases) {
    // A fresh recorder for each message, so the first entry is that message's own.
    FakeScreens screens;
    NewsManager::OnPageMessage(message);
    EXPECT_EQ(screens.Opened.empty() ? "" : screens.Opened.front(), screen) << message;
  }
}

}  // namespace
}  // namespace Tovra
