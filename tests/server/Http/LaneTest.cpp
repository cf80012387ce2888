/*
 * Checks that a lane shares its turns among those who wait, instead of serving them as they came.
 */
#include <gtest/gtest.h>

#include <future>
#include <string>

#include "server/Http/Lane.h"

namespace Server {
namespace {

TEST(LaneTest, NobodyWaitsForAllThatAnotherHasAskedFor) {
  std::string order;
  std::promise<void> hasBegun, areWaiting, areDone;
  Lane lane;
  // Keeps the lane busy until everything else is queued, or the first calls would run before they
  // had rivals.
  lane.HandOver({3, 4}, [&] {
    hasBegun.set_value();
    areWaiting.get_future().wait();
  });
  hasBegun.get_future().wait();
  for (int call = 0; call < 3; call++) lane.HandOver({1, 1}, [&] { order += "a"; });
  lane.HandOver({1, 1}, [&] { areDone.set_value(); });
  lane.HandOver({1, 2}, [&] { order += "b"; });
  lane.HandOver({2, 3}, [&] { order += "c"; });
  areWaiting.set_value();
  areDone.get_future().wait();
  // The first numbers take turns, 1 then 2 (a, c); within 1 the second numbers do (b, then a).
  EXPECT_EQ(order, "acbaa") << "nor for all who ask from there";
}

}  // namespace
}  // namespace Server
