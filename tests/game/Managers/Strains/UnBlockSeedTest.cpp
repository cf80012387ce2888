/*
 * Checks the help for a player whose seeds are all planted: a purchase then raises a common strain
 * by a level, which brings new seeds, and the outcome is reported to the services. The fixture
 * plants every seed and records the raised strains.
 */
#include "game/Core/Events/EconomyEvents.h"
#include "game/Managers/Strains/UnBlockSeed.h"
#include "game/Setting/DefaultSettings.h"
#include "tests/support/CardsTest.h"

using namespace Tovra;
using namespace testing;

namespace {

// "Plain" and "Mild" are common, and all seeds of the unlocked strains are planted.
class UnBlockSeedTest : public CardsTest {
 protected:
  UnBlockSeedTest() {
    const_cast<DefaultSettings&>(Lookups::Defaults()).ShouldUnBlockSeeds = true;
    Plant(*first, 1, "Plain", 1);
    Plant(*first, 2, "Plain", 1);
    Plant(*second, 1, "Rich", 1);
    GameEvents::OnStrainUpgraded.Subscribe(listener, [this](const auto& card) { raised += card->Key; });
  }

  void Buy() {
    // The check has to come before the purchase is reported, as in a real purchase.
    help.CheckIsSeedBlocked();
    help.OnPurchaseSuccess("package");
  }

  UnBlockSeed help;
  std::string raised;
};

TEST_F(UnBlockSeedTest, APackageBringsSeedsToAPlayerWhoHasNone) {
  Buy();
  EXPECT_EQ(raised, "Plain");
  EXPECT_EQ(Strain("Plain").Level, 2);
  // The new level brings two seeds beyond the two that are planted, so the next purchase raises
  // nothing.
  EXPECT_EQ(Strain("Plain").CurrentSeedsAvailable(), 2);
  EXPECT_EQ(services.LastParameters["strain_id"], FakeServices::Value("Plain"));

  // He has some now.
  Buy();
  EXPECT_EQ(raised, "Plain");
}

TEST_F(UnBlockSeedTest, WhereNoStrainCanRiseItIsOnlyReported) {
  Strain("Plain").Level = 3;
  // A strain at level 3 has more seeds, so two more tables are planted to leave none free again.
  Plant(*second, 2, "Plain", 1);
  Plant(*second, 3, "Plain", 1);
  Buy();
  EXPECT_EQ(raised, "");
  EXPECT_EQ(services.LastParameters["is_success"], FakeServices::Value(false));

  services.LastParameters.clear();
  help.OnPurchaseSuccess("");
  const_cast<DefaultSettings&>(Lookups::Defaults()).ShouldUnBlockSeeds = false;
  Buy();
  EXPECT_THAT(services.LastParameters, IsEmpty());
}

}  // namespace
