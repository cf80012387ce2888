/*
 * Turns the text of a configuration into a list of findings: it reads the text, tests its sizes
 * and then runs the rules topic by topic on the result.
 */
#include "game/Setting/Check/WorldCheck.h"

#include "engine/Records/Json.h"
#include "game/Setting/BearableSizes.h"
#include "game/Setting/Check/ArtCheck.h"
#include "game/Setting/Check/Rules.h"
#include "game/Setting/GameConfigData.h"

namespace Tovra::Check {
namespace {

// Makes paths from reading match those of the rules, which start below the settings:
// "Settings.sales" becomes "sales".
std::string BelowRoot(std::string_view path) {
  constexpr std::string_view Root = "Settings.";
  return std::string(path.starts_with(Root) ? path.substr(Root.size()) : path);
}

}  // namespace

std::vector<Finding> CheckWorld(std::string_view text, const BalanceFiles& balanceFiles) {
  std::vector<Finding> findings;
  GameConfigData data;
  try {
    // Unlike the game's own reading this keeps nulls, so that positions in paths are those of the text.
    Engine::Json::Read(text, data, [&](std::string_view path) {
      Place(findings, BelowRoot(path)).Report(UnknownKeyReason);
    });
    BearableSizes::Expect(data.Settings);
  } catch (const Engine::Json::Error& error) {
    // Rules need fully read data, so they are skipped; unknown keys found before the error stay in
    // the list.
    findings.push_back({BelowRoot(error.Path), error.Reason});
    return findings;
  }

  const Document document(Place(findings), data.Settings);
  CheckTunables(document);
  CheckCountries(document);
  CheckLocations(document);
  CheckCurves(document);
  CheckCards(document);
  CheckSkills(document);
  CheckLoot(document);
  CheckFeatures(document);
  CheckGoals(document);
  CheckStore(document);
  CheckCompetitions(document);
  ArtCheck(document).CheckDocument();
  CheckEvents(document, balanceFiles);
  return findings;
}

}  // namespace Tovra::Check
