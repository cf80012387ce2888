/*
 * Sends a typed friend code to the invite manager and shows what a further friend would add to the
 * profit bonus. OnCodeSubmit checks the input and starts the claim, and OnClaimed ends it with
 * either a refusal or a message of success. Both share _isClaiming, which allows one claim at a
 * time and outlives a closing of the popup.
 */
#include "game/UI/Popup/Friends/PopupAddFriend.h"

#include "engine/Input/EventSystem.h"
#include "engine/Interface/Label.h"
#include "engine/Interface/TextField.h"
#include "engine/Scene/Registration.h"
#include "game/Managers/Friends/ClaimRefusal.h"
#include "game/Managers/Friends/FriendStateManager.h"
#include "game/Managers/Friends/InviteManager.h"
#include "game/Setting/DefaultSettings.h"
#include "game/Setting/Language.h"
#include "game/State/GameState.h"
#include "game/State/Root/SavedAccount.h"
#include "game/UI/Components/Pictures/PlayerFace.h"
#include "game/UI/Messages/Say.h"
#include "game/UI/Popup/Friends/PopupSocial.h"
#include "game/Util/Strings.h"

namespace Tovra {
namespace {

using Language::Lookup;

const Engine::ComponentRegistration<PopupAddFriend> RegisteredPopupAddFriend;

bool HasRoom() { return FriendStateManager::FriendCount() < BaseComponent::defaultSettings().MaxFriends; }

}  // namespace

void PopupAddFriend::OnCodeSubmit() {
  if (_isClaiming) return;
  // Checked before the code is even read, so a full list is reported whatever was typed.
  if (!HasRoom()) return Say("popup-friends-max", "You can not add any more friends!");
  const std::string code(Strings::Trim(_codeInput->Text()));
  if (code.empty()) return Say("popup-friends-error", "Please enter a friend code");
  // Set before the call, since an answer that came within it would otherwise be followed by a flag
  // that nobody clears.
  _isClaiming = true;
  _loadingScreen->SetActive(true);
  InviteManager::Instance()->ClaimInviteCode(
      code, "FriendCode", [self = Engine::Ref<PopupAddFriend>(*this)](const InviteClaimResult& result) {
        // The popup may no longer exist when the answer arrives.
        if (self) self->OnClaimed(result);
      });
}

void PopupAddFriend::ShowInviteFriendPopup() { Screens::Show("PopupRewardedCrates"); }

void PopupAddFriend::OnBeforeShow() {
  _codeInput->SetText("");
  Engine::EventSystem::Current().SetSelected(_codeInput->Object());
  // Reopened during a claim, the popup must still show that it is waiting.
  _loadingScreen->SetActive(_isClaiming);
  _ownFace->Show(gameState()->Account->GetCurrentAvatarKey());
  KeepFresh([this] { UpdateProfitTexts(); }, {FriendStateManager::OnFriendsUpdated});
}

void PopupAddFriend::UpdateProfitTexts() {
  const auto bonusOf = [](int friends) {
    return "+" + std::to_string(FriendStateManager::BonusOf(friends)) + "%";
  };
  const int friends = FriendStateManager::FriendCount();
  _profit->SetText(Strings::Format(Lookup("add-friend-profit-bonus", "Profit Bonus: {0}"),
                                   {"<color=#3d2f1c>" + bonusOf(friends) + "</color>"}));
  // With 4 friends this is the bonus of 5, unless 4 is already the limit.
  _anticipatedProfit->SetText(HasRoom() ? bonusOf(friends + 1) : Lookup("friends-maxed", "MAXED"));
}

void PopupAddFriend::OnClaimed(const InviteClaimResult& result) {
  _isClaiming = false;
  _loadingScreen->SetActive(false);
  if (!result.WasAdded) {
    // A refusal leaves the popup open for another try; one without a message is passed over
    // silently.
    if (!result.Message.empty()) Say(ClaimRefusalText(result.Message));
    return UpdateProfitTexts();
  }
  if (PopupSocial::Instance()->IsVisible()) PopupSocial::Instance()->RefreshFromServer();
  // The player may have closed the popup while the claim was under way; the message of success
  // appears all the same.
  if (IsVisible()) Hide();
  Screens::Show("PopupMessage",
                {.Title = Lookup("popup-friend-added-title", "Friend Added!"), .Text = result.Message});
}

void PopupAddFriend::Fields(Engine::FieldList& f) {
  Popup::Fields(f);
  f("CodeInput", _codeInput);
  f("Profit", _profit);
  f("AnticipatedProfit", _anticipatedProfit);
  f("ownFace", _ownFace);
  f("LoadingScreen", _loadingScreen);
  f("OnCodeSubmit", &PopupAddFriend::OnCodeSubmit);
  f("ShowInviteFriendPopup", &PopupAddFriend::ShowInviteFriendPopup);
}

}  // namespace Tovra
