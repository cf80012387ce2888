/*
 * Checks when a sale is live and how many seconds it has left, with both ends of its period
 * included.
 */
#include <gmock/gmock.h>

#include "engine/Records/Json.h"
#include "game/Setting/Store/SaleSetting.h"

namespace Tovra {
namespace {

TEST(SaleSetting, IsLiveFromItsFirstToItsLastSecondIfItMultipliesAnything) {
  auto sale = Engine::Json::Parse<SaleSetting>(R"({"st": "GemsMultiplier", "m": 2, "sts": 100, "ets": 200})");
  EXPECT_TRUE(sale.IsLive(100) && sale.IsLive(200));
  EXPECT_FALSE(sale.IsLive(99) || sale.IsLive(201));
  EXPECT_EQ(sale.TimeRemaining(150), 50);

  // Multiplying by 1 changes nothing, so the gem sale counts as over; other sale types ignore the
  // multiplier.
  sale.Multiplier = 1;
  EXPECT_EQ(sale.TimeRemaining(150), 0);
  sale.SaleType = "Other";
  EXPECT_TRUE(sale.IsLive(150));
}

}  // namespace
}  // namespace Tovra
