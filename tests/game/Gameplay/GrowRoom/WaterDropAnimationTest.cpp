/*
 * Follows one pooled water drop through its animation, a restart halfway, its return to the pool
 * and its reuse.
 */
#include "engine/Layouts/Layouts.h"
#include "engine/Scene/Search.h"
#include "engine/Scene/World.h"
#include "game/Util/PoolManager.h"
#include "tests/support/GrowRoomTest.h"

using namespace Engine;
using namespace Tovra;

namespace {

using WaterDropAnimationTest = GrowRoomTest;

TEST_F(WaterDropAnimationTest, AWaterDropFallsOnceEachTimeAndReturnsToItsPool) {
  PoolManager& pool = World::Current().Root().AddChild("Pool").Add<PoolManager>();
  pool.Preset = Layouts::Current().Template("Floor/Grow/WaterDrop");
  const Ref<SceneObject> drop = pool.Pull();
  RunFor(0.7);
  EXPECT_TRUE(drop->IsActive());
  EXPECT_FALSE(FindNamed(*drop, "Drop"));
  // It is shown from the start after the room was hidden.
  pool.Object().SetActive(false);
  // Had the animation gone on from where it was, it would have run 1.4 seconds at the next check
  // and be over; starting anew, it ends between 0.7 and 1.1 seconds.
  pool.Object().SetActive(true);
  RunFor(0.7);
  EXPECT_TRUE(drop->IsActive());
  EXPECT_EQ(pool.PoolCollection().Count(), 0);
  RunFor(0.4);
  EXPECT_FALSE(drop->IsActive());
  EXPECT_EQ(pool.PoolCollection().Count(), 1);
  // The same object comes back with its drop visible again, so nothing of the finished run sticks
  // to it.
  EXPECT_EQ(pool.Pull(), drop);
  EXPECT_TRUE(FindNamed(*drop, "Drop"));
}

}  // namespace
