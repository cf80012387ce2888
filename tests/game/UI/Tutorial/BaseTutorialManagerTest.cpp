/*
 * Checks how a tutorial moves between its steps and when the gates report one as active. Probe
 * steps write their starts and exits to one shared list, which a test takes and empties after a
 * move. The fixture builds two tutorials from markup: Lesson stands below the tutorial root, and
 * Guest stands elsewhere and is reached through the root's additional roots.
 */
#include "engine/Scene/Registration.h"
#include "game/UI/Components/Arrangement/TransformToggle.h"
#include "game/UI/Tutorial/BaseTutorialManager.h"
#include "game/UI/Tutorial/TutorialRoot.h"
#include "game/UI/Tutorial/TutorialStepController.h"
#include "tests/support/StageTest.h"

namespace Tovra {
namespace {

using testing::ElementsAre;
using testing::IsEmpty;

// Shared by all the steps, since the layout creates them and there is no place to hand them a
// list.
std::vector<std::string> calls;

struct ProbedStep final : TutorialStepController {
  void OnStepStart() override { calls.push_back("start " + Object().Name()); }
  void OnStepExit() override { calls.push_back("exit " + Object().Name()); }
};
// Runs before the tests and makes the type known by name, so that the markup below can use it as a
// tag.
const Engine::ComponentRegistration<ProbedStep> RegisteredProbedStep;

const Engine::ComponentRegistration<BaseTutorialManager> RegisteredBaseTutorialManager;

struct BaseTutorialManagerTest : StageTest {
  // The members are built before this body runs, so it drops what earlier tests left as well as
  // any calls made while building.
  BaseTutorialManagerTest() { calls.clear(); }

  // Empties the list as it returns it, so an expectation sees just the calls since the one before.
  static std::vector<std::string> TakeCalls() { return std::exchange(calls, {}); }

  Engine::SceneObject& root = Build(
      R"(<Object><TutorialRoot><field of="additionalRoots"><item value="#Elsewhere"/></field>
             <BaseTutorialManager name="Lesson" stepToggle="#Steps"><TransformToggle id="Steps">
               <ProbedStep name="1"/><ProbedStep name="2"/><ProbedStep name="3"/>
             </TransformToggle></BaseTutorialManager></TutorialRoot>
           <Object id="Elsewhere"><BaseTutorialManager name="Guest" stepToggle="#Step"><TransformToggle id="Step">
               <ProbedStep name="1"/>
             </TransformToggle></BaseTutorialManager></Object></Object>)");
  // Declared after root, because members are initialised in this order and the tutorial must be
  // built before it can be found.
  BaseTutorialManager& lesson = Get<BaseTutorialManager>("Lesson");
};

TEST_F(BaseTutorialManagerTest, EachWayFromStepToStepHasItsOwnRule) {
  EXPECT_FALSE(lesson.IsShowing() || lesson.ActiveTutorialStepController());
  lesson.ShowTutorial();
  EXPECT_EQ(lesson.ActiveTutorialStepController()->StepNumber(), 1);
  // Showing the tutorial makes step 1 the active one without starting it.
  EXPECT_THAT(TakeCalls(), IsEmpty());

  lesson.ShowStep(2);
  EXPECT_THAT(TakeCalls(), ElementsAre("start 2"));
  lesson.ShowStep(2);
  // Showing the step that is already active ends it and starts it afresh.
  EXPECT_THAT(TakeCalls(), ElementsAre("exit 2", "start 2"));
  lesson.AdvanceTutorial();
  EXPECT_THAT(TakeCalls(), ElementsAre("exit 2", "start 3"));
  lesson.AdvanceTutorial();
  // There is no step after the third, so advancing ends it and hides the tutorial.
  EXPECT_THAT(TakeCalls(), ElementsAre("exit 3"));
  EXPECT_FALSE(lesson.IsShowing());
}

TEST_F(BaseTutorialManagerTest, SomeStepsPassByThemselvesAndOneWithAnyTap) {
  Build(R"(<BaseTutorialManager name="Talk" stepToggle="#Talks"><TransformToggle id="Talks">
             <TutorialStep13 name="1"/><TutorialStep2 name="2"/><TutorialStep15 name="3"/>
           </TransformToggle></BaseTutorialManager>)");
  BaseTutorialManager& talk = Get<BaseTutorialManager>("Talk");
  talk.ShowTutorial();
  talk.ShowStep(1);
  // The first step passes by itself within these frames, while the second stays until it is
  // tapped.
  RunFrames(3);
  ASSERT_EQ(talk.ActiveTutorialStepController()->StepNumber(), 2);
  talk.ActiveTutorialStepController()->TappedFromUI();
  RunFrames(2);
  // The tap ended step 2, and step 3 then passed by itself; being the last, it closed the
  // tutorial.
  EXPECT_FALSE(talk.IsShowing());
}

TEST_F(BaseTutorialManagerTest, OthersWaitWhileItShowsOrHoldsTheLock) {
  const auto isActive = [] { return TutorialGates::IsAnyTutorialActive(); };
  EXPECT_FALSE(isActive());
  lesson.ShowTutorial();
  EXPECT_TRUE(isActive());
  lesson.HideTutorial();
  EXPECT_FALSE(isActive());
  BaseTutorialManager& guest = Get<BaseTutorialManager>("Guest");
  guest.ShowTutorial();
  EXPECT_TRUE(isActive());
  guest.HideTutorial();
  // Takes the lock without showing the tutorial, which is enough to make the others wait.
  TutorialRoot::Instance()->SetTutorialActive(lesson);
  EXPECT_TRUE(isActive());
  // Destroying the holder has to release the lock at once, with no frame in between, or the others
  // would wait for good.
  lesson.Object().Destroy();
  EXPECT_FALSE(isActive());
}

}  // namespace
}  // namespace Tovra
