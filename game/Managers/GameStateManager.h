#pragma once

#include <chrono>
#include <optional>
#include <string>

#include "engine/Records/Ptr.h"
#include "game/Core/BaseGameManager.h"
#include "game/Core/PlayedGame.h"
#include "game/Managers/Time/Timestep.h"

namespace Tovra {

// Owns the saved game that is being played, and turns the passing of time into its effects.
class GameStateManager final : public BaseGameManager<GameStateManager>, public PlayedGame {
 public:
  enum class AppBackgroundReason { Unknown, VideoAd, IAP };

  static void SetState(Engine::Ptr<GameState> state);
  static int GenerateNewManagerId();

  // Pays the locations and counts the timers down. Does nothing while no game is loaded.
  void AddSeconds(double seconds, TimestepReason reason);
  // The jumps of the clock so far, as one. Later ones are no longer held back.
  std::optional<Timestep> ConsumePendingSync();

  void Started() override;
  void OnBootupStarted() override { Register(); }

  // Set before the game itself sends the player away, so that the pause does not count as leaving.
  static inline AppBackgroundReason LostFocusReason = AppBackgroundReason::Unknown;

  // The last step, or the one that is being applied.
  Timestep CurrentTimeStep;
  // After more than a second has passed away from the game.
  Engine::Event<const Timestep&> OnTimeSync;

 private:
  void PassTime(double seconds);
  void NoteUnpaid(double seconds);
  void PayLocations(double seconds, double from);
  void CountPlayTime(double seconds);
  void AnnounceTimeAway();

  std::optional<Timestep> _pendingBootSync;
  bool _bootSyncConsumed = false;
  unsigned _paidSteps = 0;
  std::chrono::sys_days _today;
  std::string _todayText;
};

}  // namespace Tovra
