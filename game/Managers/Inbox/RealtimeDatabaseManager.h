#pragma once

#include <string>

#include "engine/Routines/Routines.h"
#include "game/Core/BaseGameManager.h"
#include "game/Online/Backoff.h"

namespace Tovra {

class ApiResponse;

// Hears of the links that wait for the player on the server, within a second while he plays. They are kept
// with the saved game before the server is told that it need not keep them, so none is lost or comes twice.
class RealtimeDatabaseManager final : public BaseGameManager<RealtimeDatabaseManager> {
 public:
  void Started() override;

 private:
  void BeginToListen();
  // Each call is left open until there is something to tell.
  Engine::Routine<> Listen();
  // Whether it has told anything new.
  static bool Take(const ApiResponse& reply);

  Engine::RoutineHandle _listening;
  Backoff _patience;
};

}  // namespace Tovra
