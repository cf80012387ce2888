/*
 * Ties the whole saved game together: it creates the parts that hold the data and names each saved
 * value for the field list. The constructor makes six parts, and Fields reaches into them for
 * nearly everything it lists, so that values spread over several records end up in one flat list
 * under short keys. The records for VIP and Discord are made when they are first asked for. The
 * current location belongs to the state itself, and OrCurrent puts it in place of an empty id.
 */
#include "game/State/GameState.h"

#include "engine/Records/FieldList.h"
#include "game/State/Ads/AdRewardInfo.h"
#include "game/State/Ads/AttributionInfoState.h"
#include "game/State/Ads/ConversionValueStateData.h"
#include "game/State/Cards/ManagerReuseState.h"
#include "game/State/Cards/ManagerState.h"
#include "game/State/Cards/SkillState.h"
#include "game/State/Cards/StrainState.h"
#include "game/State/Event/EventCompletedState.h"
#include "game/State/Event/EventState.h"
#include "game/State/Goals/DailyRewardState.h"
#include "game/State/Goals/GoalSlotState.h"
#include "game/State/Locations/CountryState.h"
#include "game/State/Locations/GrowLocationState.h"
#include "game/State/Player/AvatarState.h"
#include "game/State/Player/DiscordState.h"
#include "game/State/Player/FriendState.h"
#include "game/State/Player/InboxState.h"
#include "game/State/Player/OptionsState.h"
#include "game/State/Player/TestGroupData.h"
#include "game/State/PowerStation/PowerStationState.h"
#include "game/State/Rewards/ConsumableBoostState.h"
#include "game/State/Rewards/MegaRewardManagerState.h"
#include "game/State/Root/SavedAccount.h"
#include "game/State/Root/SavedBusiness.h"
#include "game/State/Root/SavedChallenges.h"
#include "game/State/Root/SavedCommerce.h"
#include "game/State/Root/SavedGuidance.h"
#include "game/State/Root/SavedTotals.h"
#include "game/State/SideGigs/PinataSideGigManagerState.h"
#include "game/State/Store/DailyDealSlotState.h"
#include "game/State/Store/GoldenChickenState.h"
#include "game/State/Store/PurchaseState.h"
#include "game/State/Store/VIPState.h"
#include "game/State/Store/WebShopManagerState.h"
#include "game/State/Tournament/TournamentEventState.h"

