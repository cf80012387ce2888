/*
 * Checks how the strains that a table may grow are sorted and grouped. The first test sorts
 * made-up choices by profit and seeds, without a game. The second plants a table and compares the
 * groups at home with those at a card event, where the direction of sorting is stored separately.
 */
#include "game/Managers/Strains/StrainChoices.h"
#include "game/Setting/PlotSetting.h"
#include "game/Setting/StrainSetting.h"
#include "game/State/Locations/GrowLocationState.h"
#include "game/State/Locations/PlotState.h"
#include "game/State/Root/SavedAccount.h"
#include "tests/support/CardsTest.h"

namespace Tovra {
namespace {

using StrainChoicesTest = CardsTest;

std::string KeysOf(const std::vector<StrainChoice>& choices) {
  std::string keys;
  for (const StrainChoice& choice : choices) keys += choice.Strain->Key;
  return keys;
}

TEST(StrainOrderTest, ProfitDecidesUnlessItIsLessThanOneApartAndThenSeedsDo) {
  const struct {
    std::vector<std::pair<double, int>> ProfitsAndSeeds;
    std::string HighToLow;
  } cases[] = {{{{10, 9}, {11, 1}}, "BA"},
               {{{10, 9}, {10.5, 1}}, "AB"},
               {{{10, 1}, {10, 1}}, "AB"},
               // Each is near its neighbour, but the ends are not near each other.
               {{{10, 3}, {10.6, 2}, {11.2, 1}}, "BCA"}};
  // In the first row the profits are a whole one apart, so 11 beats 10 despite fewer seeds. In the
  // second they differ by 0.5, so 9 seeds beat 1. In the last, A beats B and B beats C by seeds,
  // yet C beats A by profit, so the result has to be pinned down.
  for (const auto& [values, expected] : cases) {
    std::vector<StrainChoice> choices;
    for (const auto& [profit, seeds] : values) {
      choices.push_back({Engine::MakePtr<StrainSetting>(), profit, seeds});
      choices.back().Strain->Key = static_cast<char>('A' + choices.size() - 1);
    }
    std::vector<StrainChoice> rising = choices;
    StrainChoices::Sort(choices, true);
    StrainChoices::Sort(rising, false);
    EXPECT_EQ(KeysOf(choices), expected);
    // Rising is the exact reverse even for the full tie of the third row, which gives BA.
    EXPECT_EQ(KeysOf(rising), std::string(expected.rbegin(), expected.rend()));
  }
}

TEST_F(StrainChoicesTest, AnEventOffersItsOwnStrainsAndKeepsItsOwnOrder) {
  PlotState& table = *StandAt("1").FindOrCreatePlot(1);
  // This uses up the last free seed of "Rich" and so moves it to the strains that are out of
  // seeds.
  table.SetStrainKey("Rich");
  const PlotSetting& setting = *table.plotSetting();
  const StrainChoices atHome = StrainChoices::For(setting);
  EXPECT_EQ(KeysOf(atHome.Unlocked) + '/' + KeysOf(atHome.OutOfSeeds) + '/' + KeysOf(atHome.Locked),
            "Plain/Rich/Mild");

  // A stored word that is not known must not break the sorting; it counts as not high to low.
  state->Account->StrainSortOrder = "unheard of";
  EXPECT_FALSE(StrainChoices::IsHighToLow());
  StrainChoices::ToggleOrder();
  StartCardEvent();
  StandAt("eventA");
  StrainChoices::ToggleOrder();
  EXPECT_EQ(state->Account->StrainSortOrder + state->Account->EventStrainSortOrder, "lthhtl");
  // The setting is still that of the table in town 1. Where the player stands decides, so just the
  // event's "Guest" is offered.
  const StrainChoices away = StrainChoices::For(setting);
  EXPECT_EQ(KeysOf(away.Unlocked) + KeysOf(away.OutOfSeeds) + KeysOf(away.Locked), "Guest");
}

}  // namespace
}  // namespace Tovra
