#pragma once

#include <cstdint>
#include <string>
#include <string_view>
#include <vector>

#include "engine/Forward.h"
#include "engine/Records/Ptr.h"

namespace Tovra {

// The tunables of the whole game, with times in seconds.
struct DefaultSettings {
  void Fields(Engine::FieldList& f);

  // The version of the remote assets for the running version of the game.
  std::string_view AddressablesVersion() const;
  std::vector<std::string> DeviceListItem() const;
  int AdViewMaxWait() const { return _adViewMaxWait != 0 ? _adViewMaxWait : 120; }
  const std::string& AppStoreUrl() const { return AndroidAppStoreUrl; }
  Engine::Ptr<DefaultSettings> Copy() const { return Engine::MakePtr<DefaultSettings>(*this); }
  // With the bonus of the 4x deal, which does not count at events, or of new players.
  float AdViewMultiplierBoost(bool isAtEvent) const;
  // Where the player stands.
  float AdViewMultiplierBoost() const;
  // The event in which the player stands may put its own in the place of these.
  float GemCostPerLazyTokin() const;
  float LazyPurchaseMaxSeconds() const;
  double CommonCardGemCost() const;
  double RareCardGemCost() const;
  double EpicCardGemCost() const;
  bool CanPurchaseStrainCard() const;
  // In that country or event: from the map, the player also boosts one where he does not stand.
  int GemCostProfitBoost(std::string_view countryId) const;

  // Links and the rating prompt.
  std::string DisableCheatVersion;
  bool ArePlayGamesFriendsEnabled = false;
  bool AreGameCenterFriendsEnabled = false;
  int StartingGems = 0;
  std::string FacebookPageUrl;
  std::string TwitterPageUrl;
  std::string InstagramPageUrl;
  std::string RedditPageUrl;
  std::string CreditsUrl;
  std::string RateGameiOSUrl;
  std::string RateGameAndroidUrl;
  std::string RateGameBugsUrl;
  std::string PrivacyPolicyUrl;
  std::string TermsOfServiceUrl;
  std::string FaqUrl;
  int RateGamePromptsLimit = 0;
  int RateGamePromptInterval = 0;
  int RateGamePromptIdleTime = 0;
  int DiscordPopupShowFrequency = 0;
  std::string DiscordServerUrl;
  int DiscordStartLocation = 0;
  bool IsDiscordEnabled = false;
  std::string SupportEmail;

  // Simulation speeds and timing.
  float MaxTimeDeltaFromUpdate = 0;
  float MaxSecondsIdleIncome = 0;
  float DispensaryTransactionTime = 0;
  float DispensaryBaseCustomerSpeed = 0;
  float DispensaryCustomerRate = 0;
  float SweeperSpeedBase = 0;
  float TopConveyorSpeed = 100;
  float GrowTableConveyorSpeed = 100;
  float BottlingMachineConveyorSpeed = 120;
  float BottlingMachineClawSpeed = 400;
  float ProcessingDurationBase = 0;
  float ScrollingMomentumDampner = 0;
  float ScrollingSpringStrength = 0;
  double IdleProfitPopupMinTimeAway = 0;
  float WalkTimeBetweenPlants = 0;
  float GrowRoomMaxTouchesPerSecond = 0;

  // Ad boost and rewarded ads.
  double AdViewMultiplierBoostMaxTime = 0;
  double AdViewMultiplierBoostMaxTimeTestGroup = 0;
  bool MapTutorialRemoveFull = false;
  double AdViewMultiplierBoostTimePerAd = 0;
  double AdViewMultiplierTimePerAdTestGroup = 0;
  float AdViewNewPlayerBonus = 0;
  bool IsAdViewNewPlayerActive = false;
  int OnHideAdTriggerTimer = 0;
  bool Ads2xFull = false;

