/*
 * Takes three kinds of pool through filling, handing out, taking back and trimming: two give out
 * scene objects, the third gives out components. BuildPool places the pool beside a cube that
 * serves as its template, and the tests then follow single copies by name or reference. Returning
 * a copy twice is tried on each kind, since a copy queued twice would be handed to two users. The
 * last test checks that steady use allocates nothing.
 */
#include "bench/samples/Allocations.h"
#include "engine/Scene/Registration.h"
#include "game/Util/ObjectPool.h"
#include "game/Util/PoolManager.h"
#include "game/Util/PrefabPooler.h"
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

// The hooks keep a count of copies that are out, so a hook that ran again for a second return
// would show up in it.
struct PooledCubes : ObjectPool<PooledCube> {
  void SpawnInternal(PooledCube&) override { Out++; }
  void ReturnToPoolInternal(PooledCube&) override { Out--; }
  int Out = 0;
};

const ComponentRegistration<PooledCube> RegisteredPooledCube;
const ComponentRegistration<PooledCubes> RegisteredPooledCubes;

class PoolsTest : public StageTest {
 protected:
  template <class Pool>
  Pool& BuildPool(const std::string& element) {
    return *FindBelow<Pool>(Build(R"(<Object><PooledCube id="Cube" name="Cube"/>)" + element + "</Object>"));
  }
};

TEST_F(PoolsTest, APoolUsedBeforeItsStartIsFilledOnceAndGrowsOnlyIfItMay) {
  auto& pool = BuildPool<PoolManager>(R"(<PoolManager preset="#Cube" poolSize="3"/>)");
  // This pull comes before any frame and has to fill the pool itself. The frames after it must not
  // fill it again, so the container still holds three.
  EXPECT_EQ(pool.Pull()->Name(), "Cube1");
  RunFrames();
  EXPECT_EQ(pool.Container().ChildCount(), 3);
  // A waiting copy has not had its Created call yet.
  EXPECT_FALSE(Get<PooledCube>("Cube2").WasCreated);

  // Cube2 is destroyed while it waits, so the next pull has to pass over it. The pull after that
  // finds the pool empty and raises its size from 3 to 4.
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
  // Takes the copy out of the container and to the origin, so that its return has something to
  // undo.
  second->SetParent(nullptr);
  second->transform().SetPosition({});
  // The repeated copy and the empty reference add nothing, which leaves two in the pool, with
  // second in front.
  for (const Ref<SceneObject>& copy : {second, first, second, Ref<SceneObject>()}) pool.Put(copy);

  EXPECT_TRUE(second->IsActiveInTree() && second->IsWithin(pool.Container()));
  // Copies of this pool stay active when returned, so they are parked far away instead.
  EXPECT_EQ(second->transform().WorldPosition(), (Vector2{-10000, -10000}));
  EXPECT_EQ(pool.PoolCollection().Count(), 2);
  EXPECT_EQ(pool.Pull(), second);
}

TEST_F(PoolsTest, AListPoolHandsOutItsChildrenFirstAndNeverRunsDry) {
  auto& pool = BuildPool<PrefabPooler>(
      R"(<PrefabPooler prefab="#Cube" incrementAmount="0"><Object name="Old"/></PrefabPooler>)");
  SceneObject& list = Root().AddChild("List");
  pool.Initialize();
  const Ref<SceneObject> old = pool.Pull(list);
  EXPECT_EQ(old->Path(), "List / Old");
  pool.Put(old);
  pool.Put(old);
  EXPECT_FALSE(old->IsActive() || old->IsWithin(list));
  EXPECT_EQ(pool.Pull(list), old);
  // Old was put back twice but comes out once. The pool then makes a new copy, even with an
  // increment of 0.
  EXPECT_EQ(pool.Pull(list)->Path(), "List / Cube");
}

TEST_F(PoolsTest, AComponentPoolTakesInItsChildrenAndTrimsOnlyWhatIsQueued) {
  auto& pool = BuildPool<PooledCubes>(R"(
    <PooledCubes prefab="#Own" initialPoolSize="3">
      <PooledCube id="Own" name="Own"/><Object name="Other"/><PooledCube name="Old"/>
    </PooledCubes>)");
  const Ref<PooledCube> kept = pool.Spawn(), returned = pool.Spawn();
  EXPECT_EQ(kept->Object().Name(), "Old");
  // The prefab, Other, Old and the two copies that bring the pool to three.
  EXPECT_EQ(pool.PoolRoot().ChildCount(), 5);
  pool.ReturnToPool(returned);
  pool.ReturnToPool(returned);
  EXPECT_EQ(pool.Out, 1);
  EXPECT_EQ(pool.QueuedCount(), 2);

  // A negative number trims like 0: both queued copies go, while the one in use and the unrelated
  // child stay.
  pool.TrimExcess(-1);
  EXPECT_FALSE(returned);
  EXPECT_TRUE(kept && Object("Other").IsActive());
  EXPECT_TRUE(pool.Spawn()->IsRunning());
}

TEST_F(PoolsTest, SteadyPullingAndPuttingAllocatesNothing) {
  auto& objects = BuildPool<PoolManager>(R"(<PoolManager preset="#Cube" poolSize="3"/>)");
  auto& rows = BuildPool<PrefabPooler>(R"(<PrefabPooler prefab="#Cube" incrementAmount="3"/>)");
  auto& cubes = BuildPool<PooledCubes>(R"(<PooledCubes prefab="#Cube"/>)");
  SceneObject& list = Root().AddChild("List");
  const auto cycle = [&] {
    for (int turn = 0; turn < 100; turn++) {
      objects.Put(objects.Pull());
      rows.Put(rows.Pull(list));
      cubes.ReturnToPool(cubes.Spawn());
    }
  };
  // The first round lets pools and buffers reach their lasting size, so only the second is
  // measured.
  cycle();
  EXPECT_EQ(AllocationsDuring(cycle), 0);
}

}  // namespace
