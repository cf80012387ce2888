#pragma once

#include "engine/Network/Signing/Credentials.h"
#include "server/Data/PlayerFiles.h"
#include "server/Usage.h"

namespace Server {

// Who may speak for a player. An id is no secret, so each of his devices has one, of which only a digest is
// kept. A new id belongs to whoever first sends it. From then on a device joins only by sending the player's
// own saved game, which names itself by a number that was drawn at random and that no screen shows. An id is
// plain text, so that no two look alike to an operator.
class Accounts {
 public:
  Accounts(const PlayerFiles& players, Usage& usage) : _players(players), _usage(usage) {}

  // Throws a Refusal unless the caller is who he says. The game is the saved one that he sends, if any.
  void Admit(const Engine::Credentials& caller, std::string_view game, const std::string& network,
             double now);
  void RefuseBanned(std::string_view player) const;

 private:
  void RefuseDisguised(const std::string& player) const;

  const PlayerFiles& _players;
  Usage& _usage;
};

}  // namespace Server
