/*
 * Drives an Animator through triggers, parameters and direct plays, and checks the states it
 * enters, the moments it passes and the pose it leaves. Three small clips suffice: an empty loop,
 * a loop that holds x at 100, and a one-shot that lifts y to 50 in half a second and ends with the
 * moment Cut. States and moments are written into one string, so a test sees their order among
 * each other.
 */
#include "bench/samples/Allocations.h"
#include "engine/Clips/Animator.h"
#include "engine/Clips/Clips.h"
#include "tests/support/StageTest.h"

using namespace Engine;

namespace {

class AnimatorTest : public StageTest {
 protected:
  AnimatorTest() {
    Clips& clips = Clips::Current();
    clips.Define("Figure/idle", R"(<Clip loop="true" length="1"/>)");
    clips.Define("Figure/walk", R"(<Clip loop="true"><Track x="0: 100, 1: 100"/></Clip>)");
    clips.Define("Figure/trim", R"(<Clip><Track y="0: 0, 0.5: 50"/><Moment at="end" event="Cut"/></Clip>)");
  }

  void Make(const std::string& attributes, const std::string& states) {
    animator = FindOn<Animator>(
        Build("<Animator " + attributes + "><field of='states'>" + states + "</field></Animator>"));
    // The first state is entered before this, while the figure is built, so it is missing from
    // what is seen.
    animator->OnStateEntered.Subscribe(*animator, [this](std::string_view state) { seen += state; });
    animator->OnMoment.Subscribe(*animator,
                                 [this](std::string_view name, std::string_view) { seen += name; });
    RunFrames();
  }
  void MakeFigure(const std::string& attributes = "") {
    Make(attributes, R"(<item name="Idle" clip="Figure/idle"/><item name="Walk" clip="Figure/walk"/>
      <item name="Trim" clip="Figure/trim" next="Idle"/><item name="Leave" clip="Figure/trim" final="true"/>)");
  }
  Vector2 Position() const { return animator->transform().AnchoredPosition(); }

