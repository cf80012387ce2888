#pragma once

#include <functional>

#include "game/Core/BaseGameManager.h"
#include "game/Managers/Friends/SupportDesk.h"

namespace Tovra {

// The way to those who help players: the support desk's screens, or where there is no desk, their page of
// answers and a letter to them, which need their addresses in the configuration. It notices when they have
// answered.
class ZendeskManager final : public BaseGameManager<ZendeskManager> {
 public:
  static constexpr float SUPPORT_CHECK_FREQUENCY = 60;

  static bool HasHelpCenter();
  static bool HasSupport();
  // Until the player looks at his requests.
  static bool HasUnreadTickets() { return Instance() && Instance()->_hasUnreadTickets; }

  static void OpenHelpCenter();
  // A letter ends with what they have to know of the player's game.
  static void OpenSupport();
  static void CreateTicket();
  static void AssignPIDUsername();
  // Calls back once, on the main thread, or never if the desk never answers. What is not known is not unread.
  static void CheckForUnreadTickets(std::function<void(bool)> callback);
  static SupportDesk::Facts CustomFields();

  void Started() override;

 private:
  // From the start if the player has requests, else once he has opened the desk.
  Engine::Routine<> WatchTickets();
  Engine::Routine<> FindTickets();

  bool _isWatching = false;
  bool _hasAnswer = false;
  bool _hasUnreadTickets = false;
  // An answer from before a visit tells of what has been read by now.
  int _visits = 0;
};

}  // namespace Tovra
