#pragma once

#include <string>

#include "game/Core/BaseGameManager.h"

namespace Tovra {

struct OfferwallEvent;

// The way to the offer wall, and from its credits to the player's gems. Without the key of an account with
// the service there is no wall, and no button leads to one.
class TapjoyOfferwall final : public BaseGameManager<TapjoyOfferwall> {
 public:
  static bool HasOfferwallAvailable();
  // Says so when it cannot be opened.
  static void ShowOfferwall();

  void Started() override;
  void OnBootupCompleted() override { Connect(); }

 private:
  void Connect();
  void Hear(const OfferwallEvent& event);
  void Open();
  void Leave();
  void OfferwallAdCreditedEvent(const std::string& report);

  bool _isConnected = false;
  bool _hasOfferWallReady = false;
  // The player has asked for it.
  bool _isAwaited = false;
  bool _isOfferWallShowing = false;
};

}  // namespace Tovra
