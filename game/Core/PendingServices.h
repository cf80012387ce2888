#pragma once

#include <string_view>

#include "engine/Forward.h"
#include "game/Core/AnalyticsParameters.h"

namespace Tovra {

enum class ERewardType;

// All that is asked of parts of the game that are not built yet. It does
// nothing. Each method goes when the class that its comment names arrives.
class PendingServices {
 public:
  virtual ~PendingServices() = default;

  static PendingServices& Current();

  // TutorialRoot.
  virtual bool AreTutorialsBuilt() const { return false; }
  // TutorialRoot: the running step sets the camera.
  virtual bool IsCameraHeldByTutorial() const { return false; }
  // AnalyticsManager.
  virtual void SendAnalyticsEvent(std::string_view /*name*/, const AnalyticsParameters&) {}
  // AnalyticsManager.
  virtual void SetAnalyticsUserProperty(std::string_view /*name*/, std::string_view /*value*/) {}
  // AdjustController.
  virtual void TrackCustomEvent(std::string_view /*name*/) {}
  // AdRewardManager.
  virtual void TryGivePendingReward() {}
  // RewardManager: the balance labels leave out what is held.
  virtual void AddCacheForReward(ERewardType, int /*amount*/) {}
  // RewardManager.
  virtual void ReleaseCacheForReward(ERewardType, int /*amount*/) {}
  // LocationSkin: so far every picture is built in and stays loaded.
  virtual void UnloadUnusedAssets() {}
  // PopupQuitGame.
  virtual void ShowQuitDialog() {}

  // Answers in its place while it is set.
  static inline PendingServices* Replacement = nullptr;
};

}  // namespace Tovra
