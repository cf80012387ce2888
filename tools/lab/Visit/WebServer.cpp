/*
 * Checks that the id by which a club knows the guest goes with the address at which he reaches it.
 * He visits by one address, again after the server has been told another address of its own, and
 * then by a second address. The id must stay the same the second time and differ the third.
 */
#include "tools/lab/Visit/WebServer.h"

#include <cstdio>

#include "game/Managers/Friends/ServerMove.h"
#include "game/State/Root/SavedAccount.h"
#include "game/UI/Popup/Screens.h"
#include "server/LocalServer.h"
#include "tools/lab/Expect.h"
#include "tools/lab/Phone.h"
#include "tools/lab/SavedGame.h"
#include "tools/lab/Visit/Neighbourhood.h"

namespace Tools::Lab {
namespace {

using namespace Tovra;

// As whom he is known there.
std::string Visit(Phone& guest, const std::string& address, const std::string& code) {
  AcceptInvitation(guest, address, code);
  guest.RunUntil("he has a friend there",
                 [] { return BaseComponent::gameState() && State().Account->Friends.size() == 1; });
  // Read before he goes home, where State() holds another account.
  const std::string id = State().Account->PlayerID();
  ServerMove::GoHome();
  // The choice between the games is left open, and the next visit sets out from there.
  guest.RunUntil("he is home", [] { return Screens::IsVisible("PopupOtherGame"); });
  return id;
}

}  // namespace

void VisitBehindAWebServer(int seed) {
  std::puts("The club's server is behind a web server");
  const Engine::TemporaryFolder folder, neighboursFolder;
  // They only listen: what they are sent comes by the scripted network.
  const Server::LocalServer webServer(folder.Path(), Engine::Resources::BuiltIn());
  const Server::LocalServer neighbour(neighboursFolder.Path(), Engine::Resources::BuiltIn());
  Neighbourhood servers;
  // Both addresses lead to the same club server, so a different id can only come from the address
  // he used.
  for (const auto* each : {&webServer, &neighbour}) servers.AddClubsAddress(each->Address());
  Phone guest("Gustav", seed, servers.Home);
  guest.ForgetServer();
  guest.TurnOn();
  const std::string code = servers.CodeAtClub();
  // As from before servers knew their ports.
  const std::string known = Visit(guest, webServer.Address(), code);
  // An address that is neither of the two he uses, so his id must not hang on what the server
  // believes its own to be.
  servers.StartClubAnewAt("http://127.0.0.1:7");
  Expect(Visit(guest, webServer.Address(), code) == known, "he stays known there");
  Expect(Visit(guest, neighbour.Address(), code) != known, "the neighbour does not learn who he is");
  guest.TurnOff();
}

}  // namespace Tools::Lab
