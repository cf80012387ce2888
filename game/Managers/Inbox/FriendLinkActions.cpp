/*
 * Carries out links about friends: one claims an invite code, one asks for the friends' state
 * anew, and one counts an accepted invitation and announces it. What became of a claim is told by
 * TellOfClaim, which is handed over as the callback.
 */
#include "game/Core/Presentation.h"
#include "game/Managers/Friends/ClaimRefusal.h"
#include "game/Managers/Friends/FriendStateManager.h"
#include "game/Managers/Friends/InviteManager.h"
#include "game/Managers/Inbox/LinkActions.h"
#include "game/Setting/Language.h"
#include "game/State/GameState.h"
#include "game/State/Root/SavedAccount.h"
#include "game/Util/Strings.h"
#include "game/Util/Untagged.h"

namespace Tovra {
namespace {

// A result that has neither an added friend nor an error with a message is passed over in silence.
void TellOfClaim(const InviteClaimResult& result) {
  Presentation& screens = Presentation::Current();
  if (result.WasAdded && result.Friend) {
    const std::string text = Language::Lookup("popup-friend-added-2", "{name} added as a friend");
    screens.ShowAlert(Language::Lookup("popup-friend_added_title", "Friend Added!"),
                      Strings::ReplaceAll(text, "{name}", Untagged(result.Friend->Name)));
  } else if (result.WasError && !result.Message.empty()) {
    screens.ShowMessage(ClaimRefusalText(result.Message));
  }
}

}  // namespace

bool RefByLinkAction::ReadyToProcess() const {
  // Process uses the manager without a check, so the link has to wait here until there is one.
  return MayShowScreen() && static_cast<bool>(InviteManager::Instance());
}

void RefByLinkAction::Process(const std::string&, const LinkParams& params, const std::string& source) const {
  if (const std::string code = ValueOf(params, "refBy"); !code.empty())
    InviteManager::Instance()->ClaimInviteCode(code, source, TellOfClaim);
}

bool RefreshFriendsAction::ReadyToProcess() const {
  // Needs no free screen, as nothing is shown, but Process relies on the manager being there.
  return gameState() && static_cast<bool>(FriendStateManager::Instance());
}

void RefreshFriendsAction::Process(const std::string&, const LinkParams&, const std::string&) const {
  FriendStateManager::Instance()->QueryForFriendState();
}

void InviteClaimedAction::Process(const std::string&, const LinkParams& params, const std::string&) const {
  // Counted before the alert. The game is there, since a screen action is ready only with one
  // loaded.
  gameState()->Account->TotalReferralCount++;
  const std::string text = Language::Lookup("invite-claimed-message", "{0} accepted your Invitation");
  Presentation::Current().ShowAlert(Language::Lookup("invite-claimed-title", "Invite Claimed"),
                                    Strings::Format(text, {Untagged(ValueOf(params, "friendName"))}));
}

}  // namespace Tovra
