/*
 * Reads the game-wide tunables from a settings record and answers for those that an event may
 * replace. Fields binds the record's keys to members, some of them private because their raw value
 * is not the final one. The getters at the end look up an event's balance, by the current location
 * or by a given id, and prefer its value where one is set. They keep no result, so an answer can
 * change when the player enters or leaves an event. Two further methods take packed strings apart:
 * the asset version override and the device list.
 */
#include "game/Setting/DefaultSettings.h"

#include "engine/Records/FieldList.h"
#include "game/Core/BaseNonComponent.h"
#include "game/Core/BuildInfoManager.h"
#include "game/Setting/Event/EventBalanceSetting.h"
#include "game/Setting/Event/EventSetting.h"
#include "game/Setting/GameSettingsManager.h"
#include "game/Util/Strings.h"

namespace Tovra {
namespace {

// Null stands both for no event and for an event without balance settings, and the callers treat
// the two alike. The result is a bare pointer that owns nothing, so use it at once and do not keep
// it.
const EventBalanceSetting* BalanceOf(const Engine::Ptr<EventSetting>& event) {
  return event ? event->BalanceSettings().Get() : nullptr;
}

// Asks again on every call, so that the answer follows the player into and out of an event.
const EventBalanceSetting* CurrentBalance() {
  return BalanceOf(GameSettingsManager::CurrentLocationEventSetting());
}

// Takes the event's number if there is a balance and the number is not zero, else the game's own.
// Zero thus means "not set", and an event cannot make something free this way: with an own cost of
// 50, an override of 20 gives 20, but an override of 0 gives 50. The default argument is evaluated
// at each call, so callers that leave it out get the balance of the current location. Both values
// must have the same type, or the template does not compile.
template <class Number>
Number EventsOr(Number EventBalanceSetting::*eventValue, Number own,
                const EventBalanceSetting* balance = CurrentBalance()) {
  return balance && balance->*eventValue != 0 ? balance->*eventValue : own;
}

}  // namespace

// The quoted keys belong to the format of the record, and many differ from the member that they
// fill. A member can be renamed within the code, but a key only together with the data.
void DefaultSettings::Fields(Engine::FieldList& f) {
  f("disableCheats", DisableCheatVersion);
  f("playGamesFriendsEnabled", ArePlayGamesFriendsEnabled);
  f("gameCenterFriendsEnabled", AreGameCenterFriendsEnabled);
  f("startingGems", StartingGems);
  f("facebookPageUrl", FacebookPageUrl);
  f("twitterPageUrl", TwitterPageUrl);
  f("instagramPageUrl", InstagramPageUrl);
  f("redditPageUrl", RedditPageUrl);
  f("creditsUrl", CreditsUrl);
  f("rateGameiOSUrl", RateGameiOSUrl);
  f("rateGameAndroidUrl", RateGameAndroidUrl);
  f("rateGameBugsUrl", RateGameBugsUrl);
  f("privacyUrl", PrivacyPolicyUrl);
  f("tosUrl", TermsOfServiceUrl);
  f("faqUrl", FaqUrl);
  f("rateGamePromptsLimit", RateGamePromptsLimit);
  f("rateGamePromptInterval", RateGamePromptInterval);
  f("rateGamePromptIdleTime", RateGamePromptIdleTime);
  f("discordPopupShowFrequency", DiscordPopupShowFrequency);
  f("discordServerURL", DiscordServerUrl);
  f("discordStartLocation", DiscordStartLocation);
  f("isDiscordEnabled", IsDiscordEnabled);
  f("supportEmail", SupportEmail);

  f("maxTimeDeltaFromUpdate", MaxTimeDeltaFromUpdate);
  f("idleProfitTimeMax", MaxSecondsIdleIncome);
  f("dispensaryTransactionTime", DispensaryTransactionTime);
  f("dispensaryBaseCustomerSpeed", DispensaryBaseCustomerSpeed);
  f("dispensaryCustomerRate", DispensaryCustomerRate);
  f("sweeperSpeedBase", SweeperSpeedBase);
  // This speed and the next three start at 100, 100, 120 and 400, while the other speeds of this
  // group start at zero.
  f("topConveyorSpeed", TopConveyorSpeed);
  f("growTableConveyorSpeed", GrowTableConveyorSpeed);
  f("bottlingMachineConveyorSpeed", BottlingMachineConveyorSpeed);
  f("bottlingMachineClawSpeed", BottlingMachineClawSpeed);
  f("processingDurationBase", ProcessingDurationBase);
  f("scrollingMomentumDampner", ScrollingMomentumDampner);
  f("scrollingSpringStrength", ScrollingSpringStrength);
  f("idleProfitPopupMinTimeAway", IdleProfitPopupMinTimeAway);
  f("walkTimeBetweenPlants", WalkTimeBetweenPlants);
  f("growRoomMaxTouchesPerSecond", GrowRoomMaxTouchesPerSecond);

  f("adViewMultiplierMaxTime", AdViewMultiplierBoostMaxTime);
  // The test group's limit is stored beside the common one, and so is its time per ad below.
  // Nothing here chooses between them; that is up to whoever reads them.
  f("adViewMultiplierMaxTimeTestGroup", AdViewMultiplierBoostMaxTimeTestGroup);
  f("MapTutorialRemoveFull", MapTutorialRemoveFull);
  f("adViewMultiplierTimePerAd", AdViewMultiplierBoostTimePerAd);
  f("adViewMultiplierTimePerAdTestGroup", AdViewMultiplierTimePerAdTestGroup);
  f("adViewNewPlayerBonus", AdViewNewPlayerBonus);
  f("isAdViewNewPlayerActive", IsAdViewNewPlayerActive);
  // Private, because the multiplier is meant to be read through AdViewMultiplierBoost, which takes
  // account of the bonuses.
  f("adViewMultiplier", _adViewMultiplierBoost);
  f("onHideAdTriggerTimer", OnHideAdTriggerTimer);
  f("Ads2xFull", Ads2xFull);

  f("welcomeBackCloseButtonTimer", WelcomeBackCloseButtonTimer);
  f("welcomeBackLoadingSignTimer", WelcomeBackLoadingSignTimer);
  f("welcomeBackGemsTimer", WelcomeBackGemsTimer);
  // A whole number and not a flag, although the name reads like one.
  f("welcomeBackIsColdBoot", welcomeBackIsColdBoot);
  f("minUnlocked", MinUnlockedLocation);
  f("hvv_FeatureToggle", IsHighValueViewerEnabled);
  f("hvv_AdsMeasured", HighValueViewerMinAdsCount);
  f("hvv_EnterThreshold", HighValueViewerThresholdEnter);
  f("hvv_ExitThreshold", HighValueViewerThresholdExit);

  f("shouldUnBlockSeeds", ShouldUnBlockSeeds);
  // A single string with commas between the models, which DeviceListItem takes apart.
  f("deviceList", DeviceList);
  f("maxTimesInc", MaxTimesIncompatible);
  f("skillTreeResetGemCost", SkillTreeResetGemCost);
  f("gemCostPerMinute", GemCostPerMinute);
  // This price and the time limit below are the game's own; their getters prefer those of the
  // current event.
  f("gemCostPerLazyTokin", _gemCostPerLazyTokin);
  f("lazyPurchaseMaxSeconds", _lazyPurchaseMaxSeconds);
  f("gemCostPerSkillPoint", GemCostPerSkillPoint);
  f("tokinsPerSpareSkillPoint", TokinsPerSpareSkillPoint);
  f("minCashPurchaseValue", MinCashPurchaseValue);
  f("roomFillIndicatorMax", RoomFillIndicatorMax);
  f("crateTutorialShowDelay", CrateTutorialShowDelay);
  f("tapWorkerTimeChunk", TapWorkerTimeChunk);
  f("tutorialCollectRequirement", TutorialCollectRequirement);

  f("iOSStoreUrl", iOSAppStoreUrl);
  f("androidStoreUrl", AndroidAppStoreUrl);
  f("iOSRequiredVersion", iOSRequiredVersion);
  f("androidRequiredVersion", AndroidRequiredVersion);
  f("localSaveInterval", LocalSaveInterval);
  f("strainBaseProfit", StrainBaseProfit);
  // Both cloud intervals start at 600 seconds, whereas the local one above starts at zero.
  f("cloudSaveCellInterval", CloudSaveCarrierInterval);
  f("cloudSaveWiFiInterval", CloudSaveWiFiInterval);

  f("replantTokinFeeCommon", ReplantTokinFeeCommon);
  f("replantTokinFeeRare", ReplantTokinFeeRare);
  f("replantTokinFeeEpic", ReplantTokinFeeEpic);
  f("replantTokinFeeLegendary", ReplantTokinFeeLegendary);
  f("replantAdCooldown", ReplantAdCooldown);
  f("replantAutoMaxCost", ReplantAutoMaxCost);

  f("newsUrl", NewsUrl);
  f("newsCheckInterval", NewsCheckInterval);
  // Stored as a whole number and not as a flag, and so is requirePrivacyAgreement further down.
  f("hideNews", HideNews);
  f("showReviewPromptRow", ShowReviewRow);
  f("maxReviewPromptInterval", MaxReviewPromptInterval);
  f("maxReviewPromptCount", MaxReviewPromptCount);
  f("useAndroidInAppReviews", UseAndroidInAppReviews);
  f("requirePrivacyAgreement", RequirePrivacyAgreement);
  f("privacyPolicyVersion", PrivacyPolicyVersion);

  f("goalSlotCooldown", GoalSlotCooldown);
  f("deliverySlotCooldown", DeliverySlotCooldown);
  f("freeDeliveryCooldown", FreeDeliveryCooldownTime);
  f("goalMinRowCount", GoalsEligibleAfterRow);
  f("goalReplaceAdCooldown", GoalReplaceAdCooldown);
  f("minGemsLazyAd", MinGemsLazyAd);
  f("minGemsLazyAdEarly", MinGemsLazyAdEarly);
  f("firstPurchaseIAP", FirstPurchaseIAPId);
  f("firstPurchaseBonusGems", FirstPurchaseBonusGems);
  f("dealPromptCooldown", PackageDealInterstitialCooldown);
  // Starts at an hour, 3600 seconds, where the cooldown of the package deals above starts at zero.
  f("goldenChickenOfferInterstitialCooldown", GoldenChickenOfferInterstitialCooldown);
  f("dealPromptPurchaseCooldown", PackageDealInterstitialPurchaseCooldown);
  f("eventOfferPromptCooldown", EventOfferInterstitialCooldown);
  f("eventPromoDelay", EventPromoDelay);
  f("eventOfferMinRowCount", EventOfferMinRowCount);
  f("balancedIdleRatio", BalancedIdleRatio);
  // Starts at 86400 seconds, which is one day, as does the purchase cooldown of the HUD deal
  // below.
  f("dailyDealRefreshInterval", DailyDealRefreshInterval);
  f("dailyDealStarterDays", DailyDealStarterDays);
  f("dealHudShowDelay", DealHUDShowDelay);
  f("dealHudPurchaseCooldown", DealHUDPurchaseCooldown);

  f("fbConnectGemReward", FbConnectGemReward);
  f("socialClickReward", SocialClickReward);
  f("showDiscordSocial", ShowDiscordSocial);
  f("showFBSocial", ShowFBSocial);
  f("showTwSocial", ShowTwSocial);
  f("showIgSocial", ShowIgSocial);
  f("showDiscordSocialReward", ShowDiscordSocialReward);
  f("showFBSocialReward", ShowFBSocialReward);
  f("showTwSocialReward", ShowTwSocialReward);
  f("showRedditSocialReward", ShowRedditSocialReward);
  f("showIgSocialReward", ShowIgSocialReward);
  f("isCanadaUnlockable", IsCanadaUnlockable);
  f("isEuropeUnlockable", IsEuropeUnlockable);
  f("isMoonUnlockable", IsMoonUnlockable);
  f("isBritainUnlockable", IsBritainUnlockable);
  f("isAustraliaUnlockable", IsAustraliaUnlockable);
  // Being visible and being unlockable are separate switches, and Australia is the one country
  // here that has both.
  f("isAustraliaVisible", IsAustraliaVisible);

  f("idleIncomeGemMultiplier", IdleIncomeGemMultiplier);
  f("idleIncomeGemCost", IdleIncomeGemCost);
  f("showIdleIncomeGemPurchase", ShowIdleIncomeGemPurchase);
  f("showProfitBoostIAP", ShowProfitBoostIAP);
  f("show4xDealIAP", Show4xDealIAP);
  f("isOfferwallAvailable", IsOfferwallEnabled);
  f("isOfferwallHudEnabled", IsOfferwallHudEnabled);
  f("sessionStartInterval", SessionStartPollInterval);
  f("eventComingSoonLimit", EventComingSoonLimit);
  f("upgrade1xMaxShowAfterRows", Upgrade1xMaxShowAfterRows);
  f("tutorialBoostKey", TutorialBoostKey);
  // The prices of rare and epic cards are bound further down; all three are read through getters
  // that let an event replace them.
  f("commonCardGemCost", _commonCardGemCost);
  f("maxHUDAlerts", MaxHUDAlerts);
  f("alertWhenDiskFull", alertWhenDiskFull);
  f("enableSlot2Offers", EnableSlot2Offers);
  f("tutorialPrestigeCashRollover", TutorialPrestigeCashRollover);
  f("newcontent_minlocation", NewContentMinLocation);
  f("newcontent_maxlocation", NewContentMaxLocation);
  f("newcontent_startTimestamp", NewContentStart);
  f("newcontent_endTimestamp", NewContentEnd);

  // The keys follow no single style: camel case, underscores and leading capitals stand side by
  // side. Copy a key exactly as the data has it.
  f("golden_chicken_enabled", GoldenChickenEnabled);
  f("MegaRewardsEnabled", MegaRewardsEnabled);
  f("MegaRewardsStartingTable", MegaRewardsStartingTable);
  f("MegaRewardsStartingLocation", MegaRewardsStartingLocation);
  f("MegaRewardsStartingLocationPrestigeCount", MegaRewardsStartingLocationPrestigeCount);
  f("MegaRewardsGlobalCooldown", MegaRewardsGlobalCooldown);
  f("MegaRewardsGlobalForceTime", MegaRewardsGlobalForceTime);
  f("VIPAllowGracePeriod", VIPAllowGracePeriod);
  f("VIPGracePeriodDuration", VIPGracePeriodDuration);

  f("WebShopLocationRequirement", WebShopLocationRequirement);
  f("WebShopTableRequirement", WebShopTableRequirement);
  f("WebShopLocationPrestigeCountRequirement", WebShopLocationPrestigeCountRequirement);
  // Lists are bound with the FlexibleArray option, here, on the next line and for the log entry
  // types near the end; single values go without it.
  f("WebShopDailyRewardItemIds", WebShopDailyRewardItemIds, Engine::FieldOption::FlexibleArray);
  f("WebShopDailyRewardItemAmounts", WebShopDailyRewardItemAmounts, Engine::FieldOption::FlexibleArray);
  f("WebShopDiscoverInterstitialCooldown", WebShopDiscoverInterstitialCooldown);
  f("WebShopEnabled", WebShopEnabled);
  f("PaymentLinkCheckoutEnabled", PaymentLinkCheckoutEnabled);
  f("webShopUrl", WebShopUrl);

  f("rareCardGemCost", _rareCardGemCost);
  f("epicCardGemCost", _epicCardGemCost);
  // Private because an event may override it, while the flag for manager cards below is public and
  // has no such getter.
  f("canPurchaseStrainCard", _canPurchaseStrainCard);
  f("canPurchaseManagerCard", CanPurchaseManagerCard);
  f("friendProfitBoost", FriendProfitBoost);
  f("nameResetCost", NameResetCost);
  f("maxFriends", MaxFriends);
  f("eventOfferHideTime", EventOfferHideTime);
  f("minLocationsForCollectAll", MinLocationsForCollectAll);
  // Host offers have five limits, and events have a second set of the same five right after, so a
  // new limit probably belongs in both.
  f("hostOfferDuration", HostOfferDuration);
  f("hostOfferCooldown", HostOfferCooldown);
  f("hostOfferMaxPerCycle", HostOfferMaxPerCycle);
  f("hostOfferCycle", HostOffersCycleLength);
  f("hostOfferMinRow", HostOfferMinRowCount);
  f("eventHostOfferDuration", EventHostOfferDuration);
  f("eventHostOfferCooldown", EventHostOfferCooldown);
  f("eventHostOfferMaxPerCycle", EventHostOfferMaxPerCycle);
  f("eventHostOfferCycle", EventHostOffersCycleLength);
  f("eventHostOfferMinRow", EventHostOfferMinRowCount);
  f("canBuyProfitBoost", CanBuyProfitBoost);
  // To be read through GemCostProfitBoost, the one price here whose event is found by id and not
  // by where the player stands.
  f("gemCostProfitBoost", _gemCostProfitBoost);

  // The general version of the assets. The string on the next line can name another for single
  // versions of the game, which AddressablesVersion works out.
  f("addressablesVersion", RemoteAddressablesVersion);
  f("addressablesVersionOverride", RemoteAddressablesVersionOverride);
  f("webglAddressableVersion", WebglAddressableVersion);
  f("tournamentRowUnlock", TournamentRowUnlockRequirement);
  f("tournamentJoinWindow", TournamentJoinWindow);
  f("eventTournamentJoinWindow", EventTournamentJoinWindow);
  f("eventTournamentsEnabled", EventTournamentsEnabled);
  f("SideGigEnabled", SideGigEnabled);
  f("eventTournamentScoreCooldown", EventTournamentScoreCooldown);
  f("adViewFailRewardLimit", AdViewFailRewardLimit);
  f("autoSortRatio", AutoSortRatio);
  f("autoSortTime", AutoSortTime);
  f("maxFreeCrates", MaxFreeCratesStacking);
  f("legendaryWithinFreeCrates", LegendaryWithinFreeCrates);
  f("daysPerLegendaryManager", DaysPerLegendaryManager);
  f("daysToFirstLegendaryManager", DaysToFirstLegendaryManager);

  f("pnUnlockTableEnabled", PNUnlockTableEnabled);
  f("pnAffordExpandEnabled", PNAffordExpandEnabled);
  f("pnAffordLocationEnabled", PNAffordLocationEnabled);
  f("pnAffordCountryEnabled", PNAffordCountryEnabled);
  f("pnExpansionFinishEnabled", PNExpansionFinishEnabled);
  f("tutorialSocialPlot", TutorialSocialPlot);
  f("addFriendAlertPlot", AddFriendAlertPlotNumber);
  f("hudAlertReminderDelay", HudAlertReminderDelay);
  f("hudAlertReminderDuration", HudAlertReminderDuration);
  f("hudTutorialButtonsHideMinVersion", HudTutorialButtonsHideMinVersion);
  f("tutorialManagerPlot", TutorialManagerPlot);
  f("tutorialManagerKey", TutorialManagerKey);
  f("isEmailSignupActive", IsEmailSignupActive);
  f("emailPlotCount", EmailPlotCount);
  f("emailMinVersion", EmailMinVersion);
  f("emailTimeBetweenShow", EmailTimeBetweenShow);
  f("skillEventTutorialPoints", SkillEventTutorialPoints);
  f("bottleAnimationSpeed", BottleAnimationSpeed);
  // Stays one string, since nothing in this class splits it as DeviceListItem does with the
  // devices.
  f("ntpServers", NTPServersCSV);
  f("defaultAvatar", DefaultAvatar);
  f("profileMaxEventStrains", ProfileMaxEventStrains);
  f("adViewLapsedTime", AdViewLapsedTime);
  f("newPlayerProbationTime", NewPlayerProbationTime);
  f("adCollectMinVersion", AdCollectMinVersion);

  f("eventFreeChestCooldown", EventFreeChestCooldown);
  f("maxFreeEventCrates", MaxFreeEventCrates);
  f("maxEventConvertedTokins", EventMaxConvertedTokins);
  f("tradesEnabled", TradesEnabled);
  f("tradesCooldown", TradesCooldown);
  f("eventTradesEnabled", EventTradesEnabled);
  f("eventTradesCooldown", EventTradesCooldown);
  f("boostRefillDiscount", BoostRefillDiscount);
  f("boostRefillsEnabled", BoostRefillsEnabled);

  // Starts at 259200 seconds, which is three days.
  f("skadTimingCutoff", SKADTimingCutoff);
  // Here true switches something off, while in the flag below it switches something on.
  f("skadQMDisabled", DisableQuelmarConversionValue);
  f("skadQMEnableForNonRev", SKADEnableForNonRevenueEvents);
  f("playerOfferTargetingEnabled", PlayerOfferTargetingEnabled);
  f("replantTutorialUnlockRow", ReplantTutorialUnlockRow);
  f("isSubscriptionEnabled", IsSubscriptionEnabled);
  f("defaultRequiredTableUnlockedForEvent", DefaultRequiredTableUnlockedForEvent);
  f("maxWaitTravelLocations", MaxWaitTravelLocationsSecs);
  f("maxWaitPreloader", MaxWaitPreloaderSecs);
  f("minRamDefaultQuality", MinRamDefaultQuality);
  f("isSegmentedOfferEnabled", IsSegmentedOfferEnabled);
  f("pnMinTime", PNMinTime);
  f("daysAfterTestGroupExpires", DaysAfterTestGroupExpires);
  f("is4xAdBonusEnabled", Is4xAdBonusEnabled);
  f("useSessionMismatchProtection", UseSessionMismatchProtection);
  // Zero counts as not set, and AdViewMaxWait then answers 120.
  f("adViewMaxWait", _adViewMaxWait);
  f("scrollMoveDelta", ScrollMoveDelta);
  f("ftueV2Reno1Multiplier", NewFtueRenovation1Multiplier);
  f("tableButtonOffsetAndroid", GrowRoomTableButtonAndroidOffset);
  f("tableButtonOffsetiOS", GrowRoomTableButtoniOSOffset);
  f("starterEventId", StarterEventId);
  f("enableMultiPlotTouch", EnableMultiPlotTouch);
  f("RFIBottleneckNudgeInterval", RFIBottleneckNudgeInterval);
  f("RFIBottleneckNudgeEnabled", RFIBottleneckNudgeEnabled);
  // The limit holds for each bottleneck separately, which the member's name tells but the key does
  // not.
  f("RFIBottleneckNudgeLimit", RFIBottleneckNudgeLimitPerBottleneck);
  f("disableCPETracking", DisableCPESessionTracking);

  // The only flag of these settings that starts out true; its two times start at 45 and 150
  // seconds.
  f("AdRewardEnabled", AdRewardEnabled);
  f("AdRewardMinTime", AdRewardMinTime);
  f("AdRewardMaxTime", AdRewardMaxTime);
  f("actionMarkerCooldown", ActionMarkerCooldown);
  // The boosted times start at half of the others: 1 to 2 seconds against 2 to 4.
  f("MapBarMinSecondsBoosted", MapBarMinSecondsBoosted);
  f("MapBarMinSeconds", MapBarMinSeconds);
  f("MapBarMaxSecondsBoosted", MapBarMaxSecondsBoosted);
  f("MapBarMaxSeconds", MapBarMaxSeconds);
  f("SideGigLocationUnlockCount", SideGigLocationUnlockCount);
  f("SideGigTableRequirement", SideGigTableRequirement);
  f("PinataLogMinEntriesPerType", PinataLogMinEntriesPerType);
  f("PinataLogMaxExtraPages", PinataLogMaxExtraPages);
  f("PinataLogEntryTypes", PinataLogEntryTypes, Engine::FieldOption::FlexibleArray);
  f("SideGigJoinWindow", SideGigJoinWindow);

  // By default the boosted band, 0.4 to 0.6, lies inside the unboosted one, 0.2 to 0.8.
  f("LowProfitUnboosted", LowProfitUnboosted);
  f("HighProfitUnboosted", HighProfitUnboosted);
  f("LowProfitBoosted", LowProfitBoosted);
  f("HighProfitBoosted", HighProfitBoosted);
  f("MapCollectTimeAway", MapCollectTimeAway);
}

// Starts with the general version and lets a matching entry of the override replace it. The
// override holds entries separated by semicolons, each a game version and an asset version with a
// comma between them. With "1.2,a;1.3,b", game version 1.3 gets b, and a game version that is not
// listed keeps the general one. The result is a view into this object's strings, so it must not be
// used after they change or are destroyed.
std::string_view DefaultSettings::AddressablesVersion() const {
  std::string_view version = RemoteAddressablesVersion;
  for (const std::string_view pair : Strings::Split(RemoteAddressablesVersionOverride, ';')) {
    const std::vector<std::string_view> parts = Strings::Split(pair, ',');
    // An entry without a comma is skipped, and parts after the second are ignored. The game
    // version must match in full. The loop goes on after a match, so the last of several entries
    // for the same version wins.
    if (parts.size() >= 2 && parts[0] == BuildInfoManager::VersionString()) version = parts[1];
  }
  return version;
}

// Copies each model into a string of its own, so the result stays valid after the settings are
// gone.
std::vector<std::string> DefaultSettings::DeviceListItem() const {
  std::vector<std::string> models;
  for (const std::string_view model : Strings::Split(DeviceList, ',')) {
    // Commas in a row or at the end leave empty parts, which would otherwise count as models:
    // "a,,b," gives just a and b.
    if (!model.empty()) models.emplace_back(model);
  }
  return models;
}

float DefaultSettings::GemCostPerLazyTokin() const {
  return EventsOr(&EventBalanceSetting::GemCostPerLazyTokinOverride, _gemCostPerLazyTokin);
}

// A zero in the event's balance leaves the game's own limit in force, so an event cannot lower it
// to zero here.
float DefaultSettings::LazyPurchaseMaxSeconds() const {
  return EventsOr(&EventBalanceSetting::LazyPurchaseMaxSecondsOverride, _lazyPurchaseMaxSeconds);
}

// Each of the three card prices has an override of its own, so an event can change one rarity and
// leave the others as they are.
double DefaultSettings::CommonCardGemCost() const {
  return EventsOr(&EventBalanceSetting::CommonCardGemCostOverride, _commonCardGemCost);
}

double DefaultSettings::RareCardGemCost() const {
  return EventsOr(&EventBalanceSetting::RareCardGemCostOverride, _rareCardGemCost);
}

double DefaultSettings::EpicCardGemCost() const {
  return EventsOr(&EventBalanceSetting::EpicCardGemCostOverride, _epicCardGemCost);
}

// Hands EventsOr the balance of the event with this id in place of the default, that of the
// current location. Where no event is found, the balance is null and the game's own price stands.
int DefaultSettings::GemCostProfitBoost(std::string_view countryId) const {
  return EventsOr(&EventBalanceSetting::GemCostProfitBoostOverride, _gemCostProfitBoost,
                  BalanceOf(GameSettingsManager::FindEvent(countryId)));
}

// The override is an optional flag and cannot go through EventsOr, whose test for zero would take
// a deliberate false for "not set". Here an event's false holds even if the game's own flag is
// true, and only an empty override falls back to that flag.
bool DefaultSettings::CanPurchaseStrainCard() const {
  const EventBalanceSetting* balance = CurrentBalance();
  return balance ? balance->CanPurchaseStrainCardOverride.value_or(_canPurchaseStrainCard)
                 : _canPurchaseStrainCard;
}

}  // namespace Tovra
