/*
 * Checks the single values in the defaults that the game cannot do without. Two tables drive most
 * of it: one gives numbers a lower bound and the consequence of falling short, the other ties
 * switches to countries. Both look values up by key in a map made by writing the defaults as JSON
 * and parsing that again. The remaining checks read members directly and compare them with ids
 * from the document.
 */
#include "engine/Core/ParseNumber.h"
#include "engine/Records/Json.h"
#include "engine/Records/JsonValue.h"
#include "game/Setting/Check/Rules.h"
#include "game/Setting/CountryIds.h"
#include "game/Setting/Event/EventSetting.h"

namespace Tovra::Check {
namespace {

// One row of the table below; its key serves both to find the value and to place the finding, and
// the consequence ends the message.
struct Need {
  std::string_view Key;
  std::string_view Otherwise;
  // The bound itself is already too low. With 3600 a value of 3600 is reported and 3601 passes;
  // rows that give no bound need a value above 0.
  int Above = 0;
};

// To guard another number, add a row. Its key must be spelled as in the written defaults, because
// the lookup is used without a test for a miss.
constexpr Need Numbers[] = {
    {"maxTimeDeltaFromUpdate", "the clock never advances"},
    {"localSaveInterval", "the game is saved in every frame"},
    {"maxWaitPreloader", "a stalled boot never ends"},
    {"idleProfitTimeMax", "nothing is earned off screen or while away"},
    {"ftueV2Reno1Multiplier", "location 1 earns nothing before its first renovation"},
    {"strainBaseProfit", "all strains rank as worthless"},
    {"walkTimeBetweenPlants", "tables are rated higher than they produce"},
    {"tapWorkerTimeChunk", "a tap is worth next to nothing"},
    {"growRoomMaxTouchesPerSecond", "every tap on a table is refused"},
    {"sweeperSpeedBase", "sweepers have no speed"},
    {"processingDurationBase", "bottling takes no time"},
    {"bottleAnimationSpeed", "no bottle is ever finished"},
    {"dispensaryCustomerRate", "no customer comes and nothing is earned"},
    {"dispensaryBaseCustomerSpeed", "customers never arrive"},
    {"dispensaryTransactionTime", "a sale takes no time"},
    {"roomFillIndicatorMax", "bins always look full"},
    {"scrollingMomentumDampner", "the camera glides for ever"},
    {"scrollingSpringStrength", "the camera never springs back"},
    {"adViewMultiplier", "an ad boost multiplies profit by 0"},
    {"adViewMultiplierTimePerAd", "an ad adds no boost time"},
    {"adViewMultiplierMaxTime", "no ad is ever allowed", 3600},
    {"gemCostPerLazyTokin", "tokins have no price in gems"},
    {"lazyPurchaseMaxSeconds", "missing cash is priced at nothing"},
    {"maxEventConvertedTokins", "no event tokins are converted"},
    {"maxHUDAlerts", "no alert shows"},
};

// A country may have several switches, and each is checked by itself, as the two for Australia
// are.
constexpr std::pair<std::string_view, std::string_view> CountrySwitches[] = {
    {"isCanadaUnlockable", CountryIds::Canada},       {"isEuropeUnlockable", CountryIds::Europe},
    {"isMoonUnlockable", CountryIds::Moon},           {"isBritainUnlockable", CountryIds::Britain},
    {"isAustraliaUnlockable", CountryIds::Australia}, {"isAustraliaVisible", CountryIds::Australia},
};

}  // namespace

void CheckTunables(const Document& document) {
  const Place place = document["defaults"];
  const DefaultSettings& defaults = document.Defaults;
  // By key, which also reaches those that the record hands out only with bonuses and overrides.
  const auto values =
      Engine::Json::Parse<Engine::OrderedMap<std::string, Engine::JsonValue>>(Engine::Json::Write(defaults));

  for (const auto& [key, otherwise, above] : Numbers) {
    place[key].Expect(Engine::ParseNumber<double>(values.Find(key)->Text) > above,
                      "must be above " + std::to_string(above) + ", or " + std::string(otherwise));
  }
  for (const auto& [key, countryId] : CountrySwitches) {
    // A switch matters only while the document has its country; without that country any value
    // passes.
    place[key].Expect(values.Find(key)->Text == "true" || !document.CountryIds.contains(countryId),
                      "must be true, or country " + Quoted(countryId) + " lacks its managers");
  }
  place["useSessionMismatchProtection"].Expect(
      defaults.UseSessionMismatchProtection, "must be true, or an older save may be loaded over a newer one");
  place["ntpServers"].Expect(!defaults.NTPServersCSV.empty(),
                             "must name a server, or nobody can boot while the game server is down");

  place["tutorialBoostKey"].ExpectEmptyOrAmong(document.BoostIds, defaults.TutorialBoostKey, "boost");
  place["tutorialManagerKey"].ExpectEmptyOrAmong(document.ManagerIds, defaults.TutorialManagerKey, "manager");
  // Events have to be wrapped here to get at their ids, whereas boosts and managers have theirs
  // ready in the document.
  const Ids eventIds = Rows(document["events"], document.Settings.Events).IdsOf(&EventSetting::Key);
  place["starterEventId"].ExpectEmptyOrAmong(eventIds, defaults.StarterEventId, "event");
}

}  // namespace Tovra::Check
