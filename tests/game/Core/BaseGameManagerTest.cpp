/*
 * Checks how a manager comes to be the shared instance of its type and when that ends. Two small
 * managers act as probes: one keeps the inherited steps and notes the configuration events it
 * hears, the other replaces those steps. The stage tests add managers as components of objects,
 * while the service test registers one by hand and lets the end of its scope clear the instance.
 */
#include "game/Core/BaseGameManager.h"
#include "game/Core/BaseNonComponent.h"
#include "game/Core/GameEvents.h"
#include "tests/support/StageTest.h"

namespace Tovra {
namespace {

struct PlainManager : BaseGameManager<PlainManager> {
  void OnConfigReloaded() override { Heard += "reloaded "; }
  void OnPreloaderConfigComplete() override { Heard += "complete "; }
  std::string Heard;
};

struct OwnStepsManager : BaseGameManager<OwnStepsManager> {
  // Registration must precede this call, so that a manager can be reached from its own Created.
  void Created() override { WasRegisteredWhenCreated = Instance().Get() == this; }
  void Started() override {}
  void OnConfigReloaded() override { ADD_FAILURE() << "it never subscribed"; }
  bool WasRegisteredWhenCreated = false;
};

using BaseGameManagerTest = StageTest;

TEST(ServiceTest, IsEmptyAndThrowsWhileNoManagerLives) {
  static_assert(std::is_empty_v<BaseNonComponent>);
  EXPECT_FALSE(BaseNonComponent::timerManager());
  EXPECT_THROW(BaseComponent::soundManager().operator->(), std::logic_error);
  {
    PlainManager manager;
    manager.Register();
    EXPECT_EQ(PlainManager::Instance().Get(), &manager);
  }
  EXPECT_FALSE(PlainManager::Instance());
}

TEST_F(BaseGameManagerTest, TheLastOneCreatedIsTheInstanceAndOnlyASearchFindsAnEarlierOne) {
  auto& first = Root().AddChild("First").Add<PlainManager>();
  auto& second = Root().AddChild("Second").Add<PlainManager>();
  EXPECT_EQ(PlainManager::InstanceTryFind().Get(), &second);
  // Destroying the later manager empties the instance; it does not fall back to the earlier one,
  // which is still alive and turns up in a search.
  second.Object().Destroy();
  EXPECT_FALSE(PlainManager::Instance());
  EXPECT_EQ(PlainManager::InstanceTryFind().Get(), &first);
}

TEST_F(BaseGameManagerTest, OwnStepsKeepTheRegistrationButReplaceTheSubscriptions) {
  Root().AddChild("Plain").Add<PlainManager>();
  Root().AddChild("Own").Add<OwnStepsManager>();
  RunFrames();
  GameEvents::Trigger_GameConfigReloaded();
  GameEvents::Trigger_PreloaderConfigComplete();
  EXPECT_EQ(PlainManager::Instance()->Heard, "reloaded complete ");
  EXPECT_TRUE(OwnStepsManager::Instance()->WasRegisteredWhenCreated);
}

}  // namespace
}  // namespace Tovra
