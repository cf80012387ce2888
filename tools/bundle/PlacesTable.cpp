/*
 * Ties the members of the places table to their keys in JSON. Each Fields method names the keys of
 * one record, and a record inside another is described by its own method, from the table down to
 * single milestones. Renaming a key here means renaming it in the data too. FillFrom is the one
 * step that changes values.
 */
#include "tools/bundle/PlacesTable.h"

#include "engine/Records/FieldList.h"

namespace Tools {

void PlacesTable::Milestone::Fields(Engine::FieldList& f) {
  f("level", Level);
  f("every", Every);
  f("until", Until);
  f("b", Boost);
  f("b2", SecondBoost);
  f("mdt", DropType);
  f("mdv", DropValue);
}

void PlacesTable::Ladders::Fields(Engine::FieldList& f) {
  f("tables", Tables);
  f("bottler", Bottler);
  f("shop", Shop);
}

void PlacesTable::Renovation::Fields(Engine::FieldList& f) {
  f("tier", Tier);
  f("factor", Factor);
}

void PlacesTable::Rules::Fields(Engine::FieldList& f) {
  f("ladders", LaddersName);
  f("renovations", Renovations);
  f("rowRenovations", RowRenovations);
  f("rowSeconds", RowSeconds);
}

// Works list by list and does not merge entries: a country with one renovation of its own keeps
// just that one. An empty list counts as not given, so a country cannot ask for none where the
// usual rules have some.
void PlacesTable::Rules::FillFrom(const Rules& usual) {
  const auto fill = [](auto& own, const auto& other) {
    if (own.empty()) own = other;
  };
  fill(LaddersName, usual.LaddersName);
  fill(Renovations, usual.Renovations);
  fill(RowRenovations, usual.RowRenovations);
  fill(RowSeconds, usual.RowSeconds);
}

void PlacesTable::GoldenTable::Fields(Engine::FieldList& f) {
  // Counts from 1, like the tables that WriteTables numbers.
  f("table", Index);
  f("strain", Strain);
  f("level", Level);
}

void PlacesTable::Town::Fields(Engine::FieldList& f) {
  f("name", Name);
  f("tier", Tier);
  f("price", Price);
  f("power", Power);
  f("tables", Tables);
  f("bottler", Bottler);
  f("shop", Shop);
  f("lastRenovation", LastRenovation);
  f("golden", GoldenTables);
}

void PlacesTable::Steps::Fields(Engine::FieldList& f) {
  f("from", From);
  f("every", Every);
}

void PlacesTable::Station::Fields(Engine::FieldList& f) {
  f("prices", Prices);
  f("priceStep", PriceStep);
  f("cheapCubes", CheapCubes);
  f("cubeSeconds", CubeSeconds);
  f("cubes", CubesForSale);
  f("milestones", Milestones);
  f("rounds", Rounds);
  f("firstSaving", FirstSaving);
  f("lastSaving", LastSaving);
  f("holdsBack", HoldsBack);
}

void PlacesTable::Country::Fields(Engine::FieldList& f) {
  f("name", Name);
  f("short", ShortName);
  f("travel", Travel);
  f("output", Output);
  f("tokins", Tokins);
  f("ticketTier", TicketTier);
  f("tablesPerRow", TablesPerRow);
  f("table", TableSprite);
  f("rowPrice", RowPrice);
  // May be partly empty until FillFrom has run.
  f("rules", Own);
  f("station", station);
  f("towns", Towns);
}

void PlacesTable::Fields(Engine::FieldList& f) {
  f("usual", Usual);
  f("ladders", AllLadders);
  f("countries", Countries);
}

}  // namespace Tools
