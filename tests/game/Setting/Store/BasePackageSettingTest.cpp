/*
 * Checks how store packages turn into loot boxes and how their purchases are counted. A package is
 * parsed from JSON and its box is built from the crate it names, followed by lines for its own
 * gems, gears, skill points, buds and boosts. The box tests compare the lines in order, and the
 * purchase test writes into the saved commerce state first.
 */
#include <gmock/gmock.h>

#include "game/Setting/Rewards/LootBoxEntrySetting.h"
#include "game/Setting/Rewards/LootBoxSetting.h"
#include "game/Setting/Store/BasePackageSetting.h"
#include "game/Setting/Store/StoreLocationPackageSetting.h"
#include "game/Setting/Store/StorePackageSetting.h"
#include "game/State/Locations/GrowLocationState.h"
#include "game/State/Root/SavedCommerce.h"
#include "game/State/Store/PurchaseState.h"
#include "tests/game/Setting/ConfiguredTest.h"

namespace Tovra {
namespace {

using Engine::Json::Parse;
using testing::ElementsAre;
using PackageSettingTest = ConfiguredTest;

// Writes a line as its table and minimum quantity, so that one comparison covers contents and
// order.
std::vector<std::string> LinesOf(const Engine::Ptr<LootBoxSetting>& box) {
  std::vector<std::string> lines;
  for (const auto& line : box->BoxEntries)
    lines.push_back(line->TableId + " " + std::to_string(line->QuantityMin));
  return lines;
}

TEST_F(PackageSettingTest, OpensIntoItsCrateAndThenWhatItHasOfItsOwn) {
  auto package = Parse<StorePackageSetting>(
      R"({"k": "Deal_1", "sc": "big", "g": 50, "gr": 2, "skp": 1, "b": "double"})");
  StandAt("2").IsUnlocked = true;

  // The flag decides whether the package's own contents follow those of the crate; with false the
  // crate's lines come alone.
  EXPECT_THAT(LinesOf(package.GetLootBox(false)), ElementsAre("commons 0"));
  const auto box = package.GetLootBox(true);
  EXPECT_THAT(LinesOf(box), ElementsAre("commons 0", "gems 50", "gears 2", "skillpoints 1", "double 1"));
  EXPECT_EQ(box->BoxEntries.back()->crateSkinType, CrateSkinType::Crate3);
  EXPECT_EQ(box->BoxEntries.back()->LootTable().size(), 1u);

  package.StoreChestKey = package.BoostKey = "unknown";
  // A crate or boost that cannot be found is left out, and the remaining rewards are still given.
  EXPECT_THAT(LinesOf(package.GetLootBox(true)), ElementsAre("gems 50", "gears 2", "skillpoints 1"));
}

TEST_F(PackageSettingTest, ALocationPackageMarksItsCardsWithoutChangingOtherCrates) {
  const auto package = Parse<StoreLocationPackageSetting>(
      R"({"sc": "big", "sc2": "local", "loc": "2", "bd": 9, "b2": "double"})");
  StandAt("2").IsUnlocked = true;

  const auto box = package.GetLocationLootBox(true);
  ASSERT_THAT(LinesOf(box), ElementsAre("commons 0", "flats 0", "buds 9", "double 1"));
  EXPECT_EQ(box->BoxEntries[1]->crateSkinType, CrateSkinType::Crate3);
  EXPECT_EQ(box->BoxEntries[1]->PackageLocation, "2");

  // The crate is looked up again after the box was built. Its skin and empty PackageLocation must
  // be unchanged, so the marks have to go on copies of its lines, not on the shared setting.
  const auto other = GameSettingsManager::FindLootBox("local");
  EXPECT_EQ(other->crateSkinType(), CrateSkinType::Crate2);
  EXPECT_EQ(other->BoxEntries.at(0)->PackageLocation, "");
}

TEST_F(PackageSettingTest, CountsEachPurchaseUnderItsKeyOrItsProductOnce) {
  Engine::Json::Read(R"([{"ProductId": "deal"}, {"ProductIds": ["other", "sku"]}])",
                     state->Commerce->Purchases);

  // One purchase matches by key and the other by a product id in its list, which makes 2 and
  // reaches the limit. A limit of 0 means no limit.
  EXPECT_TRUE(Parse<StorePackageSetting>(R"({"k": "deal", "spi": "sku", "pl": 2})").IsOverPurchaseLimit());
  EXPECT_FALSE(Parse<StorePackageSetting>(R"({"k": "deal", "spi": "sku", "pl": 0})").IsOverPurchaseLimit());
  // Key and product are the same here, yet the single purchase counts once.
  EXPECT_EQ(Parse<StorePackageSetting>(R"({"k": "deal", "spi": "deal"})").PlayerPurchaseCount(), 1);
  EXPECT_EQ(Parse<StorePackageSetting>(R"({"k": "new"})").PlayerPurchaseCount(), 0);
}

TEST(StorePackageSetting, ListsItsSpecifiedRewardsAcrossGaps) {
  const auto package = Parse<StorePackageSetting>(
      R"({"rt1": "Gems", "rq1": 5, "rq2": 9, "rt6": "Boost", "rq6": null, "rv6": "double"})");

  // A quantity without a type (9) is skipped, the unused numbers up to 6 do not end the list, and
  // a null quantity reads as 0.
  EXPECT_THAT(package.SpecifiedRewards(),
              ElementsAre(testing::FieldsAre("Gems", 5, ""), testing::FieldsAre("Boost", 0, "double")));
}

}  // namespace
}  // namespace Tovra
