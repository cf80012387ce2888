/*
 * Changes the player's face in the account at once, then tells the server and lets the mirror play
 * before the popup closes. Choose starts it all, called by the rows of the avatar lists, and the
 * server's answer comes back through OnReply. If the passport popup exists, it shows its loading
 * sign from the choice until the answer.
 */
#include "game/UI/Popup/Profile/PopupAvatar.h"

#include "engine/Clips/ClipPlayer.h"
#include "engine/Interface/Label.h"
#include "engine/Routines/Routines.h"
#include "engine/Scene/Registration.h"
#include "game/Core/Analytics.h"
#include "game/Online/ApiRequest.h"
#include "game/Saving/GameStateSaveManager.h"
#include "game/Setting/Features/AvatarSetting.h"
#include "game/State/GameState.h"
#include "game/State/Player/AvatarState.h"
#include "game/State/Root/SavedAccount.h"
#include "game/UI/Components/Pictures/PlayerFace.h"
#include "game/UI/Messages/Say.h"
#include "game/UI/Popup/Profile/AvatarLists.h"
#include "game/UI/Popup/Profile/PopupProfile.h"
#include "game/Util/Untagged.h"

namespace Tovra {
namespace {

const Engine::ComponentRegistration<PopupAvatar> RegisteredPopupAvatar;

// Long enough to see oneself in the mirror.
constexpr double LookSeconds = 0.6;

// The face that a game began with would otherwise be gone for good.
void KeepFirstFace(SavedAccount& account) {
  // Nothing is kept if the worn face is not an avatar of the configuration, or if the account has
  // it already. The new state is marked as seen, so the list shows no alert for it.
  const auto& first = AvatarSetting::Chosen(account.GetCurrentAvatarKey());
  if (!first || account.FindAvatarState(first->Key)) return;
  account.CreateAvatarState(first->Key);
  const auto kept = account.FindAvatarState(first->Key);
  kept->HasSeen = kept->HasOpenedProfile = true;
}

void ShowCount(Engine::Label& label, std::size_t count) { label.SetText(std::to_string(count)); }

}  // namespace

void PopupAvatar::Choose(std::string_view avatar) {
  SavedAccount& account = *gameState()->Account;
  if (avatar == account.GetCurrentAvatarKey()) return;
  // Must come before AvatarSelection is overwritten, since it reads the face worn until now.
  KeepFirstFace(account);
  account.AvatarSelection = avatar;
  ShowInMirror();
  _mirror->Play();
  if (const Service<PopupProfile> passport; passport) passport->ShowAvatarLoading(true);
  Send();
  // The popup closes on this timer alone and does not wait for the server.
  Engine::Routines::After(Showing(), LookSeconds, [this] { Hide(); });
}

void PopupAvatar::OnBeforeShow() {
  ShowInMirror();
  _won->Refresh();
  _managers->Refresh();
  _locked->Refresh();
  // Counted after the refreshes, so that the numbers and the notes for empty lists fit what the
  // lists now show.
  ShowCount(*_wonCount, _won->DataItems().size());
  ShowCount(*_managerCount, _managers->DataItems().size());
  ShowCount(*_lockedCount, _locked->DataItems().size());
  _nothingWon->SetActive(_won->DataItems().empty());
  _everybodyMet->SetActive(_locked->DataItems().empty());
}

void PopupAvatar::Fields(Engine::FieldList& f) {
  Popup::Fields(f);
  f("SelectedAvatarRoot", _selectedAvatarRoot);
  f("SelectedAvatarIcon", _selectedAvatarIcon);
  f("Mirror", _mirror);
  f("Won", _won);
  f("Managers", _managers);
  f("Locked", _locked);
  f("WonCount", _wonCount);
  f("ManagerCount", _managerCount);
  f("LockedCount", _lockedCount);
  f("NothingWon", _nothingWon);
  f("EverybodyMet", _everybodyMet);
}

void PopupAvatar::Send() {
  // Only a reference, but the callback below captures a copy of the string, which stays as sent
  // when AvatarSelection changes.
  const std::string& avatar = gameState()->Account->AvatarSelection;
  ApiRequest request("players/avatar/set");
  request.AddField("avatar", avatar);
  request.AddField("playerId", gameState()->Account->PlayerID());
  request.AddField("state", GameStateSaveManager::Instance()->Save());
  // Of several changes the last one counts, whose answer may come first.
  request.SetCallback([this, avatar](const ApiResponse& reply) {
    // After two quick choices the answer to the first is dropped here, and the loading sign stays
    // until the second is answered.
    if (gameState()->Account->AvatarSelection == avatar) OnReply(reply);
  });
  request.Send(*this);
}

void PopupAvatar::OnReply(const ApiResponse& reply) {
  // Comes before the checks, so the sign also goes away on an error. A refusal only brings a
  // message; the chosen face stays in the account.
  if (const Service<PopupProfile> passport; passport) passport->ShowAvatarLoading(false);
  if (reply.ContainsKey("error")) return Say(Untagged(reply.Get("error").Text));
  if (!reply.ContainsKey("success"))
    return Say("avatar-not-saved", "There was a problem saving, please try again");
  Say("avatar-updated", "Profile avatar updated!");
  Analytics::SetUserProperty("avatar_id", gameState()->Account->AvatarSelection);
}

void PopupAvatar::ShowInMirror() { _selectedAvatarIcon->Show(gameState()->Account->GetCurrentAvatarKey()); }

}  // namespace Tovra
