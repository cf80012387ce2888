/*
 * Looks up renovations, gem prices, skip costs and curves, choosing between the settings document
 * with its main-game index and the balance file of an event. Most methods first resolve an event
 * balance through the Sources helpers, then take either its rows or the main game's. How a missing
 * event balance is treated differs from method to method, so check the fallback of each before
 * changing one. Nothing is cached here; the price conversions are plain arithmetic on the
 * document's defaults.
 */
#include "game/Setting/Lookups/PriceLookups.h"

#include <algorithm>
#include <limits>

#include "game/Quelmar/Util/DevLog.h"
#include "game/Setting/DefaultSettings.h"
#include "game/Setting/Event/EventBalanceSetting.h"
#include "game/Setting/Features/TimeSkipCostSetting.h"
#include "game/Setting/Lookups/EventLookups.h"
#include "game/Setting/Lookups/Sources.h"
#include "game/Setting/ManagerSetting.h"
#include "game/Setting/StrainSetting.h"

namespace Tovra {

using namespace Sources;

namespace {

// Null unless the location is an event's and that event has renovations of its own.
const EventBalanceIndex* BalanceWithRenovations(std::string_view locationId) {
  // EventAt gives no record for a location of the main game, and BalanceOf turns that into null,
  // so one null test covers both cases.
  const EventBalanceIndex* balance = BalanceOf(EventAt(locationId));
  return balance && !balance->Balance.EventPrestiges.empty() ? balance : nullptr;
}

// Whatever is neither Common nor Rare gets the epic price, so a further rarity would need its own
// branch here.
double GemCostOfCard(RarityLevels rarity) {
  const DefaultSettings& defaults = *Document().Defaults;
  if (rarity == RarityLevels::Common) return defaults.CommonCardGemCost();
  return rarity == RarityLevels::Rare ? defaults.RareCardGemCost() : defaults.EpicCardGemCost();
}

}  // namespace

// An event with renovations of its own is searched by number alone, since its balance belongs to
// one event. The main game's index needs the location as well.
const Engine::Ptr<LocationPrestigeSetting>& PriceLookups::FindLocationPrestige(std::string_view locationId,
                                                                               int number) {
  if (const EventBalanceIndex* balance = BalanceWithRenovations(locationId))
    return balance->Prestiges.Find(number);
  // An event without a balance ends here with no record. One whose balance merely lists no
  // renovations goes on to the main game's index under its own id.
  if (EventLookups::IsEventId(locationId) && !BalanceOf(EventAt(locationId)))
    return NoRecord<LocationPrestigeSetting>;
  return Main().Prestiges.Find(locationId, number);
}

// Returns the event's whole list or the main game's rows for the location. Unlike
// FindLocationPrestige, it also asks the main index for an event that has no balance.
RecordSpan<LocationPrestigeSetting> PriceLookups::GetLocationPrestigeSettings(std::string_view locationId) {
  const EventBalanceIndex* balance = BalanceWithRenovations(locationId);
  return balance ? balance->Balance.EventPrestiges : Main().PrestigesByLocation.Find(locationId);
}

// Counts rows only for a location that the player has a state for; otherwise it logs and returns
// 0. Rows in the document come before those of an event's balance, the reverse of the order in
// FindLocationPrestige.
int PriceLookups::GetTotalPrestigeCount(std::string_view locationId) {
  if (!Player().FindLocation(locationId)) {
    Quelmar::Dev::LogError("GetTotalPrestigeCount:: count not find locationState for " +
                           std::string(locationId));
    return 0;
  }
  if (const auto* rows = Document().LocationPrestige.Find(locationId)) return static_cast<int>(rows->size());
  const EventBalanceIndex* balance = BalanceWithRenovations(locationId);
  return balance ? static_cast<int>(balance->Balance.EventPrestiges.size()) : 0;
}

// The event where the player stands supplies the rows if it has some, else the document does. The
// chosen table must hold at least one row and run in ascending order, because its ends are read
// first and serve as limits for times outside it.
const Engine::Ptr<TimeSkipCostSetting>& PriceLookups::FindTimeSkipCostBySeconds(double seconds) {
  const EventBalanceIndex* balance = CurrentBalance();
  const bool hasOwnRows = balance && !balance->Balance.TimeSkipCostSettings.empty();
  const auto& rows = hasOwnRows ? balance->Balance.TimeSkipCostSettings : Document().TimeSkipCosts;
  if (seconds <= rows.front()->MinSeconds) return rows.front();
  if (seconds >= rows.back()->MaxSeconds) return rows.back();
  for (const auto& row : rows) {
    // The lower bound is exclusive and the upper inclusive, so with rows 0 to 60 and 60 to 300, a
    // time of 60 takes the first row and 61 the second.
    if (row->MinSeconds < seconds && seconds <= row->MaxSeconds) return row;
  }
  // For a row that misses the time, the larger difference is its distance. With rows ending at 60
  // and starting at 100, a time of 70 is 10 from the first and 30 from the second, so the first
  // wins. At 80 both are 20 away and min_element keeps the earlier row.
  return *std::ranges::min_element(rows, {}, [&](const auto& row) {
    return std::max(row->MinSeconds - seconds, seconds - row->MaxSeconds);
  });
}

double PriceLookups::FindTimeFromCash(double cash, double baseProfitPerSecond) {
  // Written as a negation so that a NaN rate is caught along with zero and negative ones, before
  // the division.
  if (!(baseProfitPerSecond > 0)) return Document().Defaults->LazyPurchaseMaxSeconds();
  // The result is held between one second and the largest finite double: 500 cash at 2 a second
  // gives 250, 1 cash at 10 a second gives 1 rather than 0.1, and an infinite quotient becomes
  // finite.
  return std::min(std::max(1.0, cash / baseProfitPerSecond), std::numeric_limits<double>::max());
}

double PriceLookups::FindGemCostFromTokins(double tokins) {
  // Without a rate a tokin costs a gem, which is neither free nor beyond all means.
  const double tokinsPerGem = Document().Defaults->GemCostPerLazyTokin();
  // The setting works as a divisor, in tokins per gem: at 10, a price of 30 tokins comes to 3
  // gems. Fractions are kept, so rounding is left to the caller.
  return tokinsPerGem > 0 ? tokins / tokinsPerGem : tokins;
}

double PriceLookups::FindGemCostForStrainCard(const StrainSetting& strain) {
  return GemCostOfCard(strain.Rarity);
}

double PriceLookups::FindGemCostForManagerCard(const ManagerSetting& manager) {
  return GemCostOfCard(manager.Rarity);
}

// For an event's id the search stays within that event's balance. A curve missing there gives
// null, even if the document has one of the same id.
const std::vector<CurveSetting>* PriceLookups::FindCurve(std::string_view curveId,
                                                         std::string_view locationId) {
  if (!EventLookups::IsEventId(locationId)) return Document().Curves.Find(curveId);
  const EventBalanceIndex* balance = BalanceOf(EventAt(locationId));
  return balance ? balance->Balance.Curves.Find(curveId) : nullptr;
}

}  // namespace Tovra
