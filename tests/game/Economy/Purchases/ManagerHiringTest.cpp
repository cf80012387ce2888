#include "game/Economy/Purchases/ManagerHiring.h"
#include "tests/support/SmallBusinessTest.h"

namespace Tovra {
namespace {

using enum ManagerRoles;
using ManagerHiringTest = SmallBusinessTest;

TEST_F(ManagerHiringTest, AShiftPaysOnlyWhereTheBusinessWaitsForThatRoomAlone) {
  const Engine::Ptr<GrowLocationState> place = state->FindLocationState("1");
  const auto paying = [&] {
    std::vector<ManagerRoles> roles;
    for (const ManagerRoles role : {GrowRoom, StockRoom, Dispensary}) {
      if (ManagerHiring::Post{place, role, "row1"}.PaysForShift()) roles.push_back(role);
    }
    return roles;
  };
  const ManagerHiring::Post row{place, GrowRoom, "row1"}, bottler{place, StockRoom, {}};
  EXPECT_TRUE(row.IsIdle() && bottler.IsIdle());
  EXPECT_THAT(paying(), testing::IsEmpty());

  SetRates(*first, 4, 5, 6);
  EXPECT_FALSE(row.IsIdle() || bottler.IsIdle());
  EXPECT_THAT(paying(), testing::ElementsAre(GrowRoom));
  SetRates(*first, 6, 5, 7);
  EXPECT_THAT(paying(), testing::ElementsAre(StockRoom));
  for (const int dispensary : {500, 501}) {
    SetRates(*first, 600, 500, dispensary);
    EXPECT_THAT(paying(), testing::IsEmpty());
  }
}

}  // namespace
}  // namespace Tovra
