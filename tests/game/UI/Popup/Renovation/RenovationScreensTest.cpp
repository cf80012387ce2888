/*
 * Opens the renovation popup for a town and checks what it offers, what a renovation costs and
 * what it leaves behind. Tests set the town's cash as a share of the next price, tap through the
 * layout choice or the gem purchase, and let the renovation arrive. They then compare the prestige
 * count, the cash, the kept plots and the tokins.
 */
#include "bench/samples/Absence.h"
#include "engine/Interface/Label.h"
#include "engine/Scene/Search.h"
#include "game/Economy/GameStateQuery.h"
#include "game/Setting/LocationPrestigeSetting.h"
#include "game/State/GameState.h"
#include "game/State/Locations/GrowLocationState.h"
#include "game/State/Locations/PlotState.h"
#include "game/UI/Doobers/DooberController.h"
#include "game/UI/Popup/Screens.h"
#include "game/Util/EngineExtensions.h"
#include "tests/support/TownsTest.h"

namespace Tovra {
namespace {

class RenovationScreensTest : public TownsTest {
 protected:
  // Needs a town that still has a renovation ahead, since NextPrestige is dereferenced unchecked.
  static double Price(std::string_view townId) { return Town(townId).NextPrestige()->Cost(); }
  // Returns the first of these parts that is active in the tree, or an empty string if none is.
  static std::string Action() {
    for (const char* name : {"Prestige", "NotEnoughCash", "Travel", "PowerStation", "Maxed"}) {
      if (Part(name).IsActiveInTree()) return name;
    }
    return "";
  }
  void Ask(std::string_view townId) {
    Screens::Show("PopupPrestige", {.Key = std::string(townId)});
    Run();
  }
};

TEST_F(RenovationScreensTest, TheScreenOffersWhatCanBeDoneNextAndFollowsTheCash) {
  // Share is the part of the next price held in cash. Town 1 after 5 renovations has no next one,
  // so its cash is zero and the screen says "Maxed". Town 2 says "Travel" with or without the
  // money.
  const struct {
    const char* Town;
    int Renovations;
    double Share;
    const char* Action;
  } cases[] = {{"1", 0, 1, "Prestige"}, {"1", 0, 0.9, "NotEnoughCash"}, {"2", 0, 1, "Travel"},
               {"2", 0, 0, "Travel"},   {"1", 5, 0, "Maxed"},           {"31", 1, 1, "PowerStation"}};
  for (const auto& test : cases) {
    Town(test.Town).PrestigeCount = test.Renovations;
    const auto& next = Town(test.Town).NextPrestige();
    SetCash(test.Town, next ? next->Cost() * test.Share : 0);
    Ask(test.Town);
    EXPECT_EQ(Action(), test.Action) << test.Town << ' ' << test.Share;
    Screens::HideAll();
  }
  // The table has left this town at 5 renovations. The cash then comes while the screen is open,
  // which has to follow without being shown again.
  Town("1").PrestigeCount = 0;
  SetCash("1", 0);
  Ask("1");
  SetCash("1", Price("1"));
  Run(0.1);
  EXPECT_EQ(Action(), "Prestige");
}

TEST_F(RenovationScreensTest, GemsCoverTheRestAndPayForOneRenovation) {
  // Cash is priced by what the business earns.
  PlotState& table = *Town("1").FindOrCreatePlot(1);
  table.SetStrainKey("Strain1");
  table.AddLevels(400);
  State().AddGems(100'000, false, "test");
  // Leaves a minute of income and a fraction missing, so that gems have to cover a broken amount.
  SetCash("1", Price("1") - 0.3 - 60 * GameStateQuery::Instance()->ProfitPerSecond());
  Ask("1");
  Tap("GetCash");
  ASSERT_TRUE(Screens::IsVisible("PopupLazyPurchase"));
  // Kept for both taps, the second of which must not pay for another renovation.
  const Engine::SceneObject& buy = Part("BuyButton");
  finger.Tap(buy);
  finger.Tap(buy);
  Arrive();
  EXPECT_EQ(Town("1").PrestigeCount, 1);
  EXPECT_LT(Cash("1"), 1000);
  EXPECT_TRUE(Screens::IsVisible("PopupPrestigeCelebration"));

  Run(5);
  const std::string promised = EngineExtensions::ReadableWithDecimals(Town("1").PrestigeProfitMultiplier());
  // Makes sure that the multiplier has decimals, so the label check below would notice if they
  // were dropped.
  EXPECT_TRUE(promised.find('.') != promised.npos);
  EXPECT_EQ(Engine::FindBelow<Engine::Label>(Part("Level"))->Text(), 'x' + promised + " profit!");
}

TEST_F(RenovationScreensTest, AVipIsAskedAboutTheLayoutThoughCashIsMissing) {
  Bench::BecomeVip();
  SetCash("1", 0.9 * Price("1"));
  Ask("1");
  Tap("GetCash");
  EXPECT_TRUE(Screens::IsVisible("PopupPrestigeOptions"));
  EXPECT_FALSE(Screens::IsVisible("PopupLazyPurchase"));
  // The layout is chosen first; only then does the missing cash come up.
  finger.Tap(*Engine::FindNamed(Part("Fresh"), "Choose"));
  EXPECT_TRUE(Screens::IsVisible("PopupLazyPurchase"));
}

TEST_F(RenovationScreensTest, AVipKeepsTheLayoutAndGetsItsMilestonesOnceMore) {
  Bench::BecomeVip();
  PlotState& table = *Town("1").FindOrCreatePlot(1);
  table.SetStrainKey("Strain1");
  table.AddLevels(60);
  // Read before the renovation, which changes the town it is computed from.
  const int tokins = Town("1").MilestonePrestigeTokinRewardCount();
  const int before = State().Tokins();
  SetCash("1", 2 * Price("1"));
  Ask("1");
  Tap("Renovate");
  ASSERT_TRUE(Screens::IsVisible("PopupPrestigeOptions"));
  finger.Tap(*Engine::FindNamed(Part("Keep"), "Choose"));
  Arrive();
  Run(4);
  EXPECT_EQ(Town("1").AssignedPlotCount(), 1);
  EXPECT_GT(tokins, 0);
  // The tokins are on the balance while the celebration is still open. The icons that fly
  // afterwards are only for show and must not add to it.
  EXPECT_EQ(State().Tokins(), before + tokins);

  // They fly as the celebration closes, whichever way that is, and only once.
  Screens::HideAll();
  EXPECT_EQ(DooberController::Instance()->AmountInFlight(DooberKind::Tokins), tokins);
  Run(5);
  // A second hide after the icons have landed must not send them off again.
  Screens::HideAll();
  EXPECT_EQ(DooberController::Instance()->IconsInFlight(), 0);
}

}  // namespace
}  // namespace Tovra
