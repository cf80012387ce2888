/*
 * Runs the question before a friend is removed, from showing it to hearing the answer. Refresh
 * copies what it needs from the removal and opens the object; OnRemoveClicked sends the request
 * and swaps the question for the waiting section until OnFriendRemoved brings an answer. Success
 * closes the popup, failure brings the question back for another try.
 */
#include "game/UI/Popup/Friends/RemoveFriendConfirmationPopup.h"

#include "engine/Interface/Image.h"
#include "engine/Interface/Label.h"
#include "engine/Scene/Registration.h"
#include "game/Core/Events/AppEvents.h"
#include "game/Managers/Friends/InviteManager.h"
#include "game/Setting/Language.h"
#include "game/State/GameState.h"
#include "game/State/Root/SavedAccount.h"
#include "game/UI/Components/Pictures/PlayerFace.h"
#include "game/UI/Messages/Say.h"
#include "game/UI/Popup/Friends/PopupSocialFriend.h"
#include "game/Util/Strings.h"
#include "game/Util/Untagged.h"

namespace Tovra {
namespace {

const Engine::ComponentRegistration<RemoveFriendConfirmationPopup> RegisteredRemoveFriendConfirmationPopup;

}  // namespace

void RemoveFriendConfirmationPopup::Refresh(const FriendRemoval& removal) {
  for (const auto& face : {_avatar, _leavingAvatar}) face->Show(removal.Avatar);
  for (const auto& image : {_place, _leavingPlace}) image->SetSprite(removal.Place);
  _friendUserId = removal.PlayerId;
  _name = Untagged(removal.Name);
  _friendName->SetText(Strings::Format(Language::Lookup("remove-friend", "Unfriend {0}?"),
                                       {"<color=green>" + _name + "</color>"}));
  _profitBefore->SetText(std::to_string(removal.BonusNow) + "%");
  _profitAftert->SetText(std::to_string(removal.BonusAfter) + "%");
  ShowWaiting(false);
  Object().SetActive(true);
}

void RemoveFriendConfirmationPopup::OnRemoveClicked() {
  // Listening begins before the request goes out, so that an answer given within RemoveFriend
  // itself is not missed.
  _answer = GameEvents::OnFriendRemoved.Subscribe(
      *this, [this](bool wasRemoved, const auto&) { OnAnswer(wasRemoved); });
  ShowWaiting(true);
  InviteManager::Instance()->RemoveFriend(gameState()->Account->PlayerID(), _friendUserId);
}

// Also the way out after a successful removal. Dropping the subscription keeps a late answer from
// touching the closed popup; a request already sent is not called back.
void RemoveFriendConfirmationPopup::OnCancelClicked() {
  _answer = {};
  Object().SetActive(false);
}

void RemoveFriendConfirmationPopup::ShowWaiting(bool isWaiting) {
  _friendInfoSection->SetActive(!isWaiting);
  _loadingSections->SetActive(isWaiting);
}

// After a failure _friendUserId and _name still hold the same friend, so the next click can send
// the request again.
void RemoveFriendConfirmationPopup::OnAnswer(bool wasRemoved) {
  if (wasRemoved) return OnCancelClicked();
  _answer = {};
  ShowWaiting(false);
  Say("friend-unable-to-remove", "Unable to Remove {0} try again please.", {_name});
}

void RemoveFriendConfirmationPopup::Fields(Engine::FieldList& f) {
  f("Avatar", _avatar);
  f("place", _place);
  f("leavingAvatar", _leavingAvatar);
  f("leavingPlace", _leavingPlace);
  f("FriendName", _friendName);
  f("ProfitBefore", _profitBefore);
  f("ProfitAftert", _profitAftert);
  f("FriendInfoSection", _friendInfoSection);
  f("LoadingSections", _loadingSections);
  f("OnRemoveClicked", &RemoveFriendConfirmationPopup::OnRemoveClicked);
  f("OnCancelClicked", &RemoveFriendConfirmationPopup::OnCancelClicked);
}

}  // namespace Tovra