  // Return screen and high-value viewers.
  std::int64_t WelcomeBackCloseButtonTimer = 0;
  std::int64_t WelcomeBackLoadingSignTimer = 0;
  std::int64_t WelcomeBackGemsTimer = 0;
  int welcomeBackIsColdBoot = 0;
  int MinUnlockedLocation = 0;
  bool IsHighValueViewerEnabled = false;
  int HighValueViewerMinAdsCount = 0;
  float HighValueViewerThresholdEnter = 0;
  float HighValueViewerThresholdExit = 0;

  // Devices, gem prices and tutorial values.
  bool ShouldUnBlockSeeds = false;
  std::string DeviceList;
  int MaxTimesIncompatible = 0;
  int SkillTreeResetGemCost = 0;
  float GemCostPerMinute = 0;
  int GemCostPerSkillPoint = 0;
  // For whoever has learned everything.
  int TokinsPerSpareSkillPoint = 0;
  float MinCashPurchaseValue = 0;
  float RoomFillIndicatorMax = 0;
  float CrateTutorialShowDelay = 0;
  float TapWorkerTimeChunk = 0;
  double TutorialCollectRequirement = 0;

  // Store pages, versions and saving.
  std::string iOSAppStoreUrl;
  std::string AndroidAppStoreUrl;
  std::string iOSRequiredVersion;
  std::string AndroidRequiredVersion;
  float LocalSaveInterval = 0;
  float StrainBaseProfit = 0;
  float CloudSaveCarrierInterval = 600;
  float CloudSaveWiFiInterval = 600;

  // Replanting.
  int ReplantTokinFeeCommon = 0;
  int ReplantTokinFeeRare = 0;
  int ReplantTokinFeeEpic = 0;
  int ReplantTokinFeeLegendary = 0;
  int ReplantAdCooldown = 0;
  int ReplantAutoMaxCost = 0;

  // News, reviews and privacy.
  std::string NewsUrl;
  int NewsCheckInterval = 600;
  int HideNews = 0;
  int ShowReviewRow = 0;
  int MaxReviewPromptInterval = 0;
  int MaxReviewPromptCount = 0;
  bool UseAndroidInAppReviews = false;
  int RequirePrivacyAgreement = 0;
  std::string PrivacyPolicyVersion;

  // Goals, shortfalls and offers.
  int GoalSlotCooldown = 0;
  int DeliverySlotCooldown = 0;
  int FreeDeliveryCooldownTime = 0;
  int GoalsEligibleAfterRow = 0;
  int GoalReplaceAdCooldown = 0;
  int MinGemsLazyAd = 0;
  // The same for cash, until a second country is open.
  int MinGemsLazyAdEarly = 0;
  std::string FirstPurchaseIAPId;
  float FirstPurchaseBonusGems = 0;
  int PackageDealInterstitialCooldown = 0;
  int GoldenChickenOfferInterstitialCooldown = 3600;
  int PackageDealInterstitialPurchaseCooldown = 0;
  int EventOfferInterstitialCooldown = 0;
  float EventPromoDelay = 0;
  int EventOfferMinRowCount = 0;
  float BalancedIdleRatio = 0;
  int DailyDealRefreshInterval = 86400;
  int DailyDealStarterDays = 0;
  int DealHUDShowDelay = 20;
  int DealHUDPurchaseCooldown = 86400;

  // Social rewards and countries.
  int FbConnectGemReward = 0;
  int SocialClickReward = 0;
  bool ShowDiscordSocial = false;
  bool ShowFBSocial = false;
  bool ShowTwSocial = false;
  bool ShowIgSocial = false;
  bool ShowDiscordSocialReward = false;
  bool ShowFBSocialReward = false;
  bool ShowTwSocialReward = false;
  bool ShowRedditSocialReward = false;
  bool ShowIgSocialReward = false;
  bool IsCanadaUnlockable = false;
  bool IsEuropeUnlockable = false;
  bool IsMoonUnlockable = false;
  bool IsBritainUnlockable = false;
  bool IsAustraliaUnlockable = false;
  bool IsAustraliaVisible = false;

