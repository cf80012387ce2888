/*
 * Checks the engine behind the tweens: delays, loops, sequences, callbacks, killing, completing,
 * failures and awaiting. Time passes only when a test calls Step, so the expected values can be
 * worked out by hand. Move drives the fixture's value in a straight line, and Note appends a
 * letter to a string whose order tells which callbacks ran and when. Handles act on tweens
 * directly, while the static functions of Tweens find them by owner, id or target.
 */
#include <gmock/gmock.h>

#include "bench/samples/Allocations.h"
#include "engine/Core/Counters.h"
#include "engine/Routines/Routines.h"
#include "engine/Tweens/Tweens.h"
#include "tests/support/CapturedLog.h"

namespace Engine {
namespace {

using testing::ElementsAre;
using testing::HasSubstr;

class TweensTest : public testing::Test {
 protected:
  // A test that provokes log lines must take them out itself, or it fails here.
  ~TweensTest() override { EXPECT_THAT(log.Lines, testing::IsEmpty()); }

  TweenAction Note(char letter) {
    return [this, letter] { calls += letter; };
  }
  Tween Move(double to, float seconds) { return Move(owner, to, seconds); }
  Tween Move(const Mortal& mover, double to, float seconds) {
    const auto get = [this] { return value; };
    return TweenValue(mover, get, to, seconds, [this](double now) { value = now; }).WithEase(Ease::Linear);
  }
  // The numbers are steps and not points in time: {0.5, 0.75} ends at 1.25 seconds.
  std::vector<double> ValuesAfter(std::initializer_list<float> steps) {
    std::vector<double> values;
    for (const float seconds : steps) {
      tweens.Step(seconds);
      values.push_back(value);
    }
    return values;
  }

