#pragma once

#include <string>
#include <string_view>

#include "server/Data/Database.h"

namespace Server {

// What developers record while they play a live event: a sheet for each recording, with tab-separated rows.
// Any thread may use it.
class Playtests {
 public:
  explicit Playtests(Database& database) : _database(database) {}

  // Gives the name of the new sheet.
  std::string Begin(const std::string& player, const std::string& balance, double now);
  // False for a sheet that the player has not begun, and for what is no single line of plain text.
  bool AddRow(const std::string& player, const std::string& balance, std::string_view sheet,
              std::string_view row);

  std::string ListSheets();
  // Each row with its end of line.
  std::string Read(std::string_view sheet);

 private:
  Database& _database;
};

}  // namespace Server