  Ref<Animator> animator;
  std::string seen;
};

TEST_F(AnimatorTest, TriggeringTheRunningLoopNeitherRestartsItNorAllocates) {
  MakeFigure();
  const auto walk = [this] {
    for (int frame = 0; frame < 15; frame++) {
      animator->SetTrigger("Walk");
      RunFrames();
    }
  };
  walk();
  // The first walk lets the state be entered, and only the second is measured. Both together are
  // 30 frames, so a time of 0.5 shows that the loop never restarted.
  EXPECT_EQ(AllocationsDuring(walk), 0);
  EXPECT_EQ(seen, "Walk");
  EXPECT_NEAR(animator->Time(), 0.5, 0.02);
  EXPECT_EQ(animator->CurrentClipName(), "walk");
}

TEST_F(AnimatorTest, TriggersOfOneCallAreTakenInOrderAndOneShotsAreSeenToTheirEnd) {
  // Trim holds later triggers back until its end, and then the last of them wins. Walk gives way
  // at once, so Walk and Idle together leave the figure in Idle, with nothing entered. Leave is
  // final and takes no more triggers.
  const std::pair<std::vector<const char*>, const char*> cases[] = {{{"Trim"}, "TrimCutIdle"},
                                                                    {{"Trim", "Idle"}, "TrimCutIdle"},
                                                                    {{"Trim", "Idle", "Walk"}, "TrimCutWalk"},
                                                                    {{"Walk", "Idle"}, ""},
                                                                    {{"Leave", "Trim", "Idle"}, "LeaveCut"}};
  for (const double frame : {1 / 60.0, 1.0}) {
    platform.SetFrameLength(frame);
    for (const auto& [triggers, expected] : cases) {
      MakeFigure();
      seen.clear();
      for (const char* trigger : triggers) animator->SetTrigger(trigger);
      RunFor(3);
      EXPECT_EQ(seen, expected);
    }
  }
}

TEST_F(AnimatorTest, AOneShotGivesWayAfterItsHoldAndAResetTriggerIsForgotten) {
  // Trim lasts 0.5 seconds but holds for only 0.2, so the waiting trigger is taken before its end.
  Make("", R"(<item name="Trim" clip="Figure/trim" holds="0.2"/>
    <item name="Idle" clip="Figure/idle"/><item name="Go" trigger="Walk" clip="Figure/walk"/>)");
  animator->SetTrigger("Walk");
  RunFor(0.1);
  EXPECT_EQ(animator->CurrentState(), "Trim");
  RunFor(0.15);
  EXPECT_EQ(animator->CurrentState(), "Go");
  animator->SetTrigger("Idle");
  animator->ResetTrigger("Idle");
  RunFrames();
  EXPECT_EQ(animator->CurrentState(), "Go");
}

TEST_F(AnimatorTest, AChangeOfStateFadesAndWhatIsNoLongerDrivenReturnsToRest) {
  MakeFigure("crossFade='0.2' position='20 0'");
  animator->Play("Walk");
  RunFor(0.1);
  // Half of the fade has passed: 20 + (100 - 20) / 2 = 60. The next one starts from this pose, not
  // from 100, so its middle is at 40.
  EXPECT_NEAR(Position().X, 60, 0.1);
  animator->Play("Idle");
  RunFor(0.1);
  EXPECT_NEAR(Position().X, 40, 0.1);
  RunFor(0.2);
  EXPECT_EQ(Position().X, 20);
}

TEST_F(AnimatorTest, ConditionsLeadIntoTheirStateAndOutAgain) {
  Make("", R"(<item name="Plain"/><item name="Lit" when="Selected !Locked" clip="Figure/walk"/>
    <item name="One" trigger="Animate" when="Variant=1"/>
    <item name="Two" trigger="Animate" when="Variant=2" clip="Figure/trim" next="Plain"/>)");
  animator->SetBool("Selected", true);
  RunFrames(2);
  animator->SetFloat("Variant", 2);
  animator->SetTrigger("Animate");
  RunFor(1);
  animator->SetBool("Locked", true);
  RunFrames(2);
  // Lit's condition still holds when Two ends, so Plain is not seen between them. Only Locked
  // leads there.
  EXPECT_EQ(seen, "LitTwoCutLitPlain");
  EXPECT_EQ(Position(), Vector2());
}

TEST_F(AnimatorTest, DisabledItWaitsAndHiddenItStartsOver) {
  MakeFigure();
  animator->Play("Trim");
  RunFor(0.1);
  animator->SetEnabled(false);
  RunFor(1);
  animator->SetEnabled(true);
  RunFor(0.1);
  // The second spent disabled does not count: 0.2 of 0.5 seconds give 50 * 0.4 = 20.
  EXPECT_NEAR(Position().Y, 20, 0.01);

  animator->Object().SetActive(false);
  animator->SetTrigger("Walk");
  animator->Object().SetActive(true);
  // The trigger set while hidden is taken on showing, before a frame has run, and Trim's y is back
  // at rest.
  EXPECT_EQ(Position(), Vector2(100, 0));
}

TEST_F(AnimatorTest, AScrubbedOneFollowsItsParameterAndPassesNoMoment) {
  Make("scrubbedBy='Time'", R"(<item name="Reveal" clip="Figure/trim"/>)");
  // The parameter is a share of the clip's length and is kept between 0 and 1, so 3 gives the end
  // and -1 the start.
  for (const auto& [share, y] : {std::pair{0.5f, 25.0f}, {3.0f, 50.0f}, {-1.0f, 0.0f}}) {
    animator->SetFloat("Time", share);
    RunFor(1);
    EXPECT_EQ(Position().Y, y);
  }
  EXPECT_EQ(seen, "");
}

}  // namespace
