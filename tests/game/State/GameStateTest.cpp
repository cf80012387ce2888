/*
 * Checks that a whole game can be loaded and saved without losing or altering anything. One test
 * walks the type descriptions of GameState, builds a small JSON document around each simple value
 * it finds, and sends it through a load and a save. Others use a large sample save, sparse
 * documents that rely on defaults, numbers that JSON cannot hold, and a reduced view of the same
 * save. The expected texts depend on the saved keys, so renaming a key breaks them as it would
 * break players' saves.
 */
#include <gmock/gmock.h>

#include <cmath>
#include <limits>

#include "bench/samples/LateGameSave.h"
#include "engine/Records/Json.h"
#include "game/State/GameState.h"
#include "game/State/GameStateSessionCountOnly.h"
#include "game/State/Locations/CountryState.h"
#include "game/State/Locations/DispensaryState.h"
#include "game/State/Locations/GrowLocationState.h"
#include "game/State/Locations/GrowRoomState.h"
#include "game/State/Locations/PlotState.h"
#include "game/State/Locations/ProcessingRoomState.h"
#include "game/State/PowerStation/PowerStationState.h"
#include "game/State/Root/SavedAccount.h"
#include "game/State/Root/SavedBusiness.h"
#include "game/State/Root/SavedChallenges.h"
#include "game/State/Root/SavedCommerce.h"
#include "game/State/Root/SavedGuidance.h"
#include "game/State/SideGigs/PinataSideGigManagerState.h"
#include "game/State/SideGigs/PinataSideGigState.h"
#include "game/State/Store/GoldenChickenState.h"

namespace Tovra {
namespace {

using Engine::ValueType;
using Engine::ValueTypeOf;
using testing::HasSubstr;
namespace Json = Engine::Json;

std::string Rewritten(const std::string& text) { return Json::Write(Json::Parse<GameState>(text)); }

// One value somewhere in the tree, as the JSON text on either side of it.
struct Place {
  // Openings are added at the end of the text before and closings at the start of the text after,
  // so that nested brackets close in reverse. A list inside "p" gives {"p":[ on the left and ]} on
  // the right.
  Place Inside(const std::string& opening, const std::string& closing, const ValueType& type) const {
    return {Before + opening, closing + After, opening, &type};
  }

