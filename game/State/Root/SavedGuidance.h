#pragma once

#include <cstdint>
#include <string>
#include <vector>

#include "engine/Records/OrderedMap.h"
#include "engine/Records/Ptr.h"
#include "game/Core/PastMoment.h"
#include "game/Forward.h"

namespace Tovra {

// Of the saved game: the tutorials, hints and prompts that the player has been through.
struct SavedGuidance {
  bool showOnlyOnce = true;
  Engine::OrderedMap<std::string, PastMoment> GlobalHudAlertLastShownTimeLookup;
  PastMoment IncomeAlertLastShown;
  int TutorialStepNumber = 0;
  bool HasCompletedTutorial = false;
  bool HasCompletedDispensaryTutorial = false;
  bool HasCompletedProcessingTutorial = false;
  bool HasCompletedLocationExpandTutorial = false;
  bool HasCompletedRenovationTutorial = false;
  bool HasCompletedBottleneckTutorial = false;
  bool HasCompletedGoalsTutorial = false;
  bool HasCompletedSocialTutorial = false;
  bool HasCompletedPostRenovateTutorial = false;
  bool HasCompletedBoostTutorial = false;
  bool HasCompletedAutoReplantTutorial = false;
  bool HasCompletedJoinEventTutorial = false;
  bool HasCompletedSkillTutorial = false;
  bool HasCompletedHUDAlertTutorial = false;
  bool HasCompletedManagerTutorial = false;
  bool HasCompletedDailyDealTutorial = false;
  bool HasCompletedEventTutorial = false;
  bool HasCompletedConcentrateTutorial = false;
  bool HasCompletedCountryUnlockTutorial = false;
  bool HasCompletedMarsTutorial = false;
  bool HasUpgradedPowerStation = false;
  // By the lesson's name, the visits in which it has begun.
  Engine::OrderedMap<std::string, int> LessonAttempts;
  bool HasSkippedTutorialsByCheat = false;
  bool HasSeen1xMax = false;
  bool HasClickedDiscordSocial = false;
  bool HasClickedFbSocial = false;
  bool HasClickedTwSocial = false;
  bool HasClickedIgSocial = false;
  bool HasClickedReSocial = false;
  int ReviewPromptCount = 0;
  PastMoment TimeLastReviewPrompt;
  bool HasClickedReviewPopup = false;
  std::string LastNewsVersionSeen;
  bool HasSeenPermanentProfitMult = false;
  bool HasCheckedToShowManagerUpgrades = false;
  bool HasSeenPredictedChurnPopup = false;
  bool IsPredictedChurnCheat = false;
  Engine::Ptr<DiscordState> DiscordStateHolder;
  PastMoment EmailLastSeenTime;
  PastMoment LastReturnFromIdleNudgeTime;
  int ReturnFromIdleDispensaryNudgeCount = 0;
  int ReturnFromIdleBottlingNudgeCount = 0;
  int ReturnFromIdleGrowRoomNudgeCount = 0;
  bool HasSeenAdViewPopup = false;
  std::string DateMessagesLastSeen;
  bool HasSeenMessagesToday = false;
  float FirstSellTime = 0;
  bool HasSeenGoalsPopup = false;
  bool HasSeenNewContentPopup = false;
  // By the number of the Feature, when it was first of use and when it opened; 0 until then.
  std::vector<PastMoment> FeatureMoments;
  std::vector<PastMoment> FeatureOpenings;
  // By country, the highest that the game has seen, so that savings can grow with them.
  Engine::OrderedMap<std::string, double> KnownTicketPrices;
  // Of games that are older than that list, those that know the second version of the world.
  bool KnowsSecondTicketPrices = false;
  // The lists of cards have been turned round, which a new game begins with the worst.
  bool HasBestCardsFirst = false;
};

}  // namespace Tovra
