#include <gtest/gtest.h>

#include <future>
#include <string>

#include "server/Http/Lane.h"

namespace Server {
namespace {

TEST(LaneTest, NobodyWaitsForAllThatAnotherHasAskedFor) {
  std::string order;
  std::promise<void> areWaiting, areDone;
  Lane lane;
  lane.HandOver(1, [&] { areWaiting.get_future().wait(); });
  for (int call = 0; call < 3; call++) lane.HandOver(1, [&] { order += "a"; });
  lane.HandOver(1, [&] { areDone.set_value(); });
  lane.HandOver(2, [&] { order += "b"; });
  areWaiting.set_value();
  areDone.get_future().wait();
  EXPECT_EQ(order, "baaa");
}

}  // namespace
}  // namespace Server
