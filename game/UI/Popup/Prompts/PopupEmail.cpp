/*
 * Takes an email address and subscribes it through the server. The toggle follows the request:
 * "SignUp" for the form, "Loading" after OkClicked, then "Success", or "SignUp" again through
 * Refuse. The address enters the game state only once the server has confirmed it.
 */
#include "game/UI/Popup/Prompts/PopupEmail.h"

#include "engine/Interface/TextField.h"
#include "engine/Scene/Registration.h"
#include "game/Managers/AnalyticsManager.h"
#include "game/Managers/Time/TimeManager.h"
#include "game/Online/ApiRequest.h"
#include "game/Saving/GameStateSaveManager.h"
#include "game/Setting/DefaultSettings.h"
#include "game/Setting/Language.h"
#include "game/State/GameState.h"
#include "game/State/Root/SavedAccount.h"
#include "game/State/Root/SavedGuidance.h"
#include "game/UI/Components/Arrangement/TransformToggle.h"
#include "game/UI/Messages/Say.h"
#include "game/Util/Strings.h"

namespace Tovra {
namespace {

const Engine::ComponentRegistration<PopupEmail> RegisteredPopupEmail;

}  // namespace

void PopupEmail::ShowEmail() {
  // Counts as seen from the moment it opens, whether or not the player signs up.
  gameState()->Guidance->EmailLastSeenTime = TimeManager::Time();
  // An earlier sign-up may have left the toggle at "Success".
  _emailToggle->Show("SignUp");
  Show();
}

void PopupEmail::OkClicked() {
  // Trimming comes first, so an input of blanks counts as empty. The address gets no other check
  // here; the server judges it.
  const std::string address(Strings::Trim(_emailInput->Text()));
  if (!defaultSettings().IsEmailSignupActive) {
    return Say("email-disabled", "Email disabled! Please contact support.");
  }
  if (address.empty()) return Say("email-not-entered", "Please enter your email address.");

  _emailToggle->Show("Loading");
  ApiRequest request("players/email/subscribe");
  request.AddField("playerId", gameState()->Account->PlayerID());
  request.AddField("email", address);
  request.AddField("state", GameStateSaveManager::Instance()->Save());
  // Captures the address by value: OkClicked has returned when the reply comes, and the input may
  // have changed.
  request.SetCallback([this, address](const ApiResponse& reply) { OnReply(reply, address); });
  request.Send(*this);
}

void PopupEmail::Fields(Engine::FieldList& f) {
  Popup::Fields(f);
  f("EmailInput", _emailInput);
  f("EmailToggle", _emailToggle);
  f("OkClicked", &PopupEmail::OkClicked);
}

void PopupEmail::OnReply(const ApiResponse& reply, const std::string& address) {
  // An error wins even if the reply also holds "success".
  if (reply.ContainsKey("error")) return Refuse(reply.Get("error").Text, reply.Get("error").Text);
  if (!reply.ContainsKey("success")) {
    return Refuse(Language::Lookup("email-invalid", "Invalid Email address. Please try again!"),
                  "Invalid Input");
  }
  gameState()->Account->PlayerEmail = address;
  _emailToggle->Show("Success");
  AnalyticsManager::Send("email_subscribe_success");
}

// The player reads message, while analytics gets error, so a translated text can go with the fixed
// "Invalid Input".
void PopupEmail::Refuse(std::string_view message, const std::string& error) {
  _emailToggle->Show("SignUp");
  Say(message);
  AnalyticsManager::Send("email_subscribe_failure", {{"error", error}});
}

}  // namespace Tovra
