#pragma once

#include "engine/Records/OrderedMap.h"
#include "server/Pinatas/Team.h"

namespace Server {

// What a team has done lately: whose visits brought how much candy, and who burst which pinata.
class TeamLog {
 public:
  struct Row {
    void Fields(Engine::FieldList& f);

    std::string Id;
    std::string Type;
    std::string Player;
    std::string Name;
    std::string Avatar;
    std::int64_t Time = 0;
    std::int64_t Candy = 0;
    std::string Session;
    // The rest is for a burst.
    std::string Pinata;
    int Slots = 0;
    int GrabCandy = 0;
    int GrabCap = 0;
    int Grabs = 0;
    Engine::OrderedMap<std::string, int> Grabbers;
  };
  struct Page {
    std::vector<Row> Rows;
    // Leads to the next one; empty on the last.
    std::string Cursor;
  };

  explicit TeamLog(Team& team) : _team(team) {}

  // All hits of one session make one row.
  void AddHit(const TeamMember& who, std::string_view session, double candy, double time);
  void AddBurst(const TeamMember& who, const Pinata& pinata, double time);
  // The newest rows first. After a cursor that leads nowhere comes nothing.
  Page Read(std::string_view cursor);

  // The player takes candy from a mate's burst. Throws a TeamRefusal where he may not.
  Row Grab(std::string_view id);
  // The newest burst of a person.
  std::optional<Row> NewestOfPeople();
  void AddGrab(Row& burst, const std::string& grabber);

 private:
  std::optional<Row> Find(std::string_view id);
  std::vector<Row> Select(const char* condition, double number = 0);
  void Trim();

  Team& _team;
};

}  // namespace Server
