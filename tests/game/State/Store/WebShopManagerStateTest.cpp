/*
 * Sends a pending web shop reward through loading, writing and loading again. The written text
 * holds the same values under two spellings of their keys, and reading it back must not count them
 * twice.
 */
#include <gmock/gmock.h>

#include "engine/Records/Json.h"
#include "game/State/Store/LinkActionWebShopPendingRewardModel.h"
#include "game/State/Store/WebShopManagerState.h"

namespace Tovra {
namespace {

using testing::HasSubstr;
namespace Json = Engine::Json;

TEST(WebShopManagerState, APendingRewardIsWrittenWithItsRepeatsAndDoesNotGrowByLoading) {
  const std::string saved = Json::Write(Json::Parse<WebShopManagerState>(R"({"pr":[{
    "items": [{"id": "gems", "quantity": 500}],
    "order_info": {"id": "o1", "payment_currency": "EUR", "payment_amount": 4.99},
    "daily_reward_info": {"key": "week", "day_number": 3}}]})"));
  EXPECT_THAT(saved, HasSubstr(R"("Items":[{"id":"gems","quantity":500,"source":"","is_bonus":false,)"
                               R"("Id":"gems","Quantity":500,"Source":"","IsBonus":false}])"));
  // Price and Currency repeat payment_amount and payment_currency, so both spellings must carry
  // the same value.
  EXPECT_THAT(saved, HasSubstr(R"("payment_amount":4.99,"Id":"o1","Price":4.99,"Currency":"EUR"})"));
  EXPECT_THAT(saved, HasSubstr(R"("day_number":3,"Key":"week","DayNumber":3})"));

  const auto loaded = Json::Parse<WebShopManagerState>(saved);
  const auto& items = loaded.LinkActionWebShopPendingRewardModels.at(0)->Items;
  ASSERT_EQ(items.size(), 1u);
  // Adding up the repeats would give 1000, or two items, and more with each load.
  EXPECT_EQ(items[0]->Quantity, 500);
}

}  // namespace
}  // namespace Tovra
