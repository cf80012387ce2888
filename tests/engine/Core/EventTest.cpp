/*
 * Checks an event whose handlers subscribe, end, raise, throw or destroy it while it is being
 * raised. Handlers append to heard, which Raise clears first, so one string shows who was called
 * and in what order.
 */
#include <gmock/gmock.h>

#include "bench/samples/Allocations.h"
#include "engine/Core/Counters.h"
#include "engine/Core/Event.h"

namespace Engine {
namespace {

class EventTest : public testing::Test {
 protected:
  auto Note(char letter) {
    return [this, letter] { heard += letter; };
  }
  std::string Raise() {
    heard.clear();
    event->Raise();
    return heard;
  }

  Lifetime owner;
  std::optional<Event<>> event{std::in_place};
  std::string heard;
};

TEST_F(EventTest, KeepsDuplicatesButAHandleReplacesItsEarlierSubscription) {
  Subscription handle;
  for (int show = 0; show < 2; show++) {
    event->Subscribe(owner, Note('a'));
    // Assigning to the handle ends the subscription it held, so two rounds leave a, a, b.
    handle = event->Subscribe(owner, Note('b'));
  }
  EXPECT_EQ(Raise(), "aab");
  EXPECT_EQ(AllocationsDuring([&] { event->Raise(); }), 0);
  handle.End();
  EXPECT_EQ(Raise(), "aa");
}

TEST_F(EventTest, ChangesDuringARaiseCountFromTheNextButAnEndedOwnerIsNeverCalled) {
  const int before = Counters::Live.Subscriptions;
  std::optional<Lifetime> doomed(std::in_place);
  Subscription first;
  Subscription second;
  first = event->Subscribe(owner, [&] {
    first.End();
    second.End();
    doomed.reset();
    event->Subscribe(owner, Note('n'));
    event->Raise();
    heard += '|';
  });
  second = event->Subscribe(owner, Note('b'));
  event->Subscribe(*doomed, Note('x'));
  // The inner raise already reaches the new handler, hence n before the bar. The outer one still
  // calls b, though its subscription has ended, but not x, whose owner is gone.
  EXPECT_EQ(Raise(), "n|b");
  EXPECT_EQ(Raise(), "n");
  EXPECT_EQ(Counters::Live.Subscriptions, before + 1);
}

TEST_F(EventTest, AFailureReachesTheRaiserAndLeavesTheEventSound) {
  event->Subscribe(owner, Note('a'));
  Subscription failing = event->Subscribe(owner, [] { throw std::runtime_error("no"); });
  event->Subscribe(owner, Note('c'));
  EXPECT_THROW(Raise(), std::runtime_error);
  EXPECT_EQ(heard, "a");
  failing.End();
  EXPECT_EQ(Raise(), "ac");
}

TEST_F(EventTest, AHandlerMayDestroyTheEvent) {
  // Forty letters outgrow a string's inner buffer, so the text is on the heap and is read after
  // the event is gone: the running handler must outlive it.
  const Subscription handle = event->Subscribe(owner, [this, farewell = std::string(40, 'z')] {
    event.reset();
    heard = farewell;
  });
  event->Subscribe(owner, Note('b'));
  EXPECT_EQ(Raise(), std::string(40, 'z'));
  EXPECT_FALSE(handle.IsActive());
}

}  // namespace
}  // namespace Engine
