#pragma once

#include <string>

#include "engine/Routines/Routine.h"
#include "game/Core/BaseGameManager.h"
#include "game/Online/Whereabouts.h"

namespace Tovra {

// Knows servers by a key of their own, since the machine of a club may get another address any day. Whoever
// has a certificate is known by that, and so by his address.
class ServerProof final : public BaseGameManager<ServerProof> {
 public:
  struct Identity {
    // As it says itself; empty where it tells none.
    std::string Key;
    // That it is the server whose address this is, with its port, and nobody who passes calls on to it
    // unasked.
    Whereabouts::Proof Proof;
  };

  // Tells the server nothing of the player.
  static Engine::Routine<Identity> AskFor(std::string address);

  void OnBootupCompleted() override;

 private:
  static Engine::Routine<Identity> Ask(std::string address);
  static Engine::Routine<> Learn();
};

}  // namespace Tovra
