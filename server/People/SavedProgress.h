#pragma once

#include <string>
#include <vector>

#include "engine/Records/FieldList.h"
#include "engine/Records/OrderedMap.h"

namespace Server {

// What a saved game tells of how far its player has come.
struct SavedProgress {
  struct Table {
    void Fields(Engine::FieldList& f) { f("sk", Strain); }

    std::string Strain;
  };
  struct Location {
    void Fields(Engine::FieldList& f);

    bool IsOpen = false;
    std::vector<Table> Tables;
  };
  struct Country {
    void Fields(Engine::FieldList& f) { f("lte", Earned); }

    double Earned = 0;
  };
  struct Card {
    void Fields(Engine::FieldList& f) { f("l", Level); }

    int Level = 0;
  };
  struct Trophy {
    void Fields(Engine::FieldList& f) { f("rt", Kind); }

    std::string Kind;
  };

  void Fields(Engine::FieldList& f);

  // The trusted clock when it was saved, and when the game was installed.
  double Saved = 0;
  double Installed = 0;
  std::string Name;
  std::string Avatar;
  double SkillPoints = 0;
  double SkillPointsSpent = 0;
  Engine::OrderedMap<std::string, Location> Locations;
  Engine::OrderedMap<std::string, Country> Countries;
  Engine::OrderedMap<std::string, Card> Strains;
  Engine::OrderedMap<std::string, Card> Managers;
  std::vector<Trophy> Trophies;
};

}  // namespace Server
