/*
 * Turns the table of countries and towns into JSON lists, each stored as text under its key.
 * WritePlaces first fills the gaps in each country's rules, then walks the table once per list and
 * hands countries or places to the writers above it. Ids are not stored in the table but counted
 * during each walk, so the lists agree with each other because the walks share one way of
 * counting. A Place joins a town with its country and with the growth law from which prices and
 * yields are worked out.
 */
#include "tools/bundle/Places.h"

#include <algorithm>
#include <stdexcept>

#include "tools/bundle/Growth.h"
#include "tools/bundle/PowerStations.h"
#include "tools/bundle/WriteRow.h"

namespace Tools {
namespace {

using Engine::JsonWriter;
using Country = PlacesTable::Country;
using Town = PlacesTable::Town;
using Milestones = std::vector<PlacesTable::Milestone>;

// The rules of a country need at least this many entries in RowRenovations and RowSeconds, since
// WriteRows reads them with at(), which throws beyond the end.
constexpr int RowsPerTown = 8;
constexpr int MostRoomLevels = 2000;
constexpr std::string_view GoldenTableSprite = "Table-Gold";

// A town with its country and what follows from where both stand.
struct Place {
  // With four tables per row this gives 8 * 4 = 32.
  int TableCount() const { return RowsPerTown * Land.TablesPerRow; }
  std::string Id() const { return std::to_string(Law.Id); }

