/*
 * Fetches the player's own friend code, shares it as a link, and claims codes or removes friends
 * through the game server. The player's code lives in the account's metadata: a query writes it
 * there and the other methods read it from there, so a query hands its answer to nobody directly.
 * A claim runs as a routine that saves the game, sends it along with the code, turns the reply
 * into an InviteClaimResult, reports that to analytics and then calls back. Claims may overlap
 * while sharing the field InviteCode, so each routine keeps its own copy.
 */
#include "game/Managers/Friends/InviteManager.h"

#include <algorithm>

#include "engine/Platform/Device.h"
#include "engine/Platform/Platform.h"
#include "engine/Routines/Routines.h"
#include "engine/Scene/Registration.h"
#include "game/Core/Analytics.h"
#include "game/Core/Events/AppEvents.h"
#include "game/Core/Presentation.h"
#include "game/Core/TutorialGates.h"
#include "game/Managers/AnalyticsManager.h"
#include "game/Managers/Friends/FriendStateManager.h"
#include "game/Online/ApiRequest.h"
#include "game/Online/ServerAddress.h"
#include "game/Online/ServerSettings.h"
#include "game/Quelmar/Util/DevLog.h"
#include "game/Saving/GameStateSaveManager.h"
#include "game/Setting/Language.h"
#include "game/State/GameState.h"
#include "game/State/Root/SavedAccount.h"
#include "game/Util/JsonHelper.h"
#include "game/Util/SafeConvert.h"
#include "game/Util/Strings.h"
#include "game/Util/Untagged.h"
#include "game/Util/WebAddress.h"

