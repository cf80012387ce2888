/*
 * Checks that the id given to a new location decides whether it is open and automated, and that a
 * load and a save bring back the same text.
 */
#include <gmock/gmock.h>

#include "engine/Records/Json.h"
#include "game/State/Locations/DispensaryState.h"
#include "game/State/Locations/GrowLocationState.h"
#include "game/State/Locations/GrowRoomState.h"
#include "game/State/Locations/ProcessingRoomState.h"

namespace Tovra {
namespace {

namespace Json = Engine::Json;

TEST(GrowLocationState, ANewOneIsOpenAndAutomatedByItsIdAndLoadsAsItWasSaved) {
  struct Case {
    const char* Id;
    bool IsUnlocked;
    bool IsAutomated;
  };
  // "1" starts open and automated, "2" is automated but locked, and "Tutorial" is open with its
  // rooms worked by hand.
  for (const Case& expected : {Case{"Tutorial", true, false}, {"1", true, true}, {"2", false, true}}) {
    SCOPED_TRACE(expected.Id);
    const std::string saved = Json::Write(GrowLocationState(expected.Id));
    const auto location = Json::Parse<GrowLocationState>(saved);

    EXPECT_EQ(location.IsUnlocked, expected.IsUnlocked);
    EXPECT_THAT((std::vector{location.GrowRoom->IsAutomated(), location.ProcessingRoom->IsAutomated(),
                             location.Dispensary->IsAutomated()}),
                testing::Each(expected.IsAutomated));
    // Looked up in the saved text: the start animation counts as played exactly where the rooms
    // are automated.
    EXPECT_THAT(saved, testing::HasSubstr(std::string("\"HasWorkerPlayedStartAnimation\":") +
                                          (expected.IsAutomated ? "true" : "false")));
    EXPECT_EQ(Json::Write(location), saved);
  }
}

}  // namespace
}  // namespace Tovra
