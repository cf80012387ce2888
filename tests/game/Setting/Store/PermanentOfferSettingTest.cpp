/*
 * Checks that an offer's price is written in dollars with two decimals and a comma between groups
 * of three digits, from zero up to over a million.
 */
#include <gmock/gmock.h>

#include "game/Setting/Store/PermanentOfferSetting.h"

namespace Tovra {
namespace {

TEST(PermanentOfferSetting, WritesItsPriceWithCentsAndGroups) {
  const std::pair<float, const char*> cases[] = {
      {0, "$0.00"}, {9.99f, "$9.99"}, {999, "$999.00"}, {1234567.5f, "$1,234,567.50"}};
  for (const auto& [price, text] : cases) {
    PermanentOfferSetting offer;
    offer.IAPPrice = price;
    EXPECT_EQ(offer.IAPPriceFormatted(), text);
  }
}

}  // namespace
}  // namespace Tovra
