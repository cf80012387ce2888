/*
 * Runs one table of boosters through ToReadable and compares the wording by manager role, down to
 * the fallback for a type that has no words of its own.
 */
#include <gmock/gmock.h>

#include "game/Setting/Booster.h"

namespace Tovra {
namespace {

TEST(Booster, ReadsAsSuitsItsTypeAndRoom) {
  using enum ManagerRoles;
  // For Duration the role decides how the number is read: 0.25 is a share taken off in the grow
  // room (-25%), 0.8 a factor on the sale time (1 - 0.8 = 20% off), and 0.25 a factor again when
  // bottling (1 / 0.25 = 4x). An upgrade cost of 0.125 loses its half percent.
  const std::tuple<BoosterTypes, float, ManagerRoles, std::string_view> cases[] = {
      {BoosterTypes::Duration, 0.25f, GrowRoom, "-25% Trim Time"},
      {BoosterTypes::Duration, 0.8f, Dispensary, "-20% Sale Time"},
      {BoosterTypes::Duration, 0.25f, StockRoom, "4x Bottling Rate"},
      {BoosterTypes::Production, 1.1f, GrowRoom, "1.1x Production"},
      {BoosterTypes::Production, 2, StockRoom, "2x Bottle Size"},
      {BoosterTypes::Profit, 3, GrowRoom, "3x Bud Production"},
      {BoosterTypes::Profit, 3, Dispensary, "3x Sale Price"},
      {BoosterTypes::Profit, 3, None, "3x Profit"},
      {BoosterTypes::UpgradeCost, 0.125f, GrowRoom, "-12% Upgrade Cost"},
      {BoosterTypes::AddWorker, 1, GrowRoom, "+1 Worker"},
      {BoosterTypes::AddSweeper, 1.5f, GrowRoom, "+1.5 Sweepers"},
      {BoosterTypes::Restock, 2, Dispensary, "Restock 2x orders"},
      {BoosterTypes::Restock, 2, GrowRoom, ""},
      {BoosterTypes::Automate, 1, GrowRoom, "1xAutomate"},
      {static_cast<BoosterTypes>(40), 1, GrowRoom, "1x40"},
  };
  for (const auto& [type, effect, role, text] : cases)
    EXPECT_EQ((Booster{type, effect}.ToReadable(role)), text);
}

}  // namespace
}  // namespace Tovra
