#pragma once

#include <cstdint>
#include <optional>
#include <string>
#include <string_view>
#include <utility>
#include <vector>

#include "engine/Routines/Routine.h"
#include "game/Core/Analytics.h"
#include "game/Core/BaseGameManager.h"
#include "game/Managers/AnalyticsDefaults.h"
#include "game/Setting/Forward.h"

namespace Tovra {

enum class ETableLevelupSource;
struct PlotMilestoneDrop;
struct PurchaseOrder;
enum class EInAppProviders;

// Adds to each report how the player stands, and hands it on to the services that count them.
class AnalyticsManager final : public BaseGameManager<AnalyticsManager>,
                               public Analytics,
                               public AnalyticsReceiver {
 public:
  using TableLevelups = std::vector<std::pair<Engine::Ptr<PlotState>, PlotMilestoneDrop>>;

  // Where the player began a purchase.
  enum class PaymentActionSource { none, autopopup, hud, store, premium_pass_screen, event_reward_popup };
  friend constexpr auto EnumNames(PaymentActionSource) {
    return "none, autopopup, hud, store, premium_pass_screen, event_reward_popup";
  }

  // What shows an offer, and what has led to it.
  struct Shown {
    std::string_view UiId;
    std::string_view UiType;
    std::string_view Source;
  };
  struct Price {
    std::string_view ItemId;
    std::string_view Currency;
    int Cost = 0;
  };

  // What comes from the web shop in one go.
  struct WebOrders {
    std::vector<std::string> IdempotencyKeys;
    std::string OrderId;
    std::vector<std::string> ProductIds;
    std::string TargetLocationId;
  };

  static constexpr int TableLevelupEventsPerFrame = 8;

  // The service for products has been started. Until then it is told nothing.
  bool hasInitializedAmplitude() const { return _hasInitializedAmplitude; }

  static void TutorialV2Event(std::string_view stepId, AnalyticsParameters parameters = {});
  static void SendTableLevelup(const PlotState& plot, const PlotMilestoneDrop& drop,
                               ETableLevelupSource source);
  // Tells of the player as he stands now, over as many frames as it takes; without a manager, at once.
  static void SendTableLevelupBatch(const TableLevelups& levelups, ETableLevelupSource source);

  // Whoever opens the store or an offer is known by that moment until it closes, and so is his purchase.
  static void SendStoreView();
  static void SendIAPOfferView(const Shown& shown, const Engine::Ptr<IAPInfoSetting>& product);
  static void SendIAPOfferView(const Shown& shown, std::string_view productId);
  static void SendIAPOfferViewForPremiumPass(const Shown& shown, const IAPInfoSetting& pass,
                                             std::string_view eventId);
  static void SendIAPOfferClick(const Shown& shown, const Engine::Ptr<IAPInfoSetting>& product);
  static void SendIAPOfferClick(const Shown& shown, std::string_view productId);
  static void SendIAPOfferClickForPremiumPass(const Shown& shown, const IAPInfoSetting& pass,
                                              std::string_view eventId);
  static void ResetOfferImpressionTimestamp();
  static void SendCrateView(const Shown& shown, const Price& price);
  static void SendDailyDealView(const Shown& shown, const Price& price);
  static void SendResourceOfferView(const Shown& shown, const Price& price);

  // The web shop's gift of the day, which is "claimable" or in "cooldown". The click is known by the view.
  static void SendWebShopOfferView(const Shown& shown, std::string_view rewardStatus);
  static void SendWebShopOfferClick(const Shown& shown, std::string_view rewardStatus);
  // From the store, whose own view it belongs to.
  static void SendWebShopOfferClickFromStore(const Shown& shown, std::string_view rewardStatus);
  static void ResetWebShopOfferViewTimestamp();
  static void SendWebShopRewardView(const Shown& shown, const WebOrders& orders);
  static void SendWebShopRewardCollect(const Shown& shown, const WebOrders& orders);
  // On the way to the place for which a reward is.
  static void SendWebShopRewardTravelClick(std::string_view uiId, std::string_view uiType,
                                           std::string_view targetLocationId);

  // What a purchase was paid with.
  static std::string_view GetInAppProviderAnalyticString(EInAppProviders provider);

  // The revenue of a purchase, which forgets its source.
  static void OnPurchase(const PurchaseOrder& order);
  static inline PaymentActionSource PaymentSource = PaymentActionSource::none;

  static void UpdateInstallDate();
  static void UpdateDeveloperTag();
  void UpdateIsVIPUserProperty();
  void UpdateGoldenChickenUserProperty();

  void TakeEvent(std::string_view name, std::span<const AnalyticsParameter> parameters,
                 bool includeDefaultParameters) override;
  void TakeUserProperty(std::string_view key, const AnalyticsValue& value) override;

  void Created() override;
  void Started() override;
  void OnBootupStarted() override;
  void OnConfigReloaded() override;

 private:
  struct HeldEvent {
    std::string Name;
    std::string Parameters;
  };

  void SendWithImpressions(std::string_view event, AnalyticsParameters parameters) const;
  static void SendWebOffer(std::string_view event, const Shown& shown, std::string_view rewardStatus,
                           std::int64_t shownAt);
  Engine::Routine<> StartTracking();
  void IntroducePlayer();
  Engine::Routine<> UpdateAdExclusion();
  void SendToEngine(std::string_view name, std::span<const AnalyticsParameter> parameters);
  void SendToApp(std::string_view name);

  bool _hasInitializedAmplitude = false;
  bool _appKnowsPlayer = false;
  std::vector<HeldEvent> _held;
  AnalyticsDefaults _defaults;
  // Their memory is used again.
  std::vector<AnalyticsParameter> _all;
  std::string _json;
  // By the trusted clock; 0 while nothing shows.
  std::int64_t _storeImpressionTimestamp = 0;
  std::int64_t _offerImpressionTimestamp = 0;
  std::int64_t _webShopOfferViewTimestamp = 0;
};

}  // namespace Tovra
