/*
 * Decides which pinata screen opens unasked and which buttons carry a dot. Both rest on _seen,
 * which keeps for each side gig's id what the player has been shown. The ShouldShow methods
 * compare it with the controller's present state and leave it unchanged, while the Mark methods
 * update it. OnBatCountChanged sets the FullBatsAlert that ScreenDueFor uses up.
 */
#include <algorithm>

#include "game/Core/Events/SideGigEvents.h"
#include "game/Core/Presentation.h"
#include "game/Core/TutorialGates.h"
#include "game/Managers/Events/EventManager.h"
#include "game/Managers/Places/IdleIncomeManager.h"
#include "game/Managers/SideGigs/Pinata/PinataSideGigController.h"
#include "game/Managers/SideGigs/Pinata/PinataSideGigTypeHandler.h"
#include "game/Managers/Time/TimeManager.h"
#include "game/State/Event/EventState.h"
#include "game/State/GameState.h"
#include "game/State/Root/SavedGuidance.h"

// What a team pinata tells the player by itself: screens that open, and dots on its buttons.
namespace Tovra {
namespace {

bool IsQuietMoment() {
  const auto& game = BaseComponent::gameState();
  if (!game || TimeManager::IsSyncing() || !Presentation::Current().MayOpenUnasked()) return false;
  if (!TutorialGates::HasCompleted(game->Guidance->HasCompletedLocationExpandTutorial)) return false;
  const auto welcome = IdleIncomeManager::Instance();
  if (welcome && welcome->WaitingToShow()) return false;
  // The event's own lesson comes first.
  const auto& event = EventManager::CurrentLocationEventState();
  // In an event without a state yet the answer is no, as its lesson cannot be known to be done.
  return !EventManager::IsCurrentLocationEvent() || (event && event->HasCompletedTutorials());
}

}  // namespace

void PinataSideGigTypeHandler::OpenWhatIsDue() {
  // The quiet moment must be checked before ScreenDueFor, which uses up what it reports: an
  // invitation asked for at a bad time would be lost.
  if (_isSuspended || _controllers.empty() || !IsQuietMoment()) return;
  for (const Own& controller : _controllers) {
    const std::string_view screen = ScreenDueFor(*controller);
    if (screen.empty()) continue;
    Presentation::Current().ShowScreen(screen, controller->Id());
    // One screen at a time. The controllers after this one are not asked, so what they have due
    // stays due for a later call.
    return;
  }
}

// Not a plain query: it marks the invitation as shown and clears the full bats alert. The end
// screen has no such mark and is due on each call while the ended side gig is still there and not
// waiting for the server.
std::string_view PinataSideGigTypeHandler::ScreenDueFor(const IPinataSideGigController& gig) {
  if (gig.HasEnded()) return gig.IsWaitingForServer() ? "" : "PopupPinataEnd";
  Seen& seen = _seen[gig.Id()];
  if (!gig.HasJoinedTeam()) return std::exchange(seen.Invitation, true) ? "" : "PopupPinataInvitation";
  // The alert is cleared even if the bats are no longer full, so a swing made before the quiet
  // moment cancels the popup.
  return std::exchange(seen.FullBatsAlert, false) && gig.HasFullStandardBats() ? "PopupPinataFullBats" : "";
}

bool PinataSideGigTypeHandler::ShouldShowGoldenBatPip(std::string_view id) const {
  const Own gig = Find(id);
  // Uses find, not the index operator, which would add an entry. A side gig without one counts as
  // not seen.
  const auto seen = _seen.find(id);
  return gig && gig->CanRequestUpgradeFromAd() && !(seen != _seen.end() && seen->second.GoldenBat);
}

bool PinataSideGigTypeHandler::ShouldShowLogPip(std::string_view id) const {
  const Own gig = Find(id);
  const auto seen = _seen.find(id);
  return gig && std::ranges::any_of(gig->GetActivityLogEntries(), [&](const PinataActivityLogEntry& entry) {
           // Entries are remembered by id, so a new burst brings the dot back while those already
           // seen stay quiet.
           return entry.CanCollect() &&
                  (seen == _seen.end() || !seen->second.LogEntries.contains(entry.EntryId));
         });
}

bool PinataSideGigTypeHandler::ShouldShowRewardsPip(std::string_view id) const {
  const Own gig = Find(id);
  const auto seen = _seen.find(id);
  // Compares counts: seen at 2 unlocked rewards, the dot returns at the third, provided there is
  // something to claim.
  return gig && gig->HasRewardsToClaim() &&
         gig->GetTeamRewardsUnlockedAmount() > (seen == _seen.end() ? 0 : seen->second.UnlockedRewards);
}

void PinataSideGigTypeHandler::MarkGoldenBatPipAsSeenOnClose(std::string_view id) {
  const Own gig = Find(id);
  if (!gig) return;
  Seen& seen = _seen[gig->Id()];
  seen.GoldenBat = true;
  // He has seen his bats.
  seen.FullBatsAlert = false;
  GameEvents::TriggerPinataSideGigPipsSeen(gig);
}

void PinataSideGigTypeHandler::MarkLogPipAsSeen(std::string_view id) {
  const Own gig = Find(id);
  if (!gig) return;
  std::set<std::string>& entries = _seen[gig->Id()].LogEntries;
  // Built anew from what can be collected now, so ids that have left the log do not pile up.
  entries.clear();
  for (const PinataActivityLogEntry& entry : gig->GetActivityLogEntries()) {
    if (entry.CanCollect()) entries.insert(entry.EntryId);
  }
  GameEvents::TriggerPinataSideGigPipsSeen(gig);
}

void PinataSideGigTypeHandler::MarkRewardsPipAsSeen(std::string_view id) {
  const Own gig = Find(id);
  if (!gig) return;
  _seen[gig->Id()].UnlockedRewards = gig->GetTeamRewardsUnlockedAmount();
  GameEvents::TriggerPinataSideGigPipsSeen(gig);
}

bool PinataSideGigTypeHandler::ShouldShowInfoPopup(std::string_view id) const {
  const Own gig = Find(id);
  const auto seen = _seen.find(id);
  return gig && !gig->HasEnded() && gig->GetPlayerCandiesContributed() == 0 &&
         !(seen != _seen.end() && seen->second.Info);
}

void PinataSideGigTypeHandler::MarkInfoPopupAsShown(std::string_view id) {
  // No dot depends on Info, so no event is triggered here.
  if (const Own gig = Find(id)) _seen[gig->Id()].Info = true;
}

}  // namespace Tovra
