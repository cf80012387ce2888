#pragma once

#include <string>
#include <string_view>

#include "engine/Core/StringMap.h"
#include "engine/Routines/RunningRoutine.h"
#include "game/Core/BaseGameManager.h"
#include "game/Setting/Forward.h"

namespace Tovra {

// Fetches the balance files of events. There is one check at a time for a key, which all who ask share and
// which goes on when they are gone. Without the manager nothing is downloaded.
class EventBalanceManager final : public BaseGameManager<EventBalanceManager> {
 public:
  // None for a key without a file on this device.
  static const Engine::Ptr<EventBalanceSetting>& GetEventBalance(std::string_view balanceKey);
  static bool HasBalanceLocally(std::string_view balanceKey) {
    return static_cast<bool>(GetEventBalance(balanceKey));
  }
  static bool IsDownloadingConfig(std::string_view balanceKey);

  // Downloads a file that is not on this device. Both end whether or not that succeeds.
  static Engine::Routine<> GetEventBalanceAsync(std::string balanceKey);
  // Downloads the newest file.
  static Engine::Routine<> DownloadConfig(std::string balanceKey);
  // Of the live or active event.
  static void CheckForNewConfig();

  void Created() override;
  void Started() override { CheckForNewConfig(); }
  void OnBootupCompleted() override { _hasBootupCompleted = true; }
  void OnGameResumed() override;

 private:
  static Engine::RoutineHandle RunningCheck(std::string_view balanceKey);
  static Engine::RoutineHandle StartOrJoinCheck(const std::string& balanceKey, bool forceDownload);

  Engine::StringMap<Engine::RoutineHandle> _checks;
  bool _hasBootupCompleted = false;
};

}  // namespace Tovra
