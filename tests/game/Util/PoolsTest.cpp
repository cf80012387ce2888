#include "bench/samples/Allocations.h"
#include "engine/Scene/Registration.h"
#include "game/Util/PoolManager.h"
#include "tests/support/StageTest.h"

using namespace Engine;
using namespace Tovra;
using testing::ElementsAre;
using testing::HasSubstr;

namespace {

struct PooledCube : Component {
  void Created() override { WasCreated = true; }
  bool WasCreated = false;
};

const ComponentRegistration<PooledCube> RegisteredPooledCube;

class PoolsTest : public StageTest {
 protected:
  template <class Pool>
  Pool& BuildPool(const std::string& element) {
    return *FindBelow<Pool>(Build(R"(<Object><PooledCube id="Cube" name="Cube"/>)" + element + "</Object>"));
  }
};

TEST_F(PoolsTest, APoolUsedBeforeItsStartIsFilledOnceAndGrowsOnlyIfItMay) {
  auto& pool = BuildPool<PoolManager>(R"(<PoolManager preset="#Cube" poolSize="3"/>)");
  EXPECT_EQ(pool.Pull()->Name(), "Cube1");
  RunFrames();
  EXPECT_EQ(pool.Container().ChildCount(), 3);
  EXPECT_FALSE(Get<PooledCube>("Cube2").WasCreated);

  Object("Cube2").Destroy();
  EXPECT_EQ(pool.Pull()->Name(), "Cube3");
  EXPECT_TRUE(pool.Pull()->IsActiveInTree());
  EXPECT_EQ(pool.PoolSize, 4);
  pool.ExtendPool = false;
  pool.Verbose = true;
  EXPECT_FALSE(pool.Pull());
  EXPECT_THAT(TakeLog(), ElementsAre(HasSubstr("pool empty and not extended")));
}

TEST_F(PoolsTest, CopiesComeBackInTheOrderOfTheirReturnAndOnceEach) {
  auto& pool = BuildPool<PoolManager>(R"(<PoolManager preset="#Cube" deactivateWhenNotInUse="false"/>)");
  const Ref<SceneObject> first = pool.Pull(), second = pool.Pull();
  second->SetParent(nullptr);
  second->transform().SetPosition({});
  for (const Ref<SceneObject>& copy : {second, first, second, Ref<SceneObject>()}) pool.Put(copy);

  EXPECT_TRUE(second->IsActiveInTree() && second->IsWithin(pool.Container()));
  EXPECT_EQ(second->transform().WorldPosition(), (Vector2{-10000, -10000}));
  EXPECT_EQ(pool.PoolCollection().Count(), 2);
  EXPECT_EQ(pool.Pull(), second);
}

TEST_F(PoolsTest, SteadyPullingAndPuttingAllocatesNothing) {
  auto& objects = BuildPool<PoolManager>(R"(<PoolManager preset="#Cube" poolSize="3"/>)");
  const auto cycle = [&] {
    for (int turn = 0; turn < 100; turn++) objects.Put(objects.Pull());
  };
  cycle();
  EXPECT_EQ(AllocationsDuring(cycle), 0);
}

}  // namespace
