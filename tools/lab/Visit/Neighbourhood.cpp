/*
 * Joins three servers in one process behind the guest's network, choosing by the start of the
 * address: the club's, the host's, or else his own at home. What goes to the host is written down,
 * used to pose as the guest at the club, and answered by a real server whose reply the current
 * deed may spoil.
 */
#include "tools/lab/Visit/Neighbourhood.h"

#include <utility>

#include "bench/samples/PlayersCall.h"
#include "engine/Core/Arguments.h"
#include "engine/Network/Signing/Credentials.h"
#include "game/Online/ApiResponse.h"
#include "game/Online/ServerSettings.h"
#include "game/UI/Popup/Screens.h"
#include "game/Util/WebAddress.h"
#include "server/Operator/Commands.h"
#include "tools/lab/Expect.h"
#include "tools/lab/Phone.h"

namespace Tools::Lab {
namespace {

using Engine::HttpRequest;
using Engine::HttpResponse;

// Takes the request by value, since it swaps the public address for the scripted one and the
// caller still needs the original.
HttpResponse Pass(Server::ScriptedServer& server, std::string_view name, HttpRequest request) {
  request.Url.replace(0, name.size(), Server::ScriptedServer::Address());
  return server.Network.Server(request);
}

}  // namespace

Neighbourhood::Neighbourhood() {
  // The home server's handler is copied before it is overwritten; without the copy, requests for
  // home would come back to this function forever. The function also holds this, so a
  // Neighbourhood must stay where it was built.
  Home.Network.Server = [this, own = Home.Network.Server](const HttpRequest& request) {
    for (const std::string& address : _clubsAddresses) {
      // The slash keeps a port from matching a longer one: an address ending in :80 must not take
      // requests for :8080.
      if (request.Url.starts_with(address + '/')) return Pass(_club, address, request);
    }
    if (!request.Url.starts_with(Host)) return own(request);
    _toldHost += request.Url + request.Authorization + request.Body;
    if (const auto guest = Engine::Credentials::Parse(request.Authorization)) PoseAs(guest->Name);
    HttpResponse reply = Pass(_host, Host, request);
    // Without a deed the host answers honestly, as in the scenarios of StoppedGuest.
    if (deed) deed->Spoil(reply, request);
    return reply;
  };
}

std::string Neighbourhood::CodeAtClub() const {
  return Tovra::ApiResponse(_club.Network.Server(::Bench::PlayersCall("invite/getUrl", {}, "Jon")))
      .Get("code")
      .Text;
}

void Neighbourhood::SendGift(const std::string& player) {
  // Works on the folder of the club's server, so the gift reaches the guest through what that
  // server reads there.
  Server::DataFolder data(_clubFolder.Path());
  Server::Operator::CarryOut(
      data, Engine::Arguments({"gift", player, "--give", "Gems=100", "--reason", "a trial"}));
}

void Neighbourhood::ExpectHostKnowsNot(const std::string& text) const {
  Expect(_toldHost.find(text) == std::string::npos, "the host has not heard of " + text);
}

void Neighbourhood::SilenceHost(bool isSilent) {
  Home.Network.Rules.clear();
  if (isSilent)
    Home.Network.Rules = {{.UrlPart = std::string(Host), .fault = Engine::ScriptedTransport::Fault::Silent}};
}

// Logs in only when the id differs from the last one: A, A, B makes two logins.
void Neighbourhood::PoseAs(const std::string& player) {
  if (std::exchange(_posedAs, player) != player)
    _club.Network.Server(::Bench::PlayersCall("firebase/login", {}, player));
}

void AcceptInvitation(Phone& guest, std::string_view server, const std::string& code) {
  guest.Close();
  // The server's address is escaped so that it stays one value within the link.
  guest.OpenLink("tovra://?refBy=" + code + "&server=" + Tovra::EscapedForAddress(server));
  guest.RunUntil("he is asked", [] { return Tovra::Screens::IsVisible("PopupGenericConfirm"); });
  guest.Tap("PopupGenericConfirm/Yes");
  guest.RunUntil("he is there", [&] { return Tovra::ServerSettings::MeetingPlace() == server; });
}

}  // namespace Tools::Lab
