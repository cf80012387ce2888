/*
 * Runs coroutines and timers that belong to a component on a test stage and checks in which frame
 * they go on, end or fail. The routines leave traces, either a count or notes stamped with the
 * frame number, while RunFrames and RunFor move time on. Some await others several levels deep, so
 * a stop or a failure has to pass through the whole chain.
 */
#include "engine/Core/Counters.h"
#include "engine/Graphics/DrawList.h"
#include "engine/Graphics/SpriteLibrary.h"
#include "engine/Interface/Image.h"
#include "engine/Routines/Routines.h"
#include "tests/support/Probe.h"
#include "tests/support/StageTest.h"

namespace Engine {
namespace {

using testing::AllOf;
using testing::ElementsAre;
using testing::HasSubstr;

// The two forms that g++ 12 miscompiles must not compile.
static_assert(std::is_convertible_v<Answer, bool> && !std::is_constructible_v<bool, Answer>);
// A std::function is accepted as a condition when it is an lvalue, not when it is a temporary.
static_assert(!SafeCondition<std::function<bool()>> && SafeCondition<std::function<bool()>&>);

class RoutinesTest : public StageTest {
 protected:
  void Note(const std::string& what) {
    notes.push_back(what + "@" + std::to_string(Clock::Current().Frame()));
  }

  Routine<bool> Twice() {
    co_await NextFrame();
    co_await NextFrame();
    co_return true;
  }

  Routine<> WaitInEveryWay() {
    Note("begun");
    const bool answer = co_await Twice();
    Note(answer ? "inner" : "wrong");
    co_await Seconds(0.5);
    Note("seconds");
    co_await Until([] { return true; });
    co_await Until([] { return Clock::Current().Frame() >= 40; });
    Note("until");
    co_await EndOfFrame();
    Note("end");
    // The routine is already at the end of a frame, so this waits for the end of the next one.
    co_await EndOfFrame();
    Note("end");
  }

  Routine<> StopFromDeep(int depth) {
    // The address sanitizer sees it when a stopped frame is freed too early or never.
    const std::string kept(40, 'k');
    co_await NextFrame();
    if (depth > 0) {
      co_await StopFromDeep(depth - 1);
    } else {
      // Stopping only takes effect at the next wait. Until then the code runs on and still reads
      // its locals, as the next line does with the last character of kept.
      handle.Stop();
      Note(kept.substr(39));
      co_await NextFrame();
    }
    Note("never");
  }

  Routine<> FailFromDeep(int depth) {
    co_await NextFrame();
    // The exception passes through every routine that awaits this one, so none of them gets to its
    // note.
    if (depth == 0) throw std::runtime_error("wilted");
    co_await FailFromDeep(depth - 1);
    Note("never");
  }

  Routine<> Count() {
    while (true) {
      co_await NextFrame();
      count++;
    }
  }

  Probe& owner = Root().AddChild("Owner").Add<Probe>();
  RoutineHandle handle;
  std::vector<std::string> notes;
  int count = 0;
};

TEST_F(RoutinesTest, EachWaitEndsInItsFrame) {
  handle = owner.StartRoutine(WaitInEveryWay());
  RunFrames(50);
  // The half second takes 30 frames at 60 a second, from frame 2 to 32.
  EXPECT_THAT(notes, ElementsAre("begun@0", "inner@2", "seconds@32", "until@40", "end@40", "end@41"));
  EXPECT_FALSE(handle.IsRunning());
}

TEST_F(RoutinesTest, OneStartedInAStepGoesOnInTheNextFrameAndNotInThisOne) {
  owner.On["Started"] = [&] { owner.StartRoutine(Count()); };
  RunFrames(3);
  // In the first frame the routine just runs to its first wait, so two of three frames count.
  EXPECT_EQ(count, 2);
}

TEST_F(RoutinesTest, TheEndOfTheFrameComesAfterItsDrawing) {
  const auto look = [](const Application& engine, std::size_t& quads) -> Routine<> {
    co_await EndOfFrame();
    quads = engine.Drawing().Quads().size();
  };
  std::size_t quads = 0;
  // The image does not exist before this late step, so finding its quad proves that the routine
  // went on after the drawing.
  owner.On["LateStep"] = [&] {
    Root().AddChild("Late").Add<Image>().SetSprite(SpriteLibrary::Current().Find("Circle"));
    Get<Image>("Late").SetNativeSize();
  };
  owner.StartRoutine(look(application, quads));
  RunFrames();
  EXPECT_EQ(quads, 1u);
}

TEST_F(RoutinesTest, OneThatStopsItselfRunsToItsNextWaitAndNoFurther) {
  const int before = Counters::Live.Routines;
  handle = owner.StartRoutine(StopFromDeep(3));
  RunFrames(9);
  // Each level from depth 3 down to 0 waits one frame, which makes four. The live count below
  // shows that all the nested routines were freed.
  EXPECT_THAT(notes, ElementsAre("k@4"));
  EXPECT_EQ(Counters::Live.Routines, before);
}

TEST_F(RoutinesTest, AFailureEndsItsRoutineAlone) {
  const auto pollTheGone = []() -> Routine<> {
    // The empty Ref is not touched before frame 6, so this failure comes out of a later poll and
    // is logged after "wilted" from frame 3.
    co_await Until([] { return Clock::Current().Frame() > 5 && Ref<SceneObject>()->IsActive(); });
  };
  owner.StartRoutine(FailFromDeep(2));
  owner.StartRoutine(pollTheGone());
  owner.StartRoutine(Count());
  RunFrames(9);
  // The first message names this test, where the routine was started, although the exception comes
  // from FailFromDeep.
  EXPECT_THAT(TakeLog(), ElementsAre(AllOf(HasSubstr("AFailureEndsItsRoutineAlone"), HasSubstr("wilted")),
                                     HasSubstr("there is no SceneObject")));
  EXPECT_TRUE(notes.empty());
  EXPECT_EQ(count, 9);
}

TEST_F(RoutinesTest, HidingAnObjectEndsItsRoutinesButOnlyDestroyingItEndsItsTimers) {
  int ticks = 0;
  owner.StartRoutine(Count());
  Routines::Every(owner, 0, 0.25, [&] { ticks++; });
  owner.Object().SetActive(false);
  // A routine started on a hidden object does not run at all, and showing the object again revives
  // none.
  EXPECT_FALSE(owner.StartRoutine(Count()).IsRunning());
  EXPECT_THAT(TakeLog(), ElementsAre(HasSubstr("inactive")));
  RunFor(0.5);
  owner.Object().SetActive(true);
  RunFor(0.5);
  owner.Object().Destroy();
  RunFor(1);
  EXPECT_EQ(count, 0);
  // The timer goes on while the object is hidden: it ticks at 0, 0.25, 0.5, 0.75 and 1, and stops
  // once the object is destroyed.
  EXPECT_EQ(ticks, 5);
}

TEST_F(RoutinesTest, ARepeatingTimerOutlivesAFailureAndDoesNotMakeUpForALongFrame) {
  Routines::Every(owner, 0.1, 0.1, [&] {
    if (++count == 1) throw std::runtime_error("once");
  });
  RunFor(0.3);
  EXPECT_THAT(TakeLog(), ElementsAre(HasSubstr("once")));
  platform.JumpClock(0.9);
  RunFrames(3);
  // Three ticks fall into the first 0.3 seconds, including the one that throws. The jump of 0.9
  // seconds adds a single tick instead of nine.
  EXPECT_EQ(count, 4);
}

}  // namespace
}  // namespace Engine