namespace Tovra {

// Fields and the two accessors below follow the part pointers without testing them, so all six
// have to exist from the start. A new part needs its line here, or the first field that reads
// through it would go through an empty Ptr.
GameState::GameState()
    : Account(Engine::MakePtr<SavedAccount>()),
      Business(Engine::MakePtr<SavedBusiness>()),
      Challenges(Engine::MakePtr<SavedChallenges>()),
      Commerce(Engine::MakePtr<SavedCommerce>()),
      Guidance(Engine::MakePtr<SavedGuidance>()),
      Totals(Engine::MakePtr<SavedTotals>()) {
  // These four sit inside parts, so they can be set only after the initializers above have run.
  // They are listed further down as "inb", "mr", "psg" and "ws", and a new game has real records
  // there, while "vips" and "discord" may still be empty.
  Account->Inbox = Engine::MakePtr<InboxState>();
  Business->MegaRewards = Engine::MakePtr<MegaRewardManagerState>();
  Challenges->PinataSideGigs = Engine::MakePtr<PinataSideGigManagerState>();
  Commerce->WebShop = Engine::MakePtr<WebShopManagerState>();
}

// The first call creates the record and stores it, so even a call that only means to look can
// change the state. To learn whether a record exists, test Commerce->mVIPState itself. The result
// refers to that member and isn't a copy: copy the Ptr if the record must be held while the member
// may be replaced.
const Engine::Ptr<VIPState>& GameState::vipState() {
  if (!Commerce->mVIPState) Commerce->mVIPState = Engine::MakePtr<VIPState>();
  return Commerce->mVIPState;
}

// Works as vipState does, but keeps its record in Guidance, so the caller gets a record even if
// the saved game had none.
const Engine::Ptr<DiscordState>& GameState::discordState() {
  if (!Guidance->DiscordStateHolder) Guidance->DiscordStateHolder = Engine::MakePtr<DiscordState>();
  return Guidance->DiscordStateHolder;
}

// The quoted keys name the values, not the members, so a member can be renamed or moved to another
// part as long as its key stays with it. The keys of all parts share one list, so a new one must
// differ from every key below, and many of those are only a letter apart.
void GameState::Fields(Engine::FieldList& f) {
  f.HasPart(Account);
  f.HasPart(Business);
  f.HasPart(Challenges);
  f.HasPart(Commerce);
  f.HasPart(Guidance);
  f.HasPart(Totals);

  f("sid", Account->SaveID);
  f("pid", Account->mStoredPlayerId);
  f("diffTime", Account->AdminDiffTime);
  f("meta", Account->PlayerMetaData);
  f("cty", Business->AllCountriesState);
  f("gs", Business->AllGrowLocationsState);
  f("us", Business->locationsUnlocked);
  f("evt", Challenges->AllEventState);
  f("tevt", Challenges->AllTournamentState);
  f("evcs", Challenges->AllEventCompletedState);
  f("drcs", Challenges->AllDailyRewardsState);
  f("dgrc", Challenges->DailyGoalRewardsClaimed);
  f("wgrc", Challenges->WeeklyGoalRewardsClaimed);
  f("lcwga", Challenges->LocationUnlockCountWhenGoalsAssigned);
  f("gt", Totals->TimeSpentInGame);
  f("ts", Guidance->showOnlyOnce);
  f("sits", Account->InstallTimestamp);
  f("sitsd", Account->DisplacedInstallTimestamp);
  // Keys don't always follow the member's name: this one is InstallVersion, "ltv" is
  // TotalMoneySpent and "tfdc" is TotalDeliveriesClaimed. Look up the pair here before reading a
  // saved value by its key.
  f("vwi", Account->InstallVersion);
  f("appv", Account->AppVersion);
  f("d1m", Totals->DayOneMinutes);
  f("ici", Account->InstallCampaignId);
  f("ian", Account->InstallAdNetwork);
  f("devTag", Account->DevTag);
  f("lepi", Challenges->LastEventParticipationID);
  f("reuseManagersSteps", Business->ManagerReUseSteps);
  f("sst", Account->SavedTimestamp);
  f("hghcts", Account->HighestClientTs);
  f("tts", Account->TrackedTs);
  f("tod", Account->IsTimeOfDevice);
  f("iv", Business->InventoryState);
  f("opt", Account->Options);
  f("fGems", Business->mFreeGems);
  f("pGems", Business->mPaidGems);
  f("sGems", Totals->TotalGemsSpent);
  f("tpGems", Totals->TotalGemsPurchased);
  f("pemd", Business->PendingMilestoneLootTables);
  // Tokins are called "buds" in the keys, with "sBuds" for those spent, but the earned total is
  // "tte". A search for either word alone finds only some of the three.
  f("buds", Business->mTokins);
  f("tte", Totals->TotalTokinsEarned);
  f("tges", Totals->TotalGroomRoomExpandTimeSkipped);
  f("ghul", Guidance->GlobalHudAlertLastShownTimeLookup);
  f("sBuds", Totals->mTotalTokinsSpent);
  f("skPts", Business->SkillPoints);
  f("skPtss", Totals->TotalSkillPointsSpent);
  f("cOpnd", Totals->TotalCratesOpened);
  f("lcc", Business->mLastFreeCrateCollectedStamp);
  f("tsco", Totals->TotalStrainCratesOpened);
  f("tmco", Totals->TotalManagerCratesOpened);
  f("tgf", Totals->TotalGoalsFinished);
  f("tfdc", Totals->TotalDeliveriesClaimed);
  f("tddc", Totals->TotalDailyDealsClaimed);
  f("tgrc", Totals->TotalGoalRewardsClaimed);
  f("tgpc", Totals->TotalGoalPointsCollected);
  f("strains", Business->AllStrains);
  f("cTimers", Business->CountdownTimers);
  // The one field that GameState holds itself and not in a part. OrCurrent falls back on it.
  f("clid", CurrentLocationId);
  f("plid", Business->PreviousLocationId);
  f("tsIA", Guidance->IncomeAlertLastShown);
  f("cbi", Business->ConsumableBoostInventory);
  f("acb", Business->ActiveConsumableBoosts);
  f("pacv", Account->PrivacyAgreementConsentVersion);
  f("tatpp", Account->PrivacyAgreementConsentTs);
  f("pname", Account->PlayerName);
  f("fds", Account->Friends);
  f("inb", Account->Inbox);
  f("trc", Account->TotalReferralCount);
  f("mgrs", Business->AllManagers);
  f("hspn", Account->HasSetPlayerName);
  f("frci", Business->mFreeChestIndex);
  f("fcwl", Business->FreeCratesWithoutLegendary);
  f("tfcc", Totals->TotalFreeChestsCollected);
  f("tdlrc", Totals->TotalDailyLoginRewardsClaimed);
  f("ttpe", Totals->TotalTournamentPointsEarned);
  f("ttys", Challenges->TournamentTypesSeen);
  f("cfd", Commerce->CurrentFeaturedDeal);
  f("cao", Commerce->CurrentAdOffer);
  f("pao", Commerce->PreviousAdOffer);
  f("caoc", Commerce->CurrentAdOfferCount);
  f("taofc", Totals->TotalAdOffersClaimed);
  f("lfdis", Commerce->LastFeaturedDealInterstitialShown);
  f("tisc", Account->TotalInviteShareCount);
  f("ddls", Commerce->DailyDealSlots);
  f("tsn", Guidance->TutorialStepNumber);
  // In the tutorial keys "hc" stands for HasCompleted, but from "hcds" on it also stands for
  // HasClicked. "hcrt" is the renovation tutorial, while "hcrp" is a click on the review popup,
  // and "hcst" and "hcsot" are the skill and social tutorials.
  f("hct", Guidance->HasCompletedTutorial);
  f("hcdt", Guidance->HasCompletedDispensaryTutorial);
  f("hcpt", Guidance->HasCompletedProcessingTutorial);
  f("hclet", Guidance->HasCompletedLocationExpandTutorial);
  f("hcrt", Guidance->HasCompletedRenovationTutorial);
  f("hcbt", Guidance->HasCompletedBottleneckTutorial);
  f("hcgt", Guidance->HasCompletedGoalsTutorial);
  f("hcsot", Guidance->HasCompletedSocialTutorial);
  f("hcprt", Guidance->HasCompletedPostRenovateTutorial);
  f("hcbst", Guidance->HasCompletedBoostTutorial);
  f("hcart", Guidance->HasCompletedAutoReplantTutorial);
  f("hcje", Guidance->HasCompletedJoinEventTutorial);
  f("hcst", Guidance->HasCompletedSkillTutorial);
  f("hchat", Guidance->HasCompletedHUDAlertTutorial);
  f("hcmt", Guidance->HasCompletedManagerTutorial);
  f("hcddt", Guidance->HasCompletedDailyDealTutorial);
  f("hcet", Guidance->HasCompletedEventTutorial);
  f("hcct", Guidance->HasCompletedConcentrateTutorial);
  f("hccut", Guidance->HasCompletedCountryUnlockTutorial);
  f("hcmat", Guidance->HasCompletedMarsTutorial);
  f("hups", Guidance->HasUpgradedPowerStation);
  f("hstbc", Guidance->HasSkippedTutorialsByCheat);
  f("hcfc", Account->HasCompletedFacebookConnect);
  f("hsom", Guidance->HasSeen1xMax);
  f("hcds", Guidance->HasClickedDiscordSocial);
  f("hcfs", Guidance->HasClickedFbSocial);
  f("hcts", Guidance->HasClickedTwSocial);
  f("hcigs", Guidance->HasClickedIgSocial);
  f("hcrs", Guidance->HasClickedReSocial);
  f("itb", Account->IsTournamentBanned);
  f("repc", Guidance->ReviewPromptCount);
  f("tlrp", Guidance->TimeLastReviewPrompt);
  f("hcrp", Guidance->HasClickedReviewPopup);
  f("tpc", Commerce->TotalPurchaseCount);
  f("ltv", Commerce->TotalMoneySpent);
  f("tav", Commerce->TotalAdsViewed);
  f("vas", Commerce->VipAdsSkipped);
  f("vtgg", Commerce->VipTotalGemsGained);
  f("tav24", Commerce->TotalAdsViewedLast24);
  f("tiv", Commerce->TotalInterstitialAdsViewed);
  f("taf24", Commerce->TotalAdFailRewardsLast24);
  f("lrvw", Commerce->LastRewardedVideoWatched);
  f("lnvs", Guidance->LastNewsVersionSeen);
  f("gri", Challenges->GoalRewardIndex);
  f("gpb", Challenges->DailyGoalPointBalance);
  f("wgpb", Challenges->WeeklyGoalPointBalance);
  // In these eight keys the second letter is the rarity, and the ending is "cc" for cards or "mc"
  // for manager cards. So "temc" counts epic manager cards and "tecc" epic cards, and one wrong
  // letter lands in another counter.
  f("tccc", Totals->TotalCommonCardsCollected);
  f("trcc", Totals->TotalRareCardsCollected);
  f("tecc", Totals->TotalEpicCardsCollected);
  f("tlcc", Totals->TotalLegendaryCardsCollected);
  f("tcmc", Totals->TotalCommonManagerCardsCollected);
  f("trmc", Totals->TotalRareManagerCardsCollected);
  f("temc", Totals->TotalEpicManagerCardsCollected);
  f("tlmc", Totals->TotalLegendaryManagerCardsCollected);
  f("scnt", Account->SessionCount);
  f("svcnt", Account->SaveCount);
  f("lin", Account->Lineage);
  f("sstm", Account->SessionStartTime);
  f("cts", Totals->CheatTimeSkipped);
  f("ssoo", Account->StrainSortOrder);
  f("mso", Account->ManagerSortOrder);
  f("esso", Account->EventStrainSortOrder);
  f("gltg", Challenges->GoalsLastTimeSelectedState);
  f("rcic", Account->ReferralCrateIdsCollected);
  f("spst", Commerce->SalePurchases);
  f("tgd", Account->TestGroupDatas);
  f("hppb", Commerce->HasPurchasedPermanentProfitMult);
  f("hspp", Guidance->HasSeenPermanentProfitMult);
  f("ldrc", Challenges->LastDailyRewardCollectTime);
  f("drci", Challenges->DailyRewardCollectIndex);
  f("hsmu", Guidance->HasCheckedToShowManagerUpgrades);
  f("hspc", Guidance->HasSeenPredictedChurnPopup);
  f("ipc", Guidance->IsPredictedChurnCheat);
  // Reads the holder directly and not through discordState(), so that listing the fields doesn't
  // create a record. "vips" below does the same with mVIPState.
  f("discord", Guidance->DiscordStateHolder);
  f("ips", Commerce->IsPredictedSpend);
  f("rec", Totals->RoomExpansionCount);
  f("skst", Business->AllSkills);
  f("trplc", Totals->TotalReplantCount);
  f("ttu", Totals->TotalTablesUpgraded);
  f("k", Business->Key);
  // A leading g marks the global count beside the total: "ttp" is TotalTablesPurchased and "gttp"
  // is GlobalTablesPurchased. Each is a field of its own.
  f("ttmp", Totals->TotalTableMilestonesPurchased);
  f("gttmp", Totals->GlobalTableMilestonesPurchased);
  f("ttp", Totals->TotalTablesPurchased);
  f("gttp", Totals->GlobalTablesPurchased);
  f("hcse", Challenges->HasCompletedStarterEvent);
  // StarterEvent::Waits takes a value below 1 to mean that the starter event hasn't begun. If a
  // running event's start came back as 0, it would wait again and the next Begin would give it a
  // new start time.
  f("sest", Challenges->StarterEventStartTime);
  f("sestd", Challenges->DisplacedStarterEventStart);
  f("ttrc", Totals->TotalRenovationCount);
  f("lrnt", Totals->LastRenovationTime);
  f("pem", Account->PlayerEmail);
  f("eln", Guidance->EmailLastSeenTime);
  f("rfit", Guidance->LastReturnFromIdleNudgeTime);
  f("rfidnc", Guidance->ReturnFromIdleDispensaryNudgeCount);
  f("rfibnc", Guidance->ReturnFromIdleBottlingNudgeCount);
  f("rfignc", Guidance->ReturnFromIdleGrowRoomNudgeCount);
  f("pav", Account->PlayerAvatars);
  f("avs", Account->AvatarSelection);
  f("tst", Totals->TimeSpentInGameToday);
  f("tsd", Totals->TodayDate);
  f("hdsto", Account->HasDevServerToggledOn);
  f("ief4xd", Commerce->IsEligibleFor4xDeal);
  f("hp4xd", Commerce->HasPurchased4xDeal);
  f("lfar", Commerce->LastAdsRevenueHolder);
  f("ari", Commerce->adRewardInfo);
  f("pwrst", Business->PowerStations);
  f("gcst", Commerce->GoldenChickens);
  f("mr", Business->MegaRewards);
  f("ktp", Guidance->KnowsSecondTicketPrices);
  f("ktps", Guidance->KnownTicketPrices);
  f("psg", Challenges->PinataSideGigs);
  f("ws", Commerce->WebShop);
  f("is_hvv", Commerce->IsHighValueViewer);
  f("dgss", Challenges->DailyGoalSlots);
  f("dglda", Challenges->DailyGoalsLastDayAssigned);
  f("wglwa", Challenges->WeeklyGoalsLastWeekAssigned);
  f("dgdt", Challenges->GoalDate);
  f("fgw", Challenges->FormerGoalMonday);
  f("fgwp", Challenges->FormerWeekGoalPoints);
  f("fgwc", Challenges->FormerWeekGoalRewardsClaimed);
  f("gss", Challenges->GoalSlots);
  f("agcg", Account->AssignedGameConfigGroup);
  f("cvvd", Commerce->ConversionValueData);
  f("atd", Commerce->AttributionInfo);
  f("hsav", Guidance->HasSeenAdViewPopup);
  f("dmls", Guidance->DateMessagesLastSeen);
  f("hsmt", Guidance->HasSeenMessagesToday);
  f("ual", Commerce->UnawardedAdsLast24Hours);
  f("tfs", Guidance->FirstSellTime);
  f("pchs", Commerce->Purchases);
  f("pchtr", Commerce->PurchaseTransactions);
  f("vips", Commerce->mVIPState);
  f("hsrde", Commerce->HasSentRetainedD7Event);
  f("hsgp", Guidance->HasSeenGoalsPopup);
  f("hsnc", Guidance->HasSeenNewContentPopup);
  f("ftm", Guidance->FeatureMoments);
  f("fto", Guidance->FeatureOpenings);
  f("lesa", Guidance->LessonAttempts);
  f("tbst", Totals->TotalBoostsStarted);
  f("bcf", Guidance->HasBestCardsFirst);
}

// The result is a view and not a copy. For an empty id it looks into CurrentLocationId and goes
// stale once that is assigned anew; otherwise it lives only as long as the caller's own text. It
// can still be empty, when no current location is set.
std::string_view GameState::OrCurrent(std::string_view locationId) const {
  return locationId.empty() ? CurrentLocationId : locationId;
}

}  // namespace Tovra
