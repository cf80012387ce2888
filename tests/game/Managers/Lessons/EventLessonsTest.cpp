/*
 * Sets up a small event with one plot group and a feed boost, joins and plants it, then asks the
 * fertilizer lesson whether it is due at different bottling and shop rates. The order matters: the
 * event and its balance have to be configured before the player can join and plant.
 */
#include "game/Managers/Lessons/Lesson.h"
#include "game/Setting/DefaultSettings.h"
#include "game/State/Event/EventState.h"
#include "game/State/Locations/GrowRoomState.h"
#include "tests/support/SmallBusinessTest.h"

namespace Tovra {
namespace {

using EventLessonsTest = SmallBusinessTest;

TEST_F(EventLessonsTest, FertilizerIsGivenWhereTheOtherRoomsLetMoreThrough) {
  ConfigureWith(R"("events": [{"k": "event1", "l": "oil"}])");
  PutBalance("oil",
             R"({"tb": "feed", "eventStoreBoosts": [{"k": "feed", "t": "GrowthMultiplier", "m": 2, "d": 100}],
      "plotGroups": [{"pi": 1, "pc": 2}],
      "plots": [{"pn": 1, "ip": 10}, {"pn": 2, "ip": 10}],
      "curves": {"bottlingProduction_oil": [{"curve": "Linear", "m": 1}], "dispensaryProfit_oil": [{"curve": "Linear", "m": 1}]}})");
  JoinEvent("event1");
  GrowLocationState& event = StandAt("event1");
  event.GrowRoom->FindOrCreatePlotGroup("event1_P1");
  Plant(event, 2, "Plain", 2);
  const Lesson& lesson = LessonCalled("Event Fertilizer Tutorial");
  // Either rate alone at 9 leaves the lesson waiting, since the other room is still the narrow
  // one; it comes due when both are at 9.
  for (const auto& [bottling, shop, isDue] :
       {std::tuple{4, 9, false}, {9, 4, false}, {4, 4, false}, {9, 9, true}}) {
    SetRates(event, 2, bottling, shop);
    EXPECT_EQ(lesson.IsDue(), isDue) << bottling << " bottled, " << shop << " sold";
  }
}

}  // namespace
}  // namespace Tovra
