/*
 * Passes on what happens to a piñata side gig, from its start over bats, candies and claims to its
 * end. Subscribers attach to an event, and the trigger beside it raises that event with the
 * controller concerned, so that one subscription serves several side gigs and can tell them apart
 * by the argument. The triggers neither change the controller nor test it, so the state has to be
 * up to date before the call.
 */
#pragma once

#include <string>

#include "engine/Core/Event.h"
#include "engine/Records/Ptr.h"
#include "game/Forward.h"

// Side gigs.
namespace Tovra::GameEvents {

extern Engine::Event<const Engine::Ptr<IPinataSideGigController>&> OnPinataSideGigStarted;
inline void TriggerPinataSideGigStarted(const Engine::Ptr<IPinataSideGigController>& controller) {
  OnPinataSideGigStarted.Raise(controller);
}

extern Engine::Event<const Engine::Ptr<IPinataSideGigController>&> OnPinataSideGigRemoved;
inline void TriggerPinataSideGigRemoved(const Engine::Ptr<IPinataSideGigController>& controller) {
  OnPinataSideGigRemoved.Raise(controller);
}

extern Engine::Event<const Engine::Ptr<IPinataSideGigController>&> OnPinataSideGigRewardsClaimed;
inline void TriggerPinataSideGigRewardsClaimed(const Engine::Ptr<IPinataSideGigController>& controller) {
  OnPinataSideGigRewardsClaimed.Raise(controller);
}

extern Engine::Event<const Engine::Ptr<IPinataSideGigController>&> OnPinataSideGigTeamCandiesChanged;
inline void TriggerPinataSideGigTeamCandiesChanged(const Engine::Ptr<IPinataSideGigController>& controller) {
  OnPinataSideGigTeamCandiesChanged.Raise(controller);
}

// By a milestone of that table. The server has yet to issue it.
extern Engine::Event<const std::string&> OnPinataSideGigBatWon;
// Carries a plot key instead of a controller, unlike the bat events below. A subscriber has to
// find the side gig concerned by itself.
inline void TriggerPinataSideGigBatWon(const std::string& plotKey) { OnPinataSideGigBatWon.Raise(plotKey); }

extern Engine::Event<const Engine::Ptr<IPinataSideGigController>&> OnPinataSideGigBatAdded;
// Raises this event alone and not the one for the changed count. A caller whose new bat also
// changes the count has to call both triggers if both kinds of subscriber are to hear of it.
inline void TriggerPinataSideGigBatAdded(const Engine::Ptr<IPinataSideGigController>& controller) {
  OnPinataSideGigBatAdded.Raise(controller);
}

extern Engine::Event<const Engine::Ptr<IPinataSideGigController>&> OnPinataSideGigBatCountChanged;
inline void TriggerPinataSideGigBatCountChanged(const Engine::Ptr<IPinataSideGigController>& controller) {
  OnPinataSideGigBatCountChanged.Raise(controller);
}

extern Engine::Event<const Engine::Ptr<IPinataSideGigController>&> OnPinataSideGigActivityLogChanged;
inline void TriggerPinataSideGigActivityLogChanged(const Engine::Ptr<IPinataSideGigController>& controller) {
  OnPinataSideGigActivityLogChanged.Raise(controller);
}

extern Engine::Event<const Engine::Ptr<IPinataSideGigController>&> OnPinataSideGigPipsSeen;
inline void TriggerPinataSideGigPipsSeen(const Engine::Ptr<IPinataSideGigController>& controller) {
  OnPinataSideGigPipsSeen.Raise(controller);
}

extern Engine::Event<const Engine::Ptr<IPinataSideGigController>&> OnPinataSideGigGoldenBatCooldownChanged;
inline void TriggerPinataSideGigGoldenBatCooldownChanged(
    const Engine::Ptr<IPinataSideGigController>& controller) {
  OnPinataSideGigGoldenBatCooldownChanged.Raise(controller);
}

extern Engine::Event<> OnPinataSideGigRefreshed;
// Names no controller, so a subscriber can't tell from the event which side gig is meant and has
// to look at whatever it shows.
inline void TriggerPinataSideGigRefreshed() { OnPinataSideGigRefreshed.Raise(); }

extern Engine::Event<const Engine::Ptr<IPinataSideGigController>&> OnPinataSideGigEnd;
inline void TriggerPinataSideGigEnd(const Engine::Ptr<IPinataSideGigController>& controller) {
  OnPinataSideGigEnd.Raise(controller);
}

}  // namespace Tovra::GameEvents
