#pragma once

#include <optional>
#include <string_view>

#include "engine/Forward.h"
#include "game/Core/AnalyticsParameters.h"

namespace Tovra {

struct AdOfferSetting;

// All that is asked of parts of the game that are not built yet. It does
// nothing. Each method goes when the class that its comment names arrives.
class PendingServices {
 public:
  virtual ~PendingServices() = default;

  static PendingServices& Current();

  // The tutorials of single features.
  virtual bool AreTutorialsBuilt() const { return false; }
  // AnalyticsManager.
  virtual void SendAnalyticsEvent(std::string_view /*name*/, const AnalyticsParameters&) {}
  // AnalyticsManager.
  virtual void SetAnalyticsUserProperty(std::string_view /*name*/, std::string_view /*value*/) {}
  // AdjustController.
  virtual void TrackCustomEvent(std::string_view /*name*/) {}
  // AdRewardManager.
  virtual void TryGivePendingReward() {}
  // PopupBoostExpired: offers to refill the boosts that have run out, if there are any.
  virtual void ShowExpiredBoosts() {}
  // PopupPurchaseSummary: what it is about to show, and the balances leave out until then.
  virtual double GemsOnPurchaseSummary() const { return 0; }
  virtual double TokinsOnPurchaseSummary() const { return 0; }
  // The map and the store: so far only skins are loaded late, and they go with the last thing made from them.
  virtual void UnloadUnusedAssets() {}
  // ActionMarkerHUD: its marker points at that control of the floor.
  virtual bool IsActionMarkerShownAt(const Engine::SceneObject& /*control*/) const { return false; }
  // ActionMarkerHUD: the player has just followed a marker, and gets no other for a while.
  virtual bool IsActionMarkerInCooldown() const { return false; }
  // AdOfferManager: none while there is no offer.
  virtual const AdOfferSetting* ActiveAdOffer() const { return nullptr; }
  // A real VideoProvider: none while it has not told.
  virtual std::optional<bool> IsInGDPRRegion() const { return std::nullopt; }
  // NotificationManager.
  virtual void RegisterForNotifications() {}
  // iOSTrackingTransparencyManager.
  virtual void PromptForTrackingPermission() {}
  // DiscordManager.
  virtual void UpdateDiscordLastTimeShowPopup() {}
  // DiscordManager.
  virtual void OpenDiscordServer() {}

  // Answers in its place while it is set.
  static inline PendingServices* Replacement = nullptr;
};

}  // namespace Tovra