  // Idle income, HUD offers and tutorials.
  int IdleIncomeGemMultiplier = 3;
  int IdleIncomeGemCost = 10;
  bool ShowIdleIncomeGemPurchase = false;
  bool ShowProfitBoostIAP = false;
  bool Show4xDealIAP = false;
  bool IsOfferwallEnabled = false;
  bool IsOfferwallHudEnabled = false;
  float SessionStartPollInterval = 0;
  int EventComingSoonLimit = 0;
  int Upgrade1xMaxShowAfterRows = 3;
  std::string TutorialBoostKey;
  int MaxHUDAlerts = 0;
  bool alertWhenDiskFull = false;
  bool EnableSlot2Offers = false;
  double TutorialPrestigeCashRollover = 0;
  int NewContentMinLocation = 0;
  int NewContentMaxLocation = 0;
  float NewContentStart = 0;
  float NewContentEnd = 0;

  // Golden chicken, partner rewards and VIP.
  bool GoldenChickenEnabled = false;
  bool MegaRewardsEnabled = false;
  int MegaRewardsStartingTable = 0;
  std::string MegaRewardsStartingLocation;
  int MegaRewardsStartingLocationPrestigeCount = 0;
  float MegaRewardsGlobalCooldown = 86400;
  float MegaRewardsGlobalForceTime = 86400;
  bool VIPAllowGracePeriod = false;
  std::int64_t VIPGracePeriodDuration = 0;

  // Web shop.
  std::string WebShopLocationRequirement = "1";
  int WebShopTableRequirement = 1;
  int WebShopLocationPrestigeCountRequirement = 0;
  std::vector<std::string> WebShopDailyRewardItemIds;
  std::vector<int> WebShopDailyRewardItemAmounts;
  int WebShopDiscoverInterstitialCooldown = 3600;
  bool WebShopEnabled = false;
  // Products may be paid for by a link, outside the app store.
  bool PaymentLinkCheckoutEnabled = false;
  std::string WebShopUrl;

  // Cards, friends and offers.
  bool CanPurchaseManagerCard = false;
  int FriendProfitBoost = 0;
  int NameResetCost = 0;
  int MaxFriends = 0;
  int EventOfferHideTime = 0;
  int MinLocationsForCollectAll = 0;
  int HostOfferDuration = 0;
  int HostOfferCooldown = 0;
  int HostOfferMaxPerCycle = 0;
  int HostOffersCycleLength = 0;
  int HostOfferMinRowCount = 0;
  int EventHostOfferDuration = 0;
  int EventHostOfferCooldown = 0;
  int EventHostOfferMaxPerCycle = 0;
  int EventHostOffersCycleLength = 0;
  int EventHostOfferMinRowCount = 0;
  bool CanBuyProfitBoost = false;

  // Remote assets, tournaments and side gigs.
  std::string RemoteAddressablesVersion;
  std::string RemoteAddressablesVersionOverride;
  std::string WebglAddressableVersion;
  int TournamentRowUnlockRequirement = 0;
  int TournamentJoinWindow = 0;
  int EventTournamentJoinWindow = 0;
  bool EventTournamentsEnabled = false;
  bool SideGigEnabled = false;
  float EventTournamentScoreCooldown = 0;
  int AdViewFailRewardLimit = 0;
  double AutoSortRatio = 0;
  std::int64_t AutoSortTime = 0;
  int MaxFreeCratesStacking = 0;
  // At the latest the last of so many in a row holds a legendary strain; 0 leaves that to luck.
  int LegendaryWithinFreeCrates = 0;
  // Every so many days of a game one more legendary manager is certain; 0 leaves that to luck.
  int DaysPerLegendaryManager = 0;
  // The first one; 0 stands for as many days.
  int DaysToFirstLegendaryManager = 0;

