/*
 * Registers HUD alerts that offer a tutorial and begin it when tapped. Each condition first passes
 * its completion flag through one common gate and then adds its own demands on progress. The flags
 * form a chain: the goals lesson counts towards the bottleneck lesson, and the social lesson opens
 * the invitation alert among the player's alerts. Two of the taps write their flag themselves
 * before the lesson starts, so the order of the lines in them matters.
 */
#include "game/Core/PendingServices.h"
#include "game/Core/TutorialGates.h"
#include "game/Economy/GameStateQuery.h"
#include "game/Managers/Events/EventManager.h"
#include "game/Setting/DefaultSettings.h"
#include "game/Setting/Features/TutorialTriggerSettings.h"
#include "game/State/GameState.h"
#include "game/State/Locations/GrowLocationState.h"
#include "game/State/Locations/GrowRoomState.h"
#include "game/State/Root/SavedAccount.h"
#include "game/State/Root/SavedBusiness.h"
#include "game/State/Root/SavedGuidance.h"
#include "game/State/Root/SavedTotals.h"
#include "game/UI/Hud/Alerts/HUDAlertKind.h"
#include "game/UI/Popup/Screens.h"

// Each begins a lesson.
namespace Tovra {
namespace {

using Language::Text;

// These names are used both to ask whether a tutorial may be shown and to show it. Keeping each in
// one constant makes sure that the question and the call mean the same lesson.
constexpr std::string_view BoostTutorial = "BoostTutorialManager";
constexpr std::string_view SocialTutorial = "SocialTutorialManager";
constexpr std::string_view BottleneckTutorial = "BottleneckTutorialManager";
constexpr std::string_view GoalsTutorial = "GoalsTutorialManager";

// Looks up the game at each call instead of keeping it, so a condition reads the flags of the game
// that is loaded now. A game must be loaded, as the pointer is not tested.
const GameState& SavedLessons() { return *BaseComponent::gameState(); }

// The gate common to all four lessons. The caller passes the flag, as each lesson has its own
// field in the save. Another active tutorial blocks the offer, so two lessons cannot be started
// over each other from here.
bool MayBegin(std::string_view tutorial, bool isCompleted) {
  const PendingServices& tutorials = PendingServices::Current();
  return !isCompleted && tutorials.CanShowTutorial(tutorial) && !TutorialGates::IsAnyTutorialActive();
}

// Without a "ProfitBoost" trigger in the settings the answer is false, so a missing entry means
// that the boost lesson is not offered.
bool HasComeToBoosts() {
  const auto trigger = TutorialTriggerSettings::ById("ProfitBoost");
  return trigger && trigger->AreConditionsMet();
}

// The goals lesson is among the four, and its flag is set by the tap on its alert. Until that has
// happened, or the flag is set in some other way, the bottleneck lesson has to wait.
bool HasFinishedFirstLessons() {
  return SavedLessons().Guidance->HasCompletedTutorial &&
         SavedLessons().Guidance->HasCompletedDispensaryTutorial &&
         SavedLessons().Guidance->HasCompletedProcessingTutorial &&
         SavedLessons().Guidance->HasCompletedGoalsTutorial;
}

const HUDAlertRegistration TutorialAlerts{
    {.Type = "BoostTutorialReady",
     .Id = "boostTut",
     .Name = Text{"alert-boosts", "Boosts"},
     .Condition =
         [] {
           // The lesson about HUD alerts must come first, as this lesson is itself offered through
           // one.
           return MayBegin(BoostTutorial, SavedLessons().Guidance->HasCompletedBoostTutorial) &&
                  !EventManager::IsCurrentLocationEvent() &&
                  SavedLessons().Guidance->HasCompletedHUDAlertTutorial && HasComeToBoosts();
         },
     .OnTapped = [] { PendingServices::Current().ShowTutorial(BoostTutorial); }},
    {.Type = "SocialTutorialReady",
     .Id = "socialTut",
     .Name = Text{"alert-friends", "Friends"},
     .IsGlobal = true,
     .Condition =
         [] {
           // Meant for players who have not chosen a name yet: once a name is set, the alert stays
           // away even if the lesson was never taken. The table limit is inclusive, so with a
           // setting of 10 the tenth purchase is enough.
           return MayBegin(SocialTutorial, SavedLessons().Guidance->HasCompletedSocialTutorial) &&
                  !EventManager::IsCurrentLocationEvent() && !SavedLessons().Account->HasSetPlayerName &&
                  SavedLessons().Totals->TotalTablesPurchased >=
                      BaseComponent::defaultSettings().TutorialSocialPlot &&
                  SavedLessons().Guidance->HasCompletedHUDAlertTutorial;
         },
     .OnTapped =
         [] {
           // Marked before the lesson is shown, so MayBegin refuses it from now on, even if the
           // player leaves halfway. MayInviteFriends waits for this same flag.
           BaseComponent::gameState()->Guidance->HasCompletedSocialTutorial = true;
           PendingServices::Current().ShowTutorial(SocialTutorial);
         }},
    {.Type = "BottleneckTutorialReady",
     .Id = "bottleneckTut",
     .Name = Text{"alert-bottleneck", "Slow room"},
     .Condition =
         [] {
           // Needs a second plot planted and a real imbalance, so that the lesson has something to
           // point at. This is the one condition here that does not rule out events. An open
           // screen holds it back, and the question about production comes last, after the cheaper
           // flags.
           return MayBegin(BottleneckTutorial, SavedLessons().Guidance->HasCompletedBottleneckTutorial) &&
                  HasFinishedFirstLessons() && !Screens::IsAnyVisible() &&
                  BaseComponent::gameState()->CurrentLocationState()->GrowRoom->HighestPlotPlanted() >= 2 &&
                  GameStateQuery::Instance()->IsProductionUnbalanced(
                      SavedLessons().Business->CurrentLocationId);
         },
     .OnTapped = [] { PendingServices::Current().ShowTutorial(BottleneckTutorial); }},
    {.Type = "GoalTutorialReady",
     .Id = "goalTut",
     .Name = Text{"alert-goals", "Goals"},
     .IsExpensive = true,
     .Condition =
         [] {
           // Waits until no screen is open, so the offer does not appear behind a popup.
           return MayBegin(GoalsTutorial, SavedLessons().Guidance->HasCompletedGoalsTutorial) &&
                  !EventManager::IsCurrentLocationEvent() && !Screens::IsAnyVisible();
         },
     .OnTapped =
         [] {
           // As with the social lesson, the flag goes first and the offer is not repeated. It also
           // meets one of the four demands of HasFinishedFirstLessons.
           BaseComponent::gameState()->Guidance->HasCompletedGoalsTutorial = true;
           PendingServices::Current().ShowTutorial(GoalsTutorial);
         }}};

}  // namespace
}  // namespace Tovra
