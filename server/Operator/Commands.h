#pragma once

#include "engine/Core/Arguments.h"
#include "server/Data/Tables.h"

namespace Server {

// What the operator of a server does to a player: a command of the program, which also works while the server
// runs. Each leaves a record of who it was done to, when and why.
class Operator {
 public:
  struct Command {
    std::string_view Name;
    std::string_view Usage;
    void (*Run)(Operator&, Engine::Arguments&);
  };

  static std::span<const Command> Commands();

  explicit Operator(const std::filesystem::path& dataFolder);

  // Takes the player and the reason from the command line, does the deed and notes it.
  void Do(std::string_view deed, Engine::Arguments& arguments,
          const std::function<void(const std::string& player, const std::string& reason)>& work);

  const PlayerFiles& players() const { return _players; }
  Database& database() { return _database; }
  Database& leaderboards() { return _leaderboards; }

 private:
  PlayerFiles _players;
  Database _database;
  Database _leaderboards;
};

}  // namespace Server
