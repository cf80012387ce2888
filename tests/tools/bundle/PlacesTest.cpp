#include <gmock/gmock.h>

#include "engine/Records/Json.h"
#include "tools/bundle/Places.h"

namespace Tools {
namespace {

using testing::HasSubstr;
using testing::Not;

// Two countries, the second of which has a station that one town waits for, and another gets nothing from.
constexpr std::string_view Table = R"({
  "usual": {"ladders": "steps", "rowRenovations": [1, 1, 1, 2, 3, 4, 5, 6],
            "rowSeconds": [0, 5, 20, 45, 90, 180, 600, 1800], "renovations": [{"tier": 0.6, "factor": 2}]},
  "countries": [
    {"name": "Home", "ticketTier": 6.1,
     "towns": [{"name": "First", "tier": 0}, {"name": "Second", "tier": 2.8, "shop": 0.5}]},
    {"name": "Abroad", "output": 0.5, "tablesPerRow": 2, "table": "Huge",
     "station": {"prices": [5e20], "priceStep": 1.1, "cheapCubes": 2, "cubes": 4, "cubeSeconds": 900,
                 "rounds": 2, "firstSaving": 0.2, "lastSaving": 0.3, "holdsBack": true,
                 "milestones": [{"from": 4, "every": 2}, {"from": 9, "every": 5}]},
     "towns": [{"name": "Third", "tier": 0, "bottler": 0.5,
                "golden": [{"table": 4, "strain": "Local", "level": 3}]},
               {"name": "Fourth", "tier": 1, "power": 6, "bottler": 0.5, "lastRenovation": 0.2},
               {"name": "Fifth", "tier": 2}]}
  ],
  "ladders": {"steps": {
    "tables": [{"level": 10, "every": 20, "until": 50}, {"level": 20, "mdt": "Gem", "mdv": "1"}],
    "bottler": [{"level": 1, "b": {"t": "Production", "e": 2}, "b2": {"t": "Duration", "e": 0.8}}]}}
})";

TEST(Places, AShortTableStandsForTheWholeWorld) {
  const auto lists = WritePlaces(Engine::Json::Parse<PlacesTable>(Table));
  const auto list = [&](std::string_view key) { return *lists.Find(key); };

  const std::string countries = list("countries");
  EXPECT_THAT(countries, HasSubstr(R"("locations":["3","4","5"],"unlockCost":2e+21,"unlockCurrency":"1")"));
  EXPECT_THAT(countries, HasSubstr(R"("l":10,"c":"2"},{"lid":"","l":20,"c":"2","mdt":"Gem","mdv":"1"},)"
                                   R"({"lid":"","l":30,"c":"2"},{"lid":"","l":50,"c":"2"}])"));
  // Where a station gives shorter times, the ladder does not.
  EXPECT_THAT(countries.substr(0, countries.find("Abroad")), HasSubstr("Duration"));
  EXPECT_THAT(countries.substr(countries.find("Abroad")), Not(HasSubstr("Duration")));

  const std::string towns = list("locationSettings");
  for (const char* part :
       {R"({"key":"l1p1","pn":1,"lo":"1","wp":6.0,"pm":1.1,"ip":12.0})",
        R"({"key":"l1p5","pn":5,"lo":"1","uc":15000.0,"wp":1540.0,"pm":1.1,"ip":548.0})",
        R"({"key":"l1r2","lo":"1","pi":5,"pc":4,"lu":"1","ru":1,"cc":30000.0,"tc":5})",
        R"("id":"2","n":"Second","c":"1","o":2,"uc":4.6e+11)",
        R"("s":"Local","sl":3,"to":"Table-Gold"},{"key":"l3p5")", R"("to":"Huge","rp":false},{"key":"l3p6")",
        R"("ico":"Location-3","lndmrk":"Landmark-3","c1":"crate1")"}) {
    EXPECT_THAT(towns, HasSubstr(part));
  }
  EXPECT_THAT(list("prestige"), HasSubstr(R"("1":[{"l":"1","n":0,"m":1,"mm":1},{"l":"1","n":1,"c":1.1e+08)"));
  EXPECT_THAT(list("prestige"), HasSubstr(R"({"l":"4","n":1,"c":3.1e+12)"));
  EXPECT_THAT(list("curves"), HasSubstr(R"("bottlingLevel_1":[{"xMin":1,"xMax":2000,"curve":"Exponential",)"
                                        R"("c":1.1,"m":4.2}])"));
  EXPECT_EQ(list("powerStationGenerators"), R"([{"pid":"2","cid":"1","l":"1","c":1000.0,"ct":900},)"
                                            R"({"pid":"2","cid":"1","l":"2","c":1.25e+20,"ct":900},)"
                                            R"({"pid":"2","cid":"1","l":"3","c":5e+20,"ct":900},)"
                                            R"({"pid":"2","cid":"1","l":"4","c":5.5e+20,"ct":900}])");
}

TEST(Places, AStationGivesToTheOpenTownThatHadLeastWhereBottlingIsSlow) {
  struct Milestone {
    void Fields(Engine::FieldList& f) {
      f("l", Cubes);
      f("e", Effect);
      f("v", Value);
    }

    int Cubes = 0;
    std::string Effect;
    std::string Value;
  };
  std::string order;
  const auto lists = WritePlaces(Engine::Json::Parse<PlacesTable>(Table));
  for (const Milestone& given :
       Engine::Json::Parse<std::vector<Milestone>>(*lists.Find("powerStationMilestones")))
    order += std::to_string(given.Cubes) + ' ' + given.Effect + ' ' + given.Value + "; ";
  EXPECT_EQ(order,
            "4 RENOVATION 2; 6 LOCATION 4; 8 ROOM l3r5; 9 Duration -0.2; 14 RENOVATION 2; 19 ROOM l4r5; "
            "24 Duration -0.2; 29 RENOVATION 3; 34 ROOM l3r6; 39 Duration -0.3; 44 RENOVATION 3; 49 "
            "ROOM l4r6; "
            "54 Duration -0.3; ");
}

TEST(Places, UnknownLaddersAreNamed) {
  std::string table(Table);
  table.replace(table.find("steps"), 5, "stops");
  EXPECT_THAT([&] { WritePlaces(Engine::Json::Parse<PlacesTable>(table)); },
              testing::ThrowsMessage<std::runtime_error>(HasSubstr("stops")));
}

}  // namespace
}  // namespace Tools
