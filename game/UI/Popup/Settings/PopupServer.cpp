#include "game/UI/Popup/Settings/PopupServer.h"

#include "engine/Input/EventSystem.h"
#include "engine/Interface/TextField.h"
#include "engine/Routines/RunningRoutine.h"
#include "engine/Scene/Registration.h"
#include "game/Managers/Inbox/LinkActionManager.h"
#include "game/Online/ServerAddress.h"
#include "game/Online/ServerSettings.h"
#include "game/Setting/Language.h"
#include "game/UI/Messages/Say.h"
#include "game/Util/Strings.h"
#include "game/Util/WebAddress.h"

namespace Tovra {
namespace {

using Language::Lookup;

const Engine::ComponentRegistration<PopupServer> RegisteredPopupServer;

std::string QuestionAbout(const std::string& address) {
  const std::string present = ServerSettings::MeetingPlace();
  if (present.empty())
    return Strings::Format(Lookup("server-join", "Play on {0}? Your business comes along."), {address});
  return Strings::Format(
      address.empty()
          ? Lookup("server-leave",
                   "Play on your own again? Your business comes along. Friends, tournaments and your team's "
                   "bash stay on {1}.")
          : Lookup(
                "server-move",
                "Play on {0}? Your business comes along. Friends, tournaments and your team's bash stay on "
                "{1}."),
      {address, present});
}

}  // namespace

void PopupServer::Open(const ScreenRequest& request) {
  request.Key.empty() ? Show() : Ask(QuestionAbout(request.Key), {request.Key, request.Source});
}

void PopupServer::OnAddressSubmit() {
  const std::string typed(Strings::Trim(_addressInput->Text()));
  const std::string address = ServerAddress::Read(typed);
  if (address.empty() && !(typed.empty() && ServerSettings::MeetsOthers()))
    return Say("server-none", "A server's address looks like https://farm.example");
  if (address == ServerSettings::MeetingPlace()) return Say("server-here", "You play there already.");
  Ask(QuestionAbout(address), {address});
}

void PopupServer::OnBeforeShow() { _addressInput->SetText(ServerSettings::MeetingPlace()); }

void PopupServer::OnShow() { Engine::EventSystem::Current().SetSelected(&_addressInput->Object()); }

void PopupServer::Fields(Engine::FieldList& f) {
  Popup::Fields(f);
  f("AddressInput", _addressInput);
  f("OnAddressSubmit", &PopupServer::OnAddressSubmit);
}

void PopupServer::Ask(const std::string& question, const ServerMove::Aim& aim) {
  Screens::Show("PopupGenericConfirm",
                {.Title = Lookup("server-title", "A place to meet"),
                 .Text = question,
                 .OnChosen = [self = Engine::Ref<PopupServer>(*this), aim](std::string_view) {
                   if (self) self->Move(aim);
                 }});
}

void PopupServer::Move(const ServerMove::Aim& aim) {
  if (std::exchange(_isMoving, true)) return;
  Screens::Show("PopupLoading");
  StartRoutine(ServerMove::To(aim, [this, aim](ServerMove::Refusal refusal) {
    _isMoving = false;
    Screens::Hide("PopupLoading");
    OnRefused(aim, refusal);
  }));
}

void PopupServer::OnRefused(ServerMove::Aim aim, ServerMove::Refusal refusal) {
  if (refusal == ServerMove::Refusal::NoServer)
    return Say("server-silent", "No server of this game answers at {0}", {aim.Address});
  if (aim.IsOldServer) return Say("server-stranger", "{0} thinks you are somebody else", {aim.Address});
  // His friend knows the server on which he plays by another address. A question would help those who would
  // like to pose as him, as anybody may have written the invitation.
  if (!aim.FriendCode.empty())
    return LinkActionManager::Instance()->ProcessUrl("tovra://?refBy=" + EscapedForAddress(aim.FriendCode),
                                                     LinkActionManager::DynamicLink);
  aim.IsOldServer = true;
  Ask(Strings::Format(Lookup("server-known",
                             "{0} already knows you. Is it a server you know, under a new address? Go there "
                             "only if you are sure: a stranger could pose as you."),
                      {aim.Address}),
      aim);
}

}  // namespace Tovra
