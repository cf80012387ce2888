#pragma once

#include <string_view>

#include "engine/Routines/RunningRoutine.h"
#include "game/Core/BaseGameManager.h"

namespace Tovra {

// The way to the players' community, and now and then an invitation to it.
class DiscordManager final : public BaseGameManager<DiscordManager> {
 public:
  static constexpr std::string_view DiscordEvent = "discord_open";
  // A week between two invitations, unless the configuration knows better.
  static constexpr int FrequencyFallBack = 604'800;

  // Everything below but this needs an address to lead to.
  static bool HasServer();
  static void OpenDiscordServer();
  static void UpdateDiscordLastTimeShowPopup();
  static void UpdateClickCount();
  static void ShowPopup();

  // Whether the player has come far enough to be invited, and whether it is time again.
  static bool IsEnabled();
  static bool ShouldAutoShow();

  void Started() override;
  void OnGameResumed() override { WaitToInvite(); }

 private:
  void WaitToInvite();
  Engine::Routine<> IEAutoShow();

  // One at most.
  Engine::RoutineHandle _waiting;
};

}  // namespace Tovra
