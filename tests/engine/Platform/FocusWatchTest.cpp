/*
 * Polls one FocusWatch every 0.05 seconds of made-up time and counts how often it reports that the
 * player left. The watch remembers earlier calls, so each stretch must begin where the last one
 * ended.
 */
#include <gtest/gtest.h>

#include "engine/Platform/FocusWatch.h"

namespace Engine {
namespace {

int CountLeavings(FocusWatch& watch, double from, double to, bool hasFocus) {
  int count = 0;
  for (double now = from; now < to; now += 0.05) count += watch.HasJustLeft(hasFocus, now);
  return count;
}

TEST(FocusWatchTest, APlayerHasLeftOnceHeLooksElsewhereForMoreThanAGlance) {
  FocusWatch watch;
  EXPECT_EQ(CountLeavings(watch, 0, 60, false), 0) << "without ever having had the focus";
  double now = 60;
  // Each absence here lasts 2.5 seconds before the next glance; the unbroken hour afterwards is
  // reported once.
  for (int glance = 0; glance < 10; glance++, now += 4) {
    EXPECT_EQ(CountLeavings(watch, now, now + 1.5, true), 0);
    EXPECT_EQ(CountLeavings(watch, now + 1.5, now + 4, false), 0);
  }
  EXPECT_EQ(CountLeavings(watch, now, now + 3600, false), 1);
  EXPECT_EQ(CountLeavings(watch, now + 3600, now + 3601, true), 0);
  EXPECT_EQ(CountLeavings(watch, now + 3601, now + 3700, false), 1);
}

}  // namespace
}  // namespace Engine
