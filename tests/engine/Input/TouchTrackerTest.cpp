/*
 * Feeds presses, moves and releases to a touch tracker and compares what it shows, frame by frame,
 * as text. Events pile up between two calls of NextFrame, and the tracker spreads them so that a
 * quick tap still shows its begin and its end in separate frames.
 */
#include <gmock/gmock.h>

#include <sstream>

#include "engine/Input/TouchTracker.h"

namespace Engine {
namespace {

// Touch ids follow the order of pressing, not these numbers: Thumb is 7 but gets id 0 when pressed
// first.
constexpr Finger Thumb{7};
constexpr Finger Index{3};

struct TouchTrackerTest : testing::Test {
  // Each touch as id, phase, x and the movement along x.
  std::string NextFrame() {
    // Indexed by the value of the phase, so the order has to match the enum.
    constexpr const char* Phases[] = {"began", "moved", "rests", "ended", "canceled"};
    tracker.BeginFrame();
    std::ostringstream text;
    for (const Touch& touch : tracker.Touches()) {
      text << "[" << touch.Id << " " << Phases[static_cast<int>(touch.Phase)] << " " << touch.Position.X
           << " " << touch.Movement.X << "]";
    }
    return text.str();
  }

  void Tap(Finger finger, float x) {
    tracker.Press(finger, {x, 0});
    tracker.Release(finger, {x, 0});
  }

  TouchTracker tracker;
};

TEST_F(TouchTrackerTest, ADragBeginsWhereItWasPressedAndLosesNoMovement) {
  tracker.Press(Thumb, {10, 0});
  tracker.Move(Thumb, {12, 0});
  // The move to 12 came in the frame of the press and is held back; the next frame shows 15 - 10 =
  // 5, which includes it.
  EXPECT_EQ(NextFrame(), "[0 began 10 0]");
  tracker.Move(Thumb, {15, 0});
  EXPECT_EQ(NextFrame(), "[0 moved 15 5]");
  EXPECT_EQ(NextFrame(), "[0 rests 15 0]");
  tracker.Release(Thumb, {11, 0});
  tracker.Move(Thumb, {99, 0});
  EXPECT_EQ(NextFrame(), "[0 ended 11 -4]");
  EXPECT_EQ(NextFrame(), "");
}

// Three taps take six frames: even the tap of another finger waits for the earlier ones to end,
// and then reuses id 0.
TEST_F(TouchTrackerTest, TapsWithinOneFrameAreShownOneAfterAnother) {
  Tap(Thumb, 1);
  Tap(Thumb, 2);
  Tap(Index, 3);
  for (const char* frame : {"[0 began 1 0]", "[0 ended 1 0]", "[0 began 2 0]", "[0 ended 2 0]",
                            "[0 began 3 0]", "[0 ended 3 0]", ""}) {
    EXPECT_EQ(NextFrame(), frame);
  }
}

TEST_F(TouchTrackerTest, FingersKeepTheirOrderAndIds) {
  tracker.Press(Thumb, {1, 0});
  tracker.Press(Index, {2, 0});
  EXPECT_EQ(NextFrame(), "[0 began 1 0][1 began 2 0]");
  tracker.Release(Thumb, {1, 0});
  // This press waits until the end of the old touch has been shown, then takes the freed id 0 but
  // the last place.
  tracker.Press(Thumb, {3, 0});
  EXPECT_EQ(NextFrame(), "[0 ended 1 0][1 rests 2 0]");
  EXPECT_EQ(NextFrame(), "[1 rests 2 0][0 began 3 0]");
}

TEST_F(TouchTrackerTest, CancelingEndsHeldTouchesAndKeepsFinishedTaps) {
  tracker.Press(Thumb, {1, 0});
  NextFrame();
  Tap(Index, 2);
  tracker.Press(Index, {3, 0});
  // Thumb was already shown and is canceled. Index's second press was not shown yet and vanishes,
  // while its finished tap still plays out.
  tracker.CancelHeld();
  tracker.Release(Thumb, {1, 0});
  EXPECT_EQ(NextFrame(), "[0 canceled 1 0][1 began 2 0]");
  EXPECT_EQ(NextFrame(), "[1 ended 2 0]");
  EXPECT_EQ(NextFrame(), "");
}

TEST_F(TouchTrackerTest, ATouchWhoseReleaseWasLostIsCanceledByTheNextPress) {
  tracker.Press(Thumb, {1, 0});
  NextFrame();
  tracker.Press(Thumb, {2, 0});
  EXPECT_EQ(NextFrame(), "[0 canceled 1 0]");
  EXPECT_EQ(NextFrame(), "[0 began 2 0]");
}

}  // namespace
}  // namespace Engine
