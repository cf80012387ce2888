#include "game/Managers/GameStateManager.h"
#include "game/State/GameState.h"
#include "tests/support/GameTest.h"

namespace Tovra {
namespace {

struct GameStateManagerTest : GameTest {
  ~GameStateManagerTest() override { GameStateManager::SetState(nullptr); }
};

TEST_F(GameStateManagerTest, ComponentsReachTheLiveGameOnlyWhileItsManagerExistsAndRecordsAlways) {
  Boot();
  const Engine::Ptr<GameState> state = Engine::MakePtr<GameState>();
  GameStateManager::SetState(state);
  EXPECT_EQ(BaseComponent::gameState(), state);

  GameStateManager::Instance()->Object().Destroy();
  RunFrames();
  EXPECT_FALSE(BaseComponent::gameState());
  EXPECT_EQ(BaseNonComponent::gameState(), state);
}

}  // namespace
}  // namespace Tovra