  std::string Before;
  std::string After;
  // Holds just the innermost opening, which is what the saved text is searched for. The outer ones
  // need not appear in one piece, because other fields are written between them.
  std::string Opening;
  const ValueType* Type = &ValueTypeOf<GameState>;
};

// Goes down through records, lists and maps until it meets a type without parts. It has no depth
// limit, so a record type that contained itself would never come to an end.
void CollectSimpleValues(const Place& place, std::vector<Place>& found) {
  const ValueType& type = *place.Type;
  if (type.Table()) {
    for (const Engine::Field& field : type.Table()->Fields()) {
      CollectSimpleValues(place.Inside("{\"" + std::string(field.Key) + "\":", "}", *field.Type), found);
    }
  } else if (type.shape() == ValueType::Shape::List) {
    CollectSimpleValues(place.Inside("[", "]", *type.ElementType()), found);
  } else if (type.shape() == ValueType::Shape::Map) {
    // A map needs one entry to reach its element type, and this key can be read as a number as
    // well as a text.
    CollectSimpleValues(place.Inside("{\"7\":", "}", *type.ElementType()), found);
  } else {
    found.push_back(place);
  }
}

// Two values at the limits of the type, spelled as they are written.
std::vector<std::string> ProbesFor(const ValueType& type) {
  // Types are told apart by the address of their description, which works because ValueTypeOf
  // gives one object for each type.
  if (&type == &ValueTypeOf<bool>) return {"true", "false"};
  if (&type == &ValueTypeOf<int>) return {"2147483647", "-2147483648"};
  // The first number is 2^53 + 1, which a double cannot hold, so a detour through double would
  // change it.
  if (&type == &ValueTypeOf<std::int64_t>) return {"9007199254740993", "-9223372036854775808"};
  if (&type == &ValueTypeOf<float>) return {"1.07", "3.4028235e+38"};
  // Needs 17 digits to come back as the same double.
  if (type.Name() == "double") return {"0.30000000000000004", "1.7976931348623157e+308"};
  // The first has a non-ASCII letter, quotes and a line break to escape. The second is the word
  // null as a text, which must not turn into a missing value.
  if (&type == &ValueTypeOf<std::string>) return {R"("Zoë \"Bud\"\n")", R"("null")"};
  if (type.Name() == "AdRewardInfo") {
    return {"null", R"({"AdRewardType":7,"Source":"a","AdImpressionId":"b","Timestamp":5,)"
                    R"("PlaysInGame":true,"WasSeen":true})"};
  }
  // The remaining types are probed as plain integers. A new type that is written in another form
  // needs its own case above.
  return {"1", "77"};
}

TEST(GameState, EveryFieldOfEveryRecordSurvivesLoadingAndSaving) {
  std::vector<Place> places;
  CollectSimpleValues({}, places);
  // Guards against a walk that finds almost nothing, since the loop below would then pass without
  // testing much.
  ASSERT_GT(places.size(), 500u);

  for (const Place& place : places) {
    SCOPED_TRACE(place.Before);
    std::vector<std::string> saves;
    for (const std::string& probe : ProbesFor(*place.Type)) {
      saves.push_back(Rewritten(place.Before + probe + place.After));
      // Cuts the bracket off the opening, because other fields may be written before this one. For
      // {"i": and 77 it looks for "i":77.
      ASSERT_THAT(saves.back(), HasSubstr(place.Opening.substr(1) + probe));
      // Saving what was just saved must change nothing more.
      ASSERT_EQ(Rewritten(saves.back()), saves.back());
    }
    // Two different inputs must give two different saves, so a field that always wrote the same
    // value would fail here.
    ASSERT_NE(saves.front(), saves.back());
  }
}

TEST(GameState, ALateGameIsWrittenReadAndWrittenAgainToTheSameBytes) {
  const std::string text = Json::Write(*Bench::MakeLateGameSave());
  // The callback fails the test for any path that the parser reports.
  const auto state = Json::Parse<GameState>(text, [](std::string_view path) { ADD_FAILURE() << path; });

  // Compared inside EXPECT_TRUE, so a failure does not print two complete saves.
  EXPECT_TRUE(Json::Write(state) == text);
  EXPECT_TRUE(Json::Write(*Bench::MakeLateGameSave()) == text);
  // The sample must fill its fields, since an empty one would prove nothing about how its contents
  // are written.
  for (const char* gap : {":null", ":[]", ":{}", ":\"\""}) EXPECT_EQ(text.find(gap), text.npos) << gap;
  std::size_t tables = 0;
  for (const auto& [id, location] : state.Business->AllGrowLocationsState) tables += location->Plots.size();
  EXPECT_THAT(
      (std::vector{state.Business->AllGrowLocationsState.size(), tables, state.Business->AllStrains.size(),
                   state.Business->AllManagers.size(), state.Business->CountdownTimers.size()}),
      testing::ElementsAre(40, 2000, 200, 150, 300));
}

TEST(GameState, KeysThatASaveLacksGetTheirDefaults) {
  // Keys that no field knows are passed over, so a save from a later version still loads. The
  // empty objects create records with nothing set, whose defaults are checked below.
  const auto state = Json::Parse<GameState>(R"({
    "clid": "2", "fromALaterVersion": {"a": [1]},
    "gs": {"2": {"i": "2", "d": {"b": 5}, "p": [{"i": 3}]}},
    "gcst": {"1": {}}, "pwrst": {"7": {"Generators": {"1": {}}}}, "psg": {"st": {"gig": {}}}})");

  EXPECT_EQ(state.CurrentLocationId, "2");
  EXPECT_TRUE(state.Guidance->showOnlyOnce);
  EXPECT_THAT((std::vector{state.Account->StrainSortOrder, state.Account->ManagerSortOrder,
                           state.Account->EventStrainSortOrder}),
              testing::Each("lth"));