  // Both refer into the table that WritePlaces owns, so a Place must not outlive it. WriteTown and
  // WriteRenovations also compare addresses, which a copied town would break.
  const Country& Land;
  const Town& Here;
  Growth::Town Law;
};

// The boost is JSON text already and goes in unchanged. Without one the key is left out as well,
// since a key needs a value after it.
void WriteBoost(JsonWriter& writer, std::string_view key, const Engine::JsonValue& boost) {
  if (boost.Text.empty()) return;
  writer.Key(key);
  writer.Raw(boost.Text);
}

// A country with a power station gets the shorter times of its bottlers from there.
void WriteMilestones(JsonWriter& writer, std::string_view key, const Milestones& ladder,
                     const std::string& countryOfTables, bool hasShorterTimes) {
  // Spreads repeating milestones out into single levels. Level 10, Every 5, Until 20 gives 10, 15
  // and 20; with Until 0 the upper bound becomes Level itself, which gives just 10. Every 0 counts
  // as 1, or the loop would not end.
  std::vector<std::pair<int, const PlacesTable::Milestone*>> steps;
  for (const PlacesTable::Milestone& milestone : ladder) {
    for (int level = milestone.Level; level <= std::max(milestone.Level, milestone.Until);
         level += std::max(1, milestone.Every))
      steps.emplace_back(level, &milestone);
  }
  // Repeats of different milestones interleave, so they are put in order of level. Equal levels
  // compare by address, and as the milestones lie in one vector, that keeps their order in the
  // ladder.
  std::ranges::sort(steps);

  writer.Key(key);
  writer.BeginArray();
  for (const auto& [level, milestone] : steps) {
    writer.BeginObject();
    WriteFields(writer, "lid", "", "l", level);
    WriteBoost(writer, "b", milestone->Boost);
    // Looks for the quoted name in the raw JSON text. If the caller says that shorter times come
    // from elsewhere, just the second boosts that mention it are dropped; their milestones stay.
    if (hasShorterTimes || milestone->SecondBoost.Text.find("\"Duration\"") == std::string::npos)
      WriteBoost(writer, "b2", milestone->SecondBoost);
    if (!countryOfTables.empty()) WriteFields(writer, "c", countryOfTables);
    if (!milestone->DropType.empty())
      WriteFields(writer, "mdt", milestone->DropType, "mdv", milestone->DropValue);
    writer.EndObject();
  }
  writer.EndArray();
}

// The index counts from 0 but ids count from 1, so index 1 is country "2". firstTownId must be the
// id of the country's first town as forEachCountry counts it.
void WriteCountry(JsonWriter& writer, const PlacesTable& table, std::size_t index, int firstTownId) {
  const Country& country = table.Countries[index];
  const std::string number = std::to_string(index + 1);
  const PlacesTable::Ladders* ladders = table.AllLadders.Find(country.Own.LaddersName);
  if (!ladders) throw std::runtime_error("there are no ladders \"" + country.Own.LaddersName + '"');

  writer.BeginObject();
  WriteFields(writer, "id", number, "name", country.Name, "namea", country.ShortName);
  writer.Key("locations");
  writer.BeginArray();
  // The towns of a country have consecutive ids: three towns from id 4 on give "4", "5" and "6".
  for (std::size_t town = 0; town < country.Towns.size(); town++)
    writer.String(std::to_string(static_cast<std::size_t>(firstTownId) + town));
  writer.EndArray();
  // The first country has no older one to pay for it, so it gets no cost. Any other is paid for in
  // the country before it: at index 1 the currency is "1", and the price follows from that
  // country's TicketTier.
  if (index == 0) {
    WriteFields(writer, "unlockCurrency", "Tutorial");
  } else {
    WriteFields(writer, "unlockCost",
                Growth::GatePrice(static_cast<int>(index), table.Countries[index - 1].TicketTier),
                "unlockCurrency", std::to_string(index));
  }
  WriteFields(writer, "cashIcon", "Cash-" + number, "flagIcon", "Flag-" + number, "travelAnimation",
              country.Travel);
  WriteMilestones(writer, "plotMilestones", ladders->Tables, number, true);
  WriteMilestones(writer, "processingMilestones", ladders->Bottler, "", country.station.Prices.empty());
  WriteMilestones(writer, "dispensaryMilestones", ladders->Shop, "", true);
  writer.EndObject();
}

// Describes the rows of a town by their first table and their length. With four tables per row,
// the third row starts at 2 * 4 + 1 = 9, which matches the numbers that WriteTables gives out.
void WriteRows(JsonWriter& writer, const Place& place) {
  writer.Key("pgs");
  writer.BeginArray();
  const int perRow = place.Land.TablesPerRow;
  for (int row = 0; row < RowsPerTown; row++) {
    const int first = row * perRow + 1;
    const std::size_t index = static_cast<std::size_t>(row);
    writer.BeginObject();
    WriteFields(writer, "key", 'l' + place.Id() + 'r' + std::to_string(row + 1), "lo", place.Id(), "pi",
                first, "pc", perRow, "lu", place.Id(), "ru", place.Land.Own.RowRenovations.at(index));
    // The first row carries neither a price nor a time. RowSeconds still needs an entry for it,
    // because the same index is used for both lists.
    if (row > 0) {
      const double price = place.Land.RowPrice * place.Law.RowPrice(first, perRow);
      WriteFields(writer, "cc", Growth::Round(price, 2), "tc", place.Land.Own.RowSeconds.at(index));
    }
    writer.EndObject();
  }
  writer.EndArray();
}

void WriteTables(JsonWriter& writer, const Place& place) {
  writer.Key("ps");
  writer.BeginArray();
  const int perRow = place.Land.TablesPerRow;
  // Answers null where no golden table has that number. The loop asks twice, for the table itself
  // and for the one before it.
  const auto findGolden = [&](int index) {
    const auto& golden = place.Here.GoldenTables;
    const auto found = std::ranges::find(golden, index, &PlacesTable::GoldenTable::Index);
    return found == golden.end() ? nullptr : &*found;
  };
  for (int index = 1; index <= place.TableCount(); index++) {
    const PlacesTable::GoldenTable* golden = findGolden(index);
    // The town's own share and the golden factor multiply, so a golden table in a town with 0.5
    // yields half of what a golden one usually does.
    const double factor = place.Here.Tables * (golden ? Growth::GoldenTableFactor : 1);
    writer.BeginObject();
    WriteFields(writer, "key", 'l' + place.Id() + 'p' + std::to_string(index), "pn", index, "lo", place.Id());
    // Nobody ends up without a table.
    if (index > 1) WriteFields(writer, "uc", place.Law.TableUnlockPrice(index, perRow));
    WriteFields(writer, "wp", Growth::Round(place.Law.TablePrice(index, perRow), 3), "pm", 1.1, "ip",
                Growth::Round(factor * place.Law.TableYield(index, perRow), 3));
    if (golden) WriteFields(writer, "s", golden->Strain, "sl", golden->Level);
    // A golden table's look goes before that of the country. If neither is set, the key is left
    // out.
    const std::string_view look = golden ? GoldenTableSprite : place.Land.TableSprite;
    if (!look.empty()) WriteFields(writer, "to", look);
    // Who lacks the strain for a golden table passes it over.
    if (findGolden(index - 1)) {
      writer.Key("rp");
      writer.Bool(false);
    }
    writer.EndObject();
  }
  writer.EndArray();
}

void WriteTown(JsonWriter& writer, const Place& place, std::string_view country) {
  const Town& town = place.Here;
  writer.BeginObject();
  WriteFields(writer, "id", place.Id(), "n", town.Name, "c", country, "o", place.Law.Id);
  // Towns are told apart by address, not by name. The first one gets no price here, since what
  // opens the country is written by WriteCountry.
  if (&town != &place.Land.Towns.front()) {
    constexpr double BelowItsTables = 0.7;
    // A price in the table wins over the computed one. Without it, a town of tier 5 is priced at
    // tier 4.3 of its country.
    WriteFields(
        writer, "uc",
        town.Price > 0 ? town.Price : Growth::GatePrice(place.Law.Country, town.Tier - BelowItsTables));
  }
  WriteFields(writer, "bpm", place.Land.Tokins, "gm", Growth::Round(place.Law.TownFactor(), 3), "mcm",
              Growth::Round(place.Law.Price(), 3), "ptm", 1, "gtm", 1, "ico", "Location-" + place.Id(),
              "lndmrk", "Landmark-" + place.Id(), "c1", "crate1", "c2", "crate2", "c3", "crate3", "c4",
              "crate4", "c5", "crate5", "c6", "crate6", "mg1", "managers1", "mg2", "managers2");
  WriteRows(writer, place);
  WriteTables(writer, place);
  writer.EndObject();
}

// Writes a yield curve and a price curve for both rooms. The yield is linear up to level 24 and
// exponential from 25 on, so the two ranges must meet without a gap. The town's share scales the
// yield but not the price.
void WriteCurves(JsonWriter& writer, const Place& place) {
  using namespace Growth;
  const auto write = [&](std::string_view room, double share) {
    const double yield = share * place.Law.Yield();
    // For town 3 the keys are "bottlingProduction_3" and "dispensaryProfit_3".
    writer.Key(std::string(room) + (room == "bottling" ? "Production_" : "Profit_") + place.Id());
    writer.BeginArray();
    WriteRow(writer, "xMin", 1, "xMax", 24, "curve", "Linear", "c", Round(RoomYield * yield, 3), "m",
             Round(RoomYield * yield, 3));
    WriteRow(writer, "xMin", 25, "xMax", MostRoomLevels, "curve", "Exponential", "c", LateRoomYieldStep, "m",
             Round(LateRoomYield * yield, 3));
    writer.EndArray();
    writer.Key(std::string(room) + "Level_" + place.Id());
    writer.BeginArray();
    WriteRow(writer, "xMin", 1, "xMax", MostRoomLevels, "curve", "Exponential", "c", RoomPriceStep, "m",
             Round(RoomLevelPrice * place.Law.Price(), 3));
    writer.EndArray();
  };
  write("bottling", place.Here.Bottler);
  write("dispensary", place.Here.Shop);
}

void WriteRenovations(JsonWriter& writer, const Place& place) {
  writer.Key(place.Id());
  writer.BeginArray();
  // Number 0 is the state before any renovation: factor 1 and no price.
  WriteRow(writer, "l", place.Id(), "n", 0, "m", 1, "mm", 1);
  int number = 0;
  const auto& renovations = place.Land.Own.Renovations;
  for (const PlacesTable::Renovation& renovation : renovations) {
    // A town may replace the tier of the last renovation alone. In a town of tier 2, a renovation
    // of tier 1.5 is priced at 3.5, but if it is the last and LastRenovation is 4, at 6.
    const bool hasOwnTier = place.Here.LastRenovation > 0 && &renovation == &renovations.back();
    const double tier = place.Here.Tier + (hasOwnTier ? place.Here.LastRenovation : renovation.Tier);
    WriteRow(writer, "l", place.Id(), "n", ++number, "c", Growth::GatePrice(place.Law.Country, tier), "m",
             renovation.Factor, "mm", renovation.Factor);
  }
  writer.EndArray();
}

}  // namespace

// Takes the table by value because the gaps in its rules are filled in place.
Engine::OrderedMap<std::string, std::string> WritePlaces(PlacesTable table) {
  Engine::OrderedMap<std::string, std::string> lists;
  // Must come before any writer runs: WriteCountry looks ladders up by a name that may come from
  // the usual rules.
  for (Country& country : table.Countries) country.Own.FillFrom(table.Usual);

  // Town ids run on across countries. If the first country has three towns, the second starts at
  // 4.
  const auto forEachCountry = [&](auto write) {
    int townId = 1;
    for (std::size_t index = 0; index < table.Countries.size(); index++) {
      write(index, townId);
      townId += static_cast<int>(table.Countries[index].Towns.size());
    }
  };
  // Counts on from the country's first id, so that a town's id here is the one WriteCountry lists
  // under "locations".
  const auto forEachPlace = [&](auto write) {
    forEachCountry([&](std::size_t index, int townId) {
      const Country& country = table.Countries[index];
      for (const Town& town : country.Towns) {
        write(Place{country, town, {townId++, static_cast<int>(index) + 1, town.Tier, country.Output}});
      }
    });
  };
  const auto writeArray = [&](const char* key, auto writeAll) {
    JsonWriter writer(lists.FindOrAdd(key));
    writer.BeginArray();
    writeAll(writer);
    writer.EndArray();
  };
  const auto writeObject = [&](const char* key, auto writePlace) {
    JsonWriter writer(lists.FindOrAdd(key));
    writer.BeginObject();
    forEachPlace([&](const Place& place) { writePlace(writer, place); });
    writer.EndObject();
  };

  writeArray("countries", [&](JsonWriter& writer) {
    forEachCountry([&](std::size_t index, int townId) { WriteCountry(writer, table, index, townId); });
  });
  writeArray("locationSettings", [&](JsonWriter& writer) {
    forEachPlace([&](const Place& place) { WriteTown(writer, place, std::to_string(place.Law.Country)); });
  });
  writeObject("curves", WriteCurves);
  writeObject("prestige", WriteRenovations);
  writeArray("powerStationGenerators", [&](JsonWriter& writer) {
    // A country without station prices or milestones adds nothing to these two lists, but still
    // counts, so the numbers of later countries do not shift.
    forEachCountry([&](std::size_t index, int) {
      WriteGenerators(writer, table.Countries[index], static_cast<int>(index) + 1);
    });
  });
  writeArray("powerStationMilestones", [&](JsonWriter& writer) {
    forEachCountry([&](std::size_t index, int townId) {
      WritePowerMilestones(writer, table.Countries[index], static_cast<int>(index) + 1, townId);
    });
  });
  return lists;
}

}  // namespace Tools
