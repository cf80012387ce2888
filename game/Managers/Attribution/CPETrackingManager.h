#pragma once

#include "engine/Platform/Platform.h"
#include "game/Core/BaseGameManager.h"

namespace Tovra {

// Counts how often the player has come back on this device, and reports the sessions that the configuration
// asks for. A new one begins with each start, and after some minutes away.
class CPETrackingManager final : public BaseGameManager<CPETrackingManager> {
 public:
  void OnBootupCompleted() override { BeginSession(); }
  void OnGamePaused() override;
  void OnGameResumed() override;

 private:
  void BeginSession();
  Engine::Routine<> CountSession();

  Engine::UtcTime _pausedAt;
};

}  // namespace Tovra
