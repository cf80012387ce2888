#pragma once

#include <string>
#include <string_view>
#include <vector>

#include "game/Core/BaseGameManager.h"
#include "game/Setting/Event/EventTypes.h"
#include "game/State/Event/EventQueries.h"

namespace Tovra {

// Leads the player into live events, through them and home again.
class EventManager final : public BaseGameManager<EventManager>, public EventQueries {
 public:
  // The player is in an event, or may be invited to one.
  static bool IsPlayerEligible();

  // Joins an event of that type whose balance file deals strains, and may take the player there. One that was
  // joined before stays as it is.
  static void StartEvent(std::string_view eventId, std::string_view type, bool travelToEvent);
  static void StartAssignedStrainsEvent(std::string_view eventId, bool travelToEvent) {
    StartEvent(eventId, EventTypes::AssignedStrains, travelToEvent);
  }
  static void StartCardEvent(std::string_view eventId, bool travelToEvent) {
    StartEvent(eventId, EventTypes::Card, travelToEvent);
  }
  static void StartSkillTreeEvent(std::string_view eventId, bool travelToEvent) {
    StartEvent(eventId, EventTypes::SkillTree, travelToEvent);
  }
  static void StartConcentrateEvent(std::string_view eventId, bool travelToEvent) {
    StartEvent(eventId, EventTypes::Concentrate, travelToEvent);
  }
  static void StartStrainLockEvent(std::string_view eventId, bool travelToEvent) {
    StartEvent(eventId, EventTypes::StrainLock, travelToEvent);
  }
  static void ResumeEvent(const EventState& event);
  // Leads to whatever events have for the player: the rewards of the one that he is in, those that wait to be
  // collected, the event that he has joined, or an invitation.
  static void InitiateEventJoinFlow();
  // Shows what the event's goals bring. Events from before there was a golden vault have a plain one.
  static std::string_view GoalsScreenOf(const EventState& event);
  // Lets him choose on the map where to go.
  static void ExitEvent();
  // Says that an event of his is missing from the configuration, and looks for a newer one.
  static void TellOfMissingEvent();

  // Takes the player home, and shows him there how he did. Asking again meanwhile changes nothing.
  void ShowEventEndFor(const EventState& event);
  // The premium pass may still have something to give, which is offered before.
  static bool ShouldShowOfferPremiumPass(EventState& event);
  // Not before the last places on its leaderboard are known.
  static bool IsReadyToClaim();
  static void StartCollectRewardsForEventFlow(EventState& event);
  // Books at once all that was earned, and removes what the event has left behind. At home only, and only
  // once. Without the event's balance file nobody knows what was earned, so that it waits.
  static void CollectRewardsForEvent(EventState& event);

  // Unasked, once a goal is reached.
  static bool MayOfferPremiumPass(EventState& event);
  // Unasked, too, and with a pause between two times.
  static bool ShouldShowPremiumPassPurchaseForEvent(EventState& event);
  // The pause since anything was offered there is over.
  static bool MayOfferAgain();
  // After the player has joined, or has finished a lesson there.
  static void RestartPremiumPassInitialPurchaseCooldown(const EventSetting& event);
  static void RestartPremiumPassPurchaseCooldown(const EventSetting& event);

  // Once for each event; without one, for the active event.
  static void MoveEventsItemsToTheEventInventory(Engine::Ptr<EventState> event = {});
  static void RemoveEventState(std::string_view eventId);
  // Removes what is left of events that are over. One that has vanished from the configuration may be on its
  // way back, and is kept for as long as events last.
  static void CleanupEventStateData();
  // Forgets all events, and the cups with them. Whoever stands in one is taken home before.
  void ResetAllEvents();

  void OnBootupCompleted() override { CleanupEventStateData(); }
  void Step() override;

 private:
  static void SetEventStartProperties(EventState& event, std::string_view rewardTier);
  void ReturnToMainland();
  Engine::Routine<> ResetOnceHome();

  void ShowEnd();

  // The event whose end the player is yet to be shown.
  std::string _endedEvent;
  double _nextTrip = 0;
  int _tripCount = 0;
};

}  // namespace Tovra