  // Notifications, tutorials and alerts.
  bool PNUnlockTableEnabled = false;
  bool PNAffordExpandEnabled = false;
  bool PNAffordLocationEnabled = false;
  bool PNAffordCountryEnabled = false;
  bool PNExpansionFinishEnabled = false;
  int TutorialSocialPlot = 0;
  int AddFriendAlertPlotNumber = 0;
  float HudAlertReminderDelay = 0;
  float HudAlertReminderDuration = 0;
  int HudTutorialButtonsHideMinVersion = 0;
  int TutorialManagerPlot = 0;
  std::string TutorialManagerKey;
  bool IsEmailSignupActive = false;
  int EmailPlotCount = 0;
  int EmailMinVersion = 0;
  std::int64_t EmailTimeBetweenShow = 0;
  int SkillEventTutorialPoints = 0;
  float BottleAnimationSpeed = 0;
  std::string NTPServersCSV;
  std::string DefaultAvatar;
  int ProfileMaxEventStrains = 0;
  int AdViewLapsedTime = 0;
  int NewPlayerProbationTime = 0;
  int AdCollectMinVersion = 0;

  // Event crates, trades and boost refills.
  double EventFreeChestCooldown = 0;
  int MaxFreeEventCrates = 0;
  int EventMaxConvertedTokins = 0;
  bool TradesEnabled = false;
  float TradesCooldown = 0;
  bool EventTradesEnabled = false;
  float EventTradesCooldown = 0;
  double BoostRefillDiscount = 0;
  bool BoostRefillsEnabled = false;

  // Attribution, devices, boot and touch.
  std::int64_t SKADTimingCutoff = 259200;
  bool DisableQuelmarConversionValue = false;
  bool SKADEnableForNonRevenueEvents = false;
  bool PlayerOfferTargetingEnabled = false;
  int ReplantTutorialUnlockRow = 0;
  bool IsSubscriptionEnabled = false;
  std::string DefaultRequiredTableUnlockedForEvent;
  float MaxWaitTravelLocationsSecs = 0;
  float MaxWaitPreloaderSecs = 0;
  int MinRamDefaultQuality = 0;
  bool IsSegmentedOfferEnabled = false;
  int PNMinTime = 0;
  int DaysAfterTestGroupExpires = 0;
  bool Is4xAdBonusEnabled = false;
  bool UseSessionMismatchProtection = false;
  float ScrollMoveDelta = 0;
  double NewFtueRenovation1Multiplier = 0;
  float GrowRoomTableButtonAndroidOffset = 0;
  float GrowRoomTableButtoniOSOffset = 0;
  std::string StarterEventId;
  bool EnableMultiPlotTouch = false;
  int RFIBottleneckNudgeInterval = 0;
  bool RFIBottleneckNudgeEnabled = false;
  int RFIBottleneckNudgeLimitPerBottleneck = 0;
  bool DisableCPESessionTracking = false;

  // Timed ad rewards, map and side gigs.
  bool AdRewardEnabled = true;
  std::int64_t AdRewardMinTime = 45;
  std::int64_t AdRewardMaxTime = 150;
  float ActionMarkerCooldown = 30;
  float MapBarMinSecondsBoosted = 1;
  float MapBarMinSeconds = 2;
  float MapBarMaxSecondsBoosted = 2;
  float MapBarMaxSeconds = 4;
  int SideGigLocationUnlockCount = 2;
  int SideGigTableRequirement = 6;
  int PinataLogMinEntriesPerType = 10;
  int PinataLogMaxExtraPages = 3;
  std::vector<std::string> PinataLogEntryTypes;
  int SideGigJoinWindow = 0;

  // Map profit bands.
  float LowProfitUnboosted = 0.2f;
  float HighProfitUnboosted = 0.8f;
  float LowProfitBoosted = 0.4f;
  float HighProfitBoosted = 0.6f;
  float MapCollectTimeAway = 30;

 private:
  // Events and bonuses change these, so nobody reads them directly.
  float _adViewMultiplierBoost = 0;
  float _gemCostPerLazyTokin = 0;
  float _lazyPurchaseMaxSeconds = 0;
  double _commonCardGemCost = 0;
  double _rareCardGemCost = 0;
  double _epicCardGemCost = 0;
  bool _canPurchaseStrainCard = false;
  int _gemCostProfitBoost = 0;
  int _adViewMaxWait = 0;
};

}  // namespace Tovra