  const GrowLocationState& location = *state.Business->AllGrowLocationsState.EntryAt(0).second;
  const ProcessingRoomState& bottling = *location.ProcessingRoom;
  const DispensaryState& shop = *location.Dispensary;
  const PlotState& table = *location.Plots.at(0);
  // A missing multiplier has to read as 1, because 0 would wipe out whatever it is multiplied
  // with.
  EXPECT_THAT((std::vector<double>{
                  location.GemProfitMultiplier, location.DurationMultiplier, bottling.ProductionMultiplier,
                  bottling.SpeedMultiplier, bottling.DurationMultiplier, shop.ProfitMultiplier,
                  shop.TransactionTimeMultiplier, shop.CustomerSpeedMultiplier, shop.CustomerRateMultiplier,
                  table.DurationMultiplier, table.ProfitMultiplier, table.ConveyorSpeedMultiplier}),
              testing::Each(1));
  EXPECT_THAT((std::vector{bottling.Level, shop.Level, table.Level}), testing::Each(1));
  EXPECT_THAT((std::vector{bottling.ManagerId, shop.ManagerId}), testing::Each(-1));
  // A key that is present keeps its value although the fields around it fall back to defaults.
  EXPECT_EQ(shop.Balance, 5);
  EXPECT_TRUE(location.GrowRoom);

  EXPECT_TRUE(state.Commerce->GoldenChickens.EntryAt(0).second->FirstBonusAvailable);
  EXPECT_EQ(state.Business->PowerStations.EntryAt(0).second->Generators.EntryAt(0).second->Level, 1);
  const PinataSideGigState& gig = *state.Challenges->PinataSideGigs->States.EntryAt(0).second;
  EXPECT_TRUE(gig.Team && gig.Bat && gig.Pinata && gig.Reward);
}

TEST(GameState, ANewOneHasItsFeatureRecordsAndNoOtherChildren) {
  EXPECT_THAT(
      Json::Write(GameState()),
      testing::AllOf(
          HasSubstr(
              R"("mr":{"TriggerSubControllerState":{"Cooldown":0.0,"LastTimeShown":0,"TriggerStates":{}}})"),
          HasSubstr(R"("psg":{"st":{}},"ws":{"pr":[],"pd":[],"dr":{}})"), HasSubstr(R"("opt":null)"),
          HasSubstr(R"("ari":null)"), HasSubstr(R"("vips":null)")));
}

TEST(GameState, BalancesThatAreNoNumbersAreReadButNeverWritten) {
  // Such values are accepted bare or as text. On saving, NaN becomes 0 and an infinity becomes the
  // largest or lowest number that the field's type can hold, which for the money spent is a float.
  const auto state =
      Json::Parse<GameState>(R"({"cty":{"1":{"c":NaN,"lte":"NaN","lts":Infinity}},"ltv":"-Infinity"})");
  const CountryState& country = *state.Business->AllCountriesState.EntryAt(0).second;
  EXPECT_TRUE(std::isnan(country.Cash()));
  EXPECT_TRUE(std::isnan(country.LifeTimeEarning));

  const auto again = Json::Parse<GameState>(Json::Write(state));
  const CountryState& written = *again.Business->AllCountriesState.EntryAt(0).second;
  EXPECT_EQ(written.Cash(), 0);
  EXPECT_EQ(written.LifeTimeEarning, 0);
  EXPECT_EQ(written.LifeTimeSpend, std::numeric_limits<double>::max());
  EXPECT_EQ(again.Commerce->TotalMoneySpent, std::numeric_limits<float>::lowest());
}

TEST(GameState, AnEventsScoresAreAlsoWrittenAsOneText) {
  // The text is made from R, F and M as 3, 1 and 5, so the "999" that was loaded is replaced by
  // "315".
  EXPECT_THAT(Rewritten(R"({"evt":{"event1":{"segVal":{"R":3,"F":1,"M":5,"GetRFMString":"999"}}}})"),
              HasSubstr(R"("segVal":{"R":3,"F":1,"M":5,"GetRFMString":"315"})"));
}

TEST(GameState, ThePlayerAndTheSessionCountCanBeReadAlone) {
  const Engine::Ptr<GameState> state = Bench::MakeLateGameSave({.Locations = 2, .Tables = 5});
  state->Account->mStoredPlayerId = "0a1b2-c3d4e-5f607";
  state->Account->SessionCount = 12;
  // The nested data uses the same key names, and the reduced view must not take its values from
  // there.
  state->Account->PlayerMetaData = {{"pid", "someone else"}, {"scnt", "99"}};

  const auto view = Json::Parse<GameStateSessionCountOnly>(Json::Write(*state));
  EXPECT_EQ(view.mStoredPlayerId, "0a1b2-c3d4e-5f607");
  EXPECT_EQ(view.SessionCount, 12);
}

}  // namespace
}  // namespace Tovra
