#pragma once

#include <string>
#include <vector>

#include "engine/Forward.h"
#include "engine/Records/JsonValue.h"
#include "engine/Records/OrderedMap.h"

namespace Tools {

// The countries and towns after the garage, as content/config/world/places.json describes them. A place's id
// follows from where it stands.
struct PlacesTable {
  // Stands for several when it repeats.
  struct Milestone {
    void Fields(Engine::FieldList& f);

    int Level = 0;
    int Every = 0;
    int Until = 0;
    Engine::JsonValue Boost;
    Engine::JsonValue SecondBoost;
    std::string DropType;
    std::string DropValue;
  };

  struct Ladders {
    void Fields(Engine::FieldList& f);

    std::vector<Milestone> Tables;
    std::vector<Milestone> Bottler;
    std::vector<Milestone> Shop;
  };

  struct Renovation {
    void Fields(Engine::FieldList& f);

    // Above that of the town.
    double Tier = 0;
    double Factor = 0;
  };

  // What a country may have a rule of its own for.
  struct Rules {
    void Fields(Engine::FieldList& f);
    void FillFrom(const Rules& usual);

    std::string LaddersName;
    std::vector<Renovation> Renovations;
    std::vector<int> RowRenovations;
    std::vector<int> RowSeconds;
  };

  // A table that takes one strain only.
  struct GoldenTable {
    void Fields(Engine::FieldList& f);

    int Index = 0;
    std::string Strain;
    int Level = 1;
  };

  struct Town {
    void Fields(Engine::FieldList& f);

    std::string Name;
    double Tier = 0;
    // In place of the gate's.
    double Price = 0;
    // In cubes of the country's station.
    int Power = 0;
    // What the rooms yield of the usual.
    double Tables = 1;
    double Bottler = 1;
    double Shop = 1;
    // The tier of its last renovation, in place of the country's.
    double LastRenovation = 0;
    std::vector<GoldenTable> GoldenTables;
  };

  struct Steps {
    void Fields(Engine::FieldList& f);

    int From = 0;
    int Every = 0;
  };

  struct Station {
    void Fields(Engine::FieldList& f);

    // Of the first cube that is not cheap, for each older country, before its exchange rate.
    std::vector<double> Prices;
    double PriceStep = 0;
    int CheapCubes = 0;
    // Until the same country can pay for the next one.
    int CubeSeconds = 0;
    int CubesForSale = 0;
    std::vector<Steps> Milestones;
    // How often each town is given something.
    int Rounds = 0;
    // By how much of its time a round of bottling is shorter after the first and the last of them.
    double FirstSaving = 0;
    double LastSaving = 0;
    // Whether late rows and renovations need power as well.
    bool HoldsBack = false;
  };

  struct Country {
    void Fields(Engine::FieldList& f);

    std::string Name;
    std::string ShortName;
    std::string Travel;
    double Output = 1;
    int Tokins = 1;
    // What the ticket to the next country costs in this one.
    double TicketTier = 0;
    int TablesPerRow = 4;
    // What its tables look like, where that is not up to the renovation.
    std::string TableSprite;
    double RowPrice = 1;
    Rules Own;
    Station station;
    std::vector<Town> Towns;
  };

  void Fields(Engine::FieldList& f);

  Rules Usual;
  Engine::OrderedMap<std::string, Ladders> AllLadders;
  std::vector<Country> Countries;
};

}  // namespace Tools
