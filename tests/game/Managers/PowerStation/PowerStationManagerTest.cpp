#include "bench/samples/Allocations.h"
#include "game/Managers/PowerStation/PowerStationManager.h"
#include "game/State/PowerStation/PowerStationState.h"
#include "tests/support/EconomyTest.h"

namespace Tovra {
namespace {

class PowerStationManagerTest : public EconomyTest {
 protected:
  PowerStationManagerTest() {
    Configure(R"(
        "powerStationGenerators": [{"pid": "7", "cid": "1"}, {"pid": "7", "cid": "2"}],
        "powerStationMilestones": [
          {"pid": "7", "lid": "30", "l": 0, "e": "Duration", "v": " -0.5 "},
          {"pid": "7", "lid": "30", "l": 3, "e": "ConveyorSpeed", "v": "0.1"},
          {"pid": "7", "lid": "30", "l": 3, "e": "room", "v": "30_P2"},
          {"pid": "7", "lid": "31", "l": 6, "e": "LOCATION", "v": "31"},
          {"pid": "7", "lid": "30", "l": 5, "e": "RENOVATION", "v": "2"},
          {"pid": "7", "lid": "30", "l": 10, "e": "ConveyorSpeed", "v": "0.25"}])");
  }

  // Among them a generator that the configuration does not know.
  void SetGeneratorLevels(int first, int second) {
    auto& generators = state->PowerStations.Set("7", Engine::MakePtr<PowerStationState>())->Generators;
    for (const auto& [id, level] : {std::pair{"1", first}, {"2", second}, {"9", 50}}) {
      generators.Set(id, Engine::MakePtr<PowerStationGeneratorState>())->Level = level;
    }
  }
};

TEST_F(PowerStationManagerTest, ItsCubesOpenGatesAndEachBoostReplacesTheOneBefore) {
  const struct {
    int First, Second, Level;
    float Conveyor;
  } cases[] = {{2, 2, 0, 0}, {3, 2, 1, 0.1f}, {6, 1, 1, 0.1f}, {4, 4, 2, 0.1f}, {11, 1, 3, 0.25f}};
  for (const auto& expected : cases) {
    SCOPED_TRACE(expected.First);
    SetGeneratorLevels(expected.First, expected.Second);
    EXPECT_EQ(PowerStationManager::GetLevel("7"), expected.Level);
    EXPECT_EQ(PowerStationManager::GetActiveBoostEffect("7", "30", BoosterTypes::ConveyorSpeed),
              expected.Conveyor);
    EXPECT_EQ(PowerStationManager::IsRoomBlockedByPowerStation("7", "30", "30_P2"), expected.Level < 1);
    EXPECT_EQ(PowerStationManager::IsRenovationBlockedByPowerStation("7", "30", "2"), expected.Level < 2);
    const PowerStationUnlock* gate = nullptr;
    EXPECT_EQ(PowerStationManager::IsLocationBlockedByPowerStation("7", "31", &gate), expected.Level < 2);
    EXPECT_EQ(gate ? gate->Setting.Level : -1, 2);
  }
}

TEST_F(PowerStationManagerTest, WorksWithoutASavedStationAndTouchesNoOtherPlace) {
  EXPECT_EQ(PowerStationManager::GetActiveBoostEffect("7", "30", BoosterTypes::Duration), -0.5f);
  EXPECT_EQ(AllocationsDuring([] { PowerStationManager::GetActiveBoost("7", "30", BoosterTypes::Duration); }),
            0);
  EXPECT_FALSE(PowerStationManager::GetActiveBoost("7", "31", BoosterTypes::Duration));
  EXPECT_FALSE(PowerStationManager::IsRoomBlockedByPowerStation("7", "31", "30_P2"));
  EXPECT_FALSE(PowerStationManager::IsLocationBlockedByPowerStation("1", "31"));
}

TEST_F(PowerStationManagerTest, FollowsANewDocumentAndNamesItsBadRowsOnce) {
  EXPECT_TRUE(PowerStationManager::DoesCurrentLocationRequireBattery("7"));
  Configure(R"("powerStationMilestones": [{"pid": "1", "lid": "2", "l": 1, "e": "0", "v": "2"},
                                          {"pid": "1", "lid": "2", "e": "Duration", "v": "fast"}])");

  EXPECT_FALSE(PowerStationManager::DoesCurrentLocationRequireBattery("7"));
  EXPECT_FALSE(PowerStationManager::IsLocationBlockedByPowerStation("1", "2"));
  EXPECT_THAT(TakeLog(), testing::SizeIs(2));
}

}  // namespace
}  // namespace Tovra
