/*
 * Registers the lessons on alerts, goals, skills, daily deals and the social side, and one entry
 * that merely has a name and a number. The alert lesson is the hub: the goals lesson follows it
 * directly, and the social lesson, like the boost lesson among the floor lessons, is not due
 * before its mark is set.
 */
#include "game/Managers/Cards/SkillTreeManager.h"
#include "game/Managers/Device/DeviceStateManager.h"
#include "game/Managers/Goals/MainGameGoalManager.h"
#include "game/Managers/Lessons/Lesson.h"
#include "game/Managers/Lessons/LessonMarks.h"
#include "game/Managers/Store/DailyDealManager.h"
#include "game/Setting/DefaultSettings.h"
#include "game/Setting/Features/TutorialTriggerSettings.h"
#include "game/State/Cards/SkillState.h"
#include "game/State/Root/SavedAccount.h"
#include "game/State/Root/SavedGuidance.h"
#include "game/State/Root/SavedTotals.h"
#include "game/State/TheGame.h"

// What the HUD's signs and buttons lead to.
namespace Tovra {
namespace {

// Without a setting for the trigger there are no signs, and the lesson is not due.
bool HasSigns() {
  const auto trigger = TutorialTriggerSettings::ById("HUDAlerts");
  return trigger && trigger->AreConditionsMet();
}

// The tree grows from there.
bool CanLearnFirstSkill() {
  // Where the tree has no skill at this address, the lesson is never due.
  const auto& first = SkillTreeManager::FindSkillStateAtAddress(3, 1);
  return first && first->CanAffordLevelUp();
}

// Follows = 7 lets the goals lesson come as soon as the alert lesson is over and marked, without
// the usual quiet minute. The last entry's Mark gives null, so it counts as come, and
// LessonManager stops there before it would call the IsDue and IsKnown that the entry lacks.
const LessonRegistration HudLessons{
    {.Number = 7,
     .Name = "HUDAlertTutorialManager",
     .Mark = InTown<&SavedGuidance::HasCompletedHUDAlertTutorial>,
     .IsDue = HasSigns,
     .IsKnown = HasOldInstall},
    {.Number = 8,
     .Name = "GoalsTutorialManager",
     .Mark = InTown<&SavedGuidance::HasCompletedGoalsTutorial>,
     .IsDue = MainGameGoalManager::IsPlayerEligible,
     .IsKnown = [] { return TheGame().Totals->TotalGoalPointsCollected > 0 || HasOldInstall(); },
     .Follows = 7,
     .Opens = Feature::Goals,
     .HasSign = true,
     .IsMarkedFirst = true},
    {.Number = 13,
     .Name = "SkillTreeTutorialManager",
     .Mark = InTown<&SavedGuidance::HasCompletedSkillTutorial>,
     .IsDue = CanLearnFirstSkill,
     .IsKnown = [] { return TheGame().Totals->TotalSkillPointsSpent > 0; }},
    {.Number = 15,
     .Name = "DailyDealTutorialManager",
     .Mark = InTown<&SavedGuidance::HasCompletedDailyDealTutorial>,
     .IsDue = DailyDealManager::HasFreeDeal,
     .IsKnown = [] { return TheGame().Totals->TotalDailyDealsClaimed >= 2 || IsFromBeforeManagers(); },
     .HasSign = true},
    {.Number = 18,
     .Name = "SocialTutorialManager",
     .Mark = InTown<&SavedGuidance::HasCompletedSocialTutorial>,
     .IsDue =
         [] {
           // Tables are counted over the whole game: with a TutorialSocialPlot of 5, the lesson is
           // due from the fifth purchase on, provided the device is online.
           return TheGame().Guidance->HasCompletedHUDAlertTutorial &&
                  DeviceStateManager::IsConnectedToInternet() &&
                  TheGame().Totals->TotalTablesPurchased >=
                      BaseComponent::defaultSettings().TutorialSocialPlot;
         },
     .IsKnown = [] { return TheGame().Account->HasSetPlayerName || HasOldInstall(); },
     .HasSign = true,
     .IsMarkedFirst = true},
    // Comes with the first hen.
    {.Number = 26, .Name = "CollectGoldenChickenTutorial", .Mark = []() -> bool* { return nullptr; }}};

}  // namespace
}  // namespace Tovra
