/*
 * Drives a state machine held by a component on a test stage. Step passes each frame to Update,
 * and the enter and exit steps write to Calls, so their order can be read as one string. The state
 * is changed both from outside, by the test, and from within a step.
 */
#include "engine/Clips/StateMachine.h"
#include "engine/Routines/Waits.h"
#include "tests/support/StageTest.h"

using namespace Engine;

namespace {

enum class Task { Idle, Trimming, Unloading, Leaving };
constexpr auto EnumNames(Task) { return "Idle, Trimming, Unloading, Leaving"; }

struct Hand : Component {
  void Created() override {
    Machine.Initialize(*this)
        .Add(Task::Idle, &Hand::Idle_Enter)
        .Add(Task::Trimming, nullptr, &Hand::Trimming_Update, &Hand::Trimming_Exit)
        .Add(Task::Unloading, &Hand::Unloading_Enter, &Hand::Unloading_Update);
  }
  void Step() override { Machine.Update(); }

  virtual void Idle_Enter() { Calls += "idle "; }
  void Trimming_Update() {
    if (Machine.TimeInState() > 0.5f) Machine.ChangeState(Task::Idle);
  }
  void Trimming_Exit() {
    Calls += "deliver ";
    // Runs while the change to Idle is under way; Leaving must win, without a second exit or
    // Idle's enter.
    if (LeavesAfterTrim) Machine.ChangeState(Task::Leaving);
  }
  Routine<> Unloading_Enter() {
    // Unloading_Update would leave at once, so "unloaded" is heard only if updates wait for this
    // routine.
    co_await Seconds(1);
    Calls += "unloaded ";
  }
  void Unloading_Update() { Machine.ChangeState(Task::Idle); }

  StateMachine<Task> Machine;
  std::string Calls;
  bool LeavesAfterTrim = false;
};

struct Apprentice final : Hand {
  // Reached although the base registers &Hand::Idle_Enter, since a call through a member pointer
  // is still virtual.
  void Idle_Enter() override { Calls += "yawn "; }
};

using StateMachineTest = StageTest;

TEST_F(StateMachineTest, AChangeRunsExitThenEnterAndOneToTheSameStateDoesNothing) {
  Hand& hand = Root().AddChild("Hand").Add<Apprentice>();
  EXPECT_EQ(hand.Machine.StateName(), "");
  hand.Machine.ChangeState(Task::Trimming);
  RunFor(0.4);
  // Must not restart the time in the state, or 0.2 more seconds would not pass 0.5.
  hand.Machine.ChangeState(Task::Trimming);
  EXPECT_EQ(hand.Calls, "");
  RunFor(0.2);
  EXPECT_EQ(hand.Calls, "deliver yawn ");
  EXPECT_EQ(hand.Machine.StateName(), "Idle");
}

TEST_F(StateMachineTest, AnExitStepThatChangesTheStateRunsOnce) {
  Hand& hand = Root().AddChild("Hand").Add<Hand>();
  hand.LeavesAfterTrim = true;
  hand.Machine.ChangeState(Task::Trimming);
  RunFor(1);
  EXPECT_EQ(hand.Calls, "deliver ");
  EXPECT_EQ(hand.Machine.State(), Task::Leaving);
}

TEST_F(StateMachineTest, AnEnterRoutineComesBeforeUpdatesAndEndsWithItsState) {
  Hand& hand = Root().AddChild("Hand").Add<Hand>();
  hand.Machine.ChangeState(Task::Unloading);
  RunFor(2);
  hand.Machine.ChangeState(Task::Unloading);
  hand.Machine.ChangeState(Task::Leaving);
  RunFor(2);
  EXPECT_EQ(hand.Calls, "unloaded idle ");
}

}  // namespace