  CapturedLog log;
  Tweens tweens;
  Lifetime owner;
  std::string calls;
  double value = 0;
};

TEST_F(TweensTest, WaitsOutItsDelayThenEasesFromTheValueItFinds) {
  const Tween tween =
      Move(20, 1).WithEase(Ease::OutQuad).WithDelay(1).OnStart(Note('s')).OnComplete(Note('c'));
  tweens.Step(0.5f);
  EXPECT_EQ(calls, "");
  // Changed during the delay to show that the start is read when the delay ends. Half a second in,
  // the value is 4 + 16 * 0.75 = 16.
  value = 4;
  EXPECT_THAT(ValuesAfter({1, 0.5f}), ElementsAre(16, 20));
  EXPECT_FALSE(tween.IsPlaying());
  // The tween is over, so its handle has nothing to act on and these calls are ignored.
  tween.OnComplete(Note('x')).Loop(2).Complete();
  EXPECT_EQ(calls, "sc");
  EXPECT_EQ(Counters::Live.Tweens, 0);
}

TEST_F(TweensTest, LoopsRestartOrGoBackAndForth) {
  Move(8, 1).From(2).Relative().Loop(2).OnLoop(Note('l')).OnComplete(Note('c'));
  // Relative makes the goal 2 + 8 = 10. At 1.25 seconds the second pass is a quarter done: 2 + 8 *
  // 0.25 = 4. OnLoop also reports the last pass, before the completion.
  EXPECT_THAT(ValuesAfter({0.5f, 0.75f, 5}), ElementsAre(6, 4, 10));
  EXPECT_EQ(calls, "llc");

  const Tween pulse = Move(18, 1).LoopForever(Looping::BackAndForth);
  // Going from 10 to 18, it is on its way back at 1.25 seconds: 18 - 2 = 16. At 102.25 it is
  // outward bound again: 10 + 2 = 12.
  EXPECT_THAT(ValuesAfter({0.5f, 0.75f, 101}), ElementsAre(14, 16, 12));
  pulse.Complete();
  // Completing an endless back-and-forth tween leaves it at its start.
  EXPECT_EQ(value, 10);
  EXPECT_FALSE(pulse.IsPlaying());
}

TEST_F(TweensTest, LoopingSequenceReplaysItsStepsAndCallsOnlyOnTheWayOut) {
  const auto build = [this](Looping looping) {
    value = 0;
    Sequence(owner)
        .Wait(1)
        .Append(Move(4, 1))
        .Call(Note('a'))
        .Append(Move(12, 1))
        .Loop(3, looping)
        .OnLoop(Note('l'));
  };
  build(Looping::Restart);
  // One pass lasts 3 seconds. At 3.5 the second pass is in its wait, and the value must be back at
  // 0 instead of keeping what the first pass left.
  EXPECT_THAT(ValuesAfter({2.5f, 1, 1, 9}), ElementsAre(8, 0, 2, 12));
  EXPECT_EQ(std::exchange(calls, ""), "alalal");
  build(Looping::BackAndForth);
  // At 3.25 the sequence runs backwards, a quarter second from its end: 12 - 2 = 10. The call in
  // the middle is passed backwards in the second pass but stays silent, so there are two a's for
  // three passes.
  EXPECT_THAT(ValuesAfter({3.25f, 1.25f, 1, 2, 9}), ElementsAre(10, 2, 0, 2, 12));
  EXPECT_EQ(calls, "allal");
}

TEST_F(TweensTest, EndlessTweensWithoutLengthOrInsideASequenceCanBePlayedAndCompleted) {
  // A pass without length uses up no time, so a step must not try to repeat it until its time is
  // spent.
  const Tween idle = Sequence(owner).Call([] {}).LoopForever();
  const Tween outer = Sequence(owner).Append(Move(4, 1).LoopForever()).OnComplete(Note('c'));
  // The endless step holds the outer sequence; after 10.5 seconds it is halfway through a pass
  // from 0 to 4.
  EXPECT_THAT(ValuesAfter({10.5f}), ElementsAre(2));
  Tweens::Complete(owner);
  EXPECT_EQ(value, 4);
  EXPECT_EQ(calls, "c");
  EXPECT_FALSE(idle.IsPlaying() || outer.IsPlaying());
}

TEST_F(TweensTest, CallsComeOnceAndInOrderHoweverTimePasses) {
  const std::function<void(Tween)> ways[] = {[this](Tween) { tweens.Step(10); },
                                             [](Tween tween) { tween.Complete(); },
                                             [this](Tween) { Tweens::Complete(owner); },
                                             [this](Tween tween) {
                                               while (tween.IsPlaying()) tweens.Step(1 / 60.0f);
                                             }};
  for (const auto& pass : ways) {
    const Sequence inner = Sequence(owner).Call(Note('b')).Wait(0.8f).Call(Note('e'));
    // Join starts the move together with inner, so c comes at 0.3, d at 0.5, and e and f at 0.8.
    // The empty sequence appended next takes no time.
    const Sequence outer =
        Sequence(owner).Call(Note('a')).Append(inner).Join(Move(1, 0.3f).OnComplete(Note('c')));
    outer.Append(Sequence(owner)).Call(Note('f')).CallAt(0.5f, Note('d')).OnComplete(Note('g'));
    EXPECT_EQ(calls, "");
    pass(outer);
    EXPECT_EQ(std::exchange(calls, ""), "abcdefg");
    EXPECT_EQ(Counters::Live.Tweens, 0);
  }
}

TEST_F(TweensTest, KillCallsNothingAndSkippingCallsOnlyItsOwnCompletion) {
  const auto build = [this] {
    return Sequence(owner).Call(Note('a')).Append(Move(4, 1).OnComplete(Note('b'))).OnComplete(Note('c'));
  };
  build().Kill();
  EXPECT_THAT(ValuesAfter({2}), ElementsAre(0));
  // Skip still carries the value to its end but leaves out the calls and completions of the steps
  // inside.
  build().Complete(Callbacks::Skip);
  EXPECT_EQ(value, 4);
  EXPECT_EQ(calls, "c");
}

TEST_F(TweensTest, SequenceMadeByACallbackWaitsForTheNextStep) {
  Sequence current;
  const auto next = [&] { current = Sequence(owner).WithId("step").Call(Note('n')); };
  current = Sequence(owner).WithId("step").Wait(1).Call(next).Call(Note('a'));
  // The callback makes a new sequence under the id being completed. It must not be swept up in the
  // same run, so n is missing here.
  Tweens::Complete("step");
  EXPECT_EQ(calls, "a");
  // The current sequence is the new one, not yet started, so it still accepts a call.
  current.Call(next);
  tweens.Step(1);
  EXPECT_EQ(calls, "an");
  tweens.Step(1);
  EXPECT_EQ(calls, "ann");
}

TEST_F(TweensTest, CallbackMayEndItsOwnSequenceInEveryWay) {
  std::optional<Lifetime> mortal;
  Sequence outer, inner;
  // Each action runs between a and the wait. Killing inner drops only b, as outer goes on with c
  // and d, whereas killing outer or ending its owner stops after a.
  const std::pair<std::function<void()>, const char*> cases[] = {
      {[&] { outer.Kill(); }, "a"},        {[&] { inner.Kill(); }, "acd"},
      {[&] { outer.Complete(); }, "abcd"}, {[&] { inner.Complete(); }, "abcd"},
      {[&] { mortal.reset(); }, "a"},      {[&] { outer.Complete(Callbacks::Skip); }, "ad"}};
  for (const bool completes : {false, true}) {
    for (const auto& [action, expected] : cases) {
      inner = Sequence(owner).Call(Note('a')).Call(action).Wait(1).Call(Note('b'));
      // Replacing the owner ends the previous one, so every case starts with a living owner. The
      // actions hold references and thus see the handles assigned here.
      outer = Sequence(mortal.emplace()).Append(inner).Call(Note('c')).OnComplete(Note('d'));
      completes ? outer.Complete() : tweens.Step(5);
      EXPECT_EQ(std::exchange(calls, ""), expected);
      EXPECT_EQ(Counters::Live.Tweens, 0);
    }
  }
}

TEST_F(TweensTest, StepWhoseOwnerDiedIsSkippedAndTheRestKeepsItsTime) {
  std::optional<Lifetime> mortal(std::in_place);
  Sequence(owner).Append(Move(*mortal, 100, 1).OnComplete(Note('x'))).Append(Move(4, 1));
  mortal.reset();
  // The dead step keeps its second of time without moving the value, so the next move is halfway
  // at 1.5 seconds.
  EXPECT_THAT(ValuesAfter({1, 0.5f}), ElementsAre(0, 2));
  EXPECT_EQ(calls, "");
}

TEST_F(TweensTest, FailureEndsOnlyTheCallbackOrTheTweenOfTheSetter) {
  const Tween broken = TweenValue(owner, 0, 1, 1, [](double) { throw std::runtime_error("setter"); });
  Sequence(owner).Call([] { throw std::runtime_error("call"); }).Append(broken).Call(Note('a'));
  // The throwing setter ends its tween at the first step, which is why two steps log it once.
  ValuesAfter({0.5f, 0.5f});
  EXPECT_EQ(calls, "a");
  EXPECT_THAT(std::exchange(log.Lines, {}), ElementsAre(HasSubstr("call"), HasSubstr("setter")));
}

TEST_F(TweensTest, StartedSequenceRefusesMoreSteps) {
  const Sequence sequence = Sequence(owner).Wait(1);
  tweens.Step(0.5f);
  // The call is refused with a log line, but the chain carries on, so Complete still ends the
  // sequence.
  sequence.Call(Note('x')).Complete();
  tweens.Step(1);
  EXPECT_EQ(calls, "");
  EXPECT_THAT(std::exchange(log.Lines, {}), ElementsAre(HasSubstr("cannot change")));
}

TEST_F(TweensTest, FindsTweensByIdAndTarget) {
  Lifetime target;
  const Tween named = Move(1, 1).WithId("named"), aimed = Move(1, 1).WithTarget(target), plain = Move(1, 1);
  Tweens::Kill("");
  Tweens::Kill(Ref<Lifetime>());
  // The id was given as a literal and is looked up as a string object, so the text has to be
  // compared and not its address.
  EXPECT_TRUE(Tweens::IsTweening(std::string("named")) && Tweens::IsTweening(target));
  Tweens::Kill("named");
  EXPECT_TRUE(!named.IsPlaying() && aimed.IsPlaying());
  Tweens::Kill(target);
  EXPECT_TRUE(!Tweens::IsTweening(target) && plain.IsPlaying());
}

// The routine keeps references across its wait, so both arguments must outlive it.
Routine<> NoteAfter(const Mortal& owner, std::string& calls) {
  co_await Sequence(owner).Wait(1).Call([&calls] { calls += 'a'; });
  calls += 'b';
}

TEST_F(TweensTest, RoutineAwaitsItsEnd) {
  Clock clock(0);
  Routines routines;
  Routines::Start(owner, NoteAfter(owner, calls));
  // The sequence ends in the step of the second frame, after routines had their turn, so the third
  // frame is needed to resume the waiting one.
  for (int frame = 1; frame <= 3; ++frame) {
    clock.BeginFrame(frame * 0.5);
    routines.ResumeDue();
    tweens.Step(0.5f);
  }
  EXPECT_EQ(calls, "ab");
}

TEST_F(TweensTest, PlayingAllocatesNothing) {
  Sequence(owner).Append(Move(4, 1)).Call([] {}).LoopForever();
  Move(1, 1).OnComplete([] {});
  EXPECT_EQ(AllocationsDuring([this] {
              // Three seconds in total cover several restarts of the endless sequence and the end
              // of the other tween.
              for (int i = 0; i < 10; ++i) tweens.Step(0.3f);
            }),
            0);
}

}  // namespace
}  // namespace Engine
