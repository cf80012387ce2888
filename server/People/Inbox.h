#pragma once

#include <cstdint>
#include <functional>
#include <string>
#include <vector>

#include "server/Data/Database.h"

namespace Server {

// Links that wait for players until their games have taken them: each player's own, and those for all. They
// are numbered by the time, so that a game that has met another server hears of later ones, too. Any thread
// may use it.
class Inbox {
 public:
  struct Letter {
    std::int64_t Number = 0;
    std::string Link;
  };

  explicit Inbox(Database& database) : _database(database) {}

  // Who hears at once of a player's new letter, or of one for all, which names nobody.
  void SetBell(std::function<void(const std::string& player)> bell) { _bell = std::move(bell); }

  void Send(const std::string& player, std::string_view link, double now) { Add(player, link, now, 0); }
  // For all who are here now, whenever they come back.
  void SendToAll(std::string_view link, double now) { Add("", link, now, 0); }
  // For everybody who comes until then, newcomers as well.
  void SendToWhoComes(std::string_view link, double now, double end) { Add("", link, now, end); }

  // The first of those that came after the last one he has.
  std::vector<Letter> Read(const std::string& player, std::int64_t last, double now);
  // His game has kept all up to that one.
  void Remove(const std::string& player, std::int64_t last);
  bool IsFull(const std::string& player);

 private:
  void Add(const std::string& player, std::string_view link, double now, double end);

  Database& _database;
  std::function<void(const std::string& player)> _bell;
};

}  // namespace Server
