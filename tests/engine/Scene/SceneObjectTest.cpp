/*
 * Pins down the life of scene objects through a probe component that records each call as
 * "Object.Call". The fixture builds a hidden parent P with children A and B, and the tests show,
 * hide, move, hold or destroy them and compare the recorded calls. Taking the calls also empties
 * the record, so each expectation covers just what happened since the one before. Actions hung on
 * a call let a test change the tree from inside that call.
 */
#include "engine/Core/Counters.h"
#include "tests/support/Probe.h"
#include "tests/support/StageTest.h"

namespace Engine {
namespace {

using testing::ElementsAre;
using testing::IsEmpty;

class SceneObjectTest : public StageTest {
 protected:
  // The members below are already built when this body runs. P is hidden before the probes are
  // added, so nothing is recorded until a test shows it; the first line drops what an earlier test
  // may have left.
  SceneObjectTest() {
    Probe::TakeCalls();
    parent.SetActive(false);
    for (SceneObject* object : {&parent, &first, &second}) object->Add<Probe>();
  }

  // Maps the name of a call to code that the probe runs inside that call.
  static Probe::Actions& On(SceneObject& object) { return FindOn<Probe>(object)->On; }
  void ShowAndSettle() {
    parent.SetActive(true);
    RunFrames();
    Probe::TakeCalls();
  }

