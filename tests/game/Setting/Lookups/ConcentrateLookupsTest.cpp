/*
 * Checks how an event's concentrates relate to bins, rooms and strains. The fixture places the
 * player in the event's grow room and supplies one plot group with concentrate A; the tests add
 * plot groups to that room, since both the bonus and the dispensary's offer depend on them.
 */
#include "game/Setting/ConcentrateSettings.h"
#include "game/Setting/ConcentratesLevel.h"
#include "game/Setting/StrainSetting.h"
#include "game/State/Locations/ConcentrateState.h"
#include "game/State/Locations/GrowLocationState.h"
#include "game/State/Locations/GrowRoomState.h"
#include "game/State/Locations/PlotGroupState.h"
#include "tests/support/SettingsTest.h"

namespace Tovra {
namespace {

using testing::ElementsAre;
using testing::HasSubstr;
using testing::IsEmpty;

struct ConcentrateLookupsTest : SettingsTest {
  ConcentrateLookupsTest() {
    Configure(R"("events": [{"k": "eventOil", "l": "oil"}], "strains": [{"pt": 1}, {"pt": 2}, {"pt": 1}])");
    PutBalance("oil", R"({"etp": "Concentrate", "plotGroups": [{"pi": 1, "con": "A"}],
      "eventConcentrates": [{"k": "A", "sv": "1,2,3", "st": 1}, {"k": "B", "sv": "3, 4"}, {"k": "C"}],
      "eventConcentrateLevels": [{"k": "A", "lv": 3, "sb": 9}, {"k": "A", "lv": 1, "sb": 2}],
      "dispensaryItems": [["wax"], ["wax", "oil"]]})");
  }

  // Member initialisers run before the constructor body, so the player is placed first and the
  // event configured afterwards. The reference needs the same room to live on through that.
  GrowRoomState& growRoom = *StandAt("eventOil").GrowRoom;
};

TEST_F(ConcentrateLookupsTest, ABinBelongsToTheFirstConcentrateThatNamesIt) {
  // Both A and B name bin 3, and A is listed first. Bin 9 is named by none, so the answer B comes
  // with a log entry.
  EXPECT_EQ(Lookups::GetConcentrateInTheBin(3), "A");
  EXPECT_EQ(Lookups::GetConcentrateInTheBin(4), "B");
  EXPECT_EQ(Lookups::GetConcentratesBins("B"), 2);
  EXPECT_EQ(Lookups::GetConcentratesBins("C"), 0);
  EXPECT_EQ(Lookups::GetConcentrateInTheBin(9), "B");
  EXPECT_THAT(TakeLog(), ElementsAre(HasSubstr("incorrect Bins Count")));
}

TEST_F(ConcentrateLookupsTest, ARoomStartsWithItsConcentrateAtLevelOne) {
  EXPECT_EQ(Lookups::GetConcentrateSettingByRoomId("eventOil_P1")->ConcentrateKey, "A");
  // The room has no machine yet, so the level 1 bonus of 2 applies although the level 3 row is
  // listed first. With a machine at the top level it is 9.
  EXPECT_EQ(Lookups::GetStrainActivatedBonus("eventOil_P1"), 2);
  EXPECT_EQ(Lookups::GetStrainActivatedBonusCount(Lookups::Settings().Strains, "A"), 2);

  auto& machine =
      growRoom.mPlotGroups.Set("eventOil_P1", Engine::MakePtr<PlotGroupState>())->concentrateState;
  machine = Engine::MakePtr<ConcentrateState>();
  machine->EventId = "eventOil";
  machine->AssignedType = "A";
  machine->ConcentrateLevel = Lookups::GetConcentrateMaxLevel("A");
  EXPECT_EQ(Lookups::GetStrainActivatedBonus("eventOil_P1"), 9);
}

TEST_F(ConcentrateLookupsTest, TheDispensaryOffersMoreWithEachRoomAndNothingBeyondItsLists) {
  EXPECT_EQ(Lookups::GetDispensaryBinSpriteId(1), "wax");
  // Bins count from 1, and the first list holds one item. Two rooms bring the second list, whose
  // bin 2 is oil; three rooms have no list.
  for (const int bin : {0, 2}) EXPECT_EQ(Lookups::GetDispensaryBinSpriteId(bin), "");
  for (const char* id : {"a", "b"}) growRoom.mPlotGroups.Set(id, Engine::MakePtr<PlotGroupState>());
  EXPECT_EQ(Lookups::GetDispensaryBinSpriteId(2), "oil");
  growRoom.mPlotGroups.Set("c", Engine::MakePtr<PlotGroupState>());
  EXPECT_THAT(Lookups::GetRandomAvailableConcentrateForCurrentRoom(), IsEmpty());
}

}  // namespace
}  // namespace Tovra
