/*
 * Shows what each ordinary, unlocked location of a saved game earns under a given configuration,
 * and which of its rooms holds it back. The options are read first, then the configuration
 * replaces the built-in one, and the save becomes the game's current state, since the rates are
 * asked of global objects. The results are gathered in one report, which is printed either as a
 * table or as JSON.
 */
#include <cstdio>

#include "bench/samples/Sandbox.h"
#include "engine/Core/Arguments.h"
#include "engine/Platform/HeadlessPlatform.h"
#include "engine/Records/EnumNames.h"
#include "engine/Records/Json.h"
#include "engine/Storage/Files.h"
#include "game/Economy/GameStateQuery.h"
#include "game/Economy/RateEngine.h"
#include "game/Managers/GameStateManager.h"
#include "game/Saving/SavedGame.h"
#include "game/Setting/GameConfigData.h"
#include "game/State/GameState.h"
#include "game/State/Locations/GrowLocationState.h"
#include "game/State/Root/SavedBusiness.h"
#include "tools/lab/ConfigText.h"
#include "tools/lab/TextTable.h"
#include "tools/lab/Verbs.h"

namespace Tools::Lab {
namespace {

using namespace Tovra;

struct Line {
  // These names become the keys of the JSON, so renaming one changes the output for whoever reads
  // it.
  void Fields(Engine::FieldList& f) {
    f("id", Id);
    f("grow", Rates.GrowRoom);
    f("processing", Rates.ProcessingRoom);
    f("dispensary", Rates.Dispensary);
    f("multiplier", Rates.Multiplier);
    f("bottleneck", Bottleneck);
    f("profit", Rates.Profit);
  }

  std::string Id;
  LocationRates Rates;
  std::string Bottleneck;
};

struct RoomReport {
  void Fields(Engine::FieldList& f) { f("locations", Locations); }

  std::vector<Line> Locations;
};

void PrintTable(const RoomReport& report) {
  TextTable table({">Id", ">Grow room", ">Processing", ">Dispensary", ">Multiplier", "Slowest", ">Profit/s"});
  // The names are bound by position, so they must follow the order in which the members are
  // declared; the same holds for the braces that fill a line.
  for (const auto& [id, rates, bottleneck] : report.Locations) {
    table.AddRow({id, Amount(rates.GrowRoom), Amount(rates.ProcessingRoom), Amount(rates.Dispensary),
                  Amount(rates.Multiplier), bottleneck, Amount(rates.Profit)});
  }
  table.Print();
}

}  // namespace

void Rates(Engine::Arguments& arguments) {
  const std::string document = TakeConfigText(arguments);
  const std::optional<std::string> saveFile = arguments.TakeText("--save");
  const bool asJson = arguments.TakeFlag("--json");
  // Stands after all options have been taken, so that what is left over is an argument that the
  // verb does not know.
  arguments.ExpectEnd();
  if (!saveFile) throw std::invalid_argument("--save must name a saved game");

  Engine::HeadlessPlatform platform;
  // No frame is run, so that nothing is repaired and no time passes.
  const ::Bench::Sandbox rules(platform);
  // Has to happen before the rates are asked for, and inside the sandbox, which lives until the
  // end of the function.
  GameConfigData::Replace(GameConfigData::Parse(document));
  const auto game = SavedGame::Parse(Engine::Files::Read(*saveFile));
  GameStateManager::SetState(game);

  RoomReport report;
  for (const auto& [id, location] : game->Business->AllGrowLocationsState) {
    // Locked places earn nothing yet, and those of events follow their own rules, so neither
    // belongs in the comparison.
    if (!location->IsUnlocked || location->IsEventLocation()) continue;
    const LocationRates& rates = GameStateQuery::Instance()->Rates().RatesOf(id);
    // The line keeps its own copy of the rates, so the report does not depend on the engine's
    // reference.
    report.Locations.push_back({id, rates, std::string(Engine::EnumName(rates.Bottleneck()))});
  }
  if (asJson) {
    std::puts(Engine::Json::Write(report).c_str());
  } else {
    PrintTable(report);
  }
}

}  // namespace Tools::Lab
