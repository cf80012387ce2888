#include "game/State/Event/EventState.h"

#include "engine/Records/FieldList.h"
#include "game/State/Cards/ManagerState.h"
#include "game/State/Cards/SkillState.h"
#include "game/State/Event/EventOfferState.h"
#include "game/State/Event/EventRewardGoalState.h"
#include "game/State/Event/EventStrainState.h"
#include "game/State/Event/SegmentationValue.h"
#include "game/State/Rewards/ConsumableBoostState.h"
#include "game/State/Store/DailyDealSlotState.h"
#include "game/State/Tournament/TournamentEventState.h"

namespace Tovra {

void EventState::Fields(Engine::FieldList& f) {
  f("In", InventoryHolder);
  f("Inc", IsInventoryCopied);
  f("k", Key);
  f("sts", StartedTimestamp);
  f("hcr", HasCollectedRewards);
  f("d", EventStrains);
  f("ems", EventManagers);
  f("rs", RewardGoalState);
  f("ab", ActiveBoosts);
  f("ct2", ConcentrateSecondRoomTutorialSeen);
  f("ct1", ConcentrateFirstRoomTutorialSeen);
  f("hst", HasSeenTutorial);
  f("hsft", HasSeenFertilizerTutorial);
  f("hsst", HasSeenSkillTutorial);
  f("hslt", HasSeenLeaderboardTutorial);
  f("hseci", HasSeenEventCountdownInterstitial);
  f("hsesi", HasSeenEventStartedInterstitial);
  f("scs", SessionCountAtStart);
  f("gtsie", GameTimeSpentInEvent);
  f("gsie", GemsSpentInEvent);
  f("mspie", MoneySpentInEvent);
  f("awie", AdsWatchedInEvent);
  f("eos", EventOffers);
  f("cao", CurrentAdOffer);
  f("pao", PreviousAdOffer);
  f("caoc", CurrentAdOfferCount);
  f("art", AssignedRewardTier);
  f("eskp", SkillPoints);
  f("eskpsp", TotalSkillPointsSpent);
  f("et", EventTokins);
  f("tets", TotalEventTokinsSpent);
  f("skst", AllSkills);
  f("feci", mFreeEventChestIndex);
  f("tfec", TotalFreeEventChestsCollected);
  f("pemd", PendingMilestoneLootTables);
  f("segVal", SegValue);
  f("ttp", TotalTablesPurchased);
  f("ttmp", TotalTableMilestonesPurchased);
  f("edls", EventDailyDealSlots);
  f("ctes", CurrentTournamentState);
  f("aabk", WasAssignedAltBalanceKeyAtStart);
  f("eas", EventAdsVIPSkipped);
  f("tccc", EventTotalCommonCardsCollected);
  f("trcc", EventTotalRareCardsCollected);
  f("tecc", EventTotalEpicCardsCollected);
  f("tlcc", EventTotalLegendaryCardsCollected);
  f("tcmc", EventTotalCommonManagerCardsCollected);
  f("trmc", EventTotalRareManagerCardsCollected);
  f("temc", EventTotalEpicManagerCardsCollected);
  f("tlmc", EventTotalLegendaryManagerCardsCollected);
  f("spe", SkillPointsEarned);
  f("te", TokinsEarned);
  f("ge", GearsEarned);
  f("gs", mGears);
  f("etvc", EventTournamentViewCount);
  f("hsmcp", HasSeenMilestonesCompletedPopup);
  f("hppp", _hasPurchasedPremiumPass);
  f("ho", HUDOffers);
  f("gvwes", GameVersionWhenEventStarted);
  f("lecc", mLastFreeEventCrateCollectedStamp);
  f("mGears", mGearsSpent);
}

}  // namespace Tovra
