/*
 * Registers the alerts that invite the player to an event, remind him of rewards he has not
 * collected, and offer the premium rewards of a running event. Conditions are asked again and
 * again by the controller, while taps and pictures look the event up anew. Joining and collecting
 * exclude each other, since uncollected rewards rule out the invitation.
 */
#include "game/Core/TutorialGates.h"
#include "game/Managers/Events/EventManager.h"
#include "game/Managers/Tournament/TournamentEventManager.h"
#include "game/Managers/Tournament/TournamentSkin.h"
#include "game/Setting/Event/EventSetting.h"
#include "game/Skins/AssetManager.h"
#include "game/State/Event/EventState.h"
#include "game/UI/Hud/Alerts/HUDAlertKind.h"
#include "game/UI/Popup/Screens.h"

// Live events and tournaments.
namespace Tovra {
namespace {

using Language::Text;

// Rewards from an earlier event have to be collected before the next invitation. The lookup for an
// open event comes last and also decides the result: without one there is nothing to join.
bool MayJoinEvent() {
  return !EventManager::IsCurrentLocationEvent() && !EventManager::ActivePlayerEvent() &&
         !EventManager::EventWithUncollectedRewards() && EventManager::IsPlayerEligible() &&
         EventManager::FirstOpenEvent();
}

const Engine::Sprite* PictureOfEvent() {
  const auto& event = EventManager::FirstOpenEvent();
  return event ? AssetManager::SmallCopyOf(event->EventIcon()) : nullptr;
}

// Without a skin the configuration's picture is used.
const Engine::Sprite* CupOfTournament() {
  const auto skin = TournamentSkinManager::CurrentSkin();
  return skin ? skin->HUDIcon : nullptr;
}

// EventPremiumPassOpen and TournamentCollectReady have no OnTapped, so HUDAlertKind::Open simply
// shows their Screen.
const HUDAlertRegistration EventAlerts{
    {.Type = "EventJoinEligible",
     .Id = "eventJoin",
     .Name = Text{"alert-event", "Event"},
     .IsGlobal = true,
     .IsExpensive = true,
     .Needs = Feature::Events,
     .Screen = "PopupEventBegin",
     .Condition = MayJoinEvent,
     .OnTapped =
         [] {
           // The event may have closed between the last poll and the tap; then nothing opens.
           if (const auto& event = EventManager::FirstOpenEvent())
             Screens::Show("PopupEventBegin", {.Key = event->Key, .Source = "hud_alert"});
         },
     .OwnIcon = PictureOfEvent},
    {.Type = "EventCollectReady",
     .Id = "eventCollect",
     .Name = Text{"alert-event"},
     .IsGlobal = true,
     .Screen = "PopupEventVaultEnd",
     .Condition =
         [] {
           return !EventManager::IsCurrentLocationEvent() && EventManager::EventWithUncollectedRewards();
         },
     .OnTapped =
         [] {
           // Asked again for the key, as the rewards may have been collected since the alert
           // appeared.
           if (const auto& event = EventManager::EventWithUncollectedRewards())
             Screens::Show("PopupEventVaultEnd", {.Key = event->Key, .Source = "hud_alert"});
         },
     .OwnIcon = [] { return AssetManager::FindSprite("Event-Trophy-Icon"); }},
    {.Type = "EventPremiumPassOpen",
     .Id = "premiumPassOpen",
     .Name = Text{"alert-premium-pass", "Golden Vault"},
     .IsOffer = true,
     .Screen = "PopupPremiumEventRewards",
     .Condition =
         [] {
           // The order matters: the event state of the location is read only after it is known
           // that the player stands in an event.
           return TutorialGates::HasCompletedTutorial() && EventManager::IsCurrentLocationEvent() &&
                  !TutorialGates::IsAnyTutorialActive() &&
                  EventManager::CurrentLocationEventState()->ShouldEventShowPremiumRewards();
         }},
    {.Type = "TournamentCollectReady",
     .Id = "tournCollect",
     .Name = Text{"alert-tournament", "Tournament"},
     .IsGlobal = true,
     .Screen = "PopupGoalTournament",
     .Condition = [] { return TournamentEventManager::TournamentWithUncollectedRewards() != nullptr; },
     .OwnIcon = CupOfTournament}};

}  // namespace
}  // namespace Tovra
