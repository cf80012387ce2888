/*
 * Checks how work on background threads reports back to the main thread. Results arrive in a later
 * frame in the order of the starts, failures go to a waiting routine or else to the log, and work
 * whose owner has ended is stopped and delivers nothing. Latches hold the threads in a chosen
 * order, so the outcome doesn't depend on timing.
 */
#include <atomic>
#include <latch>
#include <thread>

#include "engine/Routines/Routines.h"
#include "engine/Routines/Workers.h"
#include "tests/support/StageTest.h"

namespace Engine {
namespace {

using testing::ElementsAre;
using testing::HasSubstr;

using WorkersTest = StageTest;

// Sleeps until a stop is requested. If that has already happened, the callback runs in its own
// constructor and the wait ends at once. The latch is declared first because the callback uses it
// and has to be destroyed before it.
int WaitForStop(std::stop_token stop) {
  std::latch stopped(1);
  const std::stop_callback wake(stop, [&] { stopped.count_down(); });
  stopped.wait();
  return 0;
}

Routine<> CatchFailure(std::string& caught) {
  try {
    Job failing([]() -> int { throw std::runtime_error("no seeds"); });
    co_await failing.Result();
  } catch (const std::exception& error) {
    caught = error.what();
  }
}

TEST_F(WorkersTest, WithoutARealClockResultsComeInTheNextFrameInTheOrderOfTheStarts) {
  const Lifetime owner;
  const auto mainThread = std::this_thread::get_id();
  std::latch secondHasRun(1);
  std::string order;
  const auto note = [&](char name) {
    return [&, name](std::thread::id worker) {
      EXPECT_NE(worker, mainThread);
      EXPECT_EQ(std::this_thread::get_id(), mainThread);
      order += name;
    };
  };
  // This work can't pass the latch until the second one is running, yet its result is still
  // expected first.
  Workers::Run(
      owner, [&] { return secondHasRun.wait(), std::this_thread::get_id(); }, note('a'));
  Workers::Run(
      owner, [&] { return secondHasRun.count_down(), std::this_thread::get_id(); }, note('b'));
  RunFrames();
  EXPECT_EQ(order, "ab");
}

TEST_F(WorkersTest, AFailureGoesToTheRoutineThatWaitsOrElseToTheLog) {
  const Lifetime owner;
  std::string caught;
  Routines::Start(owner, CatchFailure(caught));
  Workers::Run(
      owner, []() -> int { throw std::runtime_error("no water"); }, [](int) { ADD_FAILURE(); });
  RunFrames();
  EXPECT_EQ(caught, "no seeds");
  EXPECT_THAT(TakeLog(), ElementsAre(HasSubstr("no water")));
}

TEST(Workers, WorkHoldsUpNoFrameAndIsStoppedUnheardWhenItsOwnerOrTheEngineEnds) {
  const Lifetime lasting;
  std::latch firstHasStopped(1);
  std::atomic<bool> secondHasStopped = false;
  {
    Workers workers(false);
    const auto never = [](int) { ADD_FAILURE(); };
    {
      const Lifetime brief;
      Workers::Run(
          brief, [&](std::stop_token stop) { return WaitForStop(stop), firstHasStopped.count_down(), 0; },
          never);
      Workers::Run(
          lasting, [&](std::stop_token stop) { return WaitForStop(stop), secondHasStopped = true, 0; },
          never);
      // Both works are still blocked here, so a delivery that waited for them would hang.
      workers.Deliver();
    }
    firstHasStopped.wait();
    workers.Deliver();
    EXPECT_FALSE(secondHasStopped);
  }
  // Holds only if the end of `workers` stops the second work and waits for its thread.
  EXPECT_TRUE(secondHasStopped);
}

}  // namespace
}  // namespace Engine
