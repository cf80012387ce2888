/*
 * Binds the lists of events, tournaments, side gigs and other features to their keys in the root
 * record. GameSettings::Fields calls it last, with the FieldList it has used itself, so these keys
 * are read from the same object as the core sections. The full headers of the record types are
 * included, since Forward.h only declares them and reading a list has to create its records.
 */
#include "engine/Records/FieldList.h"
#include "game/Setting/Event/EventManagerVisualSetting.h"
#include "game/Setting/Event/EventSetting.h"
#include "game/Setting/Event/EventStrainVisualSetting.h"
#include "game/Setting/Features/AvatarSetting.h"
#include "game/Setting/Features/CPESessionTrackingSetting.h"
#include "game/Setting/Features/ConsumableBoostSetting.h"
#include "game/Setting/Features/DailyRewardSetting.h"
#include "game/Setting/Features/EnumSettings.h"
#include "game/Setting/Features/GoalRewardScheduleSetting.h"
#include "game/Setting/Features/GoalSetting.h"
#include "game/Setting/Features/HUDAlertSetting.h"
#include "game/Setting/Features/ItemSetting.h"
#include "game/Setting/Features/PinataSideGigGameSettings.h"
#include "game/Setting/Features/PinataSideGigStatsGameSettings.h"
#include "game/Setting/Features/PinataSideGigTeamGoalsGameSettings.h"
#include "game/Setting/Features/PowerStationGeneratorGameSetting.h"
#include "game/Setting/Features/PowerStationMilestoneGameSetting.h"
#include "game/Setting/Features/ReferralRewardSetting.h"
#include "game/Setting/Features/SelectiveInitSettings.h"
#include "game/Setting/Features/SideGigSetting.h"
#include "game/Setting/Features/SpriteNameAliasSettings.h"
#include "game/Setting/Features/TestGroupOverrideAssignmentSetting.h"
#include "game/Setting/Features/TestGroupSetting.h"
#include "game/Setting/Features/TimeSkipCostSetting.h"
#include "game/Setting/Features/TournamentEventRewardSetting.h"
#include "game/Setting/Features/TournamentEventSetting.h"
#include "game/Setting/Features/TournamentGoalSetting.h"
#include "game/Setting/Features/TutorialTriggerSettings.h"
#include "game/Setting/GameSettings.h"

namespace Tovra {

void GameSettings::FeatureFields(Engine::FieldList& f) {
  using enum Engine::FieldOption;
  // Optional, so Enums stays null if the document leaves it out.
  f("enums", Enums);
  f("items", ItemSettings, Required);
  f("consumableBoosts", ConsumableBoosts, Required);
  // Must be present and, as Parse checks afterwards, not empty.
  f("timeSkipCosts", TimeSkipCosts, Required);
  // The key differs from the member's name and must stay as the documents have it.
  f("goals2", DailyGoalSettings);
  f("goalRewardSchedule", GoalRewardScheduleSettings);
  f("events", Events, Required);
  f("eventStrainVisuals", EventStrainVisuals);
  f("eventManagerVisuals", EventManagerVisuals);
  f("referral", ReferralRewards);
  f("testGroups", TestGroups);
  f("testGroupAssignments", TestGroupAssignments);
  f("dailyRewards", DailyRewards);
  // May be an empty list, but not left out.
  f("tournaments", Tournaments, Required);
  f("sideGigs", SideGigs, Required);
  // Optional, although the tournaments themselves are required.
  f("tournamentRewards", TournamentRewards);
  f("tournamentGoals", TournamentGoals);
  f("hudAlerts", HUDAlertSettings);
  f("avatars", AvatarSettings);
  // These three fill one record type from separate keys, so a device can match one and not
  // another.
  f("selectiveInit", SelectiveInit);
  f("explicitlyDisabledAds", ExplicitlyDisabledAdsDevices);
  f("explicitlyDisableBundlesUnload", BundlesLoadUnloadController);
  f("tutorials", TutorialTriggers);
  f("artAlias", SpriteNameAliases);
  f("cpeSessionTracking", CPESessionTrackingSettings);
  f("powerStationGenerators", PowerStationGenerators);
  f("powerStationMilestones", PowerStationMilestones);
  // The three pinata lists are optional even though sideGigs, which schedules pinatas too, is
  // required.
  f("pinataSideGigs", PinataSideGigs);
  f("pinataSideGigStats", PinataSideGigStats);
  f("pinataSideGigTeamGoals", PinataSideGigTeamGoals);
}

}  // namespace Tovra