  // The order of these three matters: the children are initialized through `parent`.
  SceneObject& parent = Root().AddChild("P");
  SceneObject& first = parent.AddChild("A");
  SceneObject& second = parent.AddChild("B");
};

TEST_F(SceneObjectTest, ParentsEnterFirstAndChildrenLeaveFirst) {
  second.SetActive(false);
  RunFrames();
  EXPECT_THAT(Probe::TakeCalls(), IsEmpty());

  parent.SetActive(true);
  EXPECT_THAT(Probe::TakeCalls(), ElementsAre("P.Created", "P.Enabled", "A.Created", "A.Enabled"));
  RunFrames();
  EXPECT_THAT(Probe::TakeCalls(),
              ElementsAre("P.Started", "A.Started", "P.Step", "A.Step", "P.LateStep", "A.LateStep"));
  parent.SetActive(false);
  parent.SetActive(true);
  // Hiding goes from the child up and showing from the parent down. Created and Started don't come
  // a second time.
  EXPECT_THAT(Probe::TakeCalls(), ElementsAre("A.Disabled", "P.Disabled", "P.Enabled", "A.Enabled"));
  RunFrames();
  EXPECT_THAT(Probe::TakeCalls(), ElementsAre("P.Step", "A.Step", "P.LateStep", "A.LateStep"));
  parent.Destroy();
  EXPECT_THAT(Probe::TakeCalls(), ElementsAre("A.Disabled", "P.Disabled", "A.Destroyed", "P.Destroyed"));
}

TEST_F(SceneObjectTest, AChildThatItsParentHidesOnCreationIsCreatedAtItsFirstShowing) {
  // At P's creation all three probes can already be found, although A and B haven't had their own
  // Created yet. Hiding A at this moment puts its Created off until it is shown.
  On(parent)["Created"] = [&] {
    EXPECT_EQ(FindAllBelow<Probe>(parent).size(), 3u);
    first.SetActive(false);
  };
  parent.SetActive(true);
  EXPECT_THAT(Probe::TakeCalls(), ElementsAre("P.Created", "P.Enabled", "B.Created", "B.Enabled"));
  first.SetActive(true);
  EXPECT_THAT(Probe::TakeCalls(), ElementsAre("A.Created", "A.Enabled"));
}

TEST_F(SceneObjectTest, AnyCallMayDestroyTheBranchThatItStandsIn) {
  for (const char* call : {"Created", "Enabled", "Started", "Step", "LateStep", "Disabled", "Destroyed"}) {
    SCOPED_TRACE(call);
    const Counters::LiveCounts before = Counters::Live;
    SceneObject& branch = Root().AddChild("Branch");
    branch.SetActive(false);
    const Ref<SceneObject> inner = branch.AddChild("Inner");
    const Ref<Probe> probe = inner->Add<Probe>(Probe::Actions{{call, [&branch] { branch.Destroy(); }}});
    branch.AddChild("Other").Add<Probe>();

    branch.SetActive(true);
    RunFrames();
    // Showing and running frames bring about the first five calls, which destroy the branch and
    // leave `inner` empty. Disabled and Destroyed haven't come by then, so this line triggers
    // them.
    if (inner) inner->Destroy();

    EXPECT_FALSE(probe);
    // Equal counts mean that the whole branch was freed, whichever call ended it.
    EXPECT_EQ(Counters::Live, before);
    const std::vector<std::string> calls = Probe::TakeCalls();
    EXPECT_EQ(std::ranges::count(calls, "Inner.Destroyed"), 1);
    // If the branch ends before Other was created, Other must not hear Destroyed either: both
    // counts are then 0, otherwise both are 1.
    EXPECT_EQ(std::ranges::count(calls, "Other.Destroyed"), std::ranges::count(calls, "Other.Created"));
    RunFrames();
    EXPECT_THAT(Probe::TakeCalls(), IsEmpty());
  }
}

TEST_F(SceneObjectTest, AReferenceToTheDestroyedIsEmptyAtOnceAndNeverFindsASuccessor) {
  const Ref<SceneObject> reference = first;
  first.Destroy();
  // B moves up to index 0 at once, without waiting for the end of the frame.
  EXPECT_EQ(second.SiblingIndex(), 0);
  RunFrames();
  // New objects get ten chances to take over the place of the destroyed one; the old reference
  // must not lead to any of them.
  for (int index = 0; index < 10; index++) parent.AddChild("Successor");
  EXPECT_FALSE(reference);
  EXPECT_THROW(reference->Name(), std::logic_error);
}

TEST_F(SceneObjectTest, DestroyingLaterWaitsForTheEndOfTheFrameOrItsTimeEvenWhenHidden) {
  const Ref<SceneObject> soon = first;
  const Ref<SceneObject> late = second;
  soon->DestroyAfter(0);
  late->DestroyAfter(1);
  EXPECT_TRUE(soon);
  // A second is sixty frames here, so `late` outlives the 59th and goes with the 60th. P stays
  // hidden throughout, which must not stop the clock.
  RunFrames(59);
  EXPECT_FALSE(soon);
  EXPECT_TRUE(late);
  RunFrames();
  EXPECT_FALSE(late);
}

TEST_F(SceneObjectTest, AFailingStepEndsOnlyItselfAndIsReportedWithItsPlace) {
  ShowAndSettle();
  On(first)["Step"] = [] { throw std::runtime_error("out of water"); };
  RunFrames();
  // The exception cuts off neither B's step in the same frame nor A's own LateStep.
  EXPECT_THAT(Probe::TakeCalls(), testing::IsSupersetOf({"B.Step", "A.LateStep"}));
  EXPECT_THAT(TakeLog(), ElementsAre("Probe of P / A, Step: out of water"));
}

TEST_F(SceneObjectTest, ClassesStepByTheirNumberAndTheirComponentsInTheOrderOfEnabling) {
  struct Early : Probe {
    enum { StepOrder = -1 };
  };
  ShowAndSettle();
  // Added last but expected first, because its number -1 goes before the one that a plain Probe
  // has.
  Root().AddChild("Early").Add<Early>();
  // Were it to step again at the end of the list, the frame would never end.
  On(first)["Step"] = [&] {
    first.SetActive(false);
    first.SetActive(true);
  };
  // During this frame A is disabled and enabled again, which puts it behind B. The next frame
  // shows the new order.
  RunFrames();
  Probe::TakeCalls();
  RunFrames();
  std::vector<std::string> steps = Probe::TakeCalls();
  std::erase_if(steps, [](const std::string& call) { return !call.ends_with(".Step"); });
  EXPECT_THAT(steps, ElementsAre("Early.Step", "P.Step", "B.Step", "A.Step"));
  On(first).clear();
}

TEST_F(SceneObjectTest, FixedStepsKeepFiftyASecondWhateverTheFrames) {
  struct Ticker : Component {
    void FixedStep() override { Count++; }
    int Count = 0;
  };
  const Ticker& ticker = Root().AddChild("Ticker").Add<Ticker>();
  // One second of ordinary frames gives 50 fixed steps. Four frames of 0.25 s make another second
  // and so 50 more, which takes several fixed steps within each frame.
  RunFor(1);
  platform.SetFrameLength(0.25);
  RunFrames(4);
  EXPECT_EQ(ticker.Count, 100);
}

TEST_F(SceneObjectTest, AStillBranchStartsWhatJoinsItButStepsOnlyOnceNothingAboveHoldsIt) {
  ShowAndSettle();
  parent.SetStill(true);
  // A is now held twice, by itself and by P. Releasing P later frees P, B and C, but A still
  // doesn't step.
  first.SetStill(true);
  parent.AddChild("C").Add<Probe>();
  RunFrames(2);
  EXPECT_THAT(Probe::TakeCalls(), ElementsAre("C.Created", "C.Enabled", "C.Started"));

  // B leaves the held branch for the top level, where nothing above it is still, and steps again.
  second.SetParent(nullptr);
  RunFrames();
  EXPECT_THAT(Probe::TakeCalls(), ElementsAre("B.Step", "B.LateStep"));

  parent.SetStill(false);
  RunFrames();
  EXPECT_THAT(Probe::TakeCalls(),
              ElementsAre("P.Step", "B.Step", "C.Step", "P.LateStep", "B.LateStep", "C.LateStep"));
}

TEST_F(SceneObjectTest, AWalkOverTheChildrenSkipsThoseThatLeftAndThoseThatCame) {
  SceneObject& third = parent.AddChild("C");
  parent.AddChild("D");
  std::vector<std::string> visited;
  parent.ForEachChild([&](SceneObject& child) {
    visited.push_back(child.Name());
    if (&child != &first) return;
    // From inside the visit to A, B is destroyed, C moves away, a new child joins and A itself
    // goes to the end. D alone is left to visit, and A must not come up twice.
    second.Destroy();
    third.SetParent(nullptr);
    parent.AddChild("New");
    child.SetAsLastSibling();
  });
  EXPECT_THAT(visited, ElementsAre("A", "D"));
}

TEST_F(SceneObjectTest, MovingOutOfAHiddenBranchWakesAnObjectAndIntoItsOwnBranchIsRefused) {
  // P under its own child would make a ring with no way up to the root.
  EXPECT_THROW(parent.SetParent(first), std::logic_error);
  first.SetParent(nullptr);
  EXPECT_THAT(Probe::TakeCalls(), ElementsAre("A.Created", "A.Enabled"));
  EXPECT_FALSE(first.Parent());
}

TEST_F(SceneObjectTest, SearchesGoDepthFirstAndFindBasesAndTheInactiveOnlyWhenAsked) {
  SceneObject& deep = first.AddChild("Deep");
  struct Special : Probe {};
  Special& special = deep.Add<Special>();
  // P is hidden, and without Among::All the search passes over whatever is inactive.
  EXPECT_FALSE(FindBelow<Special>(parent));
  // Depth first the probes are those of P, A, Deep and B, so index 2 is Deep's. A Special counts
  // as a Probe because it derives from it.
  EXPECT_EQ(FindAllBelow<Probe>(parent, Among::All).at(2).Get(), &special);
  EXPECT_EQ(FindAbove<Probe>(deep.AddChild("Leaf")).Get(), &special);
  EXPECT_EQ(FindChild(parent, "A/Deep").Get(), &deep);
  // A path starts at the direct children, and Deep is a grandchild.
  EXPECT_FALSE(FindChild(parent, "Deep"));
}

}  // namespace
}  // namespace Engine
