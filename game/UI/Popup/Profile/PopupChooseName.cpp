/*
 * Asks the server for a new player name and applies it only when the answer is a success.
 * OnNameSubmit sets the price aside if the player already has a name, and sends one request at a
 * time. OnReply then leads to Refuse, which gives the deposit back, to ApplyFirstName, which calls
 * the waiting callback, or to ApplyNewName, which spends the deposit. The popup may be closed
 * before the answer comes, so these steps ask whether it is visible before they touch the focus or
 * the screens.
 */
#include "game/UI/Popup/Profile/PopupChooseName.h"

#include <utility>

#include "engine/Input/EventSystem.h"
#include "engine/Interface/Label.h"
#include "engine/Interface/TextField.h"
#include "engine/Scene/Registration.h"
#include "game/Core/SaveRequests.h"
#include "game/Online/ApiRequest.h"
#include "game/Saving/GameStateSaveManager.h"
#include "game/Setting/DefaultSettings.h"
#include "game/Setting/Language.h"
#include "game/State/GameState.h"
#include "game/State/Root/SavedAccount.h"
#include "game/State/Store/GemDeposit.h"
#include "game/UI/Components/Arrangement/TransformToggle.h"
#include "game/UI/Components/Pictures/PlayerFace.h"
#include "game/UI/Messages/Say.h"
#include "game/Util/Strings.h"

namespace Tovra {
namespace {

const Engine::ComponentRegistration<PopupChooseName> RegisteredPopupChooseName;

// The server answers in English.
std::string Translated(std::string_view reason) {
  using Language::Lookup;
  // Looks for a part of the reason, so text around the phrase does no harm.
  const auto tells = [reason](std::string_view phrase) {
    return reason.find(phrase) != std::string_view::npos;
  };
  if (tells("already in use")) {
    // Cuts the name out of the sentence: "Name 'Luna' already in use" first becomes "Luna' already
    // in use" and then "Luna".
    const std::string name =
        Strings::ReplaceAll(Strings::ReplaceAll(reason, "Name '", ""), "' already in use", "");
    return Strings::ReplaceAll(Lookup("name-server-error-in-use", "Name '{name}' is already in use"),
                               "{name}", name);
  }
  if (tells("Name must be 3 or more letters"))
    return Lookup("name-server-error-3", "Name must be 3 or more letters");
  if (tells("Name must be 20 or more letters"))
    return Lookup("name-server-error-20", "Name can have 20 letters at most");
  if (tells("Name can only contain letters, numbers, and _ or -"))
    return Lookup("name-server-error-contain", "Name can only contain letters, numbers, and _ or -");
  if (tells("failed to find unique name"))
    return Lookup("name-server-error-unique", "failed to find unique name");
  if (tells("Name is not fit for everybody to read"))
    return Lookup("name-server-error-unfit", "Everybody reads your name. Grandma, too. Try another one!");
  // A reason that matches none of the phrases ends in this general message.
  return Lookup("name-server-error", "Error saving player name");
}

}  // namespace

void PopupChooseName::ShowNamePopup(std::string_view /*source*/, Callback callback) {
  // Replaces a callback that is still waiting from an earlier opening; that one is then not
  // called.
  CallbackWhenNameSet = std::move(callback);
  Show();
}

void PopupChooseName::OnNameSubmit() {
  // A second tap would set the price aside twice. It also must not reach PlayerName, which holds
  // the name that the pending answer will apply.
  if (_isAsking) return;
  PlayerName = _inputField->Text();
  // Taken first, so that nothing that the player buys meanwhile can leave a new name unpaid.
  if (HasName() && !GemDeposit::Make(defaultSettings().NameResetCost))
    return Say("name-too-few-gems", "You do not have enough gems to reset your name!");
  _isAsking = true;
  _setNameToggle->Show("Loading");
  ApiRequest request("players/nickname/set");
  request.AddField("name", PlayerName);
  request.AddField("state", GameStateSaveManager::Instance()->Save());
  request.SetCallback([this](const ApiResponse& reply) { OnReply(reply); });
  request.Send(*this);
}

void PopupChooseName::OnBeforeShow() {
  _face->Show(gameState()->Account->GetCurrentAvatarKey());
  _buttonCostLabel->SetText(std::to_string(defaultSettings().NameResetCost));
  Reset();
}

void PopupChooseName::OnShow() { Focus(); }

void PopupChooseName::Fields(Engine::FieldList& f) {
  Popup::Fields(f);
  f("inputField", _inputField);
  f("SetNameToggle", _setNameToggle);
  f("ButtonCostLabel", _buttonCostLabel);
  f("Face", _face);
  f("OnNameSubmit", &PopupChooseName::OnNameSubmit);
}

// One that a tournament has given him was not his choice.
bool PopupChooseName::HasName() {
  // Both must hold, so a name without the flag still leaves the next choice free.
  return gameState()->Account->HasSetPlayerName && !gameState()->Account->PlayerName.empty();
}

void PopupChooseName::Reset() {
  _inputField->SetText("");
  // Asking comes first, because the popup can be opened again while an answer is pending.
  _setNameToggle->Show(_isAsking ? "Loading" : HasName() ? "Reset" : "Choose");
}

void PopupChooseName::Focus() { Engine::EventSystem::Current().SetSelected(&_inputField->Object()); }

void PopupChooseName::OnReply(const ApiResponse& reply) {
  // Cleared before anything else, since Refuse calls Reset, which would otherwise show "Loading"
  // again.
  _isAsking = false;
  if (reply.ContainsKey("error")) return Refuse(Translated(reply.Get("error").Text));
  if (!reply.ContainsKey("success")) {
    return Refuse(
        Language::Lookup("name-server-error-unknown", "There was a problem saving, please try again"));
  }
  // HasName still tells of the old name here, because SetPlayerName is called only inside the two
  // methods.
  HasName() ? ApplyNewName() : ApplyFirstName();
}

void PopupChooseName::Refuse(std::string_view reason) {
  // Also runs for a refused first name, for which OnNameSubmit has made no deposit. The save
  // follows, so that it holds the gems given back.
  GemDeposit::GiveBack();
  SaveRequests::SaveLocally();
  Reset();
  if (IsVisible()) Focus();
  Say(reason);
}

void PopupChooseName::ApplyFirstName() {
  gameState()->Account->SetPlayerName(PlayerName, false);
  SaveRequests::SaveEverywhere();
  if (IsVisible()) Hide();
  // The member is emptied before the call, so a callback that opens this popup again can set a new
  // one without losing it.
  if (const Callback callback = std::exchange(CallbackWhenNameSet, {})) callback(PlayerName);
}

void PopupChooseName::ApplyNewName() {
  // Spent before the save, so that the new name and its payment are saved together.
  GemDeposit::Spend("Name-Reset", "Name");
  gameState()->Account->SetPlayerName(PlayerName, false);
  SaveRequests::SaveEverywhere();
  Say("name-changed", "Your name is now {0}", {PlayerName});
  // Whoever has closed it is about something else by now.
  if (!IsVisible()) return;
  Hide();
  Screens::Show("PopupSocial");
}

}  // namespace Tovra
