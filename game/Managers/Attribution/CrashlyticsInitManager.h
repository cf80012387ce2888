#pragma once

#include "game/Core/BaseGameManager.h"

namespace Tovra {

// Hands the errors that are kept on this device to the crash reports, and says whose they are.
class CrashlyticsInitManager final : public BaseGameManager<CrashlyticsInitManager> {
 public:
  void Created() override;
  void OnBootupCompleted() override;
  void Destroyed() override;
};

}  // namespace Tovra
