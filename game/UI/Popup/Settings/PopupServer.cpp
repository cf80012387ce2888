/*
 * Takes the player to another server or back home, but only after he has agreed. A typed address,
 * an invitation and the way home all end in Ask, which puts the question to a confirm popup and
 * hands its aim to Move once he chooses. Move goes home at once for an empty address. Otherwise it
 * runs a routine behind a loading popup and acts on the reason that comes back, which can lead to
 * a second question.
 */
#include "game/UI/Popup/Settings/PopupServer.h"

#include "engine/Input/EventSystem.h"
#include "engine/Interface/Button.h"
#include "engine/Interface/TextField.h"
#include "engine/Scene/Registration.h"
#include "game/Managers/Friends/OtherGame.h"
#include "game/Managers/Inbox/LinkActionManager.h"
#include "game/Managers/SideGigs/Pinata/PinataSideGigTypeHandler.h"
#include "game/Online/ServerAddress.h"
#include "game/Online/ServerSettings.h"
#include "game/Online/Whereabouts.h"
#include "game/Setting/Language.h"
#include "game/UI/Messages/Say.h"
#include "game/Util/Strings.h"
#include "game/Util/WebAddress.h"

namespace Tovra {
namespace {

using Language::Lookup;

const Engine::ComponentRegistration<PopupServer> RegisteredPopupServer;

// Of a visit to that server, or of the way home.
std::string QuestionAbout(const std::string& address) {
  // An empty address stands for the way home, here as in Move, so it must be tested before the
  // address is looked at.
  if (address.empty())
    return Strings::Format(Lookup("server-home",
                                  "Go home? You choose which of your two games goes on there. Friends, your "
                                  "team and its candy stay on {0}."),
                           {ServerSettings::MeetingPlace()});
  if (ServerAddress::IsInTheOpen(address))
    return Strings::Format(
        Lookup("server-visit-open",
               "Play on {0}, without encryption? Whoever can listen in on the network between you can play "
               "there in your name. A copy of your business comes along. Your game stays here as it is."),
        {address});
  return Strings::Format(Lookup("server-visit",
                                "Play on {0}? A copy of your business comes along. Your game stays here "
                                "as it is, with your friends, your team and its candy."),
                         {address});
}

// They would wait in one of his games alone.
void OpenTeamsGifts() {
  const auto pinatas = PinataSideGigTypeHandler::Instance();
  if (!pinatas) return;
  // Both are looked up before either is claimed. Each may be null, and one without rewards is
  // passed over.
  for (const auto& gig : {pinatas->FindFirstLivePinataSideGig(), pinatas->FindFirstEndedPinataSideGig()}) {
    if (gig && gig->HasRewardsToClaim()) pinatas->ClaimAllReward(gig->Id());
  }
}

}  // namespace

void PopupServer::Open(const ScreenRequest& request) {
  // With a key this popup itself is not shown, only the question.
  request.Key.empty() ? Show() : Ask(QuestionAbout(request.Key), {request.Key, request.Source});
}

void PopupServer::OnAddressSubmit() {
  const std::string typed(Strings::Trim(_addressInput->Text()));
  const std::string address = ServerAddress::Read(typed);
  // Read gives an empty text for what it cannot take as an address. It must stop here, as an empty
  // address would be understood as going home.
  if (address.empty()) return Say("server-none", "A server's address looks like https://farm.example");
  const std::string openAddress = ServerAddress::ReadInTheOpen(typed);
  const std::string here = ServerSettings::MeetingPlace();
  // Both forms are compared, so that a server he already plays on is recognised with and without
  // encryption.
  if (ServerAddress::AreSame(here, address) || ServerAddress::AreSame(here, openAddress))
    return Say("server-here", "You play there already.");
  // The question names the first address. The open one goes along for Move to offer if nothing
  // else answers.
  Ask(QuestionAbout(address), {.Address = address, .OpenAddress = openAddress});
}

void PopupServer::OnHomeClicked() { Ask(QuestionAbout(""), {}); }

void PopupServer::OnOtherGameClicked() { Screens::Show("PopupOtherGame"); }

void PopupServer::OnBeforeShow() {
  _addressInput->SetText(ServerSettings::MeetingPlace());
  const bool isAway = Whereabouts::Current().IsAway();
  _homeButton->Object().SetActive(isAway);
  // Only offered at home, and only when there is another game to choose. The games are not looked
  // up while he is away.
  _otherGameButton->Object().SetActive(!isAway && !OtherGame::All().empty());
}

// Selects the address field, so that he can type at once.
void PopupServer::OnShow() { Engine::EventSystem::Current().SetSelected(&_addressInput->Object()); }

void PopupServer::Fields(Engine::FieldList& f) {
  Popup::Fields(f);
  f("AddressInput", _addressInput);
  f("HomeButton", _homeButton);
  f("OtherGameButton", _otherGameButton);
  f("OnAddressSubmit", &PopupServer::OnAddressSubmit);
  f("OnHomeClicked", &PopupServer::OnHomeClicked);
  f("OnOtherGameClicked", &PopupServer::OnOtherGameClicked);
}

// Asks first and moves later. The aim is copied into the callback, because callers pass
// temporaries that are gone by the time he answers.
void PopupServer::Ask(const std::string& question, const ServerMove::Aim& aim) {
  Screens::Show("PopupGenericConfirm",
                {.Title = Lookup("server-title", "A place to meet"),
                 .Text = question,
                 .OnChosen = [self = Engine::Ref<PopupServer>(*this), aim](std::string_view) {
                   // The confirm popup may outlast this one, so the reference is tested before it
                   // is used.
                   if (self) self->Move(aim);
                 }});
  // Runs as soon as the question is put and does not wait for the answer.
  OpenTeamsGifts();
}

void PopupServer::Move(const ServerMove::Aim& aim) {
  if (aim.Address.empty()) return ServerMove::GoHome();
  // One move at a time: a further request is dropped while the routine runs.
  if (_move.IsRunning()) return;
  // A choice in the loading popup stops the routine. It works through the handle, which is why the
  // routine is kept in _move.
  Screens::Show("PopupLoading", {.OnChosen = [self = Engine::Ref<PopupServer>(*this)](std::string_view) {
                  if (self) self->_move.Stop();
                }});
  _move = StartRoutine(ServerMove::To(aim, [this, aim](ServerMove::Stay reason) {
    // Comes first for every reason, so that the loading popup is gone before a message or a new
    // question appears.
    Screens::Hide("PopupLoading");
    if (reason == ServerMove::Stay::NoServer)
      return Say("server-silent", "No server of this game answers at {0}", {aim.Address});
    // Nothing is settled without encryption unasked. The new aim has the open address as its main
    // one, so agreeing starts a fresh move straight to it.
    if (reason == ServerMove::Stay::OnlyInTheOpen)
      return Ask(
          Strings::Format(Lookup("server-open",
                                 "Only {0} answers, without encryption: whoever can listen in on the network "
                                 "between you can play there in your name. Play there all the same?"),
                          {aim.OpenAddress}),
          {aim.OpenAddress});
    if (reason == ServerMove::Stay::DiskFailed)
      return Say("cloud-save-load-failed", "The game could not be written to this device.");
    // Reached for any reason not handled above. The friend's code is escaped because it becomes a
    // value in the link's query, where a character such as & would cut it short.
    LinkActionManager::Instance()->ProcessUrl("tovra://?refBy=" + EscapedForAddress(aim.FriendCode),
                                              LinkActionManager::DynamicLink);
  }));
}

}  // namespace Tovra
