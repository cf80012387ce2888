/*
 * Checks the queue that carries actions from any thread to the main one, and the actions that run
 * after a delay. The counter done shows what has run, and frames are run by hand, so the tests can
 * tell in which frame it happened.
 */
#include <thread>

#include "game/Managers/Time/CoroutineManager.h"
#include "tests/support/StageTest.h"

namespace Tovra {
namespace {

struct CoroutineManagerTest : StageTest {
  void Queue(int count) {
    for (int index = 0; index < count; index++) CoroutineManager::ExecuteOnMainThread([this] { done++; });
  }
  int DoneInNextFrame() {
    RunFrames();
    return std::exchange(done, 0);
  }

  Engine::SceneObject& manager = Build("<CoroutineManager/>");
  int done = 0;
};

TEST_F(CoroutineManagerTest, TakesTenEntriesAFrameAndLeavesThoseBehindAFailureForTheNext) {
  CoroutineManager::ExecuteOnMainThread({});
  Queue(12);
  CoroutineManager::ExecuteOnMainThread([] { throw std::runtime_error("broken"); });
  CoroutineManager::ExecuteOnMainThread([&] { Queue(2); });
  // The empty action takes up one of the ten places, which leaves nine for the first frame. The
  // second runs the other three and stops at the failure. The third runs the last action, and the
  // two that it queues still fit into the same frame.
  for (const int expected : {9, 3, 2}) EXPECT_EQ(DoneInNextFrame(), expected);
  EXPECT_THAT(TakeLog(), testing::ElementsAre(testing::HasSubstr("broken")));
}

TEST_F(CoroutineManagerTest, QueuedActionsOutlastTheManager) {
  Queue(1);
  manager.Destroy();
  CoroutineManager::DoNextFixedUpdate([&] { done += 10; });
  EXPECT_EQ(DoneInNextFrame(), 0);
  Build("<CoroutineManager/>");
  RunFrames(2);
  // The queue does not belong to the manager, so a new one finds both actions: 1 + 10.
  EXPECT_EQ(done, 11);
}

TEST_F(CoroutineManagerTest, RunsEachActionOfSeveralThreadsOnce) {
  {
    std::vector<std::jthread> threads;
    for (int index = 0; index < 4; index++) threads.emplace_back([&] { Queue(500); });
    RunFrames(50);
  }
  // The threads have been joined at the end of the block. At ten a frame, 200 frames are enough
  // for all 2000 actions.
  RunFrames(200);
  EXPECT_EQ(done, 2000);
}

TEST_F(CoroutineManagerTest, RunsDelayedActionsOnceUnlessTheyAreStopped) {
  CoroutineManager::DoLater([&] { done += 100; }, 1);
  CoroutineManager::StopAll();
  CoroutineManager::DoLater([&] { done += 10; }, 2);
  CoroutineManager::DoNextFrame([&] { done++; });
  EXPECT_EQ(done, 0);
  RunFor(1.9);
  EXPECT_EQ(done, 1);
  RunFor(3);
  // StopAll dropped the 100 but not what was asked for after it, so 1 and 10 remain.
  EXPECT_EQ(done, 11);
}

}  // namespace
}  // namespace Tovra