namespace Tovra {
namespace {

const Engine::ComponentRegistration<InviteManager> RegisteredInviteManager;

constexpr std::string_view ReferrerKey = "refby";
constexpr double SecondsBetweenLooks = 0.2;
constexpr double MostSecondsForACode = 10;

// Only a to z change, whatever the locale, so "ab-7x" becomes "AB-7X" and the bytes of other
// letters stay as they are.
std::string ToUpper(std::string text) {
  std::ranges::transform(text, text.begin(), [](char letter) {
    return letter >= 'a' && letter <= 'z' ? static_cast<char>(letter - 'a' + 'A') : letter;
  });
  return text;
}

// Null for a field that is not an object, which the caller takes for a failed claim.
Engine::Ptr<FriendState> ReadFriend(const Engine::JsonValue& record) {
  return record.kind == Engine::JsonValue::Kind::Object ? JsonHelper::Deserialize<FriendState>(record.Text)
                                                        : nullptr;
}

// WasAdded alone decides which event is sent. The code is reported as the player typed it, not in
// the capitals that go to the server.
void ReportClaim(const InviteClaimResult& result, const std::string& code, const std::string& source) {
  if (!result.WasAdded) {
    return AnalyticsManager::Send("invite_claim_fail",
                                  {{"invite_code", code}, {"source", source}, {"message", result.Message}});
  }
  AnalyticsManager::Send(
      "invite_claim_success",
      {{"invite_code", code}, {"source", source}, {"was_referral", result.WasReferral ? 1 : 0}});
  if (result.WasReferral) Analytics::SetUserProperty("referrer", code);
}

}  // namespace

std::string InviteManager::CachedInviteCode() {
  return gameState() ? gameState()->Account->GetPlayerMetaData(InviteCodeMetaKey).value_or("") : "";
}

void InviteManager::QueryForInviteCode() {
  ApiRequest request("players/invite/getUrl");
  // The game is remembered because another may have been loaded before the reply comes, and this
  // code must not end up in that one's account. A failed or empty reply leaves the stored code as
  // it was.
  request.SetCallback([game = gameState()](const ApiResponse& reply) {
    const Engine::JsonValue code = reply.Get("code");
    if (!reply.Success() || code.kind != Engine::JsonValue::Kind::String || code.Text.empty()) return;
    if (game && game == gameState()) game->Account->AddPlayerMetaData(InviteCodeMetaKey, code.Text);
  });
  request.Send(*this);
}

// With a stored code the callback runs before this returns, otherwise in a later frame. It is
// called without a check, so it must not be empty.
void InviteManager::GetInviteCode(OnCode onCode) {
  if (const std::string code = CachedInviteCode(); !code.empty()) return onCode(code);
  QueryForInviteCode();
  Engine::Routines::Start(*this, AwaitCode(std::move(onCode)));
}

void InviteManager::StartInviteFlow() {
  AnalyticsManager::Send("invite_share_clicked");
  GetInviteCode([this](const std::string& code) { Share(code); });
}

void InviteManager::ClaimInviteCode(std::string_view code, std::string_view claimSource,
                                    OnClaimed onClaimed) {
  // Claim takes its copy from this field, so it has to be set before the routine starts.
  InviteCode = ToUpper(std::string(code));
  Engine::Routines::Start(*this, Claim(std::string(code), std::string(claimSource), std::move(onClaimed)));
}

InviteClaimResult InviteManager::ProcessInviteClaimApiResponse(const ApiResponse& reply) {
  // An error field counts even if the request itself succeeded, and its text becomes the message.
  // A reply without a readable friend is an error too, with a general message.
  if (reply.ContainsKey("error")) return {.WasError = true, .Message = reply.Get("error").Text};
  const auto friendState = reply.Success() ? ReadFriend(reply.Get("friend")) : nullptr;
  if (!friendState) {
    return {.WasError = true,
            .Message = Language::Lookup("popup-friend-add-error", "Error adding Friend, please try again")};
  }
  const bool isReferral = reply.Get("refSuccess").Text == "1";
  // The referrer is taken from InviteCode, which must therefore hold the code that this reply
  // belongs to. Saving at once keeps it from being lost if the game ends soon after.
  if (isReferral && gameState()) {
    gameState()->Account->AddPlayerMetaData(ReferrerKey, InviteCode);
    if (const auto saves = GameStateSaveManager::Instance()) saves->Save();
  }
  if (const auto friends = FriendStateManager::Instance()) friends->QueryForFriendState();
  const std::string message = Language::Lookup("popup-friend-added", "You are now friends with {0}!");
  return {.WasAdded = true,
          .WasReferral = isReferral,
          .Friend = friendState,
          .Message = Strings::Format(message, {Untagged(friendState->Name)})};
}

void InviteManager::RemoveFriend(std::string_view playerId, std::string_view friendId) {
  ApiRequest request("players/friends/unFriendUsers");
  request.AddField("playerId1", std::string(playerId));
  request.AddField("playerId2", std::string(friendId));
  request.SetCallback([](const ApiResponse& reply) {
    if (reply.Success() && !reply.ContainsKey("error")) {
      Quelmar::Dev::LogFormat("all done!");
      return GameEvents::Trigger_OnFriendRemoved(true);
    }
    // The server's own words go first. A request that failed without any is described by the name
    // of its error value.
    const std::string error(reply.ContainsKey("error") ? reply.Get("error").Text
                                                       : std::string(Engine::EnumName(reply.Error())));
    Quelmar::Dev::LogFormat(" remove friend Error! {0}", error);
    GameEvents::Trigger_OnFriendRemoved(false, error);
  });
  request.Send(*this);
}

// Asking ahead means that the code is usually there when the player wants to share it. If this is
// skipped or fails, GetInviteCode asks again.
void InviteManager::OnBootupCompleted() {
  if (gameState() && TutorialGates::HasCompletedTutorial() && ServerSettings::MeetsOthers())
    QueryForInviteCode();
}

Engine::Routine<> InviteManager::AwaitCode(OnCode onCode) {
  co_await Engine::NextFrame();
  // Looks at the metadata instead of the reply, so any query that stores a code ends the wait.
  // Only the waits are counted, 0.2 seconds each, which makes about fifty in ten seconds. A later
  // reply is still stored for the next call.
  for (double waited = 0; waited < MostSecondsForACode && CachedInviteCode().empty();
       waited += SecondsBetweenLooks) {
    co_await Engine::Seconds(SecondsBetweenLooks);
  }
  onCode(CachedInviteCode());
}

Engine::Routine<> InviteManager::Claim(std::string code, std::string source, OnClaimed onClaimed) {
  // Copied before the first wait, since another claim may overwrite the field while this one is
  // waiting.
  const std::string claimed = InviteCode;
  co_await Engine::NextFrame();
  ApiRequest request("players/invite/claim");
  request.AddField("refBy", claimed);
  request.AddField("source", "code");
  const auto saves = GameStateSaveManager::Instance();
  request.AddField("state", saves ? saves->Save() : std::string());
  const ApiResponse reply = co_await request.Response();
  // Put back for ProcessInviteClaimApiResponse, which would otherwise record the code of a later
  // claim as the referrer.
  InviteCode = claimed;
  const InviteClaimResult result = ProcessInviteClaimApiResponse(reply);
  ReportClaim(result, code, source);
  if (onClaimed) onClaimed(result);
}

void InviteManager::Share(const std::string& code) {
  if (code.empty()) {
    return Presentation::Current().ShowMessage(
        Language::Lookup("invite-code-error", "Error creating Invite Code, please try again later"));
  }
  AnalyticsManager::Send("share_invite_code", {{"code", code}});
  // A code that is not empty was read from the loaded game just before, so there is a game here.
  // The count stops at the largest int instead of overflowing.
  int& shared = gameState()->Account->TotalInviteShareCount;
  shared = SafeConvert::SaturatingAdd(shared, 1);
  std::string link = "tovra://?refBy=" + code;
  const std::string server = ServerAddress::Read(ServerSettings::MeetingPlace());
  const bool leadsNobodyThere = ServerAddress::IsOfThisMachine(server);
  // An address of this machine would lead the receiver to his own device, so it is left out.
  // Escaping keeps signs such as & in the address from being read as further fields of the link.
  if (!server.empty() && !leadsNobodyThere) link += "&server=" + EscapedForAddress(server);
  const std::string text =
      Language::Lookup("share-text-with-code",
                       "Play Tovra Inc with me and grow your Idle Tovra business, friend code {0}: {1}");
  Engine::Platform::Current().device().SetClipboardText(Strings::Format(text, {code, link}));
  // Whoever runs a club's server often plays beside it.
  if (leadsNobodyThere) {
    Presentation::Current().ShowAlert(
        Language::Lookup("server-title", "A place to meet"),
        Strings::Format(Language::Lookup("invite-without-address",
                                         "Your invitation is copied, but nobody else gets to {0}. In the "
                                         "settings, type this machine's number in your network as the "
                                         "server. Invitations then lead there."),
                        {server}));
    return;
  }
  Presentation::Current().ShowMessage(
      Language::Lookup("invite-copied", "Invitation copied! Paste it to a friend."));
}

}  // namespace Tovra
