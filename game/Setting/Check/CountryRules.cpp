/*
 * Checks the list of countries: its ids and order first, then the locations, milestone ladders and
 * managers of each country in turn. CheckCountries walks the list once and remembers the previous
 * country, because a country is unlocked with the currency of the one before it. The helpers find
 * a country's rows in the document's shared lists by country or location id. The counter check
 * replays a location's boosts in ladder order and stops at the first milestone where customers
 * outrun the counter.
 */
#include "engine/Records/EnumNames.h"
#include "game/Setting/Check/Milestones.h"
#include "game/Setting/Check/Rules.h"
#include "game/Setting/CountryIds.h"
#include "game/Setting/Features/PowerStationMilestoneGameSetting.h"
#include "game/Setting/SkillTreeSkills.h"
#include "game/Util/Strings.h"

namespace Tovra::Check {
namespace {

// One counter serves one customer at a time; where it falls behind, the customers run to keep the rate.
void CheckCounter(const Document& document, const Row<CountrySetting>& country,
                  const Rows<MilestoneSetting>& ladder) {
  constexpr double WayToTheCounter = 75;
  const DefaultSettings& defaults = document.Defaults;
  double saleSeconds = defaults.DispensaryTransactionTime;
  double speed = defaults.DispensaryBaseCustomerSpeed;
  // Both lookups return 0 when nothing matches, so the floor of 1 keeps a missing skill or manager
  // from wiping out the base rate.
  double rate =
      defaults.DispensaryCustomerRate * std::max(1.0f, document.BestSkill(SkillTreeSkills::CustomerRate)) *
      std::max(1.0f,
               document.BestManagerBoost(country->Id, ManagerRoles::Dispensary, BoosterTypes::CustomerRate));
  // The speed is a divisor below.
  if (speed <= 0) return;
  // The three values carry over from milestone to milestone, so each test sees the product of the
  // boosts so far and depends on the order of the ladder.
  for (const auto& milestone : ladder) {
    for (const auto& boost : milestone->AllBoosts()) {
      if (boost->BoosterType == BoosterTypes::Duration) saleSeconds *= boost->BoosterEffect;
      if (boost->BoosterType == BoosterTypes::CustomerSpeed) speed *= boost->BoosterEffect;
      if (boost->BoosterType == BoosterTypes::CustomerRate) rate *= boost->BoosterEffect;
    }
    // Seconds per customer times customers per second is the share of time the counter is busy.
    // With 2 seconds a sale, speed 50 and rate 0.25 it is (2 + 1.5) * 0.25 = 0.875, which passes;
    // a rate boost of 1.2 makes it 1.05, which is reported.
    if ((saleSeconds + WayToTheCounter / speed) * rate >= 1) {
      return milestone.Report(
          "with the best skill and manager, customers come faster than the counter serves them");
    }
  }
}

void CheckLadders(const Document& document, const Row<CountrySetting>& country) {
  const Rows tables(country["plotMilestones"], country->PlotMilestones);
  const Rows dispensary(country["dispensaryMilestones"], country->DispensaryMilestones);
  const Ids locationIds(country->Locations.begin(), country->Locations.end());
  CheckMilestones(tables, locationIds);
  CheckMilestones(Rows(country["processingMilestones"], country->ProcessingMilestones), locationIds);
  CheckMilestones(dispensary, locationIds);
  CheckMilestoneDrops(tables, document.LootTableIds);
  // Boosts multiply within one location, so each id gets its own ladder and starts again from the
  // defaults.
  for (const std::string& id : dispensary.IdsOf(&MilestoneSetting::LocationId)) {
    CheckCounter(document, country, dispensary.Where(&MilestoneSetting::LocationId, id));
  }
}

void CheckLocationList(const Document& document, const Row<CountrySetting>& country) {
  const Place list = country["locations"];
  // The call to front() further down needs at least one entry, hence the early return.
  if (!list.Expect(!country->Locations.empty(), "a country needs a location")) return;
  // Taken from the locations' own CountryId, so the country's list and the locations must agree on
  // where a location belongs.
  const Ids own = document.Locations.Where(&LocationGameSettings::CountryId, country->Id)
                      .IdsOf(&LocationGameSettings::LocationId);
  for (std::size_t i = 0; i < country->Locations.size(); i++) {
    list.Element(i).ExpectAmong(own, country->Locations[i], "location in this country with the id");
  }
  if (country->Id == "Tutorial") {
    list.Expect(country->Locations == std::vector<std::string>{"Tutorial"},
                "the tutorial needs this country to itself");
  }

  const std::string& first = country->Locations.front();
  for (const auto& location : document.Locations.Where(&LocationGameSettings::LocationId, first)) {
    location["uc"].Expect(location->UnlockCost() == 0, "the first location of a country must be free");
  }
  // Which is dark until the countries before it have sent some power.
  if (country->Id == CountryIds::Mars) return;
  for (const auto& lock :
       Rows(document["powerStationMilestones"], document.Settings.PowerStationMilestones)) {
    // Fails only where the effect is "location" in whatever case and the value is exactly the
    // first location's id; other effects may carry the same value.
    lock["v"].Expect(Strings::ToLower(lock->Effect) != "location" || lock->Value != first,
                     "the first location of a country must not be locked");
  }
}

void CheckStaff(const Document& document, const Row<CountrySetting>& country) {
  const auto staff = document.Managers.Where(&ManagerSetting::CountryId, country->Id);
  for (const ManagerRoles role :
       {ManagerRoles::GrowRoom, ManagerRoles::StockRoom, ManagerRoles::Dispensary}) {
    staff.Expect(!staff.Where(&ManagerSetting::Role, role).empty(), "country " + Quoted(country->Id) +
                                                                        " has no manager for the role " +
                                                                        std::string(Engine::EnumName(role)));
  }
}

}  // namespace

void CheckCountries(const Document& document) {
  static const Ids known = {"Tutorial", "1", "2", "3", "4", "5", "6", "7"};
  const auto& countries = document.Countries;
  countries.ExpectUnique("id", &CountrySetting::Id);
  // The size is tested first because the two indexed reads depend on it.
  countries.Expect(
      countries.All.size() >= 2 && countries.All[0]->Id == "Tutorial" && countries.All[1]->Id == "1",
      R"(must begin with "Tutorial" and "1")");
  const CountrySetting* previous = nullptr;
  for (const auto& country : countries) {
    country["id"].Expect(known.contains(country->Id),
                         R"(the game has names and art for "Tutorial" and "1" to "7" only)");
    if (previous) {
      // Country "2" after "1" must be unlocked with the currency "1". The first country has
      // nothing before it and is skipped.
      country["unlockCurrency"].Expect(country->UnlockCostCountryCurrency == previous->Id,
                                       "must be the country before, " + Quoted(previous->Id));
    }
    CheckLocationList(document, country);
    CheckLadders(document, country);
    if (country->Id != "Tutorial") CheckStaff(document, country);
    previous = country.Record;
  }
}

}  // namespace Tovra::Check
